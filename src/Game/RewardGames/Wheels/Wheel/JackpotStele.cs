using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The greatest win of the wheels has a stage of its own: a chest in a wreath on a stele, and the wheel behind it in the shade. The
/// sum is counted up for as long as the fanfare lasts.
/// </summary>
internal sealed class JackpotStele
{
    private const float Width = 600, Height = 400, ShadeSeconds = 0.5f;

    private readonly Painted shade = new() { Alpha = 0, TakesPointer = false, Draw = static (canvas, _) => canvas.Clear(Theme.Shadow.Alpha(0.55f)) };
    private readonly Price sum = new() { Style = Theme.Round(68), IsCentred = true };

    public JackpotStele()
    {
        var source = new ScreenObject("Source") { Place = (At.TopRight, -30, -Stele.Shoulder, 1, 1) };
        Source = source.Rect;
        Shade = new ScreenObject("Shade") { Active = false, Fill = new(-2000), Components = [shade] };
        Place = new ScreenObject("Jackpot")
        {
            Active = false, Place = (At.Center, 0, 20, Width, Height), Rect = { Hub = At.Center }, Components = [new Stele()],
            Children =
            [
                new ScreenObject("Sun") { Place = (At.Top, 0, -42, 128, 128), Components = [new SunGraphic()] },
                new ScreenObject("Wreath") { Place = (At.Top, 0, -42, 128, 128), Components = [new WreathGraphic()] },
                new ScreenObject("Chest") { Place = (At.Top, 0, -54, 104, 104), Components = [new ThingGraphic { Thing = Wares.Chest }] },
                Glints.Around(radius: 118, count: 10).Placed(At.Top, 0, -106, 1, 1),
                new ScreenObject("Title")
                {
                    Place = (At.Top, 0, -208, Width - 64, 64),
                    Components = [Writing.Line(LocText.SPIN_JACKPOT, Theme.Headline with { Color = Theme.Bloom }, At.Center)],
                },
                new ScreenObject("Sum") { Place = (At.Bottom, 0, 36, Width - 64, 84), Components = [sum] },
                source,
            ],
        };
    }

    public ScreenObject Place { get; }

    /// <summary>Covers the wheel.</summary>
    public ScreenObject Shade { get; }

    /// <summary>At the shoulder, from where the coins cross no words.</summary>
    public RectTransform Source { get; }

    public void Show(long coins)
    {
        Place.Active = Shade.Active = true;
        shade.FadeTo(1, ShadeSeconds).Ease(Ease.OutSine);
        Place.Transform.LocalScale = new Vector3(0.3f);
        Place.Transform.ScaleTo(1, 0.45f).Ease(Ease.OutBack);
        Write(0);
        Tweens.Value(0f, 1f, WheelSounds.CountingTime, Write).Ease(Ease.InOutSine).For(Place)
            .OnComplete(() => Place.Transform.PunchScale(new Vector3(0.1f), 0.5f, swings: 4));

        void Write(float share) => sum.Amount = GameUtil.FormatWithCommas((long)(coins * (double)share));
    }
}
