using Engine;
using Externals;
using WireRecords;
using Zuvo.Localization;

namespace Game;

/// <summary>The paid wheel of one tier: it sells its spin, and turns as soon as there is a ticket.</summary>
public sealed class PremiumRewardWheel : GenericRewardWheel, ITicketPurchaseHandler
{
    private const int HandlerPriority = 2;

    [Inject] private readonly SpinTheWheelDeluxeClaim claim = null!;
    [Inject] private readonly SpinTheWheelDeluxeManager deluxe = null!;
    [Inject] private readonly SpinTheWheelMiniButtonProvider miniButton = null!;
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly IDialog dialog = null!;
    private readonly List<WheelPrize> basePrizeList = [];
    private string? offerSource;

    public PremiumRewardWheel() => ShowCloseButton = true;

    public required GlazedButton BuyButton { get; init; }

    public required Label CallToActionText { get; init; }

    public required Label MultiplierText { get; init; }

    public required Price BestPrize { get; init; }

    public int Tier { get; private set; }

    /// <summary>Of the one for which its prizes were set; null for the usual prizes.</summary>
    public string? SpinomaniaGuid { get; private set; }

    public bool HasTickets => Manager.HasTicketsForTier(Tier);

    public void Set(int tier) => Tier = tier;

    public void Set(int tier, string source, WheelOrigin origin) => (Tier, offerSource, claim.Origin) = (tier, source, origin);

    public WheelPrize GetHighestPrize() => PrizeList.MaxBy(static prize => prize.Coins)!;

    public override void LoadPrizes(Action<bool>? onComplete)
    {
        basePrizeList.Clear();
        basePrizeList.AddRange(Slots(Manager.GetPaidPrizesList(0)).Select(static slot => new WheelPrize(slot.Item.Coins)));
        if (basePrizeList.Count > 0) UpdatePricingTier();
        SpinTheWheelUtils.RotateHighestRewardFirst(basePrizeList, PrizeList);
        onComplete?.Invoke(basePrizeList.Count > 0);
    }

    public void UpdatePricingTier()
    {
        SpinomaniaGuid = deluxe.SpinomaniaGuid;
        float multiplier = deluxe.GetWheelMultiplier(Tier);
        PrizeList.Clear();
        // The slots have been turned; a prize's points go by its place in the server's list.
        var listed = Manager.GetPaidPrizesList(0).Select(static prize => prize.Coins).ToList();
        PrizeList.AddRange(basePrizeList.Select(prize => new WheelPrize(PaidSpinMath.Coins(prize.Coins, multiplier))
        {
            SpinningFrenzyPoints = Frenzy.GetDeluxeWheelPoints(Math.Max(0, listed.IndexOf(prize.Coins)), Tier),
        }));
        UpdateAndAnimatePrizes(PrizeList);

        long best = GetHighestPrize().Coins, multiple = best / Manager.GetFreePrizesList(0).Max(static prize => prize.Coins);
        BuyButton.Text = Translator.T(LocKey.SPIN_FOR_PRICE_BUTTON, Manager.GetLocalizedPriceOfPaidTier(Tier));
        BestPrize.Amount = GameUtil.FormatWithCommas(best);
        CallToActionText.Text = Translator.T(LocKey.SPIN_AGAIN_TEXT, GameUtil.FormatWithCommas(multiple));
        MultiplierText.Text = $"×{multiple}";
    }

    public override void ConfirmClose(Action onConfirm)
    {
        // After a failed spin there is nothing to sell: the ticket is still there, or its prize is paid.
        if (Spinning || PrizeList.Count == 0 || !FirebaseRemote.Bool(FirebaseRemoteKeys.SpinTheWheelConfirmCloseEnabled, true))
        {
            onConfirm();
            return;
        }
        var prompt = dialogs.CreateDialog<SpinTheWheelConfirmCloseDialog>(SpinTheWheelConfirmCloseDialog.Path)!;
        prompt.Hero.Thing = Plates.Paid(Tier).Icon;
        prompt.Set(GetHighestPrize(), Manager.GetLocalizedPriceOfPaidTier(Tier), onConfirm, onConfirm, SafeClosure(() =>
        {
            TryPurchaseTicket();
            Analytics.Event("SpinTheWheelConfirm_Spin");
        }), onPurchase: null, LocText.SPIN_BUTTON);
        prompt.CloseWith(dialog);
    }

    public override void StartSpin()
    {
        if (Spinning || !HasTickets) return;
        BeginSpin();
        AllowClosing = false;
        claim.ClaimDeluxeSpin(answer =>
        {
            long coins = answer.ClaimedReward?.Coins ?? 0;
            PresentSpin(coins, coins);
            RefreshOffer();
        }, () =>
        {
            AllowClosing = true;
            FailSpin();
        }, this, Tier);
    }

    public void TryPurchaseTicket()
    {
        if (!store.IsSupported)
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_IAP_NOT_SUPPORTED);
            return;
        }
        Analytics.Event("DeluxeSpinTheWheelPurchaseButton");
        Manager.PurchaseTicket(Tier, string.IsNullOrEmpty(offerSource) ? "DeluxeSpinTheWheel" : $"DeluxeSpinTheWheel_{offerSource}");
    }

    public bool OnTicketPurchased()
    {
        if (Spinning) return false;
        LogUtil.Log("PremiumRewardWheel handled ticket purchase.");
        RefreshSpinButton();
        if (!HasTickets) return true;
        AllowClosing = false;
        RunAfterFrames(2, StartSpin);
        return true;
    }

    protected override void PostStart()
    {
        BuyButton.Clicked += OnBuyButtonClick;
        RefreshSpinButton();
        claim.AddHandler(this, HandlerPriority);
        if (HasTickets) StartSpin();
        else WaitForShowComplete(SpinOrAllowClosing);
    }

    protected override void PostDestroy() => claim.RemoveHandler(this);

    protected override void BeforeSpinComplete() => RefreshOffer();

    /// <summary>A sign-in brings its tickets without a word, and one may have come while the wheel faded in.</summary>
    private void SpinOrAllowClosing()
    {
        if (HasTickets) StartSpin();
        else if (!Spinning) AllowClosing = true;
    }

    private void RefreshSpinButton() => BuyButton.Interactable = !HasTickets;

    private void RefreshOffer() => miniButton.ShowOffer();

    private void OnBuyButtonClick()
    {
        if (IsIdle) TryPurchaseTicket();
    }
}
