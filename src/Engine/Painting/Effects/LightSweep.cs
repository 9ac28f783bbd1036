using SkiaSharp;

namespace Engine;

/// <summary>A slanting ray of light that runs over a graphic from left to right.</summary>
public sealed class LightSweep : Effect
{
    /// <summary>Degrees from upright.</summary>
    private const float Slant = 20;

    private float progress, width = 0.2f;
    private SKColor color = SKColors.White.WithAlpha(150);

    /// <summary>0 stands before the left edge, 1 behind the right one: there it can't be seen.</summary>
    public float Progress { get => progress; set => Set(ref progress, value); }

    /// <summary>A share of the rectangle's width.</summary>
    public float Width { get => width; set => Set(ref width, value); }

    public SKColor Color { get => color; set => Set(ref color, value); }

    protected override string Program => """
        uniform float2 ray;
        uniform float lean;
        uniform half4 light;
        half4 main(float2 p) {
            half4 c = picture.eval(p);
            float reach = ray.y + abs(lean) * size.y;
            float middle = mix(-reach, size.x + reach, ray.x);
            float far = abs(p.x + (p.y - size.y / 2) * lean - middle) / ray.y;
            half part = half(smoothstep(1, 0, far));
            return half4(c.rgb * (1 - light.a * part) + light.rgb * part * c.a, c.a);
        }
        """;

    protected override void Fill(SKRuntimeShaderBuilder values, SKSize size)
    {
        values.Uniforms["ray"] = new[] { progress, MathF.Max(1, width * size.Width / 2) };
        values.Uniforms["lean"] = MathF.Tan(Slant * MathF.PI / 180);
        values.Uniforms["light"] = Premultiplied(color);
    }
}
