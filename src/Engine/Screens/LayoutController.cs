namespace Engine;

/// <summary>A component that sets sizes or places. It runs only when something it depends on changed.</summary>
public abstract class LayoutController : Component
{
    private int queued;
    private Action? reshaped;

    internal bool IsArranging { get; set; }

    internal int LastRun { get; set; }

    internal int Visits { get; set; }

    protected internal override void OnEnabled()
    {
        Rect.Reshaped += reshaped ??= Changed;
        Changed();
    }

    protected internal override void OnDisabled()
    {
        Rect.Reshaped -= reshaped;
        Changed();
    }

    /// <summary>Sets sizes and places along one axis.</summary>
    internal abstract void Arrange(Axis axis);

    /// <summary>Lets go of what was measured.</summary>
    internal virtual void Forget() { }

    internal bool IsQueued(Axis axis) => (queued & (1 << (int)axis)) != 0;

    internal void SetQueued(Axis axis, bool value) => queued = value ? queued | (1 << (int)axis) : queued & ~(1 << (int)axis);

    private protected void Changed()
    {
        if (HasOwner) Layouts.Changed(Rect);
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Changed();
    }
}
