using Engine;

namespace Externals;

/// <summary>How dialogs come and go, step by step. What moves on the way is for the deriving class to say.</summary>
public abstract class FadingDialog : IDialog
{
    private DialogState dialogState = DialogState.HIDDEN;
    private Routine? beginning;

    public override event Action? OnFadingIn;

    public override event Action? OnFadeInComplete;

    public override event Action? OnQuit;

    public override event Action? OnFadingOut;

    public override event Action? OnFadeOutComplete;

    /// <summary>The back key closes the dialog.</summary>
    public bool AutoEscapeClose { get; set; } = true;

    /// <summary>So does a tap beside it.</summary>
    public bool ClickOutsideToClose { get; set; } = true;

    public bool CanClickOutsideToClose => ClickOutsideToClose;

    public override bool ShouldEscapeClose => AutoEscapeClose;

    public override DialogState CurrentState => dialogState;

    [Inject] protected IFrameRateControl? FrameRateControl { get; private set; }

    /// <summary>All motions of the dialog bear this name, so that a new one can end them.</summary>
    protected object TweenerTarget { get; } = new();

    /// <summary>What keeps the pointer from the screens below while the dialog is there.</summary>
    protected abstract GroupAlpha? Cover { get; }

    public override void FadeIn(Action? onComplete = null)
    {
        if (Cover is { } cover) cover.BlocksPointer = true;
        if (dialogState == DialogState.FADING_IN)
        {
            onComplete?.Invoke();
            return;
        }
        dialogState = DialogState.FADING_IN;
        SceneObject.Active = true;
        if (World.Input.HasJustActed) World.Input.InterruptDoubleClick(SceneObject);
        else World.Input.Interrupt(SceneObject, SecondsToSee);
        TakeClicks(true);
        EndMotions();
        beginning = RunNextFrame(() =>
        {
            OnFadingIn?.Invoke();
            FadeInAnimate(() => FinishFadeIn(onComplete));
        });
    }

    public override void FadeOut(Action? onComplete = null)
    {
        if (EDITOR_PreventDialogClosing) return;
        if (dialogState == DialogState.FADING_OUT)
        {
            onComplete?.Invoke();
            return;
        }
        dialogState = DialogState.FADING_OUT;
        TakeClicks(false);
        // Closed before it even began to come: it must not set out while it leaves.
        beginning?.Stop();
        EndMotions();
        FadeOutAnimate(() => FinishFadeOut(onComplete), () => OnFadingOut?.Invoke());
    }

    public override void CloseDialog()
    {
        if (EDITOR_PreventDialogClosing) return;
        if (dialogState != DialogState.FADING_OUT) OnQuit?.Invoke();
        FadeOut();
    }

    /// <summary>For the dialog's close button: a tap counts only once the dialog has arrived.</summary>
    public void UI_Quit()
    {
        if (dialogState == DialogState.SHOWN) CloseDialog();
    }

    /// <summary>For the dimmed area around the dialog.</summary>
    public void UI_ClickOutside()
    {
        if (ClickOutsideToClose) UI_Quit();
    }

    /// <summary>The second click of an impatient player must not press a button of a dialog that leaves.</summary>
    protected virtual void TakeClicks(bool takes) { }

    /// <summary>Ends what still moves, before something else begins.</summary>
    protected abstract void EndMotions();

    protected abstract void FadeInAnimate(Action onDone);

    protected abstract void FadeOutAnimate(Action onDone, Action onStart);

    /// <summary>Fades a group, or just lets the time pass when there is none.</summary>
    protected void Fade(GroupAlpha? group, float alpha, float seconds, Ease ease, Action onDone, Action? onStart = null)
    {
        FrameRateControl?.BurstToHighFPS(seconds);
        Tween fade = group.Exists()
            ? group.FadeTo(alpha, seconds).Ease(ease)
            : Tweens.Sequence().Interval(seconds).For(this);
        fade.Named(TweenerTarget).OnStart(() => onStart?.Invoke()).OnComplete(onDone);
    }

    private void FinishFadeIn(Action? onComplete)
    {
        if (dialogState != DialogState.FADING_IN) return;
        dialogState = DialogState.SHOWN;
        onComplete?.Invoke();
        OnFadeInComplete?.Invoke();
    }

    private void FinishFadeOut(Action? onComplete)
    {
        try
        {
            onComplete?.Invoke();
            OnFadeOutComplete?.Invoke();
        }
        finally
        {
            // Otherwise somebody brought it back meanwhile.
            if (this.Exists() && dialogState == DialogState.FADING_OUT) Hide();
        }
    }

    private void Hide()
    {
        if (Cover is { } cover) cover.BlocksPointer = false;
        dialogState = DialogState.HIDDEN;
        if (DestroyUponClose) SceneObject.Destroy();
        else SceneObject.Active = false;
    }
}
