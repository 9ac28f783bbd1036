/*
 * Lets table tests run without drawing: the factory makes each view as a component through the
 * container, and tests read the trail and layer that the game last set.
 */
using Board;

namespace Game.Tests;

/// <summary>A checker without a picture. It only remembers how it would be shown.</summary>
public sealed class CheckerViewMock : Component, ICheckerView
{
    public bool HasTrail { get; private set; }

    public CheckerLayer Layer { get; private set; }

    public void SetChecker(Checker tile) { }

    public void SetIndicateFlashEffect(bool on) { }

    public void SetLayer(CheckerLayer layer) => Layer = layer;

    public void SwitchToHighQuality() { }

    public void SwitchToNormalQuality() { }

    public SceneObject GetSceneObject() => SceneObject;

    public void StartTrail() => HasTrail = true;

    public void StopTrail() => HasTrail = false;
}

public sealed class CheckerViewFactoryMock : ICheckerViewFactory
{
    /// <summary>
    /// Filled by injection, so Create works only on a factory that the container has made or
    /// injected.
    /// </summary>
    [Inject] private readonly Container container = null!;

    public ICheckerView Create(Checker checker) => container.CreateComponent<CheckerViewMock>($"Checker {checker}");
}
