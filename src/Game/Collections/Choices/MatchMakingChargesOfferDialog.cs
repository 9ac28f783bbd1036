using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Offers a pack of charges, beside the dice that they would keep rolling.</summary>
public sealed class MatchMakingChargesOfferDialog : MatchMakingOfferDialog
{
    public const string Path = "UI/DiceDialogs/MatchMakingChargesOfferDialog";

    [Inject] private readonly IAPStore iapStore = null!;

    /// <summary>The large one first.</summary>
    private readonly ScreenObject[] dice =
    [
        DiceImage.Build().Placed(At.Center, 0, 26, 170, 170), DiceImage.Build().Placed(At.Center, -104, -74, 84, 84),
        DiceImage.Build().Placed(At.Center, 0, -96, 84, 84), DiceImage.Build().Placed(At.Center, 104, -74, 84, 84),
    ];

    public static ScreenObject Build()
    {
        var offer = new MatchMakingChargesOfferDialog();
        var pack = ChargeWares.All(nameof(MatchMakingChargesOfferDialog) + "/").ElementAt(1);
        return offer.Build(
            nameof(MatchMakingChargesOfferDialog), LocText.MATCHMAKING_CHARGES_OFFER_HEADER, LocText.MATCHMAKING_CHARGES_OFFER_TEXT,
            Notice.Room(
                "Offer", StallLook.WareHeight,
                new ScreenObject("Dice")
                {
                    Place = (At.Left, 16, 0, 344, 296), Components = [new Well { Tone = Theme.Sea }], Children = offer.dice,
                },
                pack.Placed(At.Right, -16, 0, StallLook.WareWidth, StallLook.WareHeight)));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        int active = SelectableDice.ActiveSelectableId;
        foreach (var (picture, shown) in dice.Zip(ByUse.OrderByDescending(one => one.Id == active)))
            picture.GetComponent<DiceImage>()!.Set(shown.Id);
        iapStore.OnPurchaseSuccess += OnPurchase;
        Analytics.Event("MatchMakingChargesOffer_Shown");
    }

    protected override void OnDestroyed() => iapStore.OnPurchaseSuccess -= OnPurchase;

    /// <summary>Who had lost his special dice for want of charges gets them back.</summary>
    private void OnPurchase(string productId, ProcessPurchaseRes res)
    {
        if (IAPProductIdPrefixes.IsChargesPack(productId) && SelectableDice.IsActiveSelectableDefault
            && ByUse.FirstOrDefault(one => DiceManager.IsUnlocked(one.Id)) is { } favourite)
        {
            SelectableDice.ChangeActiveSelectable(favourite.Id);
        }
        Dialog.CloseDialog();
    }
}
