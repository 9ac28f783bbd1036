using Engine;

namespace Game;

public interface IMicrophoneAccessRequester
{
    bool HasAccess();

    void TryRequestMicrophoneAccess(Action? onSuccess, Action? onFailed);
}

/// <summary>On a computer nobody is asked: there is access when the device opens.</summary>
public sealed class MicrophoneAccessRequester(Microphone microphone) : IMicrophoneAccessRequester
{
    private bool hasOpened;

    public bool HasAccess() => hasOpened;

    public void TryRequestMicrophoneAccess(Action? onSuccess, Action? onFailed)
    {
        if (!hasOpened && microphone.Input.Open(device: null, AudioEncodingUtils.FREQUENCY))
        {
            microphone.Input.Close();
            hasOpened = true;
        }
        (hasOpened ? onSuccess : onFailed)?.Invoke();
    }
}
