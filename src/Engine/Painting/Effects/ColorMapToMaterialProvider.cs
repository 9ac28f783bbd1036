using SkiaSharp;

namespace Engine;

/// <summary>
/// Takes a graphic of flat colours as a plan: where it has one colour, a material is laid in. For each further material there is
/// one more of these, as <see cref="Effect.First"/> of the one before.
/// </summary>
/// <param name="color">What is replaced.</param>
/// <param name="material">Repeated from the upper left corner.</param>
public sealed class ColorMapToMaterialProvider(SKColor color, Picture material) : Effect
{
    protected override string Program => """
        uniform shader material;
        uniform half4 key;
        half4 main(float2 p) {
            half4 c = picture.eval(p);
            if (c.a <= 0) return c;
            return mix(material.eval(p) * c.a, c, smoothstep(0.02, 0.2, distance(c.rgb / c.a, key.rgb)));
        }
        """;

    protected override void Fill(SKRuntimeShaderBuilder values, SKSize size)
    {
        var toUnits = SKMatrix.CreateScale(1 / material.PixelsPerUnit, 1 / material.PixelsPerUnit);
        values.Children["material"] = material.Image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, toUnits);
        values.Uniforms["key"] = Premultiplied(color.WithAlpha(255));
    }
}
