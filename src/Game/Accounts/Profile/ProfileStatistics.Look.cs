/*
 * Lays out the statistics as a row of four tiles, each with a number over a caption, and beneath
 * them a line with the latest results. Build creates the labels empty, gives them to the component
 * and places the same labels in the tree, so Show only has to write their texts. Each block also
 * has measures for a tall dialog.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class ProfileStatistics
{
    /// <summary>
    /// Four tiles of 143 with three gaps of 12 fill a width of 608. In a tall dialog a tile is 10
    /// narrower than its step, 128.5, and the row is 4 x 138.5 - 10 = 544 wide.
    /// </summary>
    private const float TileWidth = 143, TileStep = TileWidth + 12, TallStep = 138.5f;

    public static ScreenObject Build()
    {
        // The results label needs Markup on, because Show writes color and size tags into it. The
        // colors are set here and turned into tags by Mark.
        var statistics = new ProfileStatistics
        {
            WinRatioText = Number(), TotalGamesText = Number(), GammonWinsText = Number(), BackgammonWinsText = Number(),
            WinsAndLossesText = new Label { Style = Theme.Round(24), Alignment = At.Right, Markup = true, Wrap = false },
            WinColor = Theme.LeafDeep, LoseColor = Theme.Terracotta,
        };
        return new ScreenObject("Statistics")
        {
            Components = [statistics],
            Children =
            [
                Tile(0, LocText.WIN_RATIO_LABEL, statistics.WinRatioText, Theme.Leaf),
                Tile(1, LocText.TOTAL_GAMES_LABEL, statistics.TotalGamesText, Theme.Sea),
                Tile(2, LocText.GAMMON_WINS_LABEL, statistics.GammonWinsText, Theme.Lemon),
                Tile(3, LocText.BACKGAMMON_WINS_LABEL, statistics.BackgammonWinsText, Theme.Bloom),
                new ScreenObject("History")
                {
                    Box = (4, 98, 280, 48), Components = [Writing.Line(LocText.MATCH_HISTORY_LABEL, Theme.Name)],
                }.InTallDialog(4, 98, 216, 48),
                new ScreenObject("Results") { Box = (292, 94, 308, 52), Components = [statistics.WinsAndLossesText] }.InTallDialog(236, 94, 308, 52),
            ],
        };
    }

    private static Label Number() => Writing.Line("", Theme.Round(26), At.Center);

    /// <summary>
    /// In the height of 86 the number takes 10 to 50 and the caption 50 to 76, so they meet without
    /// overlapping.
    /// </summary>
    private static ScreenObject Tile(int place, string caption, Label number, SKColor tone) => new ScreenObject("Tile")
    {
        Box = (place * TileStep, 0, TileWidth, 86), Components = [new Well { Tone = tone }],
        Children =
        [
            new ScreenObject("Number") { Fill = new(6, 10, 6, 36), Components = [number] },
            new ScreenObject("Caption") { Fill = new(6, 50, 6, 10), Components = [Writing.Line(caption, Theme.Note, At.Center)] },
        ],
    }.InTallDialog(place * TallStep, 0, TallStep - 10, 86);
}
