/*
 * Draws the eye to one place by darkening the rest, by a circle or by a flashing group. FocusStage
 * finds the place in Begin and hands it to Show, where the fade and the circle each treat it in
 * their own way. What is shown outlasts its stage, so a script needs a hiding stage later on; the
 * flashing is switched off by the same stage type with active false.
 */
using System.Numerics;
using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>Darkens the screen but for one place, named in any of several ways; without a place, all of it.</summary>
public abstract class FocusStage(Func<Container, Func<Vector2>>? findPlace) : TutorialStage
{
    [Inject] private readonly Container container = null!;

    /// <summary>
    /// The finder runs here and not in the constructor, so an element need exist only when the
    /// stage begins, not when the script is put together.
    /// </summary>
    public override void Begin() => Show(findPlace?.Invoke(container));

    /// <summary>
    /// Two functions deep: the outer one finds the element once, in Begin; the inner one gives its
    /// position whenever it is asked.
    /// </summary>
    protected static Func<Container, Func<Vector2>> Around(string tag) => _ => TutorialPlaces.On(TutorialFilterTag.Find(tag).Rect);

    protected static Func<Container, Func<Vector2>> Around(Func<Container, Component> findElement) => scene => TutorialPlaces.On(findElement(scene).Rect);

    protected abstract void Show(Func<Vector2>? place);
}

public class TutorialStage_ShowBackgroundAreaFade : FocusStage
{
    [Inject] private readonly TutorialBackgroundAreaFade areaFade = null!;
    /// <summary>
    /// Stays 0 after the constructor without parameters, where Show covers everything and doesn't
    /// read it.
    /// </summary>
    private readonly float radius;

    public TutorialStage_ShowBackgroundAreaFade() : base(null) { }

    public TutorialStage_ShowBackgroundAreaFade(string rectTransformInjectId, float radius) : this(Around(rectTransformInjectId), radius) { }

    public TutorialStage_ShowBackgroundAreaFade(Func<Container, Component> findElement, float radius) : this(Around(findElement), radius) { }

    /// <summary>
    /// The other constructors with a place end here, so this is the only one that sets the radius.
    /// </summary>
    public TutorialStage_ShowBackgroundAreaFade(Func<Container, Func<Vector2>> screenPosFunc, float radius) : base(screenPosFunc) => this.radius = radius;

    protected override void Show(Func<Vector2>? place)
    {
        // The fade is handed the function itself and not a position, so it can ask again when the
        // element moves.
        if (place is null) areaFade.ShowCoverAll();
        else areaFade.Show(place, radius);
    }
}

/// <summary>
/// The lambda returns a position function and not a Component, which selects the constructor that
/// takes screenPosFunc.
/// </summary>
public sealed class TutorialStage_ShowPointBackgroundAreaFade(int pointIndex, int positionIndex, float radius)
    : TutorialStage_ShowBackgroundAreaFade(scene => scene.PlaceOnPoint(pointIndex, positionIndex), radius);

public sealed class TutorialStage_ShowBarBackgroundAreaFade(ControllerDirection controllerDirection, int positionIndex, float radius)
    : TutorialStage_ShowBackgroundAreaFade(scene => scene.PlaceOnBar(controllerDirection, positionIndex), radius);

public sealed class TutorialStage_HideBackgroundAreaFade : TutorialStage
{
    [Inject] private readonly TutorialBackgroundAreaFade areaFade = null!;

    public override void Begin() => areaFade.Hide();
}

public sealed class TutorialStage_ShowCircleHighlight : FocusStage
{
    private const float DEFAULT_THICKNESS = 1;

    [Inject] private readonly CircleHighlight circle = null!;
    private readonly float radius, thickness;

    public TutorialStage_ShowCircleHighlight() : base(null) { }

    public TutorialStage_ShowCircleHighlight(string rectTransformInjectId, float radius, float thickness = DEFAULT_THICKNESS)
        : this(Around(rectTransformInjectId), radius, thickness) { }

    public TutorialStage_ShowCircleHighlight(Func<Container, Func<Vector2>> screenPosFunc, float radius, float thickness = DEFAULT_THICKNESS)
        : base(screenPosFunc) => (this.radius, this.thickness) = (radius, thickness);

    protected override void Show(Func<Vector2>? place)
    {
        // Unlike the fade, the circle gets the position as it is at this moment and doesn't follow
        // an element that moves afterwards.
        if (place is null) circle.ShowCoverAll();
        else circle.Show(place(), radius, thickness);
    }
}

public sealed class TutorialStage_HideCircleHighlight : TutorialStage
{
    [Inject] private readonly CircleHighlight circle = null!;

    public override void Begin() => circle.Hide();
}

public sealed class TutorialStage_ShowBackgroundFade(string injectId) : TutorialStage
{
    /// <summary>
    /// The tagged object must carry a TutorialBackgroundFade; without one this throws.
    /// </summary>
    public override void Begin() => TutorialFilterTag.Find(injectId).GetComponent<TutorialBackgroundFade>()!.Show();
}

public sealed class TutorialStage_HideBackgroundFade(string injectId) : TutorialStage
{
    public override void Begin() => TutorialFilterTag.Find(injectId).GetComponent<TutorialBackgroundFade>()!.Hide();
}

/// <summary>Lets a highlight come and go until it is told to stop.</summary>
public sealed class TutorialStage_FlashIndicatorCanvasGroup(Func<Container, GroupAlpha> func, bool active) : TutorialStage
{
    [Inject] private readonly Container container = null!;

    public override void Begin()
    {
        var group = func(container);
        // An earlier flashing has no end of its own and would go on changing the alpha against the
        // values set next.
        Tweens.Kill(group);
        (group.Alpha, group.SceneObject.Active) = (0, active);
        if (active) group.FadeTo(1, 0.75f).Ease(Ease.OutSine).BackAndForth();
    }
}
