using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The points of the player's rank, a box for each, and what this game has done to them.</summary>
public sealed class TournamentPointsDialog : Component
{
    private const float PopSeconds = 0.25f;

    [Inject] private readonly TournamentDataProvider tournamentDataProvider = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfosRepresentation = null!;
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly NetworkGameControllerBase gameController = null!;
    [Inject] private readonly LocalPushNotificationScheduler reminders = null!;

    public required Label HeaderText { get; init; }

    public required Label DescriptionText { get; init; }

    /// <summary>A box; its component is the point that fills it.</summary>
    public required Template<ThingGraphic> PointTemplate { get; init; }

    public required Transform PointsContainer { get; init; }

    /// <summary>Switched off at first.</summary>
    public required SceneObject PointWinEffect { get; init; }

    /// <summary>The stored standing is that from before the game.</summary>
    protected override void OnStarted()
    {
        var tournament = tournamentDataProvider.Data;
        if (gameDataProvider.Data.MatchData?.MatchType != MatchType.RANKED_TOURNAMENT
            || tournament is not { SelfRankData: { } own, EnteredTournamentInfo: { } week }
            || roomInfosRepresentation.FindTournamentRankInfo(own.ActiveRankNo) is not { } rank)
        {
            LogUtil.LogError("We should not be here. This dialog is only for tournament matches.");
            SceneObject.Active = false;
            return;
        }
        bool didWon = gameController.GameWonEvt!.SeatId == gameDataProvider.Data.MySeatId;
        int before = own.ActiveRankPoints;
        bool isComplete = didWon && before + 1 >= rank.RequiredPoints;
        HeaderText.Text = Translator.T(LocKey.TOURNAMENT_POINT_TITLE, week.WeekId, own.ActiveRankNo);
        DescriptionText.Text = isComplete ? LocText.TOURNAMENT_RANK_COMPLETE
            : didWon ? LocText.TOURNAMENT_RANK_POINT_EARNED
            : before > 0 ? LocText.TOURNAMENT_RANK_POINT_LOST : LocText.TOURNAMENT_RANK_TRY_AGAIN;
        if (isComplete) reminders.ClearNotification(PushNotificationIds.UNCOMPLETE_TOURNAMENT_RANK);
        if (isComplete) Analytics.Event("TournamentRankComplete", new() { ["RankNo"] = rank.RankNo, ["RoomId"] = rank.RoomId ?? "" });
        ShowAnimation([.. Enumerable.Range(0, rank.RequiredPoints).Select(_ => PointTemplate.Create(PointsContainer))], before, didWon);
    }

    private void ShowAnimation(List<ThingGraphic> points, int before, bool didWon)
    {
        var line = Tweens.Sequence().For(this).Interval(GreatMoment.Breath + PopSeconds);
        for (int i = 0; i < points.Count; i++)
        {
            var box = points[i].Transform.Parent!;
            Reading.Append(PointsContainer, box);
            (points[i].Alpha, box.LocalScale) = (i < before ? 1 : 0, Vector3.Zero);
            line.Append(box.ScaleTo(1, PopSeconds)).Call(static () => GameSounds.Named("StripStep").Play());
        }
        if (didWon && points.ElementAtOrDefault(before) is { } won)
        {
            won.Rect.LocalScale = new(8);
            line.Append(won.Rect.ScaleTo(1, 0.75f).Ease(Ease.InBack)).Join(won.FadeTo(1, 0.25f).Ease(Ease.OutSine)).Call(() =>
            {
                GameSounds.Named("WinPoint").Play();
                PointWinEffect.Active = true;
            });
        }
        else if (!didWon && points.ElementAtOrDefault(before - 1) is { } lost)
        {
            line.Append(lost.Rect.ScaleTo(5, 1).Ease(Ease.InBack)).Join(lost.FadeTo(0, 1).Ease(Ease.OutSine));
        }
    }
}
