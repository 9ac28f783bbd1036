using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// A table with the checkers in their first places: lying before the player, as large as its rectangle, or leaning on the
/// sill of a window, its lower edge on that of the rectangle.
/// </summary>
public sealed class TableGraphic : GrownGraphic
{
    private const float FarEdge = 0.87f;
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private static readonly SKPaint Grey = new()
    {
        ColorFilter = SKColorFilter.CreateHighContrast(grayscale: true, SKHighContrastConfigInvertStyle.NoInvert, contrast: 0),
    };

    private static readonly SKRect Whole =
        Shape.Box(-BoardPainter.Overhang, -BoardPainter.Overhang, BoardPictures.Width, BoardPictures.Height);

    private BoardSkin skin = BoardSkins.Terrace;
    private PreparedPicture? held;
    private bool leans, isDesaturated;

    public BoardSkin Skin
    {
        get => skin;
        set
        {
            held = TablePictures.Of(value);
            ChangeContent(ref skin, value);
            Grow();
        }
    }

    public BoardMiniature Miniature
    {
        get => new(skin, isDesaturated);
        set
        {
            Skin = value.Skin;
            ChangeContent(ref isDesaturated, value.IsDesaturated);
        }
    }

    public bool Leans { get => leans; set => ChangeContent(ref leans, value); }

    protected override IReadOnlyList<IPrepared> Materials => [Picture];

    protected override object? Likeness => (skin, leans, isDesaturated, Picture.IsReady);

    protected override float Overhang => leans ? 12 : BoardPainter.Overhang;

    private PreparedPicture Picture => held ??= TablePictures.Of(skin);

    protected override void OnGrown()
    {
        Alpha = 0;
        this.FadeTo(1, Theme.Page);
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (Picture.Image is not { } picture) return;
        int before = canvas.Save();
        if (isDesaturated) canvas.SaveLayer(Grey);
        if (leans)
        {
            PaintLeaning(canvas, size, picture);
        }
        else
        {
            canvas.Scale(MathF.Min(size.Width / BoardPlan.Width, size.Height / BoardPlan.Height));
            canvas.DrawImage(picture, Whole, Smooth);
        }
        canvas.RestoreToCount(before);
    }

    internal static void PaintLeaning(SKCanvas canvas, SKSize size, SKImage picture)
    {
        using (var ground = Shape.Round(Shape.Box(0, size.Height - 10, size.Width, 14), 7))
            canvas.Drop(ground, 2, 5, Theme.Shadow.Alpha(0.55f));
        canvas.Concat(Lean(size));
        // Leaning, it stands on its front edge: the shadow it throws when lying stays away.
        var board = Shape.Box(0, 0, BoardPlan.Width, BoardPlan.Height + 8);
        using var outline = Shape.Round(board, 24);
        canvas.ClipPath(outline, antialias: true);
        canvas.DrawImage(picture, Whole, Smooth);
    }

    /// <summary>Maps the board onto a trapezium that is as wide as the rectangle below and narrower above.</summary>
    private static SKMatrix Lean(SKSize size)
    {
        const float width = BoardPlan.Width, height = BoardPlan.Height + 8, far = 1 / FarEdge, perRow = (1 - far) / height;
        float middle = size.Width / 2;
        return new SKMatrix
        {
            ScaleX = size.Width / width,
            SkewX = middle * perRow,
            TransX = (middle * far) - (size.Width / 2),
            ScaleY = size.Height / height,
            Persp1 = perRow,
            Persp2 = far,
        };
    }
}
