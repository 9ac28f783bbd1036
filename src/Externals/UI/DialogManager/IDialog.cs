using Engine;

namespace Externals;

/// <summary>
/// The component on the root of every dialog: what the rest of the program may ask of one. It tells the scene's
/// <see cref="DialogManager"/> when it comes and goes, and lies above all dialogs that were opened before it.
/// </summary>
public abstract class IDialog : ZuvoBehaviour
{
    [Inject] private DialogManager dialogManager = null!;
    [Inject] private DialogCameraDepthManager dialogCameraDepthManager = null!;
    private float requestedCameraDepth;

    /// <summary>So long after it opens by itself, a dialog takes no press.</summary>
    protected internal const double SecondsToSee = 0.4;

    public abstract event Action? OnFadingIn;

    public abstract event Action? OnFadeInComplete;

    /// <summary>Somebody closes the dialog, by hand or by code; it begins to fade out.</summary>
    public abstract event Action? OnQuit;

    public abstract event Action? OnFadingOut;

    public abstract event Action? OnFadeOutComplete;

    /// <summary>The sounds of a dialog coming and going.</summary>
    public interface IAudioPlayer
    {
        void PlayDialogFadeIn();

        void PlayDialogFadeOut();
    }

    /// <summary>Destroyed once it has faded out; otherwise only switched off, to be shown again.</summary>
    public bool DestroyUponClose { get; set; } = true;

    /// <summary>Covers the whole screen: what lies below may rest meanwhile.</summary>
    public bool FullscreenDialog { get; set; }

    /// <summary>For the developers' dialog previewer: refuses to close.</summary>
    public bool EDITOR_PreventDialogClosing { get; set; }

    /// <summary>The view through which the dialog is seen; none while it is an overlay.</summary>
    public ScreenCanvas? DialogCamera { get; private set; }

    public abstract DialogState CurrentState { get; }

    /// <summary>The back key closes the dialog.</summary>
    public abstract bool ShouldEscapeClose { get; }

    /// <summary>The services of this dialog alone.</summary>
    internal Container? Services { get; set; }

    [Inject] protected IAudioPlayer? AudioPlayer { get; private set; }

    /// <param name="onComplete">Runs when the dialog is shown.</param>
    public abstract void FadeIn(Action? onComplete = null);

    /// <param name="onComplete">Runs when the dialog is hidden.</param>
    public abstract void FadeOut(Action? onComplete = null);

    /// <summary>Closes the dialog at any time, also while it is still on its way in.</summary>
    public abstract void CloseDialog();

    /// <summary>
    /// Closes a dialog that has become outdated. The player may be about to press something in it: neither the next dialog nor what
    /// lies beneath takes that.
    /// </summary>
    public void Withdraw()
    {
        if (CurrentState == DialogState.FADING_OUT) return;
        World.Input.Interrupt(Transform.Parent!.SceneObject);
        CloseDialog();
    }

    protected override void OnStarted()
    {
        dialogManager.AddActiveDialog(this);
        SetCanvasCamera();
    }

    protected override void OnDestroyed()
    {
        dialogManager.RemoveActiveDialog(this);
        dialogCameraDepthManager.ReleaseDepth(requestedCameraDepth);
        Services?.Dispose();
    }

    private void SetCanvasCamera()
    {
        if (SceneObject.GetComponentInParent<ScreenCanvas>() is not { } canvas) return;
        if (GetComponent<ForceRenderDialogAsOverlay>() is { } overlay)
        {
            overlay.Apply(canvas);
            return;
        }
        requestedCameraDepth = dialogCameraDepthManager.RequestDepth();
        canvas.Depth = requestedCameraDepth;
        DialogCamera = canvas;
    }
}
