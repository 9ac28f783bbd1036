using System.Numerics;

namespace Engine;

/// <summary>A component that sets sizes or places. It runs only when something it depends on changed.</summary>
public abstract class LayoutController : Component
{
    private int queued;
    private Action? reshaped;
    private Vector2 knownSize;

    internal bool IsArranging { get; set; }

    internal int LastRun { get; set; }

    internal int Visits { get; set; }

    protected internal override void OnEnabled()
    {
        knownSize = Rect.Size;
        Rect.Reshaped += reshaped ??= Reshaped;
        Changed();
    }

    protected internal override void OnDisabled()
    {
        Rect.Reshaped -= reshaped;
        Changed();
    }

    /// <summary>Sets sizes and places along one axis.</summary>
    internal abstract void Arrange(Axis axis);

    /// <summary>Lets go of what was measured; the heights alone when only the width changed.</summary>
    internal virtual void Forget(bool heightsOnly) { }

    internal bool IsQueued(Axis axis) => (queued & (1 << (int)axis)) != 0;

    internal void SetQueued(Axis axis, bool value) => queued = value ? queued | (1 << (int)axis) : queued & ~(1 << (int)axis);

    private void Reshaped()
    {
        var size = Rect.Size;
        if (size == knownSize)
        {
            Changed();
            return;
        }
        // Another size is no other content: only heights may depend on it, namely on the width.
        if (size.X != knownSize.X) Forget(heightsOnly: true);
        knownSize = size;
        World.Layout.Add(this);
    }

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
