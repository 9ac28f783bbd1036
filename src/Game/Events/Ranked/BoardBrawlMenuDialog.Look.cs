using Engine;
using Externals;
using Zuvo.Localization;
using static Game.BoardBrawlNetworkGameObserver;
using static Game.PeaceAndRollNetworkGameObserver;

namespace Game;

public sealed partial class BoardBrawlMenuDialog
{
    private const float BodyHeight = 5 * Theme.RowHeight;

    public static ScreenObject BuildBoardBrawl() => Build(
        EventTheme.BoardBrawl, $"{LocText.BOARD_BRAWL_QUALIFICATION_TEXT_3} {LocText.BOARD_BRAWL_QUALIFICATION_TEXT_4}",
        (Things.Crown, LocText.RANKED_POINTS_WIN, WIN_GAME_POINTS), (Emblems.Swords, LocText.RANKED_POINTS_HIT, CAPTURE_PAWN_POINTS),
        (Things.Shield, LocText.RANKED_POINTS_BLOCK, BLOCK_OPPONENET_POINTS));

    public static ScreenObject BuildPeaceAndRoll() => Build(
        EventTheme.PeaceAndRoll, LocText.TURNS_TO_EARN_PNR_POINTS_TEXT,
        (Things.Crown, LocText.RANKED_POINTS_WIN, POINTS_FOR_WIN),
        (Things.Shield, LocText.RANKED_POINTS_NEVER_HIT, POINTS_FOR_WINNING_WITHOUT_BEING_HIT),
        (Emblems.Olives, LocText.RANKED_POINTS_NO_HITTING, POINTS_FOR_WINNING_WITHOUT_HITTING));

    private static ScreenObject Build(EventTheme theme, string sentence, params (Thing Thing, string What, int Points)[] scoring)
    {
        var standings = LeaderBoardWithUserView.Build();
        standings.Active = false;
        ScreenObject[] won = [Won(theme), Won(theme)];
        var dialog = new BoardBrawlMenuDialog
        {
            QualificationGroup = new ScreenObject("Qualification")
            {
                Fill = new(0, 4), Components = [new Well { Tone = theme.Tone.Tint(0.6f) }],
            },
            WinsText = Writing.Line("", Theme.Round(28), At.Center), WinsFill = new() { FillAmount = 0 },
            WinMarks = new IntSlider { SliderStages = [.. won.Select(static mark => new IntSlider.SliderStage([mark], []))] },
            Standings = standings.GetComponent<LeaderBoardWithUserView>()!, LoadingPanel = new(),
            OkButton = new GlazedButton { Text = LocText.PLAY_BUTTON, Kind = ButtonKind.Lemon },
        };
        var qualification = (ScreenObject)dialog.QualificationGroup;
        qualification.AddComponent(dialog.WinMarks);
        qualification.With(
            Words(LocText.BOARD_BRAWL_QUALIFICATION_TEXT_1, Theme.Round(22), fromTop: 14),
            Place(won[0], -72),
            Place(won[1], 72),
            new ScreenObject("Bar")
            {
                Place = (At.Top, -36, -204, 320, 18), Components = [new ProgressBar { Tone = theme.Tone }, dialog.WinsFill],
            },
            new ScreenObject("Wins") { Place = (At.Top, 170, -194, 76, 38), Components = [dialog.WinsText] },
            Words(LocText.BOARD_BRAWL_QUALIFICATION_TEXT_2, Theme.Body, fromTop: 232));
        var footer = EventLook.Footer(
            [.. scoring.Select(rule => EventLook.Fact(rule.Thing, rule.What, EventLook.Number($"+{rule.Points}"), theme.Tone))],
            new ScreenObject("Ok") { Components = [dialog.OkButton] });
        var screen = EventLook.Dialog(
            theme, (980, 156), new LeaderboardEventTimer(), Notice.Text(sentence), dialog,
            Notice.Room("Body", BodyHeight, qualification, standings), footer, EventLook.Veil(dialog.LoadingPanel));
        EventLook.StackWhenTall(dialog, footer);
        return screen;
    }

    private static ScreenObject Words(string text, TextStyle style, float fromTop) =>
        new ScreenObject("Words") { Place = (At.Top, 0, -fromTop, 860, 32), Components = [Writing.Line(text, style, At.Center)] }
            .InTallDialog(place => place.Place(At.Top, 0, -fromTop, 508, 32));

    /// <summary>A niche that waits for a win.</summary>
    private static ScreenObject Place(ScreenObject won, float x) => new("Win")
    {
        Place = (At.Top, x, -58, 120, 128), Components = [new Well { Tone = Theme.InkSoft, IsArched = true, Radius = 14 }],
        Children =
        [
            new ScreenObject("Missing")
            {
                Fill = new(20, 30, 20, 18),
                Components = [EventLook.Outline(Things.Crown, Theme.Plaster)],
            },
            won,
        ],
    };

    private static ScreenObject Won(EventTheme theme) => new("Won")
    {
        Active = false, Fill = new(0), Components = [new Niche { Tone = theme.Tone, Depth = theme.Tone.Shade(0.4f) }],
        Children = [new ScreenObject("Crown") { Fill = new(20, 30, 20, 18), Components = [new ThingGraphic { Thing = Things.Crown }] }],
    };
}
