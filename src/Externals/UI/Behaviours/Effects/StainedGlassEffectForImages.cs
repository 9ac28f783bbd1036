/*
 * Tints an image through a second Image with the same picture, hung on its object. SetColor makes
 * this glass when none exists and switches it on; Disable only switches it off, so the next
 * SetColor can use it again.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Lays a copy of the image beside it, in one colour, over the image and all that stands on it.</summary>
public sealed class StainedGlassEffectForImages : Component
{
    private Image? stainedGlassImg;

    internal void SetColor(SKColor color)
    {
        if (!stainedGlassImg.Exists()) stainedGlassImg = MakeGlass();
        // MakeGlass has logged the missing image; the next call looks for one again.
        if (stainedGlassImg is null) return;
        stainedGlassImg.SceneObject.Active = true;
        stainedGlassImg.Color = color;
    }

    internal void Disable()
    {
        if (stainedGlassImg.Exists()) stainedGlassImg.SceneObject.Active = false;
    }

    private Image? MakeGlass()
    {
        if (GetComponent<Image>() is not { } image)
        {
            LogUtil.LogError($"{Name} has no image to lay glass on.");
            return null;
        }
        // Picture, kind and aspect are read only here, when the glass is made.
        var glass = new Image { Picture = image.Picture, Kind = image.Kind, PreservesAspect = image.PreservesAspect, TakesPointer = false };
        this.Hang(new ScreenObject($"stainedGlassEffectFromCode on ({Name})")
        {
            Fill = new(0),
            Components = [glass, new LayoutElement { Ignore = true }],
        });
        return glass;
    }
}
