using Engine;

namespace Game;

/// <summary>The stages of an arena run: a mark for each that was won before, and this game's mark falling into place.</summary>
public sealed class ArenaProgressDialog : Component
{
    [Inject] private readonly ArenaDataProvider arenaDataProvider = null!;
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly NetworkGameControllerBase gameController = null!;

    /// <summary>One for each stage, transparent at first; as are the next.</summary>
    public required IReadOnlyList<Graphic> Checkmarks { get; init; }

    public required IReadOnlyList<Graphic> XMarks { get; init; }

    protected override void OnStarted()
    {
        bool didWon = gameController.GameWonEvt!.SeatId == gameDataProvider.Data.MySeatId;
        int winsBefore = arenaDataProvider.Data.SelfArenaData?.ConsecutiveWins ?? 0;
        foreach (var earlier in Checkmarks.Take(winsBefore)) earlier.Alpha = 1;
        if ((didWon ? Checkmarks : XMarks).ElementAtOrDefault(winsBefore) is not { } mark) return;
        mark.Rect.LocalScale = new(4);
        Tweens.Sequence().For(this).Interval(GreatMoment.Breath + 0.3f)
            .Append(mark.Rect.ScaleTo(1, 1.5f).Ease(Ease.OutBounce)).Join(mark.FadeTo(1, 0.25f).Ease(Ease.OutSine));
    }
}
