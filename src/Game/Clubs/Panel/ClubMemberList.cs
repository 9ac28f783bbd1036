/*
 * Draws a club's members as rows sorted by the score of the chosen tab. Build makes the tabs and
 * the scrolling list, Set hands over the members and draws them at once, and a tab change fades
 * the rows out and draws the same members in a new order. Both ways end in SpawnMemberItems, which
 * replaces the rows from the members and the player's own entry that Set stored. A player whose
 * rank may expel also gets a badge whose button removes the inactive members after one question.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;
using Entry = DataMainServer.ClubService.ClubMemberWithUserRepAndClashPoints;

namespace Game;

/// <summary>A club's members by what they have won or scored. Who may expel is shown those who have long been away.</summary>
public sealed class ClubMemberList : Component
{
    private const float FadeSeconds = 0.2f, TallTabs = 54;

    /// <summary>
    /// The names stand in the order of TabType, for the chosen index is cast straight to that enum:
    /// index 2 is CurrentClashPoints. A tab moved here must be moved there too.
    /// </summary>
    private readonly Tabs tabs = new()
    {
        IsPlain = true, Names = [LocText.WEEKLY_LABEL, LocText.MONTHLY_LABEL, LocText.CLASH_LABEL, LocText.SEASON_LABEL],
    };

    private readonly ScrollList list = new();
    private readonly FadeInOut fade = new() { AllowDisablingSceneObject = false };
    private readonly ScreenObject rows;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly Container container = null!;
    private List<Entry> members = [];
    private Entry? self;
    private bool isTall;

    public ClubMemberList() => rows = new("Rows") { Components = [new ColumnLayout { ExpandWidth = true }, new GroupAlpha(), fade] };

    public enum TabType { WeeklyCoins, MonthlyCoins, CurrentClashPoints, CurrentSeasonPoints }

    /// <summary>
    /// False sorts before true, so in the weekly tab the active members precede the inactive ones
    /// whatever they scored: an active member with 0 stands above an inactive one with 500. In the
    /// other tabs the score comes first and being inactive only settles ties.
    /// </summary>
    public static IEnumerable<Entry> InOrder(IEnumerable<Entry> members, TabType tab, DateTime now)
    {
        return tab switch
        {
            TabType.WeeklyCoins => members.OrderBy(IsInactive).ThenByDescending(Score),
            TabType.MonthlyCoins => members.OrderByDescending(Score).ThenBy(IsInactive),
            _ => members.OrderByDescending(Score).ThenBy(static member => ScoreOf(member, TabType.WeeklyCoins)).ThenBy(IsInactive),
        };

        bool IsInactive(Entry member) => member.ClubMember.IsInactive(now);

        long Score(Entry member) => ScoreOf(member, tab);
    }

    /// <param name="width">Of a row, with the scroll bar's lane.</param>
    /// <param name="head">Stands elsewhere on the page. In a tall window it comes before the tabs, and all of it scrolls together.</param>
    public ScreenObject Build(float width, ScreenObject head)
    {
        var tabRow = new ScreenObject("Tabs")
        {
            Box = (0, 0, width - 24, 42), Components = [tabs, new LayoutElement { PreferredHeight = TallTabs }],
        };
        OtherPlace headPlace = new(head.Rect), tabPlace = new(tabRow.Rect);
        return new ScreenObject("Members")
        {
            Components = [this, new TallDialog(Fold)],
            Children =
            [
                tabRow,
                new ScreenObject("List") { Fill = new(0, 52, 0, 0), Components = [list], Children = [rows] }
                    .InTallDialog(static place => place.Stretch()),
            ],
        };

        // Each part is put first among the list's contents, so the one taken last ends on top: the
        // tabs go in, then the head above them, and the rows stay below both.
        void Fold(bool tall)
        {
            isTall = tall;
            foreach (var place in (OtherPlace[])[tabPlace, headPlace])
            {
                if (tall) place.Take(static part => part.SetAsFirstSibling(), list.Content);
                else place.Leave();
            }
        }
    }

    /// <param name="all">As the server lists them.</param>
    /// <param name="own">The player's entry; null in another's club.</param>
    public void Set(List<Entry> all, Entry? own)
    {
        // Others have come, gone or scored: the rows move.
        if (members.Count > 0) World.Input.Interrupt(SceneObject);
        (members, self) = (all, own);
        SpawnMemberItems((TabType)tabs.Value, TimeGetter.UtcNow);
        fade.FadeIn(FadeSeconds);
    }

    /// <summary>For another club.</summary>
    public void ShowWeek() => tabs.Value = (int)TabType.WeeklyCoins;

    /// <summary>
    /// In a tall window the tabs lie inside the scrolled content, so a jump to the top could carry
    /// them away from where they were tapped; there the position is left alone.
    /// </summary>
    protected override void OnCreated() => tabs.Changed += _ =>
    {
        if (!isTall) list.VerticalNormalizedPosition = 1;
        SetMemberList();
    };

    private static long ScoreOf(Entry member, TabType tab) => tab switch
    {
        TabType.WeeklyCoins => member.ClubMember?.WeeklyLeaderboardPoints ?? 0,
        TabType.MonthlyCoins => member.ClubMember?.MonthlyLeaderboardPoints ?? 0,
        TabType.CurrentClashPoints => member.CurrentClubClashBattleContributedPoints,
        _ => member.CurrentClubClashSeasonContributedPoints,
    };

    /// <summary>
    /// The tab is read when the fade-out has ended and not at the tap, so after two quick taps the
    /// later tab is the one drawn.
    /// </summary>
    private void SetMemberList() => fade.FadeOut(FadeSeconds, () =>
    {
        fade.FadeIn(FadeSeconds);
        SpawnMemberItems((TabType)tabs.Value, TimeGetter.UtcNow);
    });

    private void SpawnMemberItems(TabType tab, DateTime now)
    {
        rows.DestroyChildren();
        // Entries without a UserRep are dropped here, which lets the rows, the question and the
        // kick use it without a null check.
        List<Entry> shown = [.. InOrder(members.Where(static member => member.UserRep is not null), tab, now)];
        // FindAll keeps the order of the rows, so the first entry here is the first inactive one
        // drawn, and the badge goes right before it. The list is empty for a player who is not in
        // this club or may not expel; FirstOrDefault then gives null, which no member equals, and
        // no badge is made.
        var inactive = self?.ClubMember?.Rank.Expels() == true ? shown.FindAll(member => member.ClubMember.IsInactive(now)) : [];
        foreach (var (index, member) in shown.Index())
        {
            if (member == inactive.FirstOrDefault()) container.CreateTree(InactiveBadge(() => AskToKick(inactive)), rows.Transform);
            var row = container.Create(ClubMemberItem.Template, rows.Transform);
            row.Set(
                member.UserRep!, member.ClubMember, index, ScoreOf(member, tab), tab >= TabType.CurrentClashPoints, self is not null,
                () => ClubHelpers.GetOptionsOnMember(member, self, this, container));
            if (member == self) row.Tint(Theme.Sea);
            else if (inactive.Contains(member)) row.Tint(Theme.Terracotta);
        }
    }

    private void AskToKick(List<Entry> inactive)
    {
        string names = Reading.Name(inactive.ConvertAll(static member => member.UserRep!.GetLocalizationFixedName()));
        ClubHelpers.Confirm(
            container.Resolve<DialogManager>(), $"{LocText.CLUB_REMOVE_INACTIVE} ({inactive.Count})", Reading.Quote(names, LocText.CONFIRM_AREYOUSURE),
            () => inactive.ForEach(Kick));
    }

    /// <summary>
    /// One request goes out for each member. The row is not removed here: it goes when the club
    /// panel hears of a changed member count, loads the club again and calls Set.
    /// </summary>
    private void Kick(Entry member)
    {
        LogUtil.Log($"Removing {member.UserRep!.UserId} from club");
        mainServer.ClubService.KickMember(new KickMemberReq { UserIdToKick = member.UserRep.UserId }).NotSettingTargetOnPurpose();
    }

    /// <summary>
    /// Made anew for each badge, because the button holds the action for just that list of members.
    /// </summary>
    private static Template<ReadingOrder> InactiveBadge(Action kickAll) => new(() =>
    {
        var button = new GlazedButton { Text = LocText.CLUB_REMOVE_INACTIVE, Kind = ButtonKind.Terracotta };
        button.Clicked += kickAll;
        var words = Writing.Line(LocText.CLUB_INACTIVE_MEMBERS, Theme.Strong(16, Theme.TerracottaDeep));
        return new ScreenObject("InactiveBadge")
        {
            Components = [new LayoutElement { PreferredHeight = 56 }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Words") { Fill = new(12, 8, 240, 0), Components = [words] },
                new ScreenObject("RemoveAll") { Place = (At.Right, -6, 0, 220, 38), Components = [button], Children = [FingerRoom.Around(220, 38)] },
            ],
        };
    });
}
