using DataMainServer.ClubClashService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Shows something of the own club's state in the clash, and follows it while it is seen.</summary>
public abstract class ClashStateFollower : Component
{
    [Inject] protected ClubClashMediumInfoRepStorage Storage { get; private set; } = null!;

    protected abstract void Refresh(ClubClashStateOfClub_MediumInfo? state);

    protected override void OnEnabled()
    {
        Storage.OnChanged += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => Storage.OnChanged -= Refresh;

    protected void Refresh() => Refresh(Storage.ClubClashStateOfClub_MediumInfo);
}

/// <summary>Beside a label: which clash of the season this is.</summary>
public sealed class ClubClashClashNumberText : ClashStateFollower
{
    protected override void Refresh(ClubClashStateOfClub_MediumInfo? state) => GetComponent<Label>()!.Text = Translator.T(
        LocKey.CLUB_CLASH_DIALOG_CLASH_PHASE_NUMBER, $"{state?.CurrentPhaseIndex + 1}", $"{state?.LastPhaseIndexOfCurrentSeason + 1}");
}

/// <summary>Beside a label: which season this is.</summary>
public sealed class ClubClashSeasonNumberText : ClashStateFollower
{
    protected override void Refresh(ClubClashStateOfClub_MediumInfo? state) =>
        GetComponent<Label>()!.Text = Translator.T(LocKey.CLUB_CLASH_DIALOG_SEASON_NUMBER, state?.SeasonNumber ?? 0);
}

/// <summary>Counts down to whatever comes next for the club: its next clash, its battle's end, or the season's.</summary>
public sealed class ClubClashClashTimerText(Label caption, Countdown timer) : ClashStateFollower
{
    /// <summary>The caption before the time, in one line.</summary>
    public static ScreenObject Build(float x, float y, float width)
    {
        var (caption, timer) = (Writing.Lines(2, "", Theme.Note), new DateTimeTimer_Above1dayDH_Under1dayHMS());
        return new ScreenObject("Timer")
        {
            Box = (x, y, width, 28), Components = [new ClubClashClashTimerText(caption, timer)],
            Children =
            [
                new ScreenObject("Caption") { Fill = new(0, 0, 104, 0), Components = [caption] },
                new ScreenObject("Time")
                {
                    Place = (At.Right, 0, 0, 100, 28), Components = [Writing.Line("", Theme.Round(19), At.Right), timer],
                },
            ],
        };
    }

    protected override void Refresh(ClubClashStateOfClub_MediumInfo? state)
    {
        if (state is null) return;
        bool hasNextClash = state.CurrentPhaseIndex != state.LastPhaseIndexOfCurrentSeason
            || (Storage.IsServerSideWaitingPhaseNow && state.CurrentClashWaitingState is { WillSeasonEndAfterEndOfWaitingPhase: false });
        (caption.Text, long end) = state switch
        {
            { CurrentClashWaitingState: { } wait } when hasNextClash =>
                (LocText.CLASH_NEXT_CLASH_STARTS_IN_TIMER, wait.NextClashStartTimeUtc),
            { CurrentClashBattleState: { } battle } => (LocText.CLASH_BATTLE_ENDS_IN_TIMER, battle.EndTimeTicksUtc),
            _ => (LocText.CLASH_SEASON_ENDS_IN, state.CurrentSeasonEndTimeTicksUtc),
        };
        timer.SetTimestampUTC(end);
    }
}
