using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Fireworks in the house's manner: petals burst from a few points above the table, one after the other.</summary>
public static class FireworksLook
{
    private static readonly (float X, float Y, float At, SKColor Color)[] Bursts =
    [
        (-430, 150, 0, Theme.Lemon), (420, 190, 0.35f, Theme.Bloom), (-340, -60, 0.8f, Theme.Sea), (380, -30, 1.15f, Theme.Lemon), (0, 300, 1.6f, Theme.Terracotta),
    ];

    /// <summary>When they burst, in seconds after the first.</summary>
    public static IEnumerable<float> Moments => Bursts.Select(static burst => burst.At);

    public static ScreenObject Build() => new("Fireworks")
    {
        Active = false, Fill = new(0),
        Children =
        [
            .. Bursts.Select(burst => new ScreenObject("Burst")
            {
                Place = (At.Center, burst.X, burst.Y, 10, 10),
                Components =
                [
                    new ParticleEmitter
                    {
                        Duration = burst.At + 0.1f, Bursts = [new(burst.At, 44)], Lifetime = (0.9f, 1.7f), Speed = (160, 430), Drag = 1.8f,
                        Gravity = new(0, -190, 0), Size = (12, 26), Angle = (0, 360), Spin = (-240, 240), Color = burst.Color, Draw = Burst.PaintPetal,
                    },
                ],
            }),
        ],
    };
}
