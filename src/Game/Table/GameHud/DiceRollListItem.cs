using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>One die in the list of a turn's dice.</summary>
public sealed class DiceRollListItem : Component
{
    private const float GreySeconds = Theme.Release;

    public required DieGraphic RollNumber { get; init; }

    public SKColor NormalColor { get; init; } = SKColors.White;

    /// <summary>Of a die that was played.</summary>
    public required SKColor ConsumedColor { get; init; }

    public bool IsShown { get; private set; }

    public void ShowOrRefresh(int value, bool consumed)
    {
        var color = consumed ? ConsumedColor : NormalColor;
        RollNumber.Value = value;
        if (IsShown)
        {
            if (RollNumber.Color != color) RollNumber.ColorTo(color, GreySeconds);
            return;
        }
        Appear(scale: 1, color);
    }

    /// <summary>For the third and fourth die of a double: it pops up a moment after the first two.</summary>
    public void ShowWithAnimation(int value)
    {
        if (IsShown) return;
        RollNumber.Value = value;
        Appear(scale: 0, NormalColor);
        Tweens.Sequence().For(this).Interval(0.5f).Append(Rect.ScaleTo(1, 0.5f).Ease(Ease.OutBack));
    }

    public void Hide()
    {
        if (!IsShown) return;
        IsShown = false;
        SceneObject.Active = false;
        Tweens.Kill(SceneObject);
        Rect.LocalScale = new(1);
    }

    private void Appear(float scale, SKColor color)
    {
        IsShown = true;
        Tweens.Kill(SceneObject);
        Rect.LocalScale = new(scale);
        RollNumber.Color = color;
        SceneObject.Active = true;
    }
}
