/*
 * Lays out one sheet of labels that tries wrapping, shrinking, cutting, mixed scripts, emoji,
 * markup and effects. Build lists the samples, and Corners adds nine more, one for each alignment.
 * All of them pass through Box, which makes a label with common settings and lets the caller's
 * action change it. Behind each text Paper tints the whole box, so that one can see where a text
 * stands in it or leaves it.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Tests.Stage.Gallery;

/// <summary>What a text can be: in any writing, in any box, with markup, outline and shadow.</summary>
public static class TextSheet
{
    /// <summary>
    /// Shared by two samples. The one with an outline makes its own copy by "with", so this style
    /// stays as it is.
    /// </summary>
    private static readonly TextStyle Glow = Theme.Round(40, SKColors.White) with
    {
        Shadow = new TextShadow(Theme.Shadow.WithAlpha(160), 4, 3),
    };

    public static SceneObject Build() => new ScreenObject("Texts")
    {
        Fill = new(0),
        Components = [new PlasterWall { IsShaded = false }],
        Children =
        [
            Box("Round 40 — Καλημέρα, Лимон", 40, 30, 640, 60, label => label.Style = Theme.Round(40)),
            Box("شكراً Marina، الفوز لك! 🎲 שלום Anna 🇬🇷", 40, 110, 640, 50, label => label.Alignment = At.Right),
            Box("Won <color=#DC9200><b>5,000</b></color> coins in <size=26>one</size> <i>lucky</i> game", 40, 180, 640, 50, label => label.Markup = true),
            Box("A long sentence is wrapped between its words, and its lines stand in the middle of their box.", 40, 250, 310, 110, label => label.Alignment = At.Center),
            Box("When even that does not help, a text is written smaller until all of it has found its place in the box, however long it may be.", 370, 250, 310, 110, label => label.BestFit = true),
            Box("Maximiliana Konstantinopoulou-Feathers 👩‍👩‍👧‍👦", 40, 380, 310, 44, label => label.MaxLines = 1),
            Box("👩‍👩‍👧‍👦 ❤️ 👍🏽 1️⃣ 🇬🇷 🏆 😀", 370, 380, 310, 44, label => label.Alignment = At.Center),
            Box("ქართული Հայերեն ไทย हिन्दी 中文 한국어", 40, 444, 640, 44, label => label.Alignment = At.Center),
            Box("Lucky!", 760, 30, 460, 100, label => (label.Alignment, label.Style) = (At.Center, Glow with
            {
                Outline = new TextOutline(Theme.Terracotta, 5),
            })),
            Box("Double or nothing", 760, 150, 460, 100, label => (label.Alignment, label.Style) = (At.Center, Glow)),
            .. Corners(),
        ],
    };

    private static IEnumerable<SceneObject> Corners()
    {
        (string Name, System.Numerics.Vector2 At)[] places =
        [
            ("Top left", At.TopLeft), ("Top", At.Top), ("Top right", At.TopRight), ("Left", At.Left), ("Centre", At.Center),
            ("Right", At.Right), ("Bottom left", At.BottomLeft), ("Bottom", At.Bottom), ("Bottom right", At.BottomRight),
        ];
        // Three to a row: i = 5, "Right", lands in column 2 of row 1, at x = 760 + 320 = 1080 and
        // y = 280 + 76 = 356.
        for (int i = 0; i < places.Length; i++)
        {
            var (name, at) = places[i];
            yield return Box(name, 760 + (i % 3 * 160), 280 + (i / 3 * 76), 140, 56, label => label.Alignment = at);
        }
    }

    private static ScreenObject Box(string text, float x, float y, float width, float height, Action<Label> finish)
    {
        // These are only defaults. The action runs after them and before the object is built, so
        // whatever it sets wins.
        var label = new Label { Text = text, Style = Theme.Strong(20), Alignment = At.Left };
        finish(label);
        return new ScreenObject(text) { Box = (x, y, width, height), Components = [new Painted { Draw = Paper }, label] };
    }

    private static void Paper(SKCanvas canvas, SKSize size) => canvas.DrawRect(SKRect.Create(size), new SKPaint
    {
        Color = Theme.Sea.WithAlpha(30),
    });
}
