/*
 * Points the arrow or the hand at interface elements, buttons and places on the board. These
 * stages start a pointer in Begin and don't wait, so it stays until an ending stage or
 * TutorialStateCleaner.Clean stops it. TutorialStage_StartIndicatingElement takes an element by
 * tag or by function. The button stages get theirs from GetButton and light it up in the area fade
 * as well.
 */
using Board;
using Engine;

namespace Game;

/// <summary>The arrow or the hand points at an element until it is stopped.</summary>
public class TutorialStage_StartIndicatingElement(Func<Container, RectTransform> rectTransformFunc, TutorialStage_StartIndicatingElement.Direction dir)
    : TutorialStage
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly TutorialArrowController arrow = null!;
    [Inject] private readonly TutorialHandController hand = null!;

    /// <summary>
    /// The tag is looked up inside the lambda, so the element need exist only when the stage
    /// begins.
    /// </summary>
    public TutorialStage_StartIndicatingElement(string injectID, Direction dir) : this(_ => TutorialFilterTag.Find(injectID).Rect, dir) { }

    /// <summary>
    /// Named for the side the arrow comes from, so it points the other way: FROM_UP gives an arrow
    /// pointing DOWN.
    /// </summary>
    public enum Direction { FROM_UP = 0, FROM_DOWN = 1, FROM_LEFT = 2, FROM_RIGHT = 3, HAND = 4 }

    public override void Begin()
    {
        var element = rectTransformFunc(container);
        // The hand has no side to choose, so it leaves before the switch.
        if (dir == Direction.HAND)
        {
            hand.PlayClick(element);
            return;
        }
        // HAND has left already, so the last case stands for FROM_RIGHT. A new direction needs a
        // case of its own, or it would be drawn as that one.
        var (at, pointing) = dir switch
        {
            Direction.FROM_UP => (At.Top, TutorialArrowDirection.DOWN),
            Direction.FROM_DOWN => (At.Bottom, TutorialArrowDirection.UP),
            Direction.FROM_LEFT => (At.TopRight, TutorialArrowDirection.RIGHT),
            _ => (At.BottomRight, TutorialArrowDirection.LEFT),
        };
        arrow.Play(TutorialPlaces.On(element, at), pointing, 0.25f);
    }
}

public sealed class TutorialStage_ShowUserCoinTextArrow()
    : TutorialStage_StartIndicatingElement(TutorialTags.MAIN_MENU_COINS_TAG, Direction.FROM_DOWN);

public class TutorialStage_EndIndicatingElement(bool usingHand = false) : TutorialStage
{
    [Inject] private readonly TutorialArrowController arrow = null!;
    [Inject] private readonly TutorialHandController hand = null!;

    /// <summary>
    /// Stops one pointer only, so usingHand must match what was started: an indication begun with
    /// Direction.HAND goes on if it is left false.
    /// </summary>
    public override void Begin()
    {
        if (usingHand) hand.Stop();
        else arrow.Stop();
    }
}

public sealed class TutorialStage_HideHand() : TutorialStage_EndIndicatingElement(usingHand: true);

public sealed class TutorialStage_HideArrow() : TutorialStage_EndIndicatingElement(usingHand: false);

public abstract class TutorialStage_ShowButtonHandAbstract : TutorialStage
{
    [Inject] private readonly TutorialHandController hand = null!;
    [Inject] private readonly TutorialBackgroundAreaFade areaFade = null!;

    public override void Begin()
    {
        // No button means that no tap is needed, and then neither hand nor light appears.
        if (GetButton() is not { } button) return;
        hand.PlayClick(button, 0.25f);
        // TutorialStage_HideHand stops the hand alone; the fade has its own hiding stage.
        areaFade.LightUp(TutorialPlaces.On(button));
    }

    /// <summary>
    /// Asked once, in Begin, so the answer reflects the state of the game at that moment.
    /// </summary>
    protected abstract RectTransform? GetButton();
}

public sealed class TutorialStage_ShowButtonHand(string buttonInjectId) : TutorialStage_ShowButtonHandAbstract
{
    protected override RectTransform GetButton() => TutorialFilterTag.Find(buttonInjectId).Rect;
}

public sealed class TutorialStage_ShowRollButtonHand : TutorialStage_ShowButtonHandAbstract
{
    [Inject] private readonly HUD hud = null!;

    /// <summary>
    /// With automatic rolling on, the player has nothing to press.
    /// </summary>
    protected override RectTransform? GetButton() => hud.AutoRoll ? null : hud.RollButton.Rect;
}

public sealed class TutorialStage_ShowDoneButtonHand : TutorialStage_ShowButtonHandAbstract
{
    [Inject] private readonly HUD hud = null!;

    protected override RectTransform GetButton() => hud.DoneButton.Rect;
}

public sealed class TutorialStage_ShowBoardPointArrow(int pointIndex, int positionIndex, TutorialArrowDirection direction) : TutorialStage
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly TutorialArrowController arrow = null!;

    /// <summary>
    /// The script gives the direction itself here; it isn't derived from a side as it is for
    /// elements.
    /// </summary>
    public override void Begin() => arrow.Play(container.PlaceOnPoint(pointIndex, positionIndex), direction, 0.25f);
}

public sealed class TutorialStage_BarArrow(ControllerDirection controllerDirection, int positionIndex, TutorialArrowDirection direction) : TutorialStage
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly TutorialArrowController arrow = null!;

    /// <summary>
    /// The same for a checker's place on the bar, where controllerDirection takes the place of the
    /// point's index.
    /// </summary>
    public override void Begin() => arrow.Play(container.PlaceOnBar(controllerDirection, positionIndex), direction, 0.25f);
}
