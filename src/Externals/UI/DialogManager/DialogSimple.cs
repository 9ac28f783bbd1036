/*
 * Slides a dialog's panel between its laid-out place and a point above the screen while a
 * background group fades along. FadingDialog keeps the state and calls the hooks overridden here.
 * OnCreated has to run before any fade, because it records the two positions that Slide aims for.
 * The tweens share the name TweenerTarget, by which EndMotions and OnDestroyed reach them
 * together.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>The usual dialog: its panel slides down from above the screen while the screens below are dimmed.</summary>
public class DialogSimple : FadingDialog
{
    private Vector2 mainPanelFadeInPos, mainPanelFadeOutPos;
    private GroupAlpha? content;

    /// <summary>For tests: dialogs come and go at once.</summary>
    public static bool TEST_DisableFadeAnimations { get; set; }

    public static float FadeInTime => TEST_DisableFadeAnimations ? 0 : 0.15f;

    public static float FadeOutTime => TEST_DisableFadeAnimations ? 0 : 0.15f;

    public static Ease MainPanelFadeInEase { get; set; } = Ease.OutCubic;

    public static Ease MainPanelFadeOutEase { get; set; } = Ease.OutCubic;

    public static Ease BackgroundFadeInEase { get; set; } = Ease.Linear;

    public static Ease BackgroundFadeOutEase { get; set; } = Ease.Linear;

    public bool PlayFadeSounds { get; set; } = true;

    /// <summary>What slides. Every dialog has one.</summary>
    public RectTransform MainPanel { get; set; } = null!;

    /// <summary>What dims the screens below.</summary>
    public GroupAlpha? BackgroundGroup { get; set; }

    protected override GroupAlpha? Cover => BackgroundGroup.OrNull();

    protected override void OnCreated()
    {
        if (Cover is { } background)
        {
            background.SceneObject.Active = true;
            // Invisible until FadeIn, so it must not catch the pointer before then.
            background.BlocksPointer = false;
            background.Alpha = 0;
        }
        content = MainPanel.SceneObject.GetOrAddComponent<GroupAlpha>();
        mainPanelFadeInPos = MainPanel.AnchoredPosition;
        float height = SceneObject.GetComponentInParent<ScreenCanvas>()?.Reference.Y ?? Rect.Height;
        // With a height of 1000 the panel waits 1300 above its resting place.
        mainPanelFadeOutPos = mainPanelFadeInPos + new Vector2(0, 1.3f * height);
        MainPanel.AnchoredPosition = mainPanelFadeOutPos;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Tweens.Kill(TweenerTarget);
    }

    protected override void TakeClicks(bool takes) => content?.BlocksPointer = takes;

    /// <summary>
    /// FadingDialog sets the new state before calling this, so a fade-out completed here by a new
    /// FadeIn no longer hides the dialog.
    /// </summary>
    protected override void EndMotions() => Tweens.Complete(TweenerTarget);

    protected override void FadeInAnimate(Action onDone)
    {
        if (PlayFadeSounds) AudioPlayer?.PlayDialogFadeIn();
        Slide(mainPanelFadeInPos, FadeInTime, MainPanelFadeInEase);
        // The background's fade, not the slide, reports the end; without a background the dialog
        // counts as shown while the panel still moves.
        if (Cover is { } background) Fade(background, 1, FadeInTime, BackgroundFadeInEase, onDone);
        else onDone();
    }

    protected override void FadeOutAnimate(Action onDone, Action onStart)
    {
        if (PlayFadeSounds) AudioPlayer?.PlayDialogFadeOut();
        Slide(mainPanelFadeOutPos, FadeOutTime, MainPanelFadeOutEase);
        // Cover may be null: Fade then waits out FadeOutTime, so the panel can leave before the
        // dialog is hidden or destroyed.
        Fade(Cover, 0, FadeOutTime, BackgroundFadeOutEase, onDone, onStart);
    }

    private void Slide(Vector2 place, float seconds, Ease ease)
    {
        FrameRateControl?.BurstToHighFPS(seconds);
        MainPanel.AnchorTo(place, seconds).Ease(ease).Named(TweenerTarget);
    }
}
