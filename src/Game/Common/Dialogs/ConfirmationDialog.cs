using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Asks a question with two answers, or tells something with one.</summary>
public sealed partial class ConfirmationDialog : ZuvoBehaviour, IKeyInputHandler
{
    public const string Path = "UI/ConfirmationDialog";

    private const int BackKeyPriority = 10;

    [Inject] private readonly DialogSimple dialog = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;

    /// <summary>In the house's colours: sea, lemon for the next thing to do, terracotta for a loss, plaster.</summary>
    public enum ButtonColor { BLUE = 0, GREEN = 1, RED = 2, GREY = 3 }

    public required Label TitleText { get; init; }

    public required Label ContentText { get; init; }

    public required GlazedButton LeftButton { get; init; }

    public required GlazedButton RightButton { get; init; }

    public required Button ClickOutsideButton { get; init; }

    /// <summary>What the question is about; a scroll, unless the opener has something more telling.</summary>
    public required ThingGraphic Picture { get; init; }

    public bool CloseDialogOnLeftButtonClick { get; set; } = true;

    public bool CloseDialogOnRightButtonClick { get; set; } = true;

    /// <summary>Only a cancelable one is closed by the back key or a tap beside it.</summary>
    public ConfirmationDialog Set(
        string title, string content, Action? onLeftClick, string leftText, Action? onRightClick, string rightText,
        bool cancelable = false, Action? onCancel = null, ButtonColor leftButtonColor = ButtonColor.BLUE,
        ButtonColor rightButtonColor = ButtonColor.BLUE, bool canClickLeft = true, bool canClickRight = true)
    {
        if (!canClickLeft && !canClickRight) LogUtil.LogError("Cant disable both left and right");
        (LeftButton.Interactable, RightButton.Interactable) = (canClickLeft || !canClickRight, canClickRight);
        Dress(RightButton, rightText, rightButtonColor);
        RightButton.Clicked += () => Choose(onRightClick, CloseDialogOnRightButtonClick);
        return SetLeft(title, content, onLeftClick, leftText, cancelable, onCancel, leftButtonColor);
    }

    /// <summary>With one button.</summary>
    public ConfirmationDialog Set(
        string title, string content, Action? onLeftClick, string leftText,
        bool cancelable = false, Action? onCancel = null, ButtonColor buttonColor = ButtonColor.GREEN)
    {
        RightButton.SceneObject.Active = false;
        return SetLeft(title, content, onLeftClick, leftText, cancelable, onCancel, buttonColor);
    }

    /// <summary>For who gives up an online game, and so loses it.</summary>
    public ConfirmationDialog AskBeforeResigning(Action onResign) => Set(
        LocText.CONFIRM_RESIGN_TITLE, LocText.CONFIRM_RESIGN_TEXT, onLeftClick: null, LocText.CANCEL_BUTTON, onResign, LocText.RESIGN_BUTTON,
        cancelable: true, leftButtonColor: ButtonColor.GREEN, rightButtonColor: ButtonColor.RED);

    public void ChangeContent(string content)
    {
        ContentText.Text = content;
        ContentText.SceneObject.Active = content.Length > 0;
    }

    /// <summary>The key never gets past a question, answered or not.</summary>
    public bool KeyDown(Key key)
    {
        if (key == Key.Escape && ClickOutsideButton.Interactable) ClickOutsideButton.Click();
        return key == Key.Escape;
    }

    protected override void OnStarted() => keyInputHandler.AddListener(BackKeyPriority, this);

    protected override void OnDestroyed() => keyInputHandler.RemoveListener(this);

    private ConfirmationDialog SetLeft(
        string title, string content, Action? onClick, string text, bool cancelable, Action? onCancel, ButtonColor color)
    {
        TitleText.Text = title;
        ChangeContent(content);
        Dress(LeftButton, text, color);
        LeftButton.Clicked += () => Choose(onClick, CloseDialogOnLeftButtonClick);
        ClickOutsideButton.Interactable = cancelable;
        ClickOutsideButton.Clicked += () => Choose(onCancel, closes: true);
        return this;
    }

    private void Choose(Action? answer, bool closes)
    {
        // Keys still reach a dialog that is leaving.
        if (dialog.CurrentState == DialogState.FADING_OUT) return;
        if (closes) dialog.CloseDialog();
        answer?.Invoke();
    }
}
