using System.Diagnostics.CodeAnalysis;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// A column of rows that scrolls, with a fine bar at its side. While it goes on below, the last row fades into the plaster.
/// Rows stand in <see cref="ScrollView.Content"/>; those written as children of the list are moved there.
/// </summary>
public sealed class ScrollList : ScrollView
{
    /// <summary>Rows are this much narrower than the list: the bar has its lane beside them.</summary>
    public const float Lane = 22;

    private const float BarWidth = 8, FadeHeight = 34;

    private readonly ColumnLayout column = new() { ExpandWidth = true };
    private readonly ScreenObject viewport, bar, fade;

    [SetsRequiredMembers]
    public ScrollList()
    {
        var content = new ScreenObject("Content")
        {
            Rect = { AnchorMin = At.TopLeft, AnchorMax = At.TopRight, Pivot = At.Top, SizeDelta = default },
            Components = [column, new SizeFitter { Height = FitMode.Preferred }],
        };
        viewport = new ScreenObject("View")
        {
            Fill = new(0, 0, Lane, 0),
            Components = [new Mask(), new Painted { Live = true }],
            Children = [content],
        };
        fade = new ScreenObject("Fade")
        {
            Rect =
            {
                AnchorMin = At.BottomLeft,
                AnchorMax = At.BottomRight,
                Pivot = At.Bottom,
                SizeDelta = new(-Lane, FadeHeight),
                AnchoredPosition = new(-Lane / 2, 0),
            },
            Components = [new Fade { TakesPointer = false }],
        };
        var thin = new ThinScrollBar();
        bar = new ScreenObject("Bar")
        {
            Rect = { AnchorMin = At.BottomRight, AnchorMax = At.TopRight, Pivot = At.Right, SizeDelta = new(BarWidth, -12) },
            Components = [thin],
        };
        Content = content.Rect;
        Viewport = viewport.Rect;
        VerticalBar = thin;
        ValueChanged += place => fade.Active = place.Y > 0.001f && Content.Height > Viewport.Height;
    }

    public float Spacing { get => column.Spacing; set => column.Spacing = value; }

    /// <summary>The colour on which the list stands: the lower end of a panel, unless told otherwise.</summary>
    public SKColor Ground { get; init; } = Theme.PlasterLow;

    protected override void OnCreated()
    {
        foreach (var row in SceneObject.Children.ToArray()) row.Transform.SetParent(Content, keepWorldPlace: false);
        this.Hang(viewport);
        this.Hang(fade);
        this.Hang(bar);
        fade.GetComponent<Fade>()!.Ground = Ground;
        if (!Reading.IsFromRight) return;
        viewport.Rect.Stretch(Lane, 0, 0, 0);
        fade.Rect.AnchoredPosition *= -1;
        (bar.Rect.AnchorMin, bar.Rect.AnchorMax, bar.Rect.Pivot) = (At.BottomLeft, At.TopLeft, At.Left);
    }

    private sealed class Fade : Graphic
    {
        public SKColor Ground { get; set; }

        protected override object? Likeness => Ground;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var area = Shape.Rectangle(SKRect.Create(size));
            canvas.Fill(area, Ground.Alpha(0), Ground);
        }
    }
}
