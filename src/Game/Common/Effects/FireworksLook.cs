using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Fireworks in the house's manner: petals burst from a few points above the table, one after the other.</summary>
public static class FireworksLook
{
    private const int PetalsOfAColor = 16;

    private static readonly (float X, float Y, float At)[] Bursts =
        [(-430, 150, 0), (420, 190, 0.35f), (-340, -60, 0.8f), (380, -30, 1.15f), (0, 300, 1.6f)];

    private static readonly SKColor[] Colors = [Theme.Bloom, Theme.Lemon, SKColors.White, Theme.Sea.Tint(0.2f), Theme.Terracotta];

    /// <summary>To the right and down: thrown wide, the petals fall in the sea wind.</summary>
    private static readonly Vector3 Wind = new(70, -150, 0);

    /// <summary>When they burst, in seconds after the first.</summary>
    public static IEnumerable<float> Moments => Bursts.Select(static burst => burst.At);

    public static ScreenObject Build() => new("Fireworks") { Active = false, Fill = new(0), Components = [new Bursting()] };

    private static ScreenObject Petals((float X, float Y, float At) burst, SKColor color) => new("Burst")
    {
        Place = (At.Center, burst.X, burst.Y, 10, 10),
        Components =
        [
            new ParticleEmitter
            {
                Duration = burst.At + 0.1f, Bursts = [new(burst.At, PetalsOfAColor)], Area = new(130, 90, 0),
                Speed = (180, 980), Drag = 3.2f, Gravity = Wind, Lifetime = (1.5f, 2.9f), Angle = (0, 360), Spin = (-240, 240),
                Size = (13, 28), SizeOverLife = Curve.Smooth((0, 0.1f), (0.1f, 1), (1, 0.9f)), Color = color, Draw = Burst.PaintPetal,
            },
        ],
    };

    /// <summary>Makes the petals when they are first wanted: most dialogs that have fireworks open without them.</summary>
    private sealed class Bursting : Component
    {
        protected override void OnCreated()
        {
            foreach (var (i, burst) in Bursts.Index())
            {
                for (int color = i; color < i + 3; color++) this.Hang(Petals(burst, Colors[color % Colors.Length]));
            }
        }
    }
}
