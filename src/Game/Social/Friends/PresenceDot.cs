/*
 * Draws an oval in the current tone over a slightly larger plaster one, which stays visible as a
 * rim; setting Tone passes the new colour through ChangeContent, and Paint reads it from the same
 * field.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The dot that says whether somebody is here.</summary>
public sealed class PresenceDot : Graphic
{
    public static readonly SKColor
        Online = Theme.Leaf, Playing = Theme.Sea, Offline = Theme.InkSoft.Tint(0.55f), Removed = Theme.Terracotta;

    private SKColor tone = Offline;

    public SKColor Tone { get => tone; set => ChangeContent(ref tone, value); }

    protected override object? Likeness => tone;

    /// <summary>At the foot of a face.</summary>
    public ScreenObject OnFace() => new("Presence") { Place = (At.BottomRight, 2, -1, 18, 18), Components = [this] };

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var rim = Shape.Oval(SKRect.Create(size));
        using var dot = Shape.Oval(SKRect.Create(size).Grow(-2.5f));
        // The rim goes first, or it would cover the dot.
        canvas.Fill(rim, Theme.Plaster);
        canvas.Fill(dot, tone.Tint(0.15f), tone);
    }
}
