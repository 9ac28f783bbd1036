using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Holds up the best prize once more before a paid game is left.</summary>
public sealed class SpinTheWheelConfirmCloseDialog : ZuvoBehaviour
{
    public const string Path = "UI/SpinTheWheelClosingPromptDialog";

    [Inject] private readonly IAPStore store = null!;
    private readonly DialogSimple dialog = new();
    private readonly GlazedButton laterButton = new() { Text = LocText.MAYBE_LATER_BUTTON };
    private readonly GlazedButton spinButton = new() { Text = LocText.SPIN_BUTTON, Kind = ButtonKind.Lemon };
    private readonly Price highestPrizeText = BonusLook.Sum(letters: 44);
    private readonly Label priceText = Writing.Line("", Theme.Round(22, Theme.BloomDeep), At.Center);
    private Action? onLaterClick, onSpinClick, onPurchase;

    /// <summary>Runs when the prompt closes. Unless a choice takes its place, it is that of the close button.</summary>
    private Action? outcome;

    public ShowCase Hero { get; } = new() { Thing = Things.Wheel, Tone = Theme.Aegean };

    public static ScreenObject Build()
    {
        var prompt = new SpinTheWheelConfirmCloseDialog();
        var panel = Notice.Panel(
            nameof(SpinTheWheelConfirmCloseDialog),
            BonusLook.Hero(prompt.Hero, 200),
            Notice.Row(Notice.Title(LocText.SPINTHEWHEEL_CLOSING_PROMPT_TEXT_1)),
            Notice.Row(Notice.Text(LocText.SPINTHEWHEEL_CLOSING_PROMPT_TEXT_2)),
            BonusLook.Line(56, prompt.highestPrizeText),
            BonusLook.Line(28, prompt.priceText),
            Notice.Buttons(prompt.laterButton, prompt.spinButton),
            Notice.Close(prompt.dialog));
        panel.AddComponent(prompt);
        return DialogScreen.Around(prompt.dialog, panel);
    }

    public void Set(
        WheelPrize highestPrize, string localizedPrice, Action? onCloseClick, Action? onLaterClick, Action? onSpinClick, Action? onPurchase,
        string? buttonText = null)
    {
        highestPrizeText.Amount = CoinFormats.ComaSeparated(highestPrize.Coins);
        priceText.Text = Translator.T(LocKey.SPINTHEWHEEL_CLOSING_PROMPT_TEXT_3, localizedPrice);
        spinButton.Text = buttonText ?? spinButton.Text;
        (outcome, this.onLaterClick, this.onSpinClick, this.onPurchase) = (onCloseClick, onLaterClick, onSpinClick, onPurchase);
    }

    /// <summary>It has nothing to ask once the dialog that it would keep open has gone.</summary>
    public void CloseWith(IDialog opener) => opener.OnFadingOut += SafeClosure(dialog.Withdraw);

    protected override void OnStarted()
    {
        dialog.OnQuit += () => outcome?.Invoke();
        laterButton.Clicked += () => Choose(onLaterClick);
        spinButton.Clicked += () => Choose(onSpinClick);
        store.OnPurchaseSuccess += OnPurchaseSuccess;
    }

    protected override void OnDestroyed() => store.OnPurchaseSuccess -= OnPurchaseSuccess;

    private void OnPurchaseSuccess(string productId, ProcessPurchaseRes res) => Choose(onPurchase);

    private void Choose(Action? choice)
    {
        outcome = choice;
        dialog.CloseDialog();
    }
}
