using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>The flight of a trophy: it grows where it was won, and then shrinks on its way home.</summary>
public sealed partial class TrophyEarning : ZuvoBehaviour
{
    /// <summary>Degrees: not quite a whole turn, so that its slow turning brings it face to face with the player.</summary>
    private const float Flourish = 305;

    [Inject] private readonly IFrameRateControl frameRateControl = null!;

    /// <summary>What moves: a child of this object.</summary>
    public required GroupAlpha TrophyImageGroup { get; init; }

    public required TrophyRenderUI TrophyRenderUI { get; init; }

    public AudioUnit? FadeInClip { get; init; }

    public AudioUnit? FadeOutClip { get; init; }

    /// <summary>From one screen point to another; then it destroys itself.</summary>
    public void Show(string trophyId, Vector2 source, Vector2 target, bool fast, Action? onDone = null)
    {
        float beat = fast ? 0.5f : 1;
        var trophy = TrophyImageGroup.Transform;
        var scale = trophy.LocalScale;
        TrophyRenderUI.SetTrophyId(trophyId);
        TrophyRenderUI.Rotator.Rotate(Flourish);
        TrophyImageGroup.Alpha = 0;
        trophy.LocalPosition = new(Rect.FromScreen(source), 0);
        FadeInClip?.Play();
        Tweens.Sequence().For(this)
            .Append(TrophyImageGroup.FadeTo(1, beat / 2).Ease(Ease.InSine))
            .Join(trophy.ScaleTo(2 * scale, beat).Ease(Ease.InOutSine))
            .Append(trophy.ScaleTo(0.5f * scale, 2 * beat).Ease(Ease.InOutCubic))
            .Join(trophy.MoveLocalTo(new(Rect.FromScreen(target), 0), 2 * beat).Ease(Ease.InOutCubic))
            .Call(() => FadeOutClip?.Play())
            .Append(TrophyImageGroup.FadeTo(0, beat / 4).Ease(Ease.OutSine))
            .OnComplete(() =>
            {
                onDone?.Invoke();
                SceneObject.Destroy();
            });
        frameRateControl.BurstToHighFPS(3.5f * beat);
    }
}
