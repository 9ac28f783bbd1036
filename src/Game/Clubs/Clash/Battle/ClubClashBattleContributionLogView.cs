/*
 * Lists a battle's contributions as pooled rows. The pool sorts the logs and wraps each in an
 * Item, SetState fills a row from it, and OnUpdated keeps the row's age current. Logs count from
 * club 1, the screen from the left club, so each Item also carries which club is left.
 */
using DataMainServer.ClubClashService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A win in the battle's list: who scored what and when, in his club's colour, and the lead after it.</summary>
public sealed class ClubClashBattleContributionLogView : ObjectPoolItemView<ClubClashBattleContributionLogView.Item>
{
    public const float Height = 54;

    public static readonly Template<ClubClashBattleContributionLogView> Template = new(Build);

    private readonly UserView user = new() { AvatarImage = new PlayerPicture(), UsernameText = Writing.Line("", Theme.Caption) };
    private readonly Well ground = new() { Radius = 16 };

    private readonly Label
        pointsText = Writing.Line("", Theme.Round(19), At.Right), leadText = Writing.Line("", Theme.Strong(15), At.Right),
        sentAtText = Writing.Line("", Theme.Plain(15));

    private readonly SignGraphic leadSign = new();
    /// <summary>
    /// Whole minutes of the age now written, kept so that the text is made anew only when they
    /// change.
    /// </summary>
    private int shownMinutes;

    /// <summary>
    /// The largest unit above zero decides: 1 day 3 hours 20 minutes drops the minutes, 2 hours 5
    /// minutes keeps both, and 40 seconds reads as less than a minute. An age below zero, from a
    /// clock that runs behind, ends there too.
    /// </summary>
    public static string AgeText(TimeSpan age) => Translator.T(LocKey.X_TIME_AGO, age switch
    {
        { Days: > 0 } => Translator.T(LocKey.DAYS_AND_HOURS_TIME, age.Days, age.Hours),
        { Hours: > 0 } => $"{ShortTime.Hours(age.Hours)} {ShortTime.Minutes(age.Minutes)}",
        { Minutes: > 0 } => ShortTime.Minutes(age.Minutes),
        _ => "<" + ShortTime.Minutes(1),
    });

    public override void SetState(Item data)
    {
        base.SetState(data);
        // The log's lead is positive for club 1. With club 2 on the left, a lead of -3 becomes 3.
        // The number is shown without its sign; arrow and ink tell whose lead it is.
        int lead = data.Log.LeadForClub1After * (data.LeftClubIsClub1 ? 1 : -1);
        user.Set(data.Log.ContributorUserRep, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        // Equal flags mean that the left club scored: club 1 while it is left, or club 2 while
        // that is.
        ground.Tone = data.Log.ContributedToClub1 == data.LeftClubIsClub1 ? ClashThings.Own : ClashThings.Rival;
        pointsText.Text = $"+{data.Log.ContributedPoints}";
        leadText.Text = $"{Math.Abs(lead)}";
        leadText.Style = Theme.Strong(15, ClashThings.InkOf(lead));
        (leadSign.Sign, leadSign.Ink) = (lead > 0 ? Signs.Up : Signs.Down, ClashThings.InkOf(lead));
        leadSign.SceneObject.Active = lead != 0;
        // No real age has this value, so the text is surely written. A new row starts at 0 and
        // would otherwise keep an empty time for a log less than a minute old.
        shownMinutes = int.MinValue;
        RefreshTimeText();
    }

    public void RefreshTimeText()
    {
        if (Data is null) return;
        // The timestamp is in ticks, so it can be subtracted from the clock's ticks directly.
        var age = TimeSpan.FromTicks(TimeGetter.UtcNow.Ticks - Data.Log.TimestampUtc);
        if ((int)age.TotalMinutes != shownMinutes) (shownMinutes, sentAtText.Text) = ((int)age.TotalMinutes, AgeText(age));
    }

    protected override void OnUpdated() => RefreshTimeText();

    public static ScreenObject Build()
    {
        var row = new ClubClashBattleContributionLogView();
        return new ScreenObject("Contribution")
        {
            Components = [row, row.user, new LayoutElement { PreferredHeight = Height }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Ground") { Fill = new(0, 0, 0, 4), Components = [row.ground] },
                new ScreenObject("Portrait")
                {
                    Box = (6, 6, 38, 38), Components = [row.user.AvatarImage!], Children = [FingerRoom.Around(38, 38)],
                },
                new ScreenObject("Name") { Fill = new(52, 4, 64, 28), Components = [row.user.UsernameText!] },
                new ScreenObject("Time") { Fill = new(52, 26, 76, 8), Components = [row.sentAtText] },
                new ScreenObject("Points") { Place = (At.TopRight, -10, -3, 52, 24), Components = [row.pointsText] },
                new ScreenObject("Lead") { Place = (At.TopRight, -30, -26, 44, 20), Components = [row.leadText] },
                new ScreenObject("LeadSign") { Place = (At.TopRight, -8, -26, 20, 20), Components = [row.leadSign] },
            ],
        };
    }

    public sealed class Item(bool leftClubIsClub1, ClubClashBattleContributionLog log) : ObjectPoolItem
    {
        public bool LeftClubIsClub1 => leftClubIsClub1;

        public ClubClashBattleContributionLog Log => log;
    }
}

/// <summary>All wins of a battle, the newest first.</summary>
public sealed class ClashBattleContributionLogsPool : QueueObjectPool<ClubClashBattleContributionLogView.Item>
{
    /// <summary>Is shown in the place of the first one.</summary>
    public required SceneObject WhileEmpty { get; init; }

    public void Set(bool leftClubIsClub1, IEnumerable<ClubClashBattleContributionLog> logs)
    {
        Clear();
        // The sort is stable: logs with the same timestamp keep the order in which they were
        // passed.
        foreach (var log in logs.OrderByDescending(static log => log.TimestampUtc)) PushTail(new(leftClubIsClub1, log));
        WhileEmpty.Active = GetAll().Count == 0;
        ForceRefreshView();
    }

    /// <summary>
    /// The brackets copy the old logs into a new collection before Set clears the pool; a lazy
    /// query over GetAll could come up empty by then. The new log stands first, so it also wins a
    /// tie in time.
    /// </summary>
    public void AddSortedByTime(bool leftClubIsClub1, ClubClashBattleContributionLog log) =>
        Set(leftClubIsClub1, [log, .. GetAll().Select(static item => item.Log)]);
}
