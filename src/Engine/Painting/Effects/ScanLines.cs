using SkiaSharp;

namespace Engine;

/// <summary>Darkens a graphic in even, level lines, as on an old screen.</summary>
public sealed class ScanLines : Effect
{
    private float distance = 4, strength = 0.3f, offset;

    /// <summary>From line to line, in units.</summary>
    public float Distance { get => distance; set => Set(ref distance, value); }

    /// <summary>1 makes the lines black.</summary>
    public float Strength { get => strength; set => Set(ref strength, value); }

    /// <summary>Moves the lines down, in units.</summary>
    public float Offset { get => offset; set => Set(ref offset, value); }

    protected override string Program => """
        uniform float3 lines;
        half4 main(float2 p) {
            half4 c = picture.eval(p);
            float wave = 0.5 + 0.5 * cos((p.y - lines.z) * 6.2831853 / lines.x);
            return half4(c.rgb * half(1 - lines.y * wave), c.a);
        }
        """;

    protected override void Fill(SKRuntimeShaderBuilder values, SKSize size) =>
        values.Uniforms["lines"] = new[] { MathF.Max(distance, 0.5f), strength, offset };
}
