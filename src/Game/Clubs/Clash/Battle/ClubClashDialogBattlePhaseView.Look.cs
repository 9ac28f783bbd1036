/*
 * Builds the objects of the battle view and writes its score texts. Build makes the scoreboard
 * and, for a height above 0, hangs it over the race that Race makes; only the whole form with a
 * race gets the news panel. BuildLog makes the log page separately, for the caller to place. The
 * regatta, the news row, the log pool and its page stay null where they are not built, so whoever
 * uses them has to allow for that.
 */
using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubClashDialogBattlePhaseView
{
    public const float BoardHeight = 64;

    /// <summary>Of the plaster around the board where it hangs over a race.</summary>
    private const float BoardMargin = 10, BoardPadding = 4;

    /// <summary>
    /// Made with the view, before Build, which only places their emblems, flags and names. The side
    /// given here aligns the name.
    /// </summary>
    private readonly ClubBasicRepView leftClub = Side(At.Left), rightClub = Side(At.Right);
    private readonly ClubClashScoreContributionAnim animLeft = new(), animRight = new();
    private readonly Label
        scoreText = Writing.Line("", Theme.Round(24), At.Center), statusText = Writing.Line("", Theme.Round(18), At.Center);
    private readonly Button opponentButton = new() { TakesFocus = false };
    private readonly ClashScoreBar bar = new();
    private readonly FadeInOut fade = new(), recentLogFade = new();
    private RegattaView? regatta;
    private ClubClashBattleContributionLogView? recentLogView;
    private ClashBattleContributionLogsPool? logs;
    private ScreenObject? logPage;

    /// <summary>
    /// The scoreboard fills its parent from the top. It hangs over the race, if there is room for one; without it, the time that is left
    /// takes the place of the own club.
    /// </summary>
    /// <param name="raceHeight">0 for none.</param>
    /// <param name="isWhole">Names the clubs, and tells in words how they stand and who has just scored.</param>
    /// <param name="below">Whatever else belongs to a battle.</param>
    public ScreenObject Build(float raceHeight, bool isWhole, params SceneObject[] below)
    {
        bool hasRace = raceHeight > 0;
        // Over a race the board is inset by 10 + 4 = 14, so the plaster, which reaches 4 beyond
        // it, keeps 10 from the edge. The faces then move 64 + 14 = 78 down, below the board;
        // without a race they stay over the emblems.
        float hangs = hasRace ? BoardMargin + BoardPadding : 0, faceBelow = hasRace ? -BoardHeight - 14 : 0;
        // Only a whole view with a race has another layout for clubs in the tall dialog.
        bool isPage = hasRace && isWhole;
        // Both are built in each case and one is switched on. So the left club's picture and texts
        // exist for Show to fill even while the timer stands in their place.
        var (own, ends) = (Club("OwnClub", leftClub, At.Left, isWhole, isPage), ClubClashClashTimerText.Build(8, 6, 236).InTallDialog(8, 6, 196, 28));
        (own.Active, ends.Active) = (hasRace, !hasRace);
        // The anchors span the parent's width and SizeDelta takes off the inset on both sides: a
        // parent 300 wide leaves 300 - 28 = 272 over a race, and all 300 without one.
        var board = new ScreenObject("Scoreboard")
        {
            Rect =
            {
                AnchorMin = At.TopLeft, AnchorMax = At.TopRight, Pivot = At.Top, SizeDelta = new(-2 * hangs, BoardHeight),
                AnchoredPosition = new(0, -hangs),
            },
            Children =
            [
                new ScreenObject("Plaster") { Active = hasRace, Fill = new(-BoardPadding), Components = [new Panel()] },
                own, ends, Club("RivalClub", rightClub, At.Right, isWhole, isPage, opponentButton),
                new ScreenObject("Score") { Place = (At.Top, 0, -2, 150, 34), Components = [scoreText] },
                new ScreenObject("Bar") { Fill = new(hasRace ? 70 : 4, 40, 70, 6), Components = [bar] },
                animLeft.Build(At.Left, faceBelow), animRight.Build(At.Right, faceBelow),
            ],
        };
        // Starts inactive, and Show brings it in through the fade. With a race the board is a
        // child of the race, otherwise it is a direct child.
        return new ScreenObject("Battle")
        {
            Active = false, Fill = new(0), Components = [this, new GroupAlpha(), fade],
            Children = hasRace ? [Race(raceHeight, isWhole, board), .. below] : [board, .. below],
        };
    }

    /// <summary>To be placed among what is below the race.</summary>
    public ScreenObject BuildLog(float x, float y, float width, float height)
    {
        // The same object is a child of the page and the pool's WhileEmpty, so the pool switches
        // it whenever the logs are set.
        var empty = ClubLook.Empty(ClashThings.Point, LocText.CLUB_CLASH_INFO_4, width - 24)
            .InTallDialog(static place => place.Place(At.Center, 0, -10, TallClash.Column - 12, 180));
        // The row uses the same Height as its preferred height; the pool's smallest item and the
        // real row have to agree.
        logs = new ClashBattleContributionLogsPool
        {
            Template = ClubClashBattleContributionLogView.Template, MinSingleItemLen = ClubClashBattleContributionLogView.Height,
            WhileEmpty = empty,
        };
        // Kept in a field because ShowLog switches the page on and off later; until then it is
        // inactive, though the pool can already be filled.
        return logPage = new ScreenObject("Log")
        {
            Active = false, Box = (x, y, width, height),
            Children =
            [
                new ScreenObject("Title")
                {
                    Box = (4, 0, width, 26), Components = [Writing.Line(LocText.CLUB_CLASH_BATTLE_LOG_TITLE, Theme.Heading)],
                }.InTallDialog(4, 0, TallClash.Column - 4, 26),
                new ScreenObject("Contributions") { Fill = new(0, 36, 0, 0), Components = [new ScrollList(), logs] },
                logs.WhileEmpty,
            ],
        }.InTallDialog(static place =>
        {
            TallClash.PutPage(place);
            // Replaces only the right offset and keeps the vertical one that PutPage has set, so
            // it has to come after that call.
            place.OffsetMax = place.OffsetMax with { X = TallClash.Column - TallClash.Width };
        });
    }

    public void DisplayScoreTexts(int pointsLeft, int pointsRight)
    {
        int lead = pointsLeft - pointsRight;
        // Left stands for the own club, not for a side of the screen: 12 to 7 is written "7 : 12"
        // when reading runs from the right.
        scoreText.Text = Reading.IsFromRight ? $"{pointsRight} : {pointsLeft}" : $"{pointsLeft} : {pointsRight}";
        statusText.Style = Theme.Round(18, ClashThings.InkOf(lead));
        // With 10 points for a knockout, a lead of 12 reads as dominating by 12 and one of -4 as
        // the rival leading by 4. Exactly 10 already dominates, by the same test that Push uses
        // for the bar. A draw has its own text without a number.
        statusText.Text = lead == 0 ? LocText.CLUB_CLASH_SEASON_LOG_DRAW : Translator.T(
            (lead > 0, Math.Abs(lead) >= KnockoutPoints) switch
            {
                (true, false) => LocKey.CLUB_CLASH_LEADING_BY_X,
                (true, true) => LocKey.CLUB_CLASH_DOMINATING_BY_X,
                (false, false) => LocKey.CLUB_CLASH_RIVAL_LEADS_BY_X,
                (false, true) => LocKey.CLUB_CLASH_RIVAL_DOMINATES_BY_X,
            },
            Math.Abs(lead));
    }

    private static ClubBasicRepView Side(Vector2 side) =>
        new() { Emblem = new ClubEmblemImage(), Flag = ClubLook.Flag(20), NameText = Writing.Line("", Theme.Name, side) };

    private static ScreenObject Club(
        string name, ClubBasicRepView club, Vector2 side, bool showsName, bool isOnPage, params Component[] more)
    {
        // Only At.Left counts as left; any other value is laid out as the right side.
        bool isLeft = side == At.Left;
        var flag = new ScreenObject("Flag") { Active = showsName, Place = (side, isLeft ? 68 : -68, 13, 30, 28), Components = [club.Flag!] };
        // The 102 on the outer side is the emblem's 60, a gap of 8, the flag's 30 and 4 more. The
        // 72 on the inner side keeps the name off the score, which takes 75 of each half.
        var clubName = new ScreenObject("Name")
        {
            Active = showsName, Fill = isLeft ? new(102, 4, 72, 30) : new(72, 4, 102, 30), Components = [club.NameText!],
        };
        if (isOnPage)
        {
            flag.NotInTallDialog();
            // With the flag gone the name moves up to the emblem, from 102 to 68.
            clubName.InTallDialog(place => place.Stretch(isLeft ? 68 : 60, 4, isLeft ? 60 : 68, 30));
        }
        // Each club takes one half of the board through its anchors. What is passed in more sits
        // on that half, which is how the rival's side gets its button.
        return new ScreenObject(name)
        {
            Rect = { AnchorMin = new(isLeft ? 0 : 0.5f, 0), AnchorMax = new(isLeft ? 0.5f : 1, 1), SizeDelta = default },
            Components = [club, .. more],
            Children =
            [
                new ScreenObject("Emblem") { Place = (side, 0, 0, 60, 60), Components = [club.Emblem!] },
                flag, clubName,
            ],
        };
    }

    private ScreenObject Race(float height, bool isWhole, SceneObject board)
    {
        regatta = new RegattaView();
        // The plaster ends at 10 + 4 + 64 + 4 = 82 but the standing begins at 74, so its top 8 lie
        // behind the board. Hence its words keep 12 free above, and the board comes last among the
        // children.
        var race = new ScreenObject("Race")
        {
            Rect = { AnchorMin = At.TopLeft, AnchorMax = At.TopRight, Pivot = At.Top, SizeDelta = new(0, height) },
            Children =
            [
                regatta.Build(height, isUnderBoard: true),
                new ScreenObject("Standing")
                {
                    Active = isWhole, Place = (At.Top, 0, -BoardMargin - BoardHeight, 260, 42), Components = [new Panel { Radius = 18 }],
                    Children =
                    [
                        new ScreenObject("Words") { Fill = new(12, 12, 12, 2), Components = [statusText] }
                            .InTallDialog(static place => place.Stretch(12, 1, 12, 1)),
                    ],
                }.InTallDialog(static place => place.Place(At.Bottom, 0, -14, 260, 28)),
                .. isWhole ? [News()] : (SceneObject[])[],
                board,
            ],
        };
        return isWhole ? race.InTallDialog(TallClash.PutRace) : race;
    }

    /// <summary>A win, for the moment after it has come in.</summary>
    private ScreenObject News()
    {
        // A row of the log is used here outside any pool. Build returns only the object, so the
        // component has to be fetched from it before ShowNews can fill it.
        var row = ClubClashBattleContributionLogView.Build();
        row.Rect.Stretch(4, 4, 4, 0);
        recentLogView = row.GetComponent<ClubClashBattleContributionLogView>();
        return new ScreenObject("News")
        {
            Active = false, Place = (At.Bottom, 0, 12, 290, 58),
            Components = [new Panel { Radius = Theme.WellRadius }, new GroupAlpha { BlocksPointer = false }, recentLogFade],
            Children = [row],
        };
    }
}
