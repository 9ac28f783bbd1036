using SkiaSharp;

namespace Engine;

/// <summary>Gives dark places the first colour of a row, light ones the last.</summary>
public sealed class GradientMap : Effect
{
    private SKColor[] colors = [SKColors.Black, SKColors.White];
    private float blend = 1;

    public SKColor[] Colors { get => colors; set => Set(ref colors, value); }

    /// <summary>0 leaves the picture as it is, 1 shows the new colours alone.</summary>
    public float Blend { get => blend; set => Set(ref blend, value); }

    protected override string Program => """
        uniform shader colors;
        uniform float blend;
        half4 main(float2 p) {
            half4 c = picture.eval(p);
            if (c.a <= 0) return c;
            float light = dot(c.rgb / c.a, half3(0.299, 0.587, 0.114));
            half4 mapped = colors.eval(float2(light * 256, 0.5));
            return mix(c, half4(mapped.rgb, 1) * c.a, blend);
        }
        """;

    protected override void Fill(SKRuntimeShaderBuilder values, SKSize size)
    {
        values.Children["colors"] = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(256, 0), colors, SKShaderTileMode.Clamp);
        values.Uniforms["blend"] = blend;
    }
}
