/*
 * Draws and names the medals of the clash's ranks. Each rank from 1 to ClashRanks.Highest gets a
 * Thing from Medal, which picks the form and metal by division and hands over to Finish for the
 * parts that all divisions share. The results sit in one static array indexed by rank, so Get is a
 * bounds check and a lookup.
 */
using DataMainServer.ClubClashService;
using Externals;
using SkiaSharp;
using Zuvo.Localization;
using static Game.Paints;

namespace Game;

/// <summary>A medal for each rank: form, metal and ship's token tell the division, the stars on its ribbon the step.</summary>
public static class ClubClashRankImages
{
    /// <summary>
    /// Must stay above Ranks: static initializers run from top to bottom, and Ranks takes this
    /// value as its first element.
    /// </summary>
    private static readonly Thing Unknown = Thing.Sunlit(static pen => pen.Disc(32, 30, 24, Silver).Disc(32, 30, 19, White)
        .Line("M25 25Q25 18 32 18Q39 18 39 24Q39 28 34 30.5Q32 32 32 35", 4, Steel).Disc(32, 42, 2.4f, Steel));

    /// <summary>
    /// Slot 0 is the question mark, which makes the index equal to the rank: Ranks[1] is Medal(1).
    /// </summary>
    private static readonly Thing[] Ranks = [Unknown, .. Enumerable.Range(1, ClashRanks.Highest).Select(Medal)];

    public static Thing Get(int rank)
    {
        // Rank 0 is within bounds and gives the question mark quietly; only a negative rank or one
        // above the highest is logged.
        if (rank >= 0 && rank < Ranks.Length) return Ranks[rank];
        LogUtil.LogError($"Tried to get sprite of club rank {rank}.");
        return Unknown;
    }

    public static string NameOf(int rank) =>
        rank is >= ClashRanks.Lowest and <= ClashRanks.Highest ? $"{NameOf(ClashRanks.DivisionOf(rank))} {ClashRanks.TierOf(rank)}" : "";

    public static string NameOf(ClashDivision division) => division switch
    {
        ClashDivision.Bronze => LocText.BRONZE_CLUB_CLASH,
        ClashDivision.Silver => LocText.SILVER_CLUB_CLASH,
        ClashDivision.Gold => LocText.GOLD_CLUB_CLASH,
        ClashDivision.Platinum => LocText.PLATINUM_CLUB_CLASH,
        _ => LocText.DIAMOND_CLUB_CLASH,
    };

    private static Thing Medal(int rank) => new(pen =>
    {
        switch (ClashRanks.DivisionOf(rank))
        {
            case ClashDivision.Bronze:
                Finish(pen.Put(Thing.Sunlit(static p => p.Disc(32, 28, 23, Rgb(0xD98A4E))), 32, 32, 64), Brown, Emblems.PaperBoat, Clay);
                break;
            case ClashDivision.Silver:
                Finish(pen.Part("M32 1L56 14.5V41.5L32 55L8 41.5V14.5Z", Rgb(0xB9CCD8)), White, Emblems.Anchor, Slate);
                break;
            case ClashDivision.Gold:
                Finish(pen.Put(Thing.Sunlit(static p => p.Rays(32, 28, 28, 22, 14, Yellow)), 32, 32, 64), Cream, Emblems.Helm, Red);
                break;
            case ClashDivision.Platinum:
                Finish(pen.Star(32, 29, 30, 21, Mint), Theme.SeaDeep, Things.Boat, Teal);
                break;
            default:
                pen.Both(static p => p.Flat("M20 40Q2 38 0 12Q7 19 16 19Z", Lilac)).Part("M16 3H48L59 18L32 58L5 18Z", Sky);
                Finish(pen, Navy, Emblems.Diamond, Purple);
                break;
        }

        // Lays enamel, token, ribbon and stars over the form in that order, so each covers what
        // lies below.
        void Finish(ThingPen medal, SKColor enamel, Thing token, SKColor ribbon)
        {
            medal.Disc(32, 27, 17, enamel).Put(token, 32, 26, 25).Part("M5 46H59L55 54L59 62H5L9 54Z", ribbon);
            int steps = ClashRanks.TierOf(rank);
            // Centres the row of stars on x = 32, 14 apart: one star stands at 32, two at 25 and
            // 39, three at 18, 32 and 46. Dividing by 2f keeps the half step that an even number
            // needs.
            for (int i = 0; i < steps; i++) medal.Rays(32 + (14 * (i - ((steps - 1) / 2f))), 54.4f, 7, 3.2f, 5, White);
        }
    });
}
