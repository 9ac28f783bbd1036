/*
 * Multiplies a graphic by a mask made from a pattern's brightness and a moving threshold. Fill
 * hands the shader in Program the pattern, the amount and the softness. Where no pattern is set,
 * it takes one cloud picture, which Grow makes at first need and all instances share.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Dissolves a graphic: first where a pattern is dark, last where it is light. Without a pattern, in clouds.</summary>
public sealed class CutOff : Effect
{
    /// <summary>How gradually each place vanishes.</summary>
    private const float Softness = 0.1f;

    private static readonly Lazy<Picture> Clouds = new(Grow);
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private Picture? pattern;
    private float amount;

    /// <summary>Stretched over the rectangle; only its brightness counts.</summary>
    public Picture? Pattern { get => pattern; set => Set(ref pattern, value); }

    /// <summary>0 shows everything, 1 nothing.</summary>
    public float Amount { get => amount; set => Set(ref amount, value); }

    /// <summary>
    /// The threshold runs to 1 + softness, so that even white is gone at amount 1. At 0.5 the edge
    /// is 0.55: brightness below 0.45 has vanished, above 0.55 is untouched, between them fades.
    /// </summary>
    protected override string Program => """
        uniform shader pattern;
        uniform float amount;
        uniform float softness;
        half4 main(float2 p) {
            float light = dot(pattern.eval(p).rgb, half3(0.299, 0.587, 0.114));
            float edge = amount * (1 + softness);
            return picture.eval(p) * smoothstep(edge - softness, edge, light + 0.0001);
        }
        """;

    protected override void Fill(SKRuntimeShaderBuilder values, SKSize size)
    {
        var image = (pattern ?? Clouds.Value).Image;
        // From the pattern's pixels to the rectangle: 128 pixels across a width of 256 give a
        // factor of 2.
        var stretch = SKMatrix.CreateScale(size.Width / image.Width, size.Height / image.Height);
        values.Children["pattern"] = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth, stretch);
        values.Uniforms["amount"] = amount;
        values.Uniforms["softness"] = Softness;
    }

    private static Picture Grow()
    {
        const int side = 128;
        using var pixels = new SKBitmap(side, side);
        for (int y = 0; y < side; y++)
        {
            for (int x = 0; x < side; x++)
            {
                // Equal channels keep this value as brightness, since the shader's weights add up
                // to 1.
                byte light = (byte)(255 * Noise.Step(0.2f, 0.75f, Noise.Cloud(x * 0.06f, y * 0.06f)));
                pixels.SetPixel(x, y, new SKColor(light, light, light));
            }
        }
        return new Picture(SKImage.FromBitmap(pixels));
    }
}
