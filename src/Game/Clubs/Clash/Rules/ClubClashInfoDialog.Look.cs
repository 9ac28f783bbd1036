/*
 * Lays out the rules dialog for wide and tall windows. Build makes the component, hands its labels
 * and reward views to the pages and puts it on the same screen object, so that OnStarted finds
 * them in place and only has to fill them. Page sets sentences under a picture, RewardPage sets
 * them under a well for each division. Boxes name their wide place first and the tall one through
 * InTallDialog, so a change of height often has to be made twice.
 */
using DataMainServer.ClubClashService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubClashInfoDialog
{
    /// <summary>
    /// Five columns fill the width exactly: 2 + 5 * 160 + 4 * 8 + 2 = 836. One more division would
    /// run over the edge.
    /// </summary>
    private const float Width = 836, Height = 624, PictureHeight = 270, Column = 160;

    /// <summary>
    /// The 64 stands for the margins of 32 that Build leaves at either side of the pages. A row
    /// takes 74, of which 8 are the gap to the next.
    /// </summary>
    private const float TallWidth = TallSheet.Width - 64, TallPicture = 236, TallRow = 74;

    private readonly ZuvoHorizontalScrollSnap snap = new() { UseHardSwipe = true };
    private readonly Label clashesInSeasonText = Sentence(""), dominationText = Sentence("");
    /// <summary>
    /// The index is the division's number, which RewardPage and Fill both rely on.
    /// </summary>
    private readonly RewardContainerView[] battleRewards = ByDivision(), seasonRewards = ByDivision();

    public static ScreenObject Build()
    {
        var rules = new ClubClashInfoDialog();
        // The pages must stand in the order of PageName, since GoToPage takes the enum's number
        // for the index of the screen.
        var pages = PagesLook.View(
            rules.snap,
            Page(PageName.Overview, LocText.OVERVIEW_TITLE,
                Sentence(LocText.CLUB_CLASH_INFO_3), Sentence(LocText.CLUB_CLASH_INFO_4), rules.clashesInSeasonText),
            Page(PageName.ClashRules, LocText.CLASH_RULES_TITLE,
                Sentence(LocText.CLUB_CLASH_INFO_5), Sentence(LocText.CLUB_CLASH_INFO_6), Sentence(LocText.CLUB_CLASH_INFO_7)),
            Page(PageName.DivisionsAndRanks, LocText.DIVISIONS_AND_RANKS,
                Sentence(LocText.CLUB_CLASH_INFO_8), Sentence(LocText.CLUB_CLASH_INFO_9), Sentence(LocText.CLUB_CLASH_INFO_10)),
            Page(
                PageName.RankingUp, LocText.RANKING_UP_TITLE, Sentence(LocText.CLUB_CLASH_INFO_11), rules.dominationText,
                Sentence(LocText.CLUB_CLASH_INFO_12)),
            Page(
                PageName.LosingRank, LocText.LOSING_RANK_TITLE, Sentence(LocText.CLUB_CLASH_INFO_13), Sentence(LocText.CLUB_CLASH_INFO_14)),
            Page(PageName.Shields, LocText.SHIELDS_TITLE, Sentence(LocText.CLUB_CLASH_INFO_15), Sentence(LocText.CLUB_CLASH_INFO_16)),
            RewardPage(PageName.ClashRewards, LocText.CLASH_REWARDS_TITLE, LocText.CLUB_CLASH_INFO_17, rules.battleRewards),
            RewardPage(PageName.SeasonalRewards, LocText.END_OF_SEASON_REWARDS, LocText.CLUB_CLASH_INFO_18, rules.seasonRewards));
        var turner = PagesLook.Turner(rules.snap);
        // This leaves a page 624 - 96 - 76 = 452 of height. The turner needs 24 + 40 = 64 of the
        // 76 below.
        pages.Rect.Stretch(32, 96, 32, 76);
        turner.Rect.Place(At.Bottom, 0, 24, Width, 40);
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("ClubClashInfo")
        {
            Place = (At.Center, 0, 0, Width + 64, Height),
            Components =
            [
                new DialogFrame { Title = LocText.CLUB_CLASH_TITLE, Thing = ClashThings.Regatta }, rules,
                new TallSheet(TallSheet.Width, Height, Height),
            ],
            Children = [pages, turner],
        });
    }

    private static Label Sentence(string text) => Writing.Line(text, Theme.Plain(18), At.Center);

    /// <summary>
    /// The place in the array is later cast back to a ClashDivision, so the enum has to count from
    /// 0 without gaps.
    /// </summary>
    private static RewardContainerView[] ByDivision() => [.. Enum.GetValues<ClashDivision>().Select(static _ => new RewardContainerView())];

    /// <summary>
    /// Lines are 32 apart, or 52 in a tall window, where each may fold in two. A third sentence
    /// ends at 270 + 66 + 64 + 30 = 430, within the page's 452; a fourth would end at 462.
    /// </summary>
    private static ScreenObject Page(PageName page, string title, params Label[] sentences) => new($"{page}")
    {
        Children =
        [
            new ScreenObject("Picture") { Box = (4, 0, Width - 8, PictureHeight), Components = [ClashPictures.Of(page)] }
                .InTallDialog(4, 0, TallWidth - 8, TallPicture),
            Title(title, PictureHeight + 18, TallPicture + 12),
            .. sentences.Select(static (words, line) => new ScreenObject("Words")
            {
                Box = (0, PictureHeight + 66 + (line * 32), Width, 30), Components = [words, Folding(words)],
            }.InTallDialog(0, TallPicture + 56 + (line * 52), TallWidth, 50)),
        ],
    };

    /// <summary>
    /// The divisions take the picture's place. The title follows at 378, under wells 368 high, or
    /// after five rows in a tall window.
    /// </summary>
    private static ScreenObject RewardPage(PageName page, string title, string sentence, RewardContainerView[] rewards) => new($"{page}")
    {
        Children =
        [
            .. rewards.Select(static (view, division) => Division((ClashDivision)division, view)),
            Title(title, 378, 5 * TallRow),
            BuildSentence(sentence),
        ],
    };

    private static ScreenObject BuildSentence(string text)
    {
        var words = Sentence(text);
        return new ScreenObject("Words") { Box = (0, 418, Width, 30), Components = [words, Folding(words)] }
            .InTallDialog(0, (5 * TallRow) + 38, TallWidth, 44);
    }

    /// <summary>In a tall window a sentence has two short lines.</summary>
    private static TallDialog Folding(Label words) => new(isTall => words.MaxLines = isTall ? 2 : 1);

    private static ScreenObject Title(string text, float y, float tallY) =>
        new ScreenObject("Title") { Box = (0, y, Width, 40), Components = [Writing.Line(text, Theme.Round(26), At.Center)] }
            .InTallDialog(0, tallY, TallWidth, 40);

    /// <summary>A column; in a tall window a row.</summary>
    private static ScreenObject Division(ClashDivision division, RewardContainerView rewards)
    {
        // Turn later changes this same grid. In a column the rewards have 368 - 120 - 6 = 242 of
        // height, enough for three cells: 3 * 74 + 2 * 7 = 236.
        var grid = new GridLayout { Columns = 1, CellSize = new(120, 74), Spacing = new(0, 7), Alignment = At.Top };
        return new ScreenObject($"{division}")
        {
            Box = (2 + ((int)division * (Column + 8)), 0, Column, 368), Components = [new Well { Tone = Theme.Sea }],
            Children =
            [
                new ScreenObject("Medal")
                {
                    Place = (At.Top, 0, -8, 76, 76),
                    Components = [new ThingGraphic { Thing = ClubClashRankImages.Get(ClashRanks.RankOf(division, 3)) }],
                }.InTallDialog(static place => place.Place(At.Left, 12, 0, 56, 56)),
                new ScreenObject("Name")
                {
                    Box = (6, 86, Column - 12, 26),
                    Components = [Writing.Line(ClubClashRankImages.NameOf(division), Theme.Heading, At.Center)],
                }.InTallDialog(static place => place.Place(At.Left, 74, 0, 110, 28)),
                new ScreenObject("Rewards")
                {
                    Fill = new(8, 120, 8, 6),
                    Components = [rewards, grid, new TallDialog(Turn)],
                }.InTallDialog(static place => place.Stretch(190, 0, 8, 0)),
            ],
        }.InTallDialog(0, (int)division * TallRow, TallWidth, TallRow - 8);

        // A row is 74 - 8 = 66 high, so a single line of cells 64 high fits, and the rewards run
        // to the right.
        void Turn(bool isRow)
        {
            grid.CellSize = isRow ? new(106, TallRow - 10) : new(120, 74);
            (grid.Columns, grid.Alignment) = isRow ? (0, At.Left) : (1, At.Top);
        }
    }
}
