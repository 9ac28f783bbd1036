/*
 * Picks the piggy's dialog by precedence, from perfect timing through the two event offers to the
 * full and the plain piggy, and opens it with the caller's origin.
 */
using Externals;

namespace Game;

/// <summary>Knows which of the piggy's dialogs is the one of the moment.</summary>
public sealed class PiggyBankDialogName(
    PiggyBankInfoRepresentation piggyBank, PerfectTimingPiggy perfectTiming, GameEventsManager events, VipMirvensOffers vip,
    BlitzEventOffers blitz)
{
    /// <summary>Asking may start the perfect-timing offer.</summary>
    public string Get() =>
        perfectTiming.ShouldShowOffer(out _) ? PerfectTimingPiggyDialog.Path
        : OffersPiggy(vip) ? vip.PiggyDialogPath
        : OffersPiggy(blitz) ? blitz.PiggyDialogPath
        : piggyBank.IsPiggyFull ? PiggyBankDialog.FullPath
        : PiggyBankDialog.Path;

    public IDialog Open(DialogManager dialogs, string origin)
    {
        var dialog = dialogs.CreateDialog(Get());
        // A dialog without a PiggyBankDialog inside gives null here, and the assignment is
        // skipped.
        dialog.SceneObject.GetComponentInChildren<PiggyBankDialog>(includeInactive: true)?.PiggyBankOrigin = origin;
        return dialog;
    }

    /// <summary>
    /// Offers without terms compare null with Piggy, which is false.
    /// </summary>
    private bool OffersPiggy(IEventOffers offers) => events.IsEventActive(offers.Kind) && offers.Terms?.First == EventOffer.Piggy;
}
