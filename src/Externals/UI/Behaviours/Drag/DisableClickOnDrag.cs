using Engine;

namespace Externals;

/// <summary>A button that hangs on a <see cref="SimpleSpring"/> can't be clicked while it is pulled far from its place.</summary>
public sealed class DisableClickOnDrag : Component
{
    private SimpleSpring? spring;
    private Button? button;

    public float Treshold { get; set; } = 100;

    protected override void OnCreated()
    {
        spring = GetComponent<SimpleSpring>();
        button = GetComponent<Button>();
    }

    protected override void OnLateUpdated() => button?.Interactable = !(spring?.SqrDistance > Treshold * Treshold);
}
