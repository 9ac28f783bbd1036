using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Lays a sharp copy of a graphic under it, a little aside. What falls beyond the graphic's reach is cut off.</summary>
public sealed class UiDropShadowZ : Effect
{
    private SKColor effectColor = SKColors.Black.WithAlpha(128);
    private Vector2 effectDistance = new(0, -1);
    private bool useGraphicAlpha = true;

    public SKColor EffectColor { get => effectColor; set => Set(ref effectColor, value); }

    /// <summary>In units, y up. Screens are seen straight from the front, so a depth would not show.</summary>
    public Vector2 EffectDistance { get => effectDistance; set => Set(ref effectDistance, value); }

    /// <summary>What is half transparent casts half a shadow.</summary>
    public bool UseGraphicAlpha { get => useGraphicAlpha; set => Set(ref useGraphicAlpha, value); }

    protected override string Program => """
        uniform float3 fall;
        uniform half4 shadow;
        half4 main(float2 p) {
            half4 c = picture.eval(p);
            return c + shadow * half(min(1, picture.eval(p - fall.xy).a * fall.z)) * (1 - c.a);
        }
        """;

    protected override void Fill(SKRuntimeShaderBuilder values, SKSize size)
    {
        values.Uniforms["fall"] = new[] { effectDistance.X, -effectDistance.Y, useGraphicAlpha ? 1 : 8 };
        values.Uniforms["shadow"] = Premultiplied(effectColor);
    }
}
