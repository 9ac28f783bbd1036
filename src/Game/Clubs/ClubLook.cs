using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What the looks of the club's screens share.</summary>
internal static class ClubLook
{
    /// <summary>Of each page of the club dialog.</summary>
    public const float PageWidth = 1116, PageHeight = 544;

    /// <summary>Veils its parent and takes its clicks while the server is asked.</summary>
    public static ScreenObject Cover(FadeInOut fade) => new("Loading")
    {
        Active = false, Fill = new(-6), Components = [new GroupAlpha(), fade, new Painted { Draw = PaintVeil }],
        Children = [new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 64, 64), Components = [new Spinner()] }],
    };

    /// <summary>A picture and a kind word, in the middle of a list that has nothing to show.</summary>
    public static ScreenObject Empty(Thing thing, string words, float width = 520) => new("Empty")
    {
        Active = false, Place = (At.Center, 0, 0, width, 180),
        Children =
        [
            new ScreenObject("Picture") { Place = (At.Top, 0, 0, 104, 104), Components = [new ThingGraphic { Thing = thing }] },
            new ScreenObject("Words")
            {
                Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom, SizeDelta = new(0, 60) },
                Components = [Words(words, At.Center)],
            },
        ],
    };

    /// <summary>A sentence that shrinks to its rectangle.</summary>
    public static Label Words(string text, Vector2? alignment = null, TextStyle? style = null) => new()
    {
        Text = text, Style = style ?? Theme.Body, Alignment = alignment ?? At.Left, BestFit = true, SmallestSize = Theme.SmallestLetters,
    };

    public static Label Flag(float size = 24) => new() { Style = Theme.Plain(size), Alignment = At.Center, Wrap = false };

    /// <summary>A control of a form, with its caption above it.</summary>
    public static ScreenObject Field(
        string name, string caption, (float X, float Y, float Width, float Height) box, params Component[] control) =>
        new($"{name}Field")
        {
            Box = box,
            Children =
            [
                new ScreenObject("Caption") { Box = (4, 0, box.Width - 8, 24), Components = [Writing.Line(caption, Theme.Caption)] },
                new ScreenObject(name) { Fill = new(0, 28, 0, 0), Components = control },
            ],
        };

    private static void PaintVeil(SKCanvas canvas, SKSize size)
    {
        using var veil = Shape.Round(SKRect.Create(size), Theme.WellRadius);
        canvas.Fill(veil, Theme.Plaster.Alpha(0.7f), Theme.PlasterLow.Alpha(0.7f));
    }
}
