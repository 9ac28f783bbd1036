using Engine;
using Externals;

namespace Game;

/// <summary>Who has asked a manager for something. One who named an object hears nothing once that is gone.</summary>
internal readonly record struct Caller<TAnswer>(Action<TAnswer>? OnComplete, Action? OnFail, EngineObject? Target)
{
    public void Complete(TAnswer answer) => CallbackWithTarget.Create(OnComplete, Target).Invoke(answer);

    public void Fail() => CallbackWithTarget.Create(OnFail, Target).Invoke();
}
