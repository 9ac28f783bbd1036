using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>On the left she speaks to the right, and the other way round.</summary>
public enum HostessPosition { POS_L_1 = 0, POS_L_2 = 1, POS_L_LEANING = 2, POS_R_1 = 3, POS_R_LEANING = 4, POS_R_2 = 5, POS_R_3 = 6, POS_R_4 = 7 }

/// <summary>Daphne with her bubble. Of all that, only her button takes the pointer.</summary>
public sealed partial class HostessUI : ZuvoBehaviour
{
    private Routine? textRoutine;

    /// <summary>Runs at the next tap on her button, once.</summary>
    public Action? OnOkCallback { get; set; }

    /// <summary>While it is set, her button has another beside it that ends the whole tour.</summary>
    public Action? OnSkipCallback { get; set; }

    public RectTransform OkButton => okButton.Rect;

    public RectTransform Bubble => bubble.Rect;

    public bool IsShown => canvasGroup.BlocksPointer;

    /// <param name="okText">Without one she has no button.</param>
    public void ShowText(
        HostessPosition pos, HostessState state, string text, string? okText = null, Action? onTextComplete = null, Picture? imageSprite = null)
    {
        posMain.Active = true;
        for (int pose = 0; pose < poses.Length; pose++) poses[pose].Active = pose == (int)state;
        MoveTo(pos);
        speech.Text = text;
        (image.Picture, image.SceneObject.Active) = (imageSprite, imageSprite is not null);
        (okButton.Text, okRow.Active) = (okText ?? "", okText is not null);
        (skip.Active, skipButton.Text) = (OnSkipCallback is not null, LocText.TUTORIAL_SKIP_BUTTON);
        ok.Rect.Place(skip.Active ? At.Right : At.Center, 0, 0, skip.Active ? 166 : 220, 54);
        textRoutine?.Stop();
        textRoutine = onTextComplete is null ? null : RunNextFrame(onTextComplete);

        Tweens.Kill(canvasGroup);
        (canvasGroup.BlocksPointer, canvasGroup.Interactable, canvasGroup.Alpha) = (true, true, 0);
        canvasGroup.FadeTo(1, 0.12f).Delay(0.01f);
    }

    public void Hide()
    {
        Tweens.Kill(canvasGroup);
        canvasGroup.BlocksPointer = false;
        canvasGroup.FadeTo(0, 0.1f).OnComplete(() => posMain.Active = false);
    }

    public void UI_Ok()
    {
        var callback = OnOkCallback;
        OnOkCallback = null;
        callback?.Invoke();
    }

    protected override void OnCreated()
    {
        this.Hang(posMain);
        okButton.Clicked += UI_Ok;
        skipButton.Clicked += () => OnSkipCallback?.Invoke();
    }
}
