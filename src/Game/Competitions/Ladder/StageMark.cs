using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The place of a stage or a point: a well into which a tick or a cross can fall.</summary>
public class StageMark : Component
{
    public static readonly Thing Tick = new(static pen => pen.Disc(32, 32, 26, Theme.Leaf).Line("M20 33 L29 42 L45 23", 7, SKColors.White));

    private static readonly Thing Cross = new(static pen => pen.Disc(32, 32, 26, Theme.Terracotta).Line("M22 22 L42 42 M42 22 L22 42", 7, SKColors.White));

    /// <summary>Played for, and not yet won: it must not look like a tick.</summary>
    private static readonly Thing Aim = new(static pen => pen.Disc(32, 32, 18, Theme.Lemon));

    private readonly ThingGraphic tick = new() { Thing = Tick, Alpha = 0, TakesPointer = false };

    public Graphic Checkmark => tick;

    public Graphic XMark { get; } = new ThingGraphic { Thing = Cross, Alpha = 0, TakesPointer = false };

    public static StageMark Build(float size) => Build(new StageMark(), size);

    public static TMark Build<TMark>(TMark mark, float size) where TMark : StageMark
    {
        _ = new ScreenObject("Mark")
        {
            Components = [mark, new Painted { Draw = DrawWell }, new LayoutElement { PreferredWidth = size, PreferredHeight = size }],
            Children =
            [
                new ScreenObject("Won") { Fill = new(-size / 10), Components = [mark.Checkmark] },
                new ScreenObject("Lost") { Fill = new(-size / 10), Components = [mark.XMark] },
            ],
        };
        return mark;
    }

    /// <summary>It is the one that is played for.</summary>
    public void PointAt() => tick.Thing = Aim;

    /// <summary>From four times its size into its place.</summary>
    public static Sequence Drop(Graphic sign, float seconds, Ease ease)
    {
        sign.Transform.LocalScale = new(4);
        return Tweens.Sequence().Append(sign.Transform.ScaleTo(1, seconds).Ease(ease)).Join(sign.FadeTo(1, 0.25f).Ease(Ease.OutSine));
    }

    /// <summary>Out of its place, growing and fading.</summary>
    public static Sequence Lift(Graphic sign, float fadeSeconds, float growSeconds, Ease ease) =>
        Tweens.Sequence().Append(sign.Transform.ScaleTo(4, growSeconds).Ease(ease)).Join(sign.FadeTo(0, fadeSeconds).Ease(Ease.OutSine));

    private static void DrawWell(SKCanvas canvas, SKSize size)
    {
        using var well = Shape.Oval(SKRect.Create(size));
        canvas.Fill(well, Theme.Well);
        canvas.Hollow(well, 2, 2.5f, Theme.Shadow.Alpha(0.3f));
    }
}
