/*
 * Maps a player's direction to the home tray and the bar of that side, for callers that place
 * checkers or ask whether any wait on the bar.
 */
using Board;
using Engine;

namespace Game;

/// <summary>The four stacks beside the points.</summary>
public sealed class BoardHomesAndBars : Component, ICheckerBars
{
    public required CheckerHomeStack ForwardHome { get; init; }
    public required CheckerHomeStack ReversedHome { get; init; }
    public required CheckerBarStack ForwardBar { get; init; }
    public required CheckerBarStack ReversedBar { get; init; }

    public CheckerHomeStack GetHome(ControllerDirection direction) => direction == ControllerDirection.FORWARD ? ForwardHome : ReversedHome;

    public CheckerBarStack GetBar(ControllerDirection direction) => direction == ControllerDirection.FORWARD ? ForwardBar : ReversedBar;

    /// <summary>
    /// Explicit, so that those who hold only ICheckerBars get a count without the stack itself.
    /// </summary>
    int ICheckerBars.GetBarCount(ControllerDirection direction) => GetBar(direction).Count;
}
