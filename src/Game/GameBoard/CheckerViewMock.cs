/*
 * Satisfies ICheckerView with empty methods, so checker code runs with nothing drawn;
 * GetSceneObject still returns this component's scene object, whose Transform GameChecker reads
 * when constructed.
 */
using Board;
using Engine;

namespace Game;

/// <summary>Only a place: there is nothing to see.</summary>
public sealed class CheckerViewMock : Component, ICheckerView
{
    public void SetChecker(Checker tile) { }

    public void SetIndicateFlashEffect(bool on) { }

    public void SetLayer(CheckerLayer layer) { }

    public void SwitchToHighQuality() { }

    public void SwitchToNormalQuality() { }

    public SceneObject GetSceneObject() => SceneObject;

    public void StartTrail() { }

    public void StopTrail() { }
}
