using SkiaSharp;

namespace Engine;

/// <summary>Replaces a graphic by another picture, from one side to the other, with a soft edge between them.</summary>
public sealed class Wipe : Effect
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private Picture? next;
    private float progress, softness = 0.1f;
    private bool fromRight;

    /// <summary>What comes, stretched over the rectangle; null wipes to nothing.</summary>
    public Picture? Next { get => next; set => Set(ref next, value); }

    /// <summary>0 shows the graphic, 1 what comes.</summary>
    public float Progress { get => progress; set => Set(ref progress, value); }

    /// <summary>Width of the edge: a share of the rectangle.</summary>
    public float Softness { get => softness; set => Set(ref softness, value); }

    public bool FromRight { get => fromRight; set => Set(ref fromRight, value); }

    protected override string Program => """
        uniform shader next;
        uniform float progress;
        uniform float softness;
        uniform float fromRight;
        half4 main(float2 p) {
            float x = mix(p.x, size.x - p.x, fromRight) / size.x;
            float edge = progress * (1 + softness);
            return mix(picture.eval(p), next.eval(p), half(1 - smoothstep(edge - softness, edge, x)));
        }
        """;

    protected override void Fill(SKRuntimeShaderBuilder values, SKSize size)
    {
        values.Children["next"] = next is null
            ? SKShader.CreateColor(SKColors.Transparent)
            : next.Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth,
                SKMatrix.CreateScale(size.Width / next.Image.Width, size.Height / next.Image.Height));
        values.Uniforms["progress"] = progress;
        values.Uniforms["softness"] = MathF.Max(softness, 0.001f);
        values.Uniforms["fromRight"] = fromRight ? 1f : 0f;
    }
}
