using Engine;

namespace Externals;

/// <summary>Wipes from one picture to another on the image beside it, on a screen or in space.</summary>
public sealed class TextureTransition : ZuvoBehaviour
{
    /// <summary>Width of the soft edge, as a share of the picture.</summary>
    private const float Edge = 0.2f;

    /// <summary>One that is still running ends where it is.</summary>
    public void Set(
        Picture materialFrom, Picture materialTo, float transitionTime = 1, float widthMultiplier = 1, bool leftToRight = true)
    {
        Tweens.Kill(this);
        var wipe = new Wipe { Next = materialTo, FromRight = !leftToRight, Softness = Edge * widthMultiplier };
        Show(materialFrom, wipe);
        Tweens.To(wipe, static w => w.Progress, static (w, progress) => w.Progress = progress, 1, transitionTime)
            .Ease(Ease.Linear).For(this).OnComplete(() => Show(materialTo, effect: null));
    }

    private void Show(Picture picture, Effect? effect)
    {
        if (GetComponent<SpacePicture>() is { } sheet) (sheet.Picture, sheet.Effect) = (picture, effect);
        else if (GetComponent<Image>() is { } image) (image.Picture, image.Effect) = (picture, effect);
        else LogUtil.LogError($"{Name} has no picture that could change.");
    }
}
