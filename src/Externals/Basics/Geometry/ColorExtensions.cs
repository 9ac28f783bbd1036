using Engine;
using SkiaSharp;

namespace Externals;

public static class ColorExtensions
{
    /// <summary>The colour of a text such as "#FFCC2F" or "#FFCC2F80"; white, with an error in the log, when it names none.</summary>
    public static SKColor FromHtml(string text)
    {
        if (HtmlColor.TryParse(text, out var color)) return color;
        EngineLog.Error("Could not parse html string " + text);
        return SKColors.White;
    }
}

public static class ImagExtensions
{
    public static void SetAlpha(this Graphic graphic, float alpha)
    {
        graphic.Color = graphic.Color.WithAlpha(byte.MaxValue);
        graphic.Alpha = alpha;
    }
}

public static class SpriteRendererExtensions
{
    public static void SetAlpha(this SpaceGraphic picture, float alpha)
    {
        picture.Color = picture.Color.WithAlpha(byte.MaxValue);
        picture.Alpha = alpha;
    }
}
