using SkiaSharp;

namespace Engine;

public static class ColorMixing
{
    /// <summary>The same colour, this much opaque (0 to 1).</summary>
    public static SKColor Alpha(this SKColor color, float alpha) => color.WithAlpha((byte)MathF.Round(Math.Clamp(alpha, 0, 1) * 255));

    /// <summary>From <paramref name="a"/> (0) to <paramref name="b"/> (1); keeps the alpha of the first.</summary>
    public static SKColor Mix(this SKColor a, SKColor b, float part) => new(
        Between(a.Red, b.Red, part), Between(a.Green, b.Green, part), Between(a.Blue, b.Blue, part), a.Alpha);

    private static byte Between(byte a, byte b, float part) => (byte)(a + ((b - a) * part));
}
