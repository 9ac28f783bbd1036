/*
 * Lights the tray of the player whose turn it is when the picked checker has a bear-off move,
 * legal or forbidden. The start of a turn sets the direction, which selects both the home to
 * listen to and the light to use. Hovering brightens the light only for a legal move and while the
 * pointer's ray meets the home's area. The end of the turn drops the home and its subscription.
 */
using System.Numerics;
using Board;
using Engine;

namespace Game;

/// <summary>Lights the player's home when the held checker can be borne off.</summary>
public sealed class HomeStackDropIndicator : MoveHint
{
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;
    [Inject("MainCamera")] private readonly Camera mainCamera = null!;
    [Inject] private readonly HighlightProperties highlightProperties = null!;
    private HomeDropPointHighlight forwardHome = null!, reversedHome = null!;
    private ControllerDirection direction;
    private CheckerHomeStack? currentPlayerHome;

    public required Template<HomeDropPointHighlight> HighlightItemTemplate { get; init; }

    /// <summary>
    /// The direction is kept when a turn ends, so a release that comes after it still hides the
    /// light that was shown.
    /// </summary>
    private HomeDropPointHighlight CurrentHighlight => direction == ControllerDirection.FORWARD ? forwardHome : reversedHome;

    protected override void OnCreated()
    {
        forwardHome = Make();
        reversedHome = Make();
    }

    protected override void OnTurnActive(ControllerBase controller)
    {
        base.OnTurnActive(controller);
        direction = controller.Direction;
        currentPlayerHome = homesAndBars.GetHome(direction);
        currentPlayerHome.OnHoveringChecker += Hover;
    }

    protected override void OnTurnDone(ControllerBase controller)
    {
        base.OnTurnDone(controller);
        // A turn can be reported done without one having been seen to start, for example when this
        // was enabled in the middle of it.
        if (currentPlayerHome != null) currentPlayerHome.OnHoveringChecker -= Hover;
        currentPlayerHome = null;
    }

    protected override void OnPicked(GameChecker checker)
    {
        // A checker without a stable board position, such as one from the bar, gets no light.
        if (checker.LastStableBoardPosition is not { } place || MoveProvider is null) return;
        // The forbidden move is asked for only when there is no legal one, so a legal move decides
        // the colour.
        bool isLegal = MoveProvider.GetBearOffMove(place.PointIndex) != null;
        if (isLegal || MoveProvider.GetIllegalBearOffMove(place.PointIndex) != null)
            CurrentHighlight.Show(highlightProperties.GetHomeBounds(direction), isIllegal: !isLegal);
    }

    protected override void OnReleased() => CurrentHighlight.Hide();

    private void Hover(Vector3 dropPosition, GameChecker checker)
    {
        if (checker.LastStableBoardPosition is not { } place || MoveProvider?.GetBearOffMove(place.PointIndex) is null) return;
        // The drop position lies on the board, so the home is tested along the line of sight from
        // the camera through it.
        if (currentPlayerHome?.IsHittingArea(Ray.Towards(mainCamera.Transform.Position, dropPosition)) == true) CurrentHighlight.StartHoverHighlight();
        else CurrentHighlight.StopHoverHighlight();
    }

    private HomeDropPointHighlight Make()
    {
        var light = HighlightItemTemplate.Create(Transform);
        light.SceneObject.Active = false;
        return light;
    }
}
