/*
 * Runs the lucky box game as a chain of phases: a deal, a choice, a purchase, a claim and the
 * reward. A tap buys the product of the shown tier; the purchase brings a ticket, and
 * TryClaimLuckyBox turns a waiting ticket into a claim. Tickets are noticed from several sides (a
 * notification, a sign-in, a tap, the start and end of a deal), and the phase keeps them from
 * claiming twice. Enter is the one place that changes the phase. The menu button at the end opens
 * this dialog and shows the next pot.
 */
using DataMainServer.GameEvents;
using DataMainServer.InAppPurchase;
using DataMainServer.LuckyBoxService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Three pots are shuffled, one with a clover in it. The player buys the one he trusts; each holds coins.</summary>
public sealed partial class LuckyBoxDialog : ZuvoBehaviour, IPurchaseHandler, IGameEventOfferDialog, ITicketPurchaseHandler
{
    public const string Path = "UI/SpecialOffers/Dialogs/LuckyBoxDialog", FoundCloverKey = "LUCKY_BOX_FOUND_CLOVER_KEY";

    private const int TicketPriority = 2, PurchasePriority = 110;
    private const float TicketPatience = 2;

    [Inject] private readonly DialogSimple dialog = null!;
    [Inject] private readonly LuckyBoxRepresentation boxes = null!;
    [Inject] private readonly LuckyBoxClaim claim = null!;
    [Inject] private readonly PersonalizedIAPHelper personalized = null!;
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly IAPSuccessHandlerGlobal purchases = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly RewardClaims rewardClaims = null!;
    [Inject] private readonly EarningAnimations animations = null!;
    [Inject] private readonly DebugConsoleProjectOptions debugOptions = null!;
    private Phase phase;
    /// <summary>
    /// A claim opens the pot at chosenPlace, which is still 0 if a ticket was waiting before any
    /// tap in this dialog.
    /// </summary>
    private int shownTier, chosenPlace;
    /// <summary>
    /// Where the clover lies after the swaps, or null if no deal was made in this round.
    /// </summary>
    private int? cloverPlace;

    /// <summary>
    /// Only Choosing lets the player buy. Claims start from Choosing or Buying, and Dealing also
    /// serves to block input while the pots are cleared away.
    /// </summary>
    private enum Phase { Choosing, Dealing, Buying, Claiming, Rewarding }

    public required LuckyBoxTable Table { get; init; }

    /// <summary>One below each place.</summary>
    public required IReadOnlyList<GlazedButton> PurchaseButtons { get; init; }

    public required Button RewardsShownButton { get; init; }

    public required Label GuaranteedSumText { get; init; }

    public required Gain CloverOffer { get; init; }

    public required Gain JackpotOffer { get; init; }

    public required Gain BasicReward { get; init; }

    public required Gain CloverReward { get; init; }

    public required Gain JackpotReward { get; init; }

    public required Label TotalRewardText { get; init; }

    public string? OfferOrigin { get; set; }

    /// <summary>Of the box that was tapped last. It is stored, since the game may end between purchase and claim.</summary>
    private static bool FoundClover
    {
        get => ZuvoPlayerPrefs.GetBool(FoundCloverKey);
        set => ZuvoPlayerPrefs.SetBool(FoundCloverKey, value);
    }

    /// <summary>
    /// Follows shownTier, so it changes with each SetTier.
    /// </summary>
    private string ProductId => boxes.TierInfo[shownTier].ProductId ?? "";

    public void Set(GameEvent gameEvent) { }

    public bool OnTicketPurchased()
    {
        // The claim waits a frame, so it runs outside the notification. If a deal is still playing
        // it is refused, and the end of the deal tries again.
        RunNextFrame(() => TryClaimLuckyBox());
        return true;
    }

    /// <summary>The pot is all the feedback that its purchase needs.</summary>
    public bool OnPurchaseSuccess(string productId)
    {
        // Another product is left to the other handlers.
        if (productId != ProductId) return false;
        // The last entry is taken to be the purchase just reported. It is removed here since the
        // opening pot shows it already.
        purchases.RemovePurchaseToShow(purchases.GetPurchasesToShow()[^1]);
        return true;
    }

    protected override void OnStarted()
    {
        // The loop variables are new in each round, so each handler keeps its own place. Buttons
        // and pots lead to the same method.
        foreach (var (place, button) in PurchaseButtons.Index()) button.Clicked += () => OnPurchaseButtonClick(place);
        Table.Tapped += OnPurchaseButtonClick;
        RewardsShownButton.Clicked += OnRewardsShownClick;
        claim.AddHandler(this, TicketPriority);
        purchases.Register(PurchasePriority, this);
        mainServer.OnAuthenticated += OnAuthenticated;
        store.OnPurchaseFailed += EndPurchase;
        store.OnPurchaseProcessing += EndPurchaseUnlessTicketComes;
        // Last, since it may start a claim at once, and by then all handlers must be in place.
        Begin();
    }

    protected override void OnDestroyed()
    {
        // Only the subscriptions to services are taken back. Those on the buttons and the table
        // belong to the dialog's own parts.
        claim.RemoveHandler(this);
        purchases.Unregister(this);
        mainServer.OnAuthenticated -= OnAuthenticated;
        store.OnPurchaseFailed -= EndPurchase;
        store.OnPurchaseProcessing -= EndPurchaseUnlessTicketComes;
    }

    private static void TellFailure() => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);

    private static string Plus(long coins) => $"+{GameUtil.FormatChips(coins)}";

    /// <summary>
    /// The result is not looked at: the claim depends only on whether a ticket is waiting.
    /// </summary>
    private void OnAuthenticated(bool success) => TryClaimLuckyBox();

    /// <summary>
    /// Sets the phase together with all that hangs on it, so phase must not be assigned elsewhere.
    /// The last condition reads as (Choosing or Dealing) and no ticket waiting.
    /// </summary>
    private void Enter(Phase next)
    {
        phase = next;
        foreach (var button in PurchaseButtons) button.Interactable = next == Phase.Choosing;
        // Who is impatient taps anywhere while the pots move.
        dialog.ClickOutsideToClose = next == Phase.Choosing;
        // A box that is paid is opened also when its event is over.
        GetComponent<CloseWhenEventEnds>()!.Enabled = next is Phase.Choosing or Phase.Dealing && boxes.WaitingTier is null;
    }

    /// <summary>A box that was bought and never opened needs no deal.</summary>
    private void Begin()
    {
        Table.Reset();
        ShowOffer();
        // Needed before the claim below, which is refused in the phases that Begin may be called
        // from, such as Dealing and Claiming.
        Enter(Phase.Choosing);
        // Cleared before the possible return, so that a box without a deal does not show the
        // clover of the round before.
        cloverPlace = null;
        if (TryClaimLuckyBox()) return;
        SetTier(boxes.CurrentTier);
        // The whole deal is drawn before anything moves; the table only plays it. If the clover
        // starts at 0 and the swaps are (0, 1), (1, 2), (0, 1), it goes to 1, then 2, and stays
        // there, so CloverEnd is 2.
        var deal = LuckyBoxDeal.Draw(static count => SharedRandom.Range(0, count));
        cloverPlace = deal.CloverEnd;
        Enter(Phase.Dealing);
        Table.Deal(deal).OnComplete(() =>
        {
            Enter(Phase.Choosing);
            TryClaimLuckyBox();
        });
    }

    private void SetTier(int tier)
    {
        // shownTier is set within the index, before ProductId is read for the prices below.
        var info = boxes.TierInfo[shownTier = tier];
        Table.SetTier(tier);
        GuaranteedSumText.Text =
            Translator.T(LocKey.LUCKY_BOX_GUARANTEED, Reading.Range(GameUtil.FormatChips(info.MinCoins), GameUtil.FormatChips(info.MaxCoins)));
        (CloverOffer.Amount, JackpotOffer.Amount) = ($"+{Percentage.Of(info.CloverBonusPercent)}", GameUtil.FormatChips(info.JackpotCoins));
        // One price for all: the place decides about the clover, not about the product.
        foreach (var button in PurchaseButtons) button.Text = store.GetLocalizedPriceOfProduct(ProductId);
    }

    /// <summary>
    /// The check calls TryClaimLuckyBox for its effect too: true means that a claim has begun, and
    /// nothing may be bought on top. In that case the earlier place and FoundClover stay as they
    /// were, since they belong to the paid box.
    /// </summary>
    private void OnPurchaseButtonClick(int place)
    {
        // After a failed claim the tap is for the box that is paid already.
        if (phase != Phase.Choosing || TryClaimLuckyBox()) return;
        (chosenPlace, FoundClover) = (place, place == cloverPlace);
        // Before the purchase starts, because EndPurchase gives the buttons back only from Buying.
        Enter(Phase.Buying);
        personalized.DeclareAndPurchase(
            new PersonalizedIapRewards { LuckyBoxTierToTickets = new() { [shownTier] = 1 } }, ProductId, "LuckyBox", SafeClosure(() =>
            {
                TellFailure();
                EndPurchase();
            }));
        Analytics.Event("LuckyBox_PurchaseButton");
    }

    private void EndPurchase()
    {
        // May be called more than once, and late. If the ticket came while the patience ran, the
        // phase is already Claiming and must not be set back.
        if (phase == Phase.Buying) Enter(Phase.Choosing);
    }

    /// <summary>A purchase that is held back neither fails nor brings one.</summary>
    private void EndPurchaseUnlessTicketComes() => RunAfter(TicketPatience, EndPurchase);

    /// <summary>Of whatever tier: the offered one may have changed since the purchase.</summary>
    private bool TryClaimLuckyBox()
    {
        // The phase check makes sure that a second signal for the same ticket does nothing while
        // its claim is under way.
        if (phase is not (Phase.Choosing or Phase.Buying) || boxes.WaitingTier is not { } tier) return false;
        SetTier(tier);
        // Before the claim, which may fail at once: its onFail sets the next phase, and a later
        // Enter here would overwrite that.
        Enter(Phase.Claiming);
        // Held until the claim ends: onFail releases it, and OnLuckyBoxClaim lets the coins fly
        // with it.
        var counter = rewardClaims.Begin(this, Counters.Coins);
        // FoundClover comes from the stored setting and not from cloverPlace, so it is right also
        // for a box bought before a restart. An answer without a reward counts as an empty one.
        claim.Claim(answer => OnLuckyBoxClaim(answer.Reward ?? new(), counter), onFail: () =>
        {
            counter.Release();
            TellFailure();
            // Without a ticket the server has paid, and only its answer was lost.
            if (boxes.WaitingTier is null) Begin();
            else Enter(Phase.Choosing);
        }, this, tier, FoundClover, debugOptions.ForceLuckyBoxJackpot);
        return true;
    }

    private void OnLuckyBoxClaim(LuckyBoxReward reward, RewardClaim counter)
    {
        // The server's coins decide what was found, not the place of the clover on the table.
        bool hasClover = reward.CloverExtraCoins != 0, hasJackpot = reward.JackpotExtraCoins != 0;
        Report("LuckyBox_BoxPurchased");
        if (hasJackpot) Report("LuckyBox_JackpotFound");
        if (hasClover) Report("LuckyBox_CloverFound");
        // The button that leaves this phase lies among the rewards, which stay hidden until the
        // pot is open.
        Enter(Phase.Rewarding);
        (BasicReward.Amount, TotalRewardText.Text) = (GameUtil.FormatChips(reward.BaseCoins), Plus(reward.TotalCoins));
        (CloverReward.Amount, JackpotReward.Amount) = (Plus(reward.CloverExtraCoins), Plus(reward.JackpotExtraCoins));
        JackpotReward.SceneObject.Active = hasJackpot;
        // A clover that paid is shown in the chosen pot, wherever the deal left it. If the deal
        // put it there but the server paid nothing for it, none is shown. Otherwise the place from
        // the deal is revealed: with pot 1 chosen and the clover in 2, pot 2 opens as well.
        Table.Open(chosenPlace, hasClover ? chosenPlace : cloverPlace == chosenPlace ? null : cloverPlace).OnComplete(() =>
        {
            // The jackpot outranks the clover when both were found.
            GameSounds.Named(hasJackpot ? "ItemUnlocked" : hasClover ? "Star3" : "Success").Play();
            ShowRewards(isGreat: hasJackpot || hasClover);
            counter.FlyCoins(reward.TotalCoins, Table.PotAt(chosenPlace), hasJackpot ? animations.LargeCircleCoinsAnimation : null);
        });

        void Report(string name) => Analytics.Event(name, new() { ["rewardCoins"] = reward.TotalCoins });
    }

    private void OnRewardsShownClick()
    {
        if (phase != Phase.Rewarding) return;
        // Blocks a second click, and a claim too, until the pots are gone and Begin looks for
        // tickets itself.
        Enter(Phase.Dealing);
        // Another round needs a waiting ticket or a running event; without both the dialog closes.
        if (boxes.WaitingTier is null && boxes.GetCurrentEventString() is null) dialog.CloseDialog();
        else Table.Clear().OnComplete(Begin);
    }
}

/// <summary>Beside a button of the menu: shows the pot that is offered next, and opens the game.</summary>
public sealed class LuckyBoxMenuButton(ThingGraphic picture) : Component
{
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly LuckyBoxRepresentation boxes = null!;

    protected override void OnCreated()
    {
        // The dialog is told to fade towards this button. If it is of another kind, or none was
        // made, that is skipped.
        GetComponent<Button>()!.Clicked += () => (dialogs.CreateDialog(LuckyBoxDialog.Path) as DialogFadeTo)?.SetFadeOutTransform(Rect);
        boxes.TierChanged += ShowTier;
        // TierChanged tells only of later changes, so the first picture is set by hand.
        ShowTier();
    }

    protected override void OnDestroyed() => boxes.TierChanged -= ShowTier;

    private void ShowTier() => picture.Thing = LuckyBoxAssets.Of(boxes.CurrentTier).Closed;
}
