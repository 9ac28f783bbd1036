using SkiaSharp;

namespace Engine;

/// <summary>Cuts a round hole with a soft edge: through a dark cover one sees the thing that matters.</summary>
public sealed class RoundHole : Effect
{
    /// <summary>In units, outwards.</summary>
    private const float Softness = 8;

    private SKPoint center;
    private float radius;

    /// <summary>From the rectangle's upper left corner, y down.</summary>
    public SKPoint Center { get => center; set => Set(ref center, value); }

    /// <summary>In units; nothing of the cover is left within.</summary>
    public float Radius { get => radius; set => Set(ref radius, value); }

    protected override string Program => """
        uniform float2 center;
        uniform float2 edge;
        half4 main(float2 p) {
            return picture.eval(p) * half(smoothstep(edge.x, edge.y, distance(p, center)));
        }
        """;

    protected override void Fill(SKRuntimeShaderBuilder values, SKSize size)
    {
        values.Uniforms["center"] = center;
        values.Uniforms["edge"] = new[] { radius, radius + Softness };
    }
}
