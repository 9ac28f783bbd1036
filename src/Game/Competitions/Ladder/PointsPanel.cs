/*
 * Shows a row of marks for the points of a competition's run, beside an emblem. Build makes the
 * object with this component on it, and OnStarted fills or hides it. The subclasses supply the
 * match type and, through ShowStanding, the two numbers, dressing their emblem in the same call.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>On the board's frame, in a game of a competition: the points of the run so far, and the one that is played for.</summary>
public abstract class PointsPanel(MatchType matchType, Graphic emblem) : Component
{
    private const float Height = 34, MarkSize = 22, FaintPoint = 0.2f, BreathSeconds = 5;

    [Inject] private readonly GameLaunchSettings launchSettings = null!;
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;

    public ScreenObject Build() => new(GetType().Name)
    {
        Place = (At.TopLeft, 150, 0, 0, Height),
        Components =
        [
            new Panel { Radius = Height / 2, TakesPointer = false }, new SizeFitter { Width = FitMode.Preferred },
            new RowLayout { Padding = new(12, 0, 10, 0), Spacing = 6, Alignment = At.Left }, this,
        ],
        Children = [new ScreenObject("Emblem") { Components = [emblem, new LayoutElement { MinWidth = 32, PreferredHeight = 32 }] }],
    };

    /// <summary>Dresses the emblem. Null when the player's standing isn't known.</summary>
    protected abstract (int Points, int Needed)? ShowStanding();

    protected override void OnStarted()
    {
        // Outside a network game of this competition the panel hides itself. ShowStanding isn't
        // even asked then, so the emblem stays undressed.
        bool isItsGame = launchSettings.GameType == GameType.NETWORK && gameDataProvider.Data.MatchData?.MatchType == matchType;
        if (!isItsGame || ShowStanding() is not var (points, needed))
        {
            SceneObject.Active = false;
            return;
        }
        for (int i = 0; i < needed; i++)
        {
            var mark = StageMark.Build(MarkSize);
            mark.Transform.SetParent(Transform, keepWorldPlace: false);
            // With 1 point of 3 the first mark is lit, the second starts faint at 0.2 and the
            // third is empty. With all points won, no mark is left to breathe.
            mark.Checkmark.Alpha = i < points ? 1 : i == points ? FaintPoint : 0;
            if (i != points) continue;
            mark.PointAt();
            // Swings between faint and full without an end, to mark the point that this game is
            // played for.
            mark.Checkmark.FadeTo(1, BreathSeconds).Ease(Ease.InOutSine).BackAndForth();
        }
    }
}

public sealed class ArenaPointsPanel(TrophyRenderSingleFrameUI cup) : PointsPanel(MatchType.ARENA, cup)
{
    private const int Stages = 3;

    [Inject] private readonly ArenaDataProvider arenaDataProvider = null!;

    /// <summary>
    /// Without a run of the player's own there is no standing. A run whose room is missing still
    /// counts, and the cup is then given a null trophy.
    /// </summary>
    protected override (int Points, int Needed)? ShowStanding()
    {
        if (arenaDataProvider.Data is not { SelfArenaData: { } run } arena) return null;
        cup.SetTrophy(arena.RoomInfoArena?.RewardTrophyId);
        return (run.ConsecutiveWins, Stages);
    }
}

public sealed class TournamentPointsPanel(Label rank) : PointsPanel(MatchType.RANKED_TOURNAMENT, rank)
{
    [Inject] private readonly TournamentDataProvider tournamentDataProvider = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;

    protected override (int Points, int Needed)? ShowStanding()
    {
        if (tournamentDataProvider.Data.SelfRankData is not { } own) return null;
        rank.Text = $"{LocText.RANK} {own.ActiveRankNo}";
        // If the rank isn't found, one point more than the player has is taken as the goal: 2
        // points give 3 marks, the last of them breathing.
        return (own.ActiveRankPoints, roomInfos.FindTournamentRankInfo(own.ActiveRankNo)?.RequiredPoints ?? own.ActiveRankPoints + 1);
    }
}
