using Engine;

namespace Externals;

/// <summary>
/// A callback that a screen gives to a service which may outlive it: it runs only while the screen exists. Without a target it
/// always runs.
/// </summary>
public abstract class CallbackWithTarget
{
    private readonly EngineObject? target;

    private protected CallbackWithTarget(EngineObject? target) => this.target = target;

    public static CallbackNoParam Create(Action? callback, EngineObject? target) => new(callback, target);

    public static CallbackOneParam<T> Create<T>(Action<T>? callback, EngineObject? target) => new(callback, target);

    protected bool CanInvoke() => target is null || target.Exists();

    public sealed class CallbackNoParam(Action? callback, EngineObject? target) : CallbackWithTarget(target)
    {
        public void Invoke()
        {
            if (CanInvoke()) callback?.Invoke();
        }
    }

    public sealed class CallbackOneParam<T>(Action<T>? callback, EngineObject? target) : CallbackWithTarget(target)
    {
        public void Invoke(T param)
        {
            if (CanInvoke()) callback?.Invoke(param);
        }
    }
}
