/*
 * Shows player cards, purses, portraits, clocks and gains side by side, with values picked from
 * the ends of their ranges. Build places them in rows: cards at the top, purses below, then
 * portraits with the clocks, and gains with a frieze at the bottom. Card derives whose turn it is
 * from the time it gets, and Clocks spaces its rings by their index. The tree is new at each call
 * and holds no state of its own.
 */
using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage.Gallery;

/// <summary>Players wherever they are met: at the table, in the top bar, in pictures of every size.</summary>
public static class PlayerSheet
{
    /// <summary>
    /// The samples go to extremes on purpose: a guest without portrait, flag or time, a level of
    /// three digits, names in several scripts, and a purse of 12,345,678,901, which is more than an
    /// int can hold. Cards stand 222 apart, 202 of width and 20 of gap.
    /// </summary>
    public static SceneObject Build() => new ScreenObject("Players")
    {
        Fill = new(0),
        Components = [new PlasterWall()],
        Children =
        [
            Card(24, Portraits.All[1], 31, "🇹🇷", "Emre Yıldız", null),
            Card(246, Portraits.All[0], 27, "🇬🇷", "Marina", 0.68f),
            Card(468, Portraits.All[8], 104, "🇩🇪", Words.LongName.Name, 0.18f),
            Card(690, Portraits.All[7], 33, "🇱🇧", Words.Arabic.Name, 1),
            Card(912, null, 1, "", "Guest", null),
            new ScreenObject("Coins") { Box = (24, 272, 190, 48), Components = [new Purse { Amount = 128450 }] },
            new ScreenObject("Charges") { Box = (234, 272, 146, 48), Components = [new Purse { Amount = 18, Thing = Things.Bolt }] },
            new ScreenObject("Rich") { Box = (400, 272, 190, 48), Components = [new Purse { Amount = 12_345_678_901 }] },
            new ScreenObject("Plain")
            {
                Box = (610, 272, 130, 48),
                Components = [new Purse { Amount = 7, Thing = Things.Star, HasMore = false }],
            },
            new ScreenObject("Crowned")
            {
                Box = (80, 400, 134, 134),
                Components = [new PlayerPicture { Portrait = Portraits.All[5], Ring = Theme.Lemon, IsCrowned = true }],
            },
            new ScreenObject("Ringed")
            {
                Box = (320, 420, 92, 92),
                Components = [new PlayerPicture { Portrait = Portraits.All[4], Ring = SKColors.White }],
            },
            new ScreenObject("Small")
            {
                Box = (440, 444, 44, 44),
                Components = [new PlayerPicture { Portrait = Portraits.All[6], Ring = SKColors.White }],
            },
            new ScreenObject("Nobody") { Box = (520, 420, 92, 92), Components = [new PlayerPicture()] },
            .. Clocks(),
            new ScreenObject("Gain") { Box = (24, 600, 200, 92), Components = [new Gain { Amount = "+5,000", What = "coins" }] },
            new ScreenObject("Gain")
            {
                Box = (240, 600, 200, 92),
                Components =
                [
                    new Gain
                    {
                        // The gain before this one leaves thing and tone at their defaults; here
                        // both are set, with a text too long for a short label in the same 200 of
                        // width.
                        Thing = Things.Star,
                        Tone = Theme.Bloom,
                        Amount = "+1,234,567",
                        What = "Erfahrungspunkte für die Rangliste",
                    },
                ],
            },
            new ScreenObject("Frieze") { Box = (480, 640, 776, 14), Components = [new Frieze()] },
        ],
    };

    /// <summary>
    /// A null time means that it is not this player's turn. The test is for null and not for zero,
    /// so a time of 0 would still be a turn, one with nothing left. The name is also the object's
    /// name.
    /// </summary>
    private static ScreenObject Card(float x, IPortrait? portrait, int level, string flag, string name, float? time) => new(name)
    {
        Box = (x, 24, 202, 208),
        Components = [new PlayerCard { Portrait = portrait, Level = level, Flag = flag, PlayerName = name, TimeLeft = time, HasTurn = time is not null }],
        Children =
        [
            new ScreenObject("Pips")
            {
                // Counted from the card's bottom edge, so the text takes the strip from 12 to 42
                // above it.
                Place = (At.Bottom, 0, 12, 180, 30),
                Components = [Writing.Line("142 pips", Theme.Note, At.Center)],
            },
        ],
    };

    /// <summary>
    /// Yields one ring for each share, from left to right: 660, 770, 880 and 990, with 18 between
    /// rings of 92.
    /// </summary>
    private static IEnumerable<SceneObject> Clocks()
    {
        // Full and empty are both here, as the ends of the range, with two shares between them.
        float[] parts = [1, 0.6f, 0.24f, 0];
        for (int i = 0; i < parts.Length; i++)
            yield return new ScreenObject("Clock")
            {
                Box = (660 + (i * 110), 420, 92, 92),
                Components = [new ClockRing { FillAmount = parts[i] }],
            };
    }
}
