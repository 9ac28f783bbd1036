/*
 * Builds one tree of widgets filled with long German words, so that a text too wide for its widget
 * shows up in the picture. Build sets two dialogs at the top, and tiles, a player card, hints and
 * a ranking row below them, at fixed coordinates. Gain, Tile and Hint hold the sizes that repeated
 * widgets share, so their callers pass just a place and the content. Nothing is kept between
 * calls: Build makes new objects each time.
 */
using Engine;
using Externals;
using Game;

namespace Tests.Stage.Gallery;

/// <summary>Dialogs, tiles, cards, rows and hints in a language of long words.</summary>
public static class LongWordsSheet
{
    public static SceneObject Build() => new ScreenObject("Words")
    {
        Fill = new(0),
        Components = [new PlasterWall()],
        Children =
        [
            new ScreenObject("Invitations")
            {
                // A Box is left, top, width and height, counted down from the parent's upper left
                // corner. This dialog ends at 24 + 608 = 632, and the next one starts 16 further
                // on, at 648.
                Box = (24, 24, 608, 304),
                Components = [new DialogFrame { Title = "Freundschaftseinladungen verwalten", Thing = Things.Gift }],
                Children =
                [
                    new ScreenObject("Text")
                    {
                        Box = (40, 104, 528, 90),
                        Components = [new Label { Text = Words.German.Sentence, Style = Theme.Body }],
                    },
                    new ScreenObject("No") { Box = (40, 212, 256, 64), Components = [new GlazedButton { Text = "Herausforderung ablehnen" }] },
                    new ScreenObject("Again")
                    {
                        Box = (312, 212, 256, 64),
                        Components = [new GlazedButton { Text = "Noch einmal spielen", Kind = ButtonKind.Lemon, Sign = Signs.Again }],
                    },
                ],
            },
            new ScreenObject("Rules")
            {
                Box = (648, 24, 608, 304),
                Components = [new DialogFrame { Title = "Spielregeln" }],
                Children =
                [
                    new ScreenObject("Tabs")
                    {
                        // The names share 528, which is the dialog's 608 less 40 on either side.
                        Box = (40, 100, 528, 48),
                        Components = [new Tabs { Names = ["Grundlagen", "Verdoppeln", "Turnierregeln", "Zeit"], Value = 1 }],
                    },
                    Gain(40, Things.Coin, Theme.Lemon, "+5,000", "Münzen"),
                    Gain(256, Things.Star, Theme.Bloom, "+240", "Erfahrungspunkte"),
                ],
            },
            Tile(24, "Mit Freunden spielen", Things.Gift, "99+"),
            Tile(218, "Herausforderungen", Things.Compass, "Neu"),
            Tile(412, "Einkaufen", Things.Stall, ""),
            new ScreenObject("Player")
            {
                Box = (648, 360, 202, 208),
                Components = [new PlayerCard { PlayerName = Words.German.Name, Portrait = Portraits.All[3], Level = 12, Flag = "🇩🇪" }],
            },
            Hint(240, Words.German.Sentence),
            Hint(136, "Ein Los öffnet das Glücksrad ein Mal."),
            new ScreenObject("Row")
            {
                Box = (24, 616, 826, 56),
                Components = [new RankingRow { Place = 4, PlayerName = Words.LongName.Name, Note = "Stufe 26", Score = "1,234,567,890", Flag = "🇩🇪" }],
            },
        ],
    };

    /// <summary>
    /// The x counts from the dialog's left edge: 40 and 256 leave 16 between two boxes of 200.
    /// </summary>
    private static ScreenObject Gain(float x, Thing thing, SkiaSharp.SKColor tone, string amount, string what) => new("Gain")
    {
        Box = (x, 172, 200, 92),
        Components = [new Gain { Thing = thing, Tone = tone, Amount = amount, What = what }],
    };

    /// <summary>
    /// Tiles stand 194 apart, 178 of width and 16 of gap: 24, 218, 412. A tile without a badge
    /// passes an empty text.
    /// </summary>
    private static ScreenObject Tile(float x, string text, Thing thing, string badge) => new("Tile")
    {
        Box = (x, 376, 178, 108),
        Components = [new TileButton { Text = text, Thing = thing, Badge = badge }],
    };

    /// <summary>
    /// Unlike a Box, a Place hangs from the named corner and counts y upward, so -24 keeps the hint
    /// inside the right edge. The lower one ends at 136 + 48 = 184, below the start of the other at
    /// 240.
    /// </summary>
    private static ScreenObject Hint(float above, string text) => new("Hint")
    {
        Place = (At.BottomRight, -24, above, 100, 48),
        Components = [new Bubble { Text = text }],
    };
}
