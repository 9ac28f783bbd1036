using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The club's house on its terrace above the sea, with bunting across the sky. A pennant is hung over it.</summary>
public sealed class ClubHouseView : Graphic
{
    private static readonly SKColor[] Bunting = [Theme.Terracotta, SKColors.White, Theme.Lemon, Theme.Bloom, Theme.Aegean];

    /// <summary>The middle of the house, as a part of the width and in the order of reading.</summary>
    public float HouseAt { get; init; } = 0.72f;

    public float HouseSize { get; set => ChangeContent(ref field, value); } = 128;

    /// <summary>False where something else stands before the house.</summary>
    public bool HasTree { get; init; } = true;

    protected override object? Likeness => (HouseAt, HouseSize, HasTree, Reading.IsFromRight);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        float x = width * (Reading.IsFromRight ? 1 - HouseAt : HouseAt);
        float floor = height - (HouseSize * 0.14f), horizon = floor - (HouseSize * 0.36f);
        using var frame = Shape.Round(SKRect.Create(size), Theme.PanelRadius);
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        using (var sky = Shape.Rectangle(new(0, 0, width, horizon))) canvas.Fill(sky, Paints.Sky, Paints.Ice.Tint(0.5f));
        using (var island = Shape.Oval(Shape.Box(-width * 0.15f, horizon - 14, width * 0.45f, 40)))
            canvas.Fill(island, Theme.Aegean.Tint(0.6f));
        using (var sea = Shape.Rectangle(new(0, horizon, width, floor)))
            canvas.Fill(sea, Theme.SeaDeep.Mix(Theme.Sea, 0.5f), Theme.Sea.Tint(0.2f));
        Things.Boat.Paint(canvas, width * (Reading.IsFromRight ? 0.92f : 0.08f), horizon + 4, HouseSize * 0.2f, shadow: false);
        PaintBunting(canvas, width);
        using (var terrace = Shape.Rectangle(new(0, floor - 4, width, height))) canvas.Fill(terrace, Paints.Cream, Paints.Sand);
        // The soft shadow of a thing this large would hold up the dialog that shows it.
        using (var foot = Shape.Oval(Shape.Box(x - (HouseSize * 0.44f), floor - (HouseSize * 0.01f), HouseSize * 0.88f, HouseSize * 0.07f)))
            canvas.Fill(foot, Theme.Shadow.Alpha(0.22f));
        Things.House.Paint(canvas, x, floor - (HouseSize * 0.41f), HouseSize, shadow: false);
        if (HasTree) Emblems.Topiary.Paint(canvas, x - (HouseSize * 0.52f), floor - (HouseSize * 0.13f), HouseSize * 0.38f);
        Emblems.Bougainvillea.Paint(canvas, x + (HouseSize * 0.36f), floor - (HouseSize * 0.28f), HouseSize * 0.3f);
        Things.Amphora.Paint(canvas, x + (HouseSize * 0.54f), floor - (HouseSize * 0.06f), HouseSize * 0.24f);
        canvas.Restore();
        canvas.Hollow(frame, 3, 4, Theme.Shadow.Alpha(0.3f));
    }

    private static void PaintBunting(SKCanvas canvas, float width)
    {
        const float step = 22, half = 7;
        for (int i = 0; i * step < width; i++)
        {
            float x = (i + 0.5f) * step;
            using var flag = Shape.Polygon(new(x - half, Sag(x - half)), new(x + half, Sag(x + half)), new(x, Sag(x) + 15));
            canvas.Lit(flag, Bunting[i % Bunting.Length], x);
        }
        using var line = Shape.Build(path =>
        {
            path.MoveTo(0, Sag(0));
            path.QuadTo(width / 2, (2 * Sag(width / 2)) - Sag(0), width, Sag(width));
        });
        canvas.Line(line, 1.2f, SKColors.White);

        float Sag(float x) => 4 + (56 * x / width * (1 - (x / width)));
    }
}
