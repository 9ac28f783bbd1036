using Engine;

namespace Externals;

/// <summary>Tells when its rectangle begins and ceases to touch one of some others.</summary>
public sealed class EnterTrigger2D : Component
{
    private readonly HashSet<RectTransform> touched = [];

    /// <summary>Tells its own object, and the other.</summary>
    public event Action<SceneObject, SceneObject>? OnEnterTrigger2D, OnExitTrigger2D;

    public List<RectTransform> Others { get; init; } = [];

    protected override void OnLateUpdated()
    {
        for (int i = 0; i < Others.Count && !IsDestroyed; i++)
        {
            var other = Others[i];
            bool touches = other is { IsDestroyed: false, SceneObject.ActiveInHierarchy: true } && Rect.Overlaps(other);
            if (touches && touched.Add(other)) OnEnterTrigger2D?.Invoke(SceneObject, other.SceneObject);
            else if (!touches && touched.Remove(other)) OnExitTrigger2D?.Invoke(SceneObject, other.SceneObject);
        }
    }
}
