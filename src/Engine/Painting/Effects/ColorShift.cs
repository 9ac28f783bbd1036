using SkiaSharp;

namespace Engine;

/// <summary>Turns the hue, and makes colours fuller or greyer, lighter or darker. With a key, only colours near it.</summary>
public sealed class ColorShift : Effect
{
    private float hue, saturation, lightness, keyStart = 2, keyRange = 1;
    private SKColor key = SKColors.White;

    /// <summary>Degrees.</summary>
    public float Hue { get => hue; set => Set(ref hue, value); }

    /// <summary>-1 is grey, 0 changes nothing.</summary>
    public float Saturation { get => saturation; set => Set(ref saturation, value); }

    /// <summary>-1 is black, 0 changes nothing, 1 is white.</summary>
    public float Lightness { get => lightness; set => Set(ref lightness, value); }

    /// <summary>The colour that is meant.</summary>
    public SKColor Key { get => key; set => Set(ref key, value); }

    /// <summary>Colours up to this distance from the key change wholly; no two colours are further apart than 1.74.</summary>
    public float KeyStart { get => keyStart; set => Set(ref keyStart, value); }

    /// <summary>Beyond the start, the change fades out over this distance.</summary>
    public float KeyRange { get => keyRange; set => Set(ref keyRange, value); }

    protected override string Program => """
        uniform float3 shift;
        uniform float3 key;
        uniform float2 reach;
        half4 main(float2 p) {
            half4 c = picture.eval(p);
            if (c.a <= 0) return c;
            float3 rgb = c.rgb / c.a;
            float3 grey = float3(0.57735);
            float3 turned = rgb * cos(shift.x) + cross(grey, rgb) * sin(shift.x) + grey * dot(grey, rgb) * (1 - cos(shift.x));
            float light = dot(turned, float3(0.299, 0.587, 0.114));
            float3 full = mix(float3(light), turned, 1 + shift.y);
            float3 lit = shift.z > 0 ? mix(full, float3(1), shift.z) : full * (1 + shift.z);
            float part = 1 - smoothstep(reach.x, reach.x + max(reach.y, 0.001), distance(rgb, key));
            return half4(half3(clamp(mix(rgb, lit, part), 0, 1)) * c.a, c.a);
        }
        """;

    protected override void Fill(SKRuntimeShaderBuilder values, SKSize size)
    {
        values.Uniforms["shift"] = new[] { hue * MathF.PI / 180, saturation, lightness };
        values.Uniforms["key"] = new[] { key.Red / 255f, key.Green / 255f, key.Blue / 255f };
        values.Uniforms["reach"] = new[] { keyStart, keyRange };
    }
}
