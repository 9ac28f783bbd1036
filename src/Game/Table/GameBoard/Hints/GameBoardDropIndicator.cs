/*
 * On a pick, gathers the legal and the forbidden targets of the held checker and lights a pooled
 * highlight on each of these points. While the checker hovers, the light of the move it would make
 * is brightened, one at a time. Release hides the lights, and the pool takes them back once they
 * have faded. Turn and pick events come through MoveHint; the hover events are added here.
 */
using System.Numerics;
using Board;
using Engine;

namespace Game;

/// <summary>Lights the points on which the held checker may be dropped, and in a warning colour those that only the rules forbid.</summary>
public sealed class GameBoardDropIndicator : MoveHint
{
    private readonly HashSet<int> positions = [], illegalPositions = [];
    [Inject] private readonly IGameBoardPositions boardPositions = null!;
    private HintPool<DropPointHighlight> highlights = null!;
    /// <summary>
    /// The light now brightened, or null; SetHovered alone changes it.
    /// </summary>
    private DropPointHighlight? dropPointHighlight;
    private CheckerColor heldColor;

    public required Template<DropPointHighlight> HighlightItemTemplate { get; init; }

    protected override void OnCreated()
    {
        highlights = new(HighlightItemTemplate, Transform, static (light, hidden) => light.OnHidden = hidden, static light => light.Hide());
        highlights.Fill(4);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        GameBoard.OnHoveringChecker += Hover;
        GameBoard.OnHoveringCheckerNone += StopHovering;
        GameBoard.OnHoveringCheckerStop += StopHovering;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        GameBoard.OnHoveringChecker -= Hover;
        GameBoard.OnHoveringCheckerNone -= StopHovering;
        GameBoard.OnHoveringCheckerStop -= StopHovering;
    }

    protected override void OnPicked(GameChecker checker)
    {
        heldColor = checker.Color;
        positions.Clear();
        illegalPositions.Clear();
        foreach (var move in MovesOf(checker) ?? []) positions.Add(move.Target);
        // A checker without a stable board position gets its moves from the bar, and no forbidden
        // targets are looked up for it.
        if (checker.LastStableBoardPosition is { } place)
        {
            foreach (var move in MoveProvider?.GetIllegalMoves(place.PointIndex) ?? []) illegalPositions.Add(move.Target);
        }
        // A point in both sets is lit once, and in the warning colour, since Light asks only the
        // forbidden set.
        positions.UnionWith(illegalPositions);
        foreach (int point in positions) Light(point);
    }

    protected override void OnReleased() => highlights.HideAll();

    private void Light(int point)
    {
        var box = boardPositions.GetPointBounds(point);
        bool isAbove = point < 12;
        // Points 0 to 11 have their outer end at the greater z: with a centre at z 4 and a depth
        // of 6 it lies at 7. From 12 on, the half depth is taken off instead.
        var outerEnd = box.Center + new Vector3(0, 0, isAbove ? box.Size.Z / 2 : -box.Size.Z / 2);
        // A checker that can be hit is marked itself.
        bool isFree = GameBoard.GetCheckerOnTop(point) is not { } top || top.Color == heldColor;
        // The number of checkers already there serves as the index of the newcomer: on a point
        // with two, the place for index 2 is asked for.
        var seat = isFree ? boardPositions.GetPointPosition(point, GameBoard.GetCheckerPoint(point).Count).WorldPos : (Vector3?)null;
        highlights.Take(point).Show(outerEnd, isAbove ? DropPointDirection.DOWN : DropPointDirection.UP, illegalPositions.Contains(point), seat);
    }

    private void Hover(Vector3 dropPosition, GameChecker checker)
    {
        // Null when there are no moves or none suits the drop position; then the earlier light
        // goes back to normal.
        var move = MovesOf(checker) is { } moves ? GameBoard.GetValidDropMove(dropPosition, checker, moves) : null;
        SetHovered(move is null ? null : highlights.Find(move.Target));
    }

    private void StopHovering() => SetHovered(null);

    private void SetHovered(DropPointHighlight? light)
    {
        // Hovering is reported each frame, so an unchanged light must be left alone.
        if (light == dropPointHighlight) return;
        dropPointHighlight?.StopHoverHighlight();
        dropPointHighlight = light;
        light?.StartHoverHighlight();
    }
}
