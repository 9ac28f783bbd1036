/*
 * Draws the pictures that head the rules pages. Of hands out a Vignette whose Draw first lays the
 * sea over the whole place, edges included, then fits the sheet into it and lets Paint choose by
 * page what stands there. The numbers in Paint and its helpers are the sheet's own: x counts from
 * the middle, y from the top downwards.
 */
using DataMainServer.ClubClashService;
using Externals;
using SkiaSharp;
using static Game.ClubClashInfoDialog;

namespace Game;

/// <summary>The pictures of the clash's rules, all at sea. Each is drawn about the middle of a sheet 200 high.</summary>
public static class ClashPictures
{
    private const float Sheet = 200;

    public static Vignette Of(PageName page) => new()
    {
        Of = [SeaView.Picture], Radius = Theme.WellRadius,
        Draw = (canvas, size) =>
        {
            RegattaSea.PaintSea(canvas, size);
            canvas.Save();
            // The height sets the scale unless the sheet would then be too wide. In a place of 440
            // by 236, a page 550 wide has a full of 1.18 but a scale of 0.8; its sheet is 160
            // high, and the shift of 38 centres it.
            float full = size.Height / Sheet, scale = MathF.Min(full, size.Width / WidthOf(page));
            canvas.Translate(size.Width / 2, (full - scale) * Sheet / 2);
            canvas.Scale(scale);
            Paint(canvas, page);
            canvas.Restore();
        },
    };

    /// <summary>What is drawn on the sheet reaches so far; a narrower place shows it smaller.</summary>
    private static float WidthOf(PageName page) =>
        page is PageName.ClashRules or PageName.DivisionsAndRanks or PageName.RankingUp ? 550 : 400;

    private static void Paint(SKCanvas canvas, PageName page)
    {
        switch (page)
        {
            case PageName.ClashRules:
                foreach (var (place, x) in ((float[])[-190, -30, 160]).Index()) Stake(canvas, x, place + 1);
                break;
            case PageName.DivisionsAndRanks:
                foreach (var division in Enum.GetValues<ClashDivision>())
                {
                    // The division's number gives both place and size: step 2 stands at x -6 and y
                    // 108 and is 94 large, so the ranks climb and grow to the right.
                    int step = (int)division;
                    Rank(canvas, ClashRanks.RankOf(division, 3), -226 + (110 * step), 138 - (15 * step), 78 + (8 * step));
                }
                break;
            case PageName.RankingUp:
                Rank(canvas, 5, -190, 130, 92);
                Arrow(canvas, -104, 112, -18, Theme.Leaf);
                Rank(canvas, 6, -10, 110, 106);
                Arrow(canvas, 84, 90, -18, Theme.Leaf);
                Rank(canvas, 7, 186, 90, 126);
                break;
            case PageName.LosingRank:
                Rank(canvas, 7, -112, 86, 124);
                Arrow(canvas, 4, 104, 18, Theme.Terracotta);
                Rank(canvas, 6, 112, 126, 104);
                break;
            case PageName.Shields:
                Emblems.Thunder.Paint(canvas, 150, 58, 90);
                ClashThings.OwnBoat.Paint(canvas, -96, 106, 144);
                Things.Shield.Paint(canvas, 44, 112, 140);
                break;
            default:
                ClashThings.RivalBoat.Paint(canvas, -78, 88, 118);
                ClashThings.OwnBoat.Paint(canvas, 52, 108, 160);
                break;
        }
    }

    private static void Rank(SKCanvas canvas, int rank, float x, float y, float size) =>
        ClubClashRankImages.Get(rank).Paint(canvas, x, y, size);

    /// <summary>As many points above as coins below.</summary>
    private static void Stake(SKCanvas canvas, float x, int count)
    {
        for (int i = 0; i < count; i++)
        {
            // The 2f keeps the halves: two coins stand at x - 25 and x + 25, three at x - 50, x
            // and x + 50.
            float at = x + (50 * (i - ((count - 1) / 2f)));
            Things.Coin.Paint(canvas, at, 158, 54);
            ClashThings.Point.Paint(canvas, at, 48, 58);
        }
        Arrow(canvas, x, 104, -90, Theme.Lemon);
    }

    /// <summary>
    /// Unturned, the arrow points right, and negative degrees raise it. The white outline goes
    /// first, so that the fill covers its inner half.
    /// </summary>
    private static void Arrow(SKCanvas canvas, float x, float y, float degrees, SKColor color) =>
        new Thing(pen => pen.Turned(degrees, arrow => arrow
        .Line("M8 25H34V12L57 32L34 52V39H8Z", 7, SKColors.White).Flat("M8 25H34V12L57 32L34 52V39H8Z", color))).Paint(canvas, x, y, 46);
}
