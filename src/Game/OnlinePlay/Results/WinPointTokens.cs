using System.Numerics;
using Engine;

namespace Game;

/// <summary>One token for each win point on the way to the next giftbox. New ones drop into their places.</summary>
public sealed class WinPointTokens : Component
{
    private const float SecondsApart = 0.8f, Drop = 30, Swollen = 2;

    public required IReadOnlyList<RectTransform> WinTokens { get; init; }

    public void Show(int winPoints)
    {
        for (int i = 0; i < WinTokens.Count; i++) WinTokens[i].SceneObject.Active = i < winPoints;
    }

    /// <summary>A full box takes no more.</summary>
    public void Add(int previousWinPoints, int earned)
    {
        for (int i = previousWinPoints; i < Math.Min(previousWinPoints + earned, WinTokens.Count); i++)
            DropIn(i, (i - previousWinPoints) * SecondsApart);
    }

    private void DropIn(int index, float delay)
    {
        var token = WinTokens[index];
        var place = token.AnchoredPosition;
        (token.LocalScale, token.AnchoredPosition) = (Vector3.Zero, place + new Vector2(0, Drop));
        Tweens.Sequence().For(this)
            .Interval(delay).Call(() => token.SceneObject.Active = true)
            .Append(token.ScaleTo(Swollen, 0.25f).Ease(Ease.InSine)).Interval(0.3f)
            .Append(token.ScaleTo(1, 0.25f).Ease(Ease.InCubic)).Join(token.AnchorTo(place, 0.25f).Ease(Ease.InCubic))
            .OnComplete(() =>
            {
                GameSounds.Named("WinPoint").Play();
                for (int i = 0; i <= index; i++) WinTokens[i].PunchScale(new(0.2f), 0.15f).Delay(i * 0.05f);
            });
    }
}
