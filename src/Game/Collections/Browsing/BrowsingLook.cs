using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What the views of the collections share.</summary>
internal static class BrowsingLook
{
    public const float BannerHeight = 96, SetRowHeight = 100, SidePanelWidth = 276, Margin = Theme.ScreenMargin, Gap = Theme.BetweenPanels;

    /// <summary>From the top of the screen to what stands below the banner.</summary>
    public const float Top = BannerHeight + Gap;

    /// <summary>A few words in up to three lines.</summary>
    public static Label Words(string text, TextStyle style, Vector2 alignment) => new()
    {
        Text = text, Style = style with { LineHeight = 0.85f }, Alignment = alignment, MaxLines = 3, BestFit = true,
        SmallestSize = Theme.SmallestLetters, TakesPointer = false,
    };

    /// <summary>Across its parent, from the top.</summary>
    public static ScreenObject Across(this ScreenObject part, float left, float top, float right, float height)
    {
        part.Rect.Across(left, top, right, height);
        return part;
    }

    /// <inheritdoc cref="Across(ScreenObject, float, float, float, float)"/>
    public static void Across(this RectTransform rect, float left, float top, float right, float height)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (At.TopLeft, At.TopRight, At.TopLeft);
        (rect.OffsetMin, rect.OffsetMax) = (new(left, -top - height), new(-right, -top));
    }

    /// <summary>A row that scrolls sideways, and what it holds.</summary>
    public static (ScreenObject Window, ScreenObject Row) Sideways(string name, RowLayout layout, params Component[] beside)
    {
        var row = new ScreenObject("Row")
        {
            Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.TopLeft, Pivot = At.Left, SizeDelta = default },
            Components = [layout, new SizeFitter { Width = FitMode.Preferred }],
        };
        var scroll = new ScrollView { Content = row.Rect, Horizontal = true, Vertical = false };
        var window = new ScreenObject(name)
        {
            Components = [new Mask(), new Painted { Live = true }, scroll, new SideFades(), .. beside], Children = [row],
        };
        return (window, row);
    }
}

/// <summary>The band of painted wall on which the tabs of the collections stand; each has its colour and its pattern.</summary>
public sealed class CollectionBanner : Graphic
{
    private SKColor tone = Theme.SeaDeep;
    private Pattern? pattern;

    public SKColor Tone { get => tone; set => ChangeContent(ref tone, value); }

    public Pattern? Pattern { get => pattern; set => ChangeContent(ref pattern, value); }

    protected override object? Likeness => (tone, pattern);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var area = SKRect.Create(size.Width, size.Height - Frieze.Height);
        using var band = Shape.Rectangle(area);
        canvas.Fill(band, tone.Shade(0.25f), tone);
        canvas.Save();
        canvas.ClipRect(area);
        pattern?.Paint(canvas, area, SKColors.White.Alpha(0.1f), scale: 1.5f);
        canvas.Restore();
        canvas.Translate(0, area.Height);
        Frieze.Paint(canvas, size.Width);
    }
}
