/*
 * Fades a whole dialog through the one group that also serves as its Cover, leaving the order of
 * states and events to FadingDialog. OnCreated makes the group transparent first, so that the
 * first fade-in starts from zero.
 */
using Engine;

namespace Externals;

/// <summary>A dialog that fades in and out as a whole, without moving.</summary>
public class DialogSimpleFade : FadingDialog
{
    public float FadeInTime { get; set; } = 0.25f;

    public float FadeOutTime { get; set; } = 0.25f;

    public Ease FadeInEase { get; set; } = Ease.InSine;

    public Ease OutEase { get; set; } = Ease.OutSine;

    /// <summary>All of the dialog.</summary>
    public GroupAlpha? RootCanvasGroup { get; set; }

    protected override GroupAlpha? Cover => RootCanvasGroup.OrNull();

    public override void FadeIn(Action? onComplete = null)
    {
        // Must be asked before base.FadeIn, which sets FADING_IN itself; a repeated call during
        // the fade stays silent.
        if (CurrentState != DialogState.FADING_IN) AudioPlayer?.PlayDialogFadeIn();
        base.FadeIn(onComplete);
    }

    protected override void OnCreated()
    {
        if (Cover is not { } root) return;
        root.SceneObject.Active = true;
        root.BlocksPointer = false;
        root.Alpha = 0;
    }

    /// <summary>Turns round where it is, without a jump.</summary>
    protected override void EndMotions() => Tweens.Kill(TweenerTarget);

    protected override void FadeInAnimate(Action onDone)
    {
        if (Cover is { } root) Fade(root, 1, FadeInTime, FadeInEase, onDone);
        else onDone();
    }

    protected override void FadeOutAnimate(Action onDone, Action onStart)
    {
        AudioPlayer?.PlayDialogFadeOut();
        Fade(Cover, 0, FadeOutTime, OutEase, onDone, onStart);
    }
}
