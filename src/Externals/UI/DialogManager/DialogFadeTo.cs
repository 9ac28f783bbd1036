using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A dialog that, on closing, shrinks into a button or a counter, which then gives a little jump.</summary>
public class DialogFadeTo : DialogSimple
{
    private const float FADE_OUT_DURATION = 0.4f;

    private RectTransform? fadeOutToTransform;

    public static float FadeOutDuration => FADE_OUT_DURATION;

    public bool PunchTargetTransform { get; set; } = true;

    /// <summary>How much larger the target gets in its jump: a share of its size.</summary>
    public float ScaleUpFactor { get; set; } = 0.4f;

    /// <summary>Where the dialog goes. A target that can't be seen when it closes doesn't count.</summary>
    public DialogFadeTo SetFadeOutTransform(RectTransform? fadeOutToTransform)
    {
        this.fadeOutToTransform = fadeOutToTransform;
        return this;
    }

    public void OverridePunchFactor(float value) => ScaleUpFactor = value;

    protected override void FadeInAnimate(Action onDone)
    {
        // A dialog that is shown again comes back from where it shrank to.
        MainPanel.LocalScale = Vector3.One;
        base.FadeInAnimate(onDone);
    }

    protected override void FadeOutAnimate(Action onDone, Action onStart)
    {
        if (!fadeOutToTransform.Exists() || !fadeOutToTransform.SceneObject.ActiveInHierarchy)
        {
            base.FadeOutAnimate(onDone, onStart);
            return;
        }
        if (PlayFadeSounds) AudioPlayer?.PlayDialogFadeOut();
        MainPanel.ScaleTo(0.05f, FADE_OUT_DURATION).Ease(Ease.OutQuad).Named(TweenerTarget);
        MainPanel.AnchorTo(PlaceOf(fadeOutToTransform), FADE_OUT_DURATION).Ease(Ease.InOutSine).Named(TweenerTarget)
            .OnComplete(PunchTarget);
        Fade(Cover, 0, FADE_OUT_DURATION, BackgroundFadeOutEase, onDone, onStart);
    }

    /// <summary>The middle of the target, as an anchored position of the panel.</summary>
    private Vector2 PlaceOf(RectTransform target)
    {
        var (min, max) = target.Bounds;
        var way = MainPanel.FromScreen(target.ToScreen((min + max) / 2));
        return MainPanel.AnchoredPosition + (way * new Vector2(MainPanel.LocalScale.X, MainPanel.LocalScale.Y));
    }

    private void PunchTarget()
    {
        if (!PunchTargetTransform || !fadeOutToTransform.Exists()) return;
        fadeOutToTransform.Hub ??= At.Center;
        fadeOutToTransform.PunchScale(new Vector3(ScaleUpFactor), 0.2f);
    }
}
