/*
 * Shows the piggy in the menu with its coin sum, and opens the piggy dialog of the moment on a
 * click. Build puts the OfferButton and this component on one object, with the badge for the
 * perfect-timing offer as a child. From the start until the object is destroyed, Refresh redraws
 * the button whenever PiggyBankInfoRepresentation reports a change.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The piggy in the menu's offer row, with what it holds.</summary>
public sealed class PiggyBankButton : ZuvoBehaviour
{
    [Inject] private readonly PiggyBankInfoRepresentation piggyBank = null!;
    [Inject] private readonly PiggyBankDialogName dialogName = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly IAPStore store = null!;
    private readonly ThingGraphic picture = new() { Thing = Piggies.Plain, HasShadow = false };
    private readonly OfferButton button;

    /// <summary>
    /// A field initialiser cannot read another instance field, so the button is made here, round
    /// the same picture that Refresh changes later.
    /// </summary>
    private PiggyBankButton() => button = new OfferButton { Picture = picture };

    public static ScreenObject Build()
    {
        var piggy = new PiggyBankButton();
        return new ScreenObject(nameof(PiggyBankButton))
        {
            Components = [piggy.button, piggy],
            Children =
            [
                new ScreenObject("PaysMore")
                {
                    Place = (At.TopLeft, -4, 4, 40, 26),
                    Components = [new Badge { Text = $"+{Percentage.Of(PerfectTimingPiggy.ExtraPercent)}" }, new ShowIfSecretPiggyAvailable()],
                },
            ],
        };
    }

    public IDialog ShowDialog(string origin)
    {
        // A dialog that is no DialogFadeTo gets no target for its fade, but is returned all the
        // same.
        var dialog = dialogName.Open(dialogs, origin);
        (dialog as DialogFadeTo)?.SetFadeOutTransform(Rect);
        return dialog;
    }

    protected override void OnStarted()
    {
        button.Clicked += () => ShowDialog(nameof(PiggyBankButton));
        piggyBank.OnInfoChanged += Refresh;
        Refresh();
    }

    /// <summary>
    /// Otherwise the representation would go on calling Refresh on a destroyed button.
    /// </summary>
    protected override void OnDestroyed() => piggyBank.OnInfoChanged -= Refresh;

    private void Refresh()
    {
        // Set before the early return, so that the button also hides when the info goes back to
        // null.
        SceneObject.Active = store.IsSupported && piggyBank.PiggyBankInfo is not null;
        if (piggyBank.PiggyBankInfo is not { } info) return;
        picture.Thing = piggyBank.IsPiggyFull ? Piggies.Full : Piggies.Plain;
        button.Caption.Text = CoinFormats.ShortRoundingDown(info.PiggyBankTotalCoins);
        // The same test as in the dialog, so badge and value tag follow one rule.
        button.Badge = PiggyBankDialog.ShouldShowDiscountTag(info, store, IAPProductIdList.PiggyBreak1, out _) ? "%" : "";
    }
}
