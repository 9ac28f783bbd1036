using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Four points of light, like the sun on water.</summary>
public static class Glints
{
    public static ScreenObject One(float x, float y, float size, SKColor color) => new("Glint")
    {
        Rect = { AnchorMin = At.Center, AnchorMax = At.Center, AnchoredPosition = new(x, y), SizeDelta = new(size) },
        Components = [new Painted { Draw = Burst.PaintSpark, Color = color, TakesPointer = false }],
    };

    /// <summary>A ring of them that flashes up one by one, whenever its object is switched on.</summary>
    public static ScreenObject Around(float radius, int count)
    {
        ScreenObject[] glints = [.. Enumerable.Range(0, count).Select(Glint)];
        return new ScreenObject("Glints")
        {
            Fill = new(0), Components = [new Animator { States = [new("Flash") { Play = Flash }] }], Children = glints,
        };

        ScreenObject Glint(int i)
        {
            var (y, x) = MathF.SinCos(i * MathF.Tau * 0.382f);
            float far = radius * (i % 2 == 0 ? 1 : 0.84f);
            return One(x * far, y * far, 22 + (8 * (i % 3)), Theme.Lemon);
        }

        void Flash(Sequence line)
        {
            for (int i = 0; i < glints.Length; i++)
            {
                var glint = glints[i].Rect;
                glint.LocalScale = Vector3.Zero;
                line.Insert(0.1 * i, glint.ScaleTo(1, 0.25f).Ease(Ease.OutBack)).Insert((0.1 * i) + 0.4, glint.ScaleTo(0, 0.4f));
            }
        }
    }
}
