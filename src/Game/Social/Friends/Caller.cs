using Engine;

namespace Game;

/// <summary>Who has asked a manager for something. One who named an object hears nothing once that is gone.</summary>
internal readonly record struct Caller<TAnswer>(Action<TAnswer>? OnComplete, Action? OnFail, EngineObject? Target)
{
    private bool IsListening => Target is null || Target.Exists();

    public void Complete(TAnswer answer)
    {
        if (IsListening) OnComplete?.Invoke(answer);
    }

    public void Fail()
    {
        if (IsListening) OnFail?.Invoke();
    }
}
