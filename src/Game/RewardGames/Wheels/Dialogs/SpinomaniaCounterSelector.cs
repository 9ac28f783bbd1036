/*
 * Shows a banner with a spin event's emblem, title and countdown, if such an event is active when
 * the behaviour starts. Build makes a fully transparent group and hands that same group to the
 * behaviour, so OnStarted either attaches the banner and fades it in, or returns and leaves the
 * object invisible. The event is looked up once, in OnStarted, so one that begins later brings no
 * banner to a screen already built.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Names the running spin event above the wheel's card, with the time that is left of it. Without one it stays empty.</summary>
public sealed class SpinomaniaCounterSelector(GroupAlpha group) : ZuvoBehaviour
{
    [Inject] private readonly SpinTheWheelDeluxeManager deluxe = null!;

    public static ScreenObject Build()
    {
        var group = new GroupAlpha { Alpha = 0 };
        return new ScreenObject("SpinEventCounter") { Components = [group, new SpinomaniaCounterSelector(group)] };
    }

    protected override void OnStarted()
    {
        if (!deluxe.TryGetSpinomania(out var running)) return;
        var timer = new SpinOfferTimer();
        Counter(SpinEventLook.Of(running.EventId), timer).Transform.SetParent(Transform, keepWorldPlace: false);
        timer.SetTimestampUTC(running.EndTimestampUTC);
        group.FadeTo(1, 0.2f).Ease(Ease.OutSine).Delay(0.5f);
    }

    private static ScreenObject Counter(SpinEventLook look, Countdown timer) => new("Counter")
    {
        Fill = new(0, 3),
        Components = [new Painted { Draw = (canvas, size) => PaintBand(canvas, size, look.Tone), Reach = 14 }, new ReadingOrder()],
        Children =
        [
            new ScreenObject("Emblem") { Place = (At.Left, 4, 4, 56, 56), Components = [new ThingGraphic { Thing = look.Emblem }] },
            new ScreenObject("Title")
            {
                Fill = new(66, 0, 118, 0), Components = [Writing.Line(look.Title(), Theme.Round(20, SKColors.White))],
            },
            new ScreenObject("Time")
            {
                Place = (At.Right, -18, 0, 96, 40),
                Components = [Writing.Line("", Theme.Round(18, Theme.Lemon.Tint(0.5f)), At.Right), timer],
            },
        ],
    };

    private static void PaintBand(SKCanvas canvas, SKSize size, SKColor tone)
    {
        // Half the height as corner radius turns the ends into semicircles: a band 60 high gets a
        // radius of 30. The order of painting matters, since the shadow must lie under the fill
        // and the rim on top of it.
        using var band = Shape.Round(SKRect.Create(size), size.Height / 2);
        canvas.Drop(band, 4, 5, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(band, tone.Shade(0.15f), tone.Shade(0.4f));
        canvas.Rim(band, 2.5f, SKColors.White, Theme.PlasterLow);
    }
}
