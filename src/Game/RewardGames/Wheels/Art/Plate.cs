using System.Collections.Concurrent;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A wheel as a painted ceramic plate. Its first field, that of the best prize, points to the right.</summary>
/// <param name="glazes">The fields take turns with them. White letters must be legible on each.</param>
/// <param name="best">The glaze of the first field.</param>
/// <param name="border">Paints on the rim, which lies between 0.5 and 6 from the upper edge of the sheet.</param>
public sealed class Plate(SKColor[] glazes, SKColor best, SKColor rim, Action<ThingPen> border)
{
    private const float FieldRadius = 26;
    private const int IconFields = 12;

    private readonly ConcurrentDictionary<int, Thing> faces = [];

    /// <summary>Stands still on the hub.</summary>
    public required Thing Emblem { get; init; }

    /// <summary>From 0 for the free wheel to 6.</summary>
    public int Splendour { get; init; }

    /// <summary>The whole wheel in small.</summary>
    public Thing Icon => field ??= new Thing(pen => pen
        .Small(32, 32, 0.94f, plate => plate.Put(Thing.Sunlit(face => Draw(face, IconFields)), 32, 32, 64))
        .Put(Emblem, 32, 32, 13).Put(Plates.Pointer, 56, 32, 16));

    public Thing Face(int fields) => faces.GetOrAdd(fields, count => new Thing(pen => Draw(pen, count)));

    /// <summary>The light doesn't turn with the plate.</summary>
    public static void PaintNoon(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2, unit = size.Width / 64;
        using var whole = Shape.Circle(middle, middle, 31.5f * unit);
        using var dish = Shape.Circle(middle, middle, FieldRadius * unit);
        canvas.Hollow(dish, 6, 7, Theme.Shadow.Alpha(0.45f));
        canvas.Rim(whole, 3, SKColors.White.Alpha(0.8f), Theme.Shadow.Alpha(0.25f));
        using var gleam = Shape.Arc(middle, middle, 24.4f * unit, 206, 38);
        canvas.Line(gleam, 6, SKColors.White.Alpha(0.3f));
        canvas.ClipRect(new SKRect(middle, 0, size.Width, size.Height));
        canvas.Fill(whole, Theme.Shadow.Alpha(0.09f));
    }

    /// <summary>The field under the pointer is lit up.</summary>
    /// <param name="fields">How many the plate has.</param>
    public static void PaintWinner(SKCanvas canvas, SKSize size, int fields)
    {
        float middle = size.Width / 2, radius = FieldRadius * size.Width / 64, half = 180f / Math.Max(2, fields);
        using var field = Shape.Build(path =>
        {
            path.MoveTo(middle, middle);
            path.ArcTo(Shape.Box(middle - radius, middle - radius, 2 * radius, 2 * radius), -half, 2 * half, forceMoveTo: false);
            path.Close();
        });
        canvas.Line(field, 18, Theme.Lemon.Alpha(0.35f));
        canvas.Fill(field, SKColors.White.Alpha(0.16f));
        canvas.Line(field, 9, Theme.Lemon);
        canvas.Line(field, 4, SKColors.White);
    }

    /// <summary>What lies behind it: its shadow, and for the richest a crown of rays.</summary>
    public void PaintHalo(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2;
        using var plate = Shape.Circle(middle, middle, middle - 5);
        canvas.Drop(plate, 14, 16, Theme.Shadow.Alpha(0.5f));
        if (Splendour < 3) return;
        using var rays = Shape.Star(middle, middle, middle + (8 * (Splendour - 2)), middle - 12, rays: Splendour < 6 ? 36 : 24);
        canvas.Drop(rays, 4, 4, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(rays, Theme.Lemon.Tint(0.3f), Theme.LemonDeep);
    }

    private void Draw(ThingPen pen, int fields)
    {
        float step = 360f / Math.Max(2, fields);
        var (sin, cos) = MathF.SinCos(step * MathF.PI / 360);
        var (x, y) = (32 + (FieldRadius * cos), FieldRadius * sin);
        string field = FormattableString.Invariant($"M32 32 L{x} {32 - y} A{FieldRadius} {FieldRadius} 0 0 1 {x} {32 + y} Z");
        string seam = FormattableString.Invariant($"M32 32 L{x} {32 + y}");
        var trim = Splendour == 0 ? Theme.Plaster : Paints.Yellow.Tint(0.45f);

        border(pen.Disc(32, 32, 31.5f, rim));
        for (int i = 0; i < fields; i++)
        {
            var glaze = i == 0 ? best : glazes[i % glazes.Length];
            pen.Turned(-step * i, turned => turned.Flat(field, glaze));
        }
        pen.Around(fields, part => part.Line(seam, 0.3f, trim))
            .Ring(32, 32, FieldRadius, 0.7f, trim)
            .Around(fields, part => part.Disc(x, 32 + y, 0.75f, Theme.Plaster))
            .Rays(32, 32, 8.6f, 6.6f, Math.Max(2, fields), trim).Disc(32, 32, 6.6f, trim).Disc(32, 32, 5.9f, Theme.Plaster);
    }
}
