using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubClashDialogView
{
    /// <summary>Of the layout at the head of the chat.</summary>
    public const float StripHeight = ClubClashDialogBattlePhaseView.BoardHeight;

    private const float Column = 300, Right = Column + 24, RightWidth = ClubLook.PageWidth - Right, RaceHeight = 148, BelowBoard = 228;

    /// <summary>The club dialog's page: all that there is.</summary>
    /// <param name="onFindClub">For a player who has none.</param>
    public static ClubClashDialogView BuildPage(Action onFindClub)
    {
        var view = new ClubClashDialogView
        {
            BattleView = new(), SeasonInfoView = new(), WaitingView = new(), SeasonLogsView = new(), RoomsView = new(), Loading = new(),
            NotInClub = BuildInvitation(onFindClub),
        };
        const float below = ClubLook.PageHeight - BelowBoard;
        var battle = view.BattleView.Build(
            RaceHeight, showsNames: true,
            view.RoomsView.Build(0, BelowBoard, below),
            view.BattleView.BuildLog(ClashRoomsView.Width + 16, BelowBoard, RightWidth - ClashRoomsView.Width - 16, below));
        _ = new ScreenObject("ClashPage")
        {
            Active = false, Fill = new(0), Components = [view, new ClashPageMusic()],
            Children =
            [
                view.SeasonInfoView.Build(Column, view.SeasonLogsView.Build(Column)),
                new ScreenObject("Phase")
                {
                    Box = (Right, 0, RightWidth, ClubLook.PageHeight), Children = [battle, view.WaitingView.Build(RightWidth)],
                },
                view.NotInClub,
                ClubLook.Cover(view.Loading),
            ],
        };
        return view;
    }

    /// <summary>The scoreboard alone, live, while there is a battle. It fills its parent.</summary>
    public static ClubClashDialogView BuildStrip() => BuildAround(new(), raceHeight: 0, showsNames: true);

    /// <summary>A small race above the scoreboard, which shows only what is forwarded to it. It fills its parent.</summary>
    public static ClubClashDialogView BuildCompact(float raceHeight) =>
        BuildAround(new() { AllowSubscribingForLogEvts = false }, raceHeight, showsNames: false);

    private static ClubClashDialogView BuildAround(ClubClashDialogBattlePhaseView battle, float raceHeight, bool showsNames) =>
        new ScreenObject("Clash") { Fill = new(0), Children = [battle.Build(raceHeight, showsNames)] }
            .AddComponent(new ClubClashDialogView { BattleView = battle });

    private static ScreenObject BuildInvitation(Action onFindClub)
    {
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
                    Box = (0, 0, ClubLook.PageWidth, 300), Components = [ClashPictures.Of(ClubClashInfoDialog.PageName.Overview)],
                },
                new ScreenObject("Title")
                {
                    Place = (At.Top, 0, -324, 900, 48), Components = [Writing.Line(LocText.CLUB_CLASH_TITLE, Theme.Title, At.Center)],
                },
                new ScreenObject("Words")
                {
                    Place = (At.Top, 0, -376, 900, 56), Components = [Notice.Text(LocText.JOIN_CLUB_TO_TAKE_PART_IN_CLASH_INFO_TEXT)],
                },
                new ScreenObject("Rules")
                {
                    Place = (At.Bottom, -158, 16, 300, 60), Components = [rules, new ClubClashOpenInfoDialogOnPage()],
                },
                new ScreenObject("FindClub") { Place = (At.Bottom, 158, 16, 300, 60), Components = [find] },
            ],
        };
    }
}
