using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The open sea off the lighthouse. Boats are put on it.</summary>
public sealed class RegattaSea : Graphic
{
    protected override object? Likeness => true;

    public static void PaintSea(SKCanvas canvas, SKSize size)
    {
        var (width, height, horizon) = (size.Width, size.Height, size.Height * 0.46f);
        using var frame = Shape.Round(SKRect.Create(size), MathF.Min(Theme.PanelRadius, height / 5));
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        using (var sky = Shape.Rectangle(new(0, 0, width, horizon))) canvas.Fill(sky, Paints.Sky, Paints.Ice.Tint(0.5f));
        foreach (var (x, y) in new[] { (0.14f, 0.3f), (0.7f, 0.22f) })
            Emblems.Cloud.PaintShape(canvas, width * x, horizon * (y + 0.14f), 44, SKColors.White.Alpha(0.8f));
        using (var isle = Shape.Oval(Shape.Box(-40, horizon - 12, 190, 34))) canvas.Fill(isle, Theme.Aegean.Tint(0.62f));
        using (var cape = Shape.Oval(Shape.Box(width - 130, horizon - 14, 220, 40))) canvas.Fill(cape, Theme.Leaf.Tint(0.3f));
        Emblems.Lighthouse.Paint(canvas, width - 46, horizon - 32, 46, shadow: false);
        using (var sea = Shape.Rectangle(new(0, horizon, width, height)))
            canvas.Fill(sea, Theme.Aegean.Mix(Theme.Sea, 0.45f), Theme.Sea.Tint(0.25f));
        for (int i = 0; i * 9000 < width * height; i++)
        {
            using var wave = Shape.Svg("M0 0q5 -5 10 0t10 0t10 0");
            using var placed = wave.Moved(i * 149 % width, horizon + 10 + (i * 37 % (height - horizon - 14)));
            canvas.Line(placed, 1.6f, SKColors.White.Alpha(0.4f));
        }
        canvas.Restore();
        canvas.Hollow(frame, 3, 4, Theme.Shadow.Alpha(0.3f));
    }

    protected override void Paint(SKCanvas canvas, SKSize size) => PaintSea(canvas, size);
}

/// <summary>A battle as a race of two boats: the lead is the water between them.</summary>
public sealed class RegattaView : Component
{
    /// <summary>
    /// Where level boats lie and how far one gets from there, as parts of the width. The standing is written beside them.
    /// </summary>
    private const float Level = 0.56f, Reach = 0.2f;

    private readonly ScreenObject own = Boat(ClashThings.OwnBoat), rival = Boat(ClashThings.RivalBoat);

    /// <summary>Fills its parent, which is about this high.</summary>
    public ScreenObject Build(float height)
    {
        own.Rect.Place(At.Bottom, 0, height * 0.02f, height * 0.66f, height * 0.66f);
        rival.Rect.Place(At.Bottom, 0, height * 0.26f, height * 0.56f, height * 0.56f);
        Show(0.5f);
        return new ScreenObject("Regatta") { Fill = new(0), Components = [new RegattaSea(), this], Children = [rival, own] };
    }

    /// <param name="share">The own club's, from 0 for a knockout against it to 1 for its own.</param>
    public void Show(float share)
    {
        // Level boats lie a little apart, or one would hide the other.
        float ahead = ((2 * share) - 1) * Reach, level = Reading.IsFromRight ? 1 - Level : Level;
        Put(own, level + ahead, -18);
        Put(rival, level - ahead, 18);

        static void Put(ScreenObject boat, float at, float aside)
        {
            boat.Rect.AnchorMin = boat.Rect.AnchorMax = new(at, 0);
            boat.Rect.AnchoredPosition = boat.Rect.AnchoredPosition with { X = aside };
        }
    }

    private static ScreenObject Boat(Thing boat) => new("Boat") { Components = [new ThingGraphic { Thing = boat }] };
}
