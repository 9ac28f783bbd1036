/*
 * Shows a Toggle as a knob that slides along a coloured track. OnCreated hangs the parts and sets
 * the knob in its place at once; afterwards ShowValue colours the track and slides the knob, while
 * OnStateChanged fades both when the switch is disabled.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Something that is on or off, and takes effect at once. Its natural size is 56 × 32.</summary>
public sealed class Switch : Toggle
{
    /// <summary>
    /// Travel is counted from the middle. At 56 wide the knob's outer edge comes to 28 + 12 + 12.5
    /// = 52.5, which leaves 3.5, as much as above and below it at 32 high.
    /// </summary>
    private const float KnobSize = 25, Travel = 12;

    private readonly SwitchTrack track = new();
    private readonly ScreenObject knob = new("Knob")
    {
        Place = (At.Center, 0, 0, KnobSize, KnobSize),
        Components = [new KnobGraphic { TakesPointer = false }],
    };

    private bool isMirrored;

    public Switch() => FocusMark = FocusRing.Around();

    protected override void OnCreated()
    {
        isMirrored = Reading.IsFromRight;
        SceneObject.AddComponent(track);
        // As high as a row of switches, and no higher: the next one begins there.
        this.Hang(new ScreenObject("FingerRoom") { Fill = new(0, -8), Components = [new Painted { Live = true }] }, below: true);
        this.Hang(knob);
        this.Hang(FocusMark!);
        this.AddClickSound();
        ShowValue();
        // ShowValue has just begun a slide; finishing it here lets the switch appear with its knob
        // already at the right side.
        Tweens.Complete(knob.Rect);
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        track.Alpha = knob.GetComponent<Graphic>()!.Alpha = State == ControlState.Disabled ? 0.5f : 1;
    }

    protected override void ShowValue()
    {
        base.ShowValue();
        track.IsOn = IsOn;
        // Before the knob is hung there is nothing to slide, so only the track takes the value;
        // OnCreated calls this again once the knob hangs.
        if (knob.Parent is null) return;
        Tweens.Kill(knob.Rect);
        // Off goes to -12 and on to 12; when mirrored, on equals isMirrored and goes to -12
        // instead.
        knob.Rect.AnchorXTo(IsOn == isMirrored ? -Travel : Travel, Theme.Release);
    }

    private sealed class SwitchTrack : Graphic
    {
        private bool isOn;

        public bool IsOn { get => isOn; set => ChangeContent(ref isOn, value); }

        protected override object? Likeness => isOn;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var groove = Shape.Round(SKRect.Create(size), size.Height / 2);
            Surfaces.Groove(canvas, groove, isOn ? Theme.Sea : Theme.Well);
        }
    }
}
