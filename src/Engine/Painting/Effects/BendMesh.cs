using SkiaSharp;

namespace Engine;

/// <summary>Bends a graphic up and down along a wave, like a flag. What is bent beyond the graphic's reach is cut off.</summary>
public sealed class BendMesh : Effect
{
    private float amplitude, frequency, offsetSin;

    /// <summary>In units, each way.</summary>
    public float Amplitude { get => amplitude; set => Set(ref amplitude, value); }

    /// <summary>Waves in the width of the rectangle.</summary>
    public float Frequency { get => frequency; set => Set(ref frequency, value); }

    /// <summary>Moves the wave along, in radians.</summary>
    public float OffsetSin { get => offsetSin; set => Set(ref offsetSin, value); }

    protected override string Program => """
        uniform float3 wave;
        half4 main(float2 p) {
            return picture.eval(float2(p.x, p.y + wave.x * sin(6.2831853 * wave.y * p.x / size.x + wave.z)));
        }
        """;

    protected override void Fill(SKRuntimeShaderBuilder values, SKSize size) =>
        values.Uniforms["wave"] = new[] { amplitude, frequency, offsetSin };
}
