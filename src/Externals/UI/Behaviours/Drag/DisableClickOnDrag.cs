using Engine;

namespace Externals;

/// <summary>A button that hangs on a <see cref="SimpleSpring"/> can't be clicked while it is pulled far from its place.</summary>
public sealed class DisableClickOnDrag : Component
{
    private SimpleSpring? spring;
    private Button? button;
    private bool isFar;

    public float Treshold { get; set; } = 100;

    protected override void OnCreated()
    {
        spring = GetComponent<SimpleSpring>();
        button = GetComponent<Button>();
    }

    protected override void OnLateUpdated()
    {
        bool wasFar = isFar;
        isFar = spring?.SqrDistance > Treshold * Treshold;
        // Only when it changes: the button may be disabled for other reasons.
        if (isFar != wasFar) button?.Interactable = !isFar;
    }
}
