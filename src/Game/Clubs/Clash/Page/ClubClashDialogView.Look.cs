/*
 * Builds the clash view in three forms: the whole page of the club dialog, a live scoreboard
 * strip, and a small race fed from outside. The page gets all the views, while the other two get a
 * battle view only and leave the rest null, which the class's loading and showing code skips. Each
 * builder makes the objects and returns the view on them; nothing is loaded until Set is called.
 * The constants split the page into the race on top and columns below, with separate places for
 * the tall dialog.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubClashDialogView
{
    /// <summary>Of the layout at the head of the chat.</summary>
    public const float StripHeight = ClubClashDialogBattlePhaseView.BoardHeight;

    /// <summary>The race lies above everything else. Below it stand the season's card and, right of that, one page or the other.</summary>
    private const float RaceHeight = 252, Below = RaceHeight + 16, BelowHeight = ClubLook.PageHeight - Below;

    /// <summary>From the card's upper edge.</summary>
    private const float PagesTop = BelowHeight - 48;

    /// <summary>
    /// The right part begins at 292 + 20 = 312 and takes the rest of the page's width.
    /// </summary>
    private const float Card = 292, Gap = 20, Right = Card + Gap, RightWidth = ClubLook.PageWidth - Right;

    /// <summary>
    /// The right part split in two: the battle's log, a gap, and the season's clashes. NowWidth is
    /// the remainder, so widening PastWidth narrows the log.
    /// </summary>
    private const float PastWidth = 344, NowWidth = RightWidth - PastWidth - Gap;

    /// <summary>The club dialog's page: all that there is.</summary>
    /// <param name="onFindClub">For a player who has none.</param>
    public static ClubClashDialogView BuildPage(Action onFindClub)
    {
        // The order of the tabs' names matters: ShowChosenPage takes value 0 for the rooms and any
        // other for the logs. Loading is set only here, so a failed load closes the dialog only
        // for this form.
        var view = new ClubClashDialogView
        {
            BattleView = new(), SeasonInfoView = new(), WaitingView = new(), SeasonLogsView = new(), RoomsView = new(), Loading = new(),
            PageTabs = new() { Names = [LocText.PLAY_BUTTON, LocText.CLUB_CLASH_BATTLE_LOG_TITLE] },
            NotInClub = BuildInvitation(onFindClub),
        };
        // The object is not kept here, as the caller reaches it through the returned view. It
        // starts inactive, and ClashPageMusic on it plays only while it is enabled. The rooms take
        // the whole right part, over the place of both logs, which works because only one page is
        // shown at a time. Season logs and tabs are children of the season view, so their heights
        // count from the card's upper edge and not from the page's: the logs have 0 where the
        // rooms have Below.
        _ = new ScreenObject("ClashPage")
        {
            Active = false, Fill = new(0), Components = [view, new ClashPageMusic()],
            Children =
            [
                view.BattleView.Build(RaceHeight, isWhole: true,
                    view.RoomsView.Build(Right, Below, RightWidth, BelowHeight),
                    view.BattleView.BuildLog(Right, Below, NowWidth, BelowHeight)),
                view.WaitingView.Build(RaceHeight, Below, Card, Right, NowWidth),
                view.SeasonInfoView.Build(0, Below, Card,
                    view.SeasonLogsView.Build(Right + NowWidth + Gap, 0, PastWidth, BelowHeight),
                    new ScreenObject("ClashPages") { Box = (0, PagesTop, Card, 48), Components = [view.PageTabs] }
                        .InTallDialog(0, TallClash.TabsTop, TallClash.Width, TallClash.TabsHeight)),
                view.NotInClub,
                ClubLook.Cover(view.Loading),
            ],
        }.InTallDialog(static place => place.Stretch(0, -6, 0, -8));
        return view;
    }

    /// <summary>The scoreboard alone, live, while there is a battle. It fills its parent.</summary>
    public static ClubClashDialogView BuildStrip() => BuildAround(new(), raceHeight: 0, isWhole: true);

    /// <summary>A small race, which shows only what is forwarded to it. It fills its parent.</summary>
    public static ClubClashDialogView BuildCompact(float raceHeight) =>
        BuildAround(new() { AllowSubscribingForLogEvts = false }, raceHeight, isWhole: false);

    /// <summary>
    /// Without tabs ShowChosenPage finds no rooms to show, so it always asks the battle view for
    /// its log. Without a Loading cover a failed load leaves the surroundings open.
    /// </summary>
    private static ClubClashDialogView BuildAround(ClubClashDialogBattlePhaseView battle, float raceHeight, bool isWhole) =>
        new ScreenObject("Clash") { Fill = new(0), Children = [battle.Build(raceHeight, isWhole)] }
            .AddComponent(new ClubClashDialogView { BattleView = battle });

    /// <summary>
    /// What a player without a club sees in place of the clash. It starts inactive, and Set and
    /// Refresh switch it.
    /// </summary>
    private static ScreenObject BuildInvitation(Action onFindClub)
    {
        // The two differ in how they act: find calls the given action, while rules opens the info
        // dialog through the component placed beside it.
        GlazedButton
            find = new() { Text = LocText.JOIN_A_CLUB, Kind = ButtonKind.Lemon }, rules = new() { Text = LocText.CLASH_RULES_TITLE };
        find.Clicked += onFindClub;
        return new ScreenObject("NotInClub")
        {
            Active = false, Fill = new(0),
            Children =
            [
                new ScreenObject("Race")
                {
                    // In the tall dialog the picture stops 216 above the lower edge. The title
                    // below it reaches up to 152 + 48 = 200, so the two stay apart.
                    Box = (0, 0, ClubLook.PageWidth, 300), Components = [ClashPictures.Of(ClubClashInfoDialog.PageName.Overview)],
                }.InTallDialog(static place => place.Stretch(0, 0, 0, 216)),
                new ScreenObject("Title")
                {
                    Place = (At.Top, 0, -324, 900, 48), Components = [Writing.Line(LocText.CLUB_CLASH_TITLE, Theme.Title, At.Center)],
                }.InTallDialog(static place => place.Place(At.Bottom, 0, 152, TallClash.Width, 48)),
                new ScreenObject("Words")
                {
                    Place = (At.Top, 0, -376, 900, 56), Components = [Notice.Text(LocText.JOIN_CLUB_TO_TAKE_PART_IN_CLASH_INFO_TEXT)],
                }.InTallDialog(static place => place.Place(At.Bottom, 0, 90, TallClash.Width, 56)),
                new ScreenObject("Rules")
                {
                    Place = (At.Bottom, -158, 16, 300, 60), Components = [rules, new ClubClashOpenInfoDialogOnPage()],
                }.InTallDialog(static place => place.Place(At.BottomLeft, 0, 14, TallClash.Column, 58)),
                new ScreenObject("FindClub") { Place = (At.Bottom, 158, 16, 300, 60), Components = [find] }
                    .InTallDialog(static place => place.Place(At.BottomRight, 0, 14, TallClash.Column, 58)),
            ],
        };
    }
}
