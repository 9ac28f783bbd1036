using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The surfaces of the terrace, to be painted in any outline.</summary>
public static class Surfaces
{
    /// <summary>How far the shadow of a slab reaches.</summary>
    public const float SlabReach = 48;

    /// <summary>Of the painted edge round the slab of whoever has to act.</summary>
    public const float EdgeWidth = 4;

    /// <summary>White plaster that lies a little above what is below it.</summary>
    /// <param name="canvas">Where to paint.</param>
    /// <param name="shape">Its outline.</param>
    /// <param name="hidden">A part of the shape, as large as possible: there is no need for shadows under it.</param>
    public static void Slab(SKCanvas canvas, SKPath shape, SKRect hidden = default)
    {
        canvas.Save();
        if (!hidden.IsEmpty) canvas.ClipRect(hidden, SKClipOperation.Difference);
        canvas.Drop(shape, 12, 14, Theme.Shadow.Alpha(0.20f));
        canvas.Drop(shape, 2, 2, Theme.Shadow.Alpha(0.20f));
        canvas.Restore();
        canvas.Fill(shape, Theme.Plaster, Theme.PlasterLow);
        canvas.Rim(shape, 1.5f, SKColors.White, Theme.Shadow.Alpha(0.16f));
    }

    /// <summary>The slab of whoever has to act: a painted edge of sea round it.</summary>
    public static void ActiveSlab(SKCanvas canvas, SKRect r, float radius)
    {
        using var edge = Shape.Round(r.Grow(EdgeWidth), radius + EdgeWidth);
        canvas.Drop(edge, 10, 14, Theme.Shadow.Alpha(0.28f));
        canvas.Fill(edge, Theme.Sea.Tint(0.2f), Theme.Sea);
        using var slab = Shape.Round(r, radius);
        canvas.Fill(slab, Theme.Plaster, Theme.PlasterLow);
    }

    /// <summary>That edge alone, to lie on a slab.</summary>
    public static void ActiveEdge(SKCanvas canvas, SKRect r, float radius)
    {
        using var middle = Shape.Round(r.Grow(EdgeWidth / 2), radius + (EdgeWidth / 2));
        canvas.Line(middle, EdgeWidth, Theme.Sea.Tint(0.2f), Theme.Sea);
    }

    /// <summary>A deep recess, painted inside: what is precious stands in it.</summary>
    public static void Niche(SKCanvas canvas, SKPath shape, SKColor top, SKColor bottom)
    {
        canvas.Fill(shape, top, bottom);
        canvas.Hollow(shape, 5, 5, Theme.Shadow.Alpha(0.42f), 2);
        canvas.Line(shape, 1.5f, Theme.Shadow.Alpha(0.18f), SKColors.White);
    }

    /// <summary>A shallow recess with a breath of colour, for what is gained or written.</summary>
    public static void Well(SKCanvas canvas, SKPath shape, SKColor tone)
    {
        canvas.Fill(shape, tone.Tint(0.72f), tone.Tint(0.84f));
        canvas.Hollow(shape, 2, 2.5f, tone.Shade(0.5f).Alpha(0.30f));
        canvas.Line(shape, 1.2f, tone.Shade(0.3f).Alpha(0.25f), SKColors.White);
    }

    /// <summary>A groove in which something moves: tabs, switches, bars.</summary>
    public static void Groove(SKCanvas canvas, SKPath shape, SKColor tone)
    {
        canvas.Fill(shape, tone.Tint(-0.06f), tone);
        canvas.Hollow(shape, 2, 2.5f, Theme.Shadow.Alpha(0.30f));
    }

    /// <summary>A small white thing that moves in a groove.</summary>
    public static void Knob(SKCanvas canvas, SKPath shape)
    {
        canvas.Drop(shape, 2.5f, 2.5f, Theme.Shadow.Alpha(0.36f));
        canvas.Fill(shape, SKColors.White, Theme.PlasterLow);
    }
}
