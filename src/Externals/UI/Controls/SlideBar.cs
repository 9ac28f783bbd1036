/*
 * Builds the parts of a slider out of plain screen objects and hands three of them, the fill, the
 * knob and its focus ring, to the Slider base. The constructor puts the tree together without
 * hanging it; OnCreated hangs it on the bar and turns it round where reading runs from the right.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A value that is chosen by sliding. About 32 high.</summary>
public sealed class SlideBar : Slider
{
    private const float KnobSize = 26, Breadth = 10;

    private readonly ScreenObject track;

    public SlideBar()
    {
        var fill = new ScreenObject("Fill") { Fill = new(0), Components = [new Groove { Tone = Theme.Sea, TakesPointer = false }] };
        var knob = new ScreenObject("Knob")
        {
            Place = (At.Center, 0, 0, KnobSize, KnobSize),
            Components = [new KnobGraphic()],
            Children = [FocusRing.Around()],
        };
        // Inset by half a knob, 13, at both ends: a knob centred on either end of this part then
        // reaches just to the end of the track and not beyond.
        var way = new ScreenObject("Way") { Fill = new(KnobSize / 2, 0, KnobSize / 2, 0), Children = [knob] };
        track = new ScreenObject("Track")
        {
            Rect = { AnchorMin = At.Left, AnchorMax = At.Right, SizeDelta = new(0, Breadth) },
            Components = [new Groove()],
            Children = [new ScreenObject("Filled") { Fill = new(0, 0, KnobSize / 2, 0), Children = [fill] }, way],
        };
        FillPart = fill.Rect;
        Handle = knob.Rect;
        FocusMark = knob.Find("Focus");
    }

    protected override void OnCreated()
    {
        // The bar itself takes the pointer, so that a press beside the knob counts too.
        SceneObject.AddComponent(new Painted { Live = true });
        this.Hang(track);
        // A scale of -1 turns fill and knob round together, so neither needs a mirrored sum of its
        // own.
        if (Reading.IsFromRight) track.Rect.LocalScale = new Vector3(-1, 1, 1);
    }

    private sealed class Groove : Graphic
    {
        public SKColor Tone { get; init; } = Theme.Well;

        protected override object? Likeness => Tone;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var groove = Shape.Round(SKRect.Create(size), size.Height / 2);
            Surfaces.Groove(canvas, groove, Tone);
        }
    }
}
