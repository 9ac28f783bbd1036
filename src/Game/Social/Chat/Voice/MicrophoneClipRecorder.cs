using Engine;
using Externals;

namespace Game;

public interface IMicrophoneClipRecorder
{
    /// <summary>Whether it did, <see cref="IsRecordingNow"/> tells.</summary>
    void StartRecording();

    /// <param name="onRecordingEncoded">Gets the clip in a later frame, an empty one if all fails. Without it the sound is dropped.</param>
    void StopRecording(Action<byte[]>? onRecordingEncoded);

    bool IsRecordingNow();

    DateTime GetRecordingStartTime();
}

/// <summary>Records with the machine's usual microphone. It never stops by itself: after 45 s the oldest sound is overwritten.</summary>
public sealed class MicrophoneClipRecorder(Microphone microphone, IMicrophoneAccessRequester accessRequester) : IMicrophoneClipRecorder
{
    private const int RingSeconds = 45;

    private AudioClip? ring;
    private DateTime startTime;

    public bool IsRecordingNow() => ring is not null;

    public DateTime GetRecordingStartTime() => startTime;

    public void StartRecording() => accessRequester.TryRequestMicrophoneAccess(
        () =>
        {
            (startTime, ring) = (TimeGetter.UtcNow, microphone.Record(RingSeconds, AudioEncodingUtils.FREQUENCY));
            if (IsRecordingNow()) LogUtil.Log("Started recording with mic.");
        },
        () => LogUtil.LogError("Tried to get microphone access without success. Recording will not start."));

    public void StopRecording(Action<byte[]>? onRecordingEncoded)
    {
        LogUtil.Log("Stopped recording with mic.");
        microphone.Stop();
        (var recorded, ring) = (ring, null);
        if (onRecordingEncoded is null) return;
        double seconds = Math.Clamp((TimeGetter.UtcNow - startTime).TotalSeconds, 0, RingSeconds);
        var samples = new float[recorded is null ? 0 : (int)Math.Round(seconds * AudioEncodingUtils.FREQUENCY)];
        recorded?.Read(samples);
        Worker.Do("MicrophoneClipRecorder.StopRecording", () => AudioEncodingUtils.EncodeSamples(samples),
            clip => onRecordingEncoded(clip ?? []));
    }
}
