/*
 * When a checker is picked, collects the targets of its possible moves and puts a marker over the
 * top checker of those points where the colour differs. Markers come from a pool keyed by point
 * and are hidden on release.
 */
using Engine;

namespace Game;

/// <summary>Marks the checkers that the held one could hit.</summary>
public sealed class CheckerHitIndicator : MoveHint
{
    private readonly HashSet<int> positions = [];
    private HintPool<CheckerHitMarker> markers = null!;

    public required Template<CheckerHitMarker> HighlightItemTemplate { get; init; }

    protected override void OnCreated()
    {
        markers = new(HighlightItemTemplate, Transform, static (marker, hidden) => marker.OnHidden = hidden, static marker => marker.Hide());
        markers.Fill(2);
    }

    protected override void OnPicked(GameChecker checker)
    {
        positions.Clear();
        // Several moves can end on one point; the set keeps that point once.
        foreach (var move in MovesOf(checker) ?? []) positions.Add(move.Target);
        foreach (int point in positions)
        {
            if (GameBoard.GetCheckerOnTop(point) is { } top && top.Color != checker.Color) markers.Take(point).Show(top);
        }
    }

    protected override void OnReleased() => markers.HideAll();
}
