using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>How a body rises from its edge inwards: 0 is level, 1 falls outwards at 45°, -1 falls inwards at 45°.</summary>
/// <param name="Knots">Distances from the edge, in units, and the slope there.</param>
public readonly record struct ReliefEdge(params (float At, float Slope)[] Knots)
{
    /// <summary>Rounded over this width.</summary>
    public static ReliefEdge Rounded(float width, float steep = 1.6f) =>
        new((0, steep), (width * 0.35f, steep * 0.55f), (width * 0.7f, steep * 0.18f), (width, 0));
}

/// <summary>Where the light comes from, and how a surface answers it.</summary>
/// <param name="Direction">To the lamp: x right, y down, z towards the viewer.</param>
/// <param name="Gloss">How bright its reflection is.</param>
/// <param name="Polish">The higher, the smaller the reflection.</param>
public readonly record struct ReliefLight(Vector3 Direction, float Gloss, float Polish);

/// <summary>Lays a surface on a solid body with shaped edges and lights it. Rich: for pictures that are painted once.</summary>
public static class Relief
{
    private const float SteepestSlope = 4;

    private static readonly Lazy<SKRuntimeEffect> Program = new(static () => SKRuntimeEffect.CreateShader("""
        uniform shader surface;
        uniform shader slopes;
        uniform float2 center;
        uniform float2 extent;
        uniform float radius;
        uniform float steepest;
        uniform float gloss;
        uniform float polish;
        uniform float3 lamp;
        half4 main(float2 p) {
            float2 q = abs(p - center) - extent + radius;
            float2 beyond = max(q, 0);
            float away = length(beyond);
            float inward = radius - away - min(max(q.x, q.y), 0);
            float2 outward = (away > 0.001 ? beyond / away : (q.x > q.y ? float2(1, 0) : float2(0, 1))) * sign(p - center);
            float slope = (slopes.eval(float2(inward, 0)).r - 0.5) * 2 * steepest;
            float3 normal = normalize(float3(outward * slope, 1));
            float lit = max(dot(normal, lamp), 0) / lamp.z;
            float shine = pow(max(dot(normal, normalize(lamp + float3(0, 0, 1))), 0), polish) * gloss;
            half4 color = surface.eval(p);
            half3 shaded = color.rgb * half(0.34 + 0.66 * lit) * mix(half3(0.95, 0.93, 1.00), half3(1), half(min(lit, 1)));
            return half4(min(shaded + half3(1.0, 0.95, 0.84) * half(shine) * color.a, color.a), color.a);
        }
        """, out string errors) ?? throw new InvalidOperationException(errors));

    /// <param name="surface">What the body is made of.</param>
    /// <param name="body">Its outline; with a radius of half its width it is a disc.</param>
    /// <param name="radius">Of its corners.</param>
    /// <param name="edge">The shape of its edges.</param>
    /// <param name="light">The light on it.</param>
    public static SKShader Shade(SKShader surface, SKRect body, float radius, ReliefEdge edge, ReliefLight light)
    {
        float width = MathF.Max(edge.Knots[^1].At, 0.01f);
        using var slopes = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(width, 0),
            [.. edge.Knots.Select(knot => new SKColorF((knot.Slope / (2 * SteepestSlope)) + 0.5f, 0, 0))], null!,
            [.. edge.Knots.Select(knot => knot.At / width)], SKShaderTileMode.Clamp);
        var lamp = Vector3.Normalize(light.Direction);
        // Not disposed of as a whole: that would take the shared program with it.
        var values = new SKRuntimeShaderBuilder(Program.Value);
        using var uniforms = values.Uniforms;
        using var children = values.Children;
        children["surface"] = surface;
        children["slopes"] = slopes;
        uniforms["center"] = new[] { body.MidX, body.MidY };
        uniforms["extent"] = new[] { body.Width / 2, body.Height / 2 };
        uniforms["radius"] = radius;
        uniforms["steepest"] = SteepestSlope;
        uniforms["gloss"] = light.Gloss;
        uniforms["polish"] = light.Polish;
        uniforms["lamp"] = new[] { lamp.X, lamp.Y, lamp.Z };
        return values.Build();
    }
}
