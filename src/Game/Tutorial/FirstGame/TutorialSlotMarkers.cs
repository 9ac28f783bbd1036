/*
 * Keeps at most one marker for each world position. Adding replaces a marker at the same place and
 * then calls OnAdded, which lets the subclass start a fade that ends in the removal of the mark.
 */
using System.Numerics;
using Engine;

namespace Game;

/// <summary>Marks places on the table until it is told to take the marks away.</summary>
public class TutorialTargetSlotIndicatorController : Component
{
    /// <summary>
    /// The exact position is the key, so a mark can be removed only with the same coordinates it
    /// was added with.
    /// </summary>
    private readonly Dictionary<Vector3, SpaceGraphic> activeIndicators = [];

    public void AddIndicators(Vector3 worldPos)
    {
        // Without this the old marker would drop out of the dictionary but stay on the table.
        RemoveIndicators(worldPos);
        var marker = activeIndicators[worldPos] = TutorialTableLook.SlotMarker();
        marker.Transform.SetParent(Transform, keepWorldPlace: false);
        marker.Transform.Position = worldPos;
        OnAdded(marker, worldPos);
    }

    public void RemoveIndicators(Vector3 worldPos)
    {
        if (activeIndicators.Remove(worldPos, out var marker)) marker.SceneObject.Destroy();
    }

    public void ClearIndicators()
    {
        // Walks over a copy of the keys, because each removal changes the dictionary.
        foreach (var place in activeIndicators.Keys.ToList()) RemoveIndicators(place);
    }

    protected virtual void OnAdded(SpaceGraphic marker, Vector3 worldPos) { }
}

/// <summary>Its marks pass by themselves.</summary>
public sealed class TutorialTileIndicator : TutorialTargetSlotIndicatorController
{
    /// <summary>
    /// Stays for 0.8 seconds, fades over 0.5, and then goes through RemoveIndicators, so that the
    /// dictionary forgets it too.
    /// </summary>
    protected override void OnAdded(SpaceGraphic marker, Vector3 worldPos) =>
        Tweens.Value(1f, 0f, 0.5f, alpha => marker.Alpha = alpha).For(marker).Delay(0.8f).OnComplete(() => RemoveIndicators(worldPos));
}
