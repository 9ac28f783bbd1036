/*
 * Sells the season's ticket, alone or with the boost, and in a second dialog the boost by itself.
 * In both, Build lays out PassOffer panels, and OnStarted first checks that the player can still
 * use the purchase, closes if not, and otherwise fills the offers and ties their buttons to the
 * store. The first also sums up the paid rewards.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Shows all that the paid track holds, and sells the ticket alone or with the boost.</summary>
public sealed class BattlePassPurchaseDialog : PassSaleDialog
{
    public const string PREFS_KEY_LAST_KNOWN_BP_ID_PURCHASE = "PREFS_KEY_LAST_KNOWN_BP_ID_PURCHASE";

    private const string Origin = "EventDialog";

    private readonly RewardSummary summary = new();
    private readonly PassOffer normalOffer;
    /// <summary>
    /// Null when the dialog was built without the boost; the layout and OnStarted both go by that.
    /// </summary>
    private readonly PassOffer? boostOffer;

    /// <summary>
    /// The lemon button goes to the offer with the boost if there is one, and otherwise to the
    /// ticket.
    /// </summary>
    private BattlePassPurchaseDialog(bool offersBoost)
    {
        normalOffer =
            new(IAPProductIdList.BattlePass, SeaChart.Ticket, LocText.PREMIUM_TICKET, offersBoost ? ButtonKind.Sea : ButtonKind.Lemon);
        if (offersBoost)
            boostOffer = new(IAPProductIdList.BattlePassWithBoost, SeaChart.TicketWithBoost, LocText.TICKET_PLUS_BOOST, ButtonKind.Lemon);
    }

    public static ScreenObject Build(string title, bool offersBoost)
    {
        const float width = 892;
        var (sale, dialog) = (new BattlePassPurchaseDialog(offersBoost), new DialogSimple());
        // The two offers of 402 with 16 between them take 820, as the boxes of the introduction
        // do; a single one gets 480.
        var panel = Notice.Panel(
            nameof(BattlePassPurchaseDialog), width,
            sale.Hero.Row(width, 196),
            Notice.Row(Notice.Title(title)),
            sale.summary.Row(width),
            sale.boostOffer is null
                ? PassOffer.Row(sale.normalOffer.Build("Ticket", 480))
                : PassOffer.Row(sale.normalOffer.Build("Ticket", 402), sale.boostOffer.Build("TicketAndBoost", 402)),
            Notice.Close(dialog));
        panel.Rect.AnchoredPosition = default;
        panel.AddComponent(sale);
        return DialogScreen.Around(dialog, panel);
    }

    /// <summary>
    /// Works only after Build, which gives the offer its root.
    /// </summary>
    public void HideNonBoostOffer() => normalOffer.Root.Active = false;

    protected override void OnStarted()
    {
        if (Helper.DidPurchaseBoost())
            LogUtil.LogError("This dialog should never be openable if DidPurchasePaidPass == true and _battlePassHelper.DidPurchaseBoost");
        // A boost owner arriving here is logged as an error, but a season that can't be displayed
        // closes the dialog quietly, as it may end while the dialog waits its turn.
        if (Helper.DidPurchaseBoost() || !Helper.CanDisplayEvent())
        {
            Dialog.CloseDialog();
            return;
        }
        Analytics.Event("BattlePass_PurchaseDialogShown");
        // Uses the same key as the first offer in BattlePassSteps.Prompt, so opening this dialog
        // from anywhere uses that offer up for the season.
        OncePerSeason.MarkDone(PREFS_KEY_LAST_KNOWN_BP_ID_PURCHASE, Pass);
        ShowSeason();
        summary.Show([.. Helper.PaidRewards]);

        string[] benefits = [LocText.PREMIUM_RREWARDS, LocText.UNIQUE_SEASONAL_DICE_AND_BOARDS];
        // Rewards without coins count as null and are ignored: 500, none and 2000 give 2000. If
        // none has coins the result is 0, and the line about coins is left out.
        long largest = Helper.PaidRewards.Max(static reward => reward.CoinReward?.CoinAmount) ?? 0;
        normalOffer.Show(
            largest > 0 ? [.. benefits, Translator.T(LocKey.SEASON_PASS_COINS_AT_ONCE, GameUtil.FormatChips(largest))] : benefits);
        normalOffer.BuyButton.Clicked += () => Store.PurchaseProduct(IAPProductIdList.BattlePass, Origin);
        // The season's info is needed here, which is why this comes after the check of
        // CanDisplayEvent.
        boostOffer?.Show(PassOffer.BoostBenefits(Pass.PassInfo!));
        boostOffer?.BuyButton.Clicked += () => Store.PurchaseProduct(IAPProductIdList.BattlePassWithBoost, Origin);
    }
}

/// <summary>Sells the boost to whoever has the ticket.</summary>
public sealed class BattlePassPurchaseBoostDialog : PassSaleDialog
{
    public const string Path = "UI/SeasonPassPurchaseBoostDialog";

    [Inject] private readonly PersonalizedIAPHelper personalized = null!;
    /// <summary>
    /// The product id is a general one for personalized sales, so it doesn't say by itself that a
    /// boost is sold.
    /// </summary>
    private readonly PassOffer offer = new(IAPProductIdList.PersonalizedTier5, SeaChart.Boost, LocText.BOOST, ButtonKind.Lemon);

    public static ScreenObject Build()
    {
        var (sale, dialog) = (new BattlePassPurchaseBoostDialog(), new DialogSimple());
        var panel = Notice.Panel(
            nameof(BattlePassPurchaseBoostDialog),
            sale.Hero.Row(Notice.Width, 210),
            Notice.Row(Notice.Title(LocText.BOOST_YOUR_TICKET)),
            PassOffer.Row(sale.offer.Build("Boost", 480)),
            Notice.Close(dialog));
        panel.AddComponent(sale);
        return DialogScreen.Around(dialog, panel);
    }

    protected override void OnStarted()
    {
        if (!Helper.DidBuyPass()) LogUtil.LogError("This dialog should never be openable if DidPurchasePaidPass == false");
        // The boost builds on the ticket, so without one there is nothing to sell. Only the
        // missing ticket is logged; a season that can't be displayed just closes the dialog.
        if (!Helper.DidBuyPass() || !Helper.CanDisplayEvent())
        {
            Dialog.CloseDialog();
            return;
        }
        ShowSeason();
        offer.Show(PassOffer.BoostBenefits(Pass.PassInfo!));
        // Declares the boost as the content of this purchase, together with the product id that
        // sets its price.
        offer.BuyButton.Clicked += () => personalized.DeclareAndPurchase(
            new() { BattlePassBoost = true }, IAPProductIdList.PersonalizedTier5, "BattlePassBoostPurchase_BoostDialog");
    }
}
