using Engine;

namespace Externals;

/// <summary>A question with its answers above everything else; see <see cref="TooltipWithOptionsManager"/>.</summary>
public sealed class TooltipWithOptions : Component, ICancel
{
    private const float FadeTime = 0.2f;

    private Action? onAnyOption;
    private bool fadingOut;

    public required GroupAlpha CanvasGroup { get; init; }

    /// <summary>What is put at the pointer.</summary>
    public required RectTransform TooltipRoot { get; init; }

    public required Label PromptText { get; init; }

    /// <summary>The options are put in here.</summary>
    public required RectTransform OptionList { get; init; }

    public required Template<OptionButtonItem> OptionTemplate { get; init; }

    public required Button CloseButton { get; init; }

    /// <summary>All the screen around it.</summary>
    public required Button ClickToHideButton { get; init; }

    public void SpawnButtonsAndFadeIn(
        IReadOnlyList<OptionButtonItem.OptionData> options, string? promptText, Action onAnyOptionSelected)
    {
        CanvasGroup.Alpha = 0;
        FadeTo(1);
        onAnyOption = onAnyOptionSelected;
        CloseButton.Clicked += onAnyOptionSelected;
        ClickToHideButton.Clicked += onAnyOptionSelected;
        foreach (var option in options) OptionTemplate.Create(OptionList).Set(option, onAnyOptionSelected);
        PromptText.Text = promptText ?? "";
        PromptText.SceneObject.Active = !string.IsNullOrEmpty(promptText);
    }

    /// <summary>Ignored while it fades out already.</summary>
    public void FadeOut(Action onDone)
    {
        if (fadingOut) return;
        fadingOut = true;
        // An impatient second click must not choose again, nor press what lies beneath.
        foreach (var button in SceneObject.GetComponentsInChildren<Button>()) button.Enabled = false;
        FadeTo(0).OnComplete(onDone);
    }

    public bool OnCancel()
    {
        onAnyOption?.Invoke();
        return true;
    }

    private Tween FadeTo(float alpha)
    {
        Tweens.Kill(CanvasGroup);
        return CanvasGroup.FadeTo(alpha, FadeTime).Ease(Ease.OutSine);
    }
}
