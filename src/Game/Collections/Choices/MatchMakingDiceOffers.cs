using Engine;
using Externals;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game;

/// <summary>
/// Between the tap on a room and the search, now and then: charges for a player whose special dice are running dry, or his own special
/// dice for one who has plenty. Whatever he answers, the search follows.
/// </summary>
public sealed class MatchMakingDiceOffers : IInitializable, IDisposable
{
    private const string OFFER_COOLDOWN_KEY = "Dice_OfferCooldown", BUY_OFFER_COOLDOWN_KEY = "Dice_BuyOfferCooldown";
    private const int OFFER_DEFAULT_COOLDOWN = 3, CHARGES_TO_SHOW_CHARGES_OFFER = 30, CHARGES_TO_SHOW_DICE_OFFER = 100;

    [Inject(DiceCollectablesId)] private readonly ICollectableManager diceManager = null!;
    [Inject(DiceCollectablesId)] private readonly ISelectableManager diceManagerSelectable = null!;
    [Inject(DiceCollectablesId)] private readonly ICollectableList diceList = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly TutorialState tutorialState = null!;
    private int offerCooldown = OFFER_DEFAULT_COOLDOWN;
    private bool chargesOfferScheduled;

    /// <summary>Taps on rooms that must pass before dice are offered.</summary>
    public int CurrentCooldown
    {
        get => ZuvoPlayerPrefs.GetInt(OFFER_COOLDOWN_KEY, offerCooldown);
        set => ZuvoPlayerPrefs.SetInt(OFFER_COOLDOWN_KEY, value);
    }

    /// <summary>The same for charges.</summary>
    public int BuyChargesCooldown
    {
        get => ZuvoPlayerPrefs.GetInt(BUY_OFFER_COOLDOWN_KEY, offerCooldown);
        set => ZuvoPlayerPrefs.SetInt(BUY_OFFER_COOLDOWN_KEY, value);
    }

    private bool HasUsualDice => diceManager.IsDefault(diceManagerSelectable.ActiveSelectableId);

    public void Initialize()
    {
        offerCooldown = FirebaseRemote.Int(FirebaseRemoteKeys.DiceMatchMakingOfferCooldown, OFFER_DEFAULT_COOLDOWN);
        if (offerCooldown < CurrentCooldown) CurrentCooldown = offerCooldown;
        chargesManager.OnChargesChange += OnChargesChange;
    }

    public void Dispose() => chargesManager.OnChargesChange -= OnChargesChange;

    public void TryShowOffer(DialogManager dialogManager, Action onMatchMakingContinue)
    {
        if (ChooseOffer() is { } path) dialogManager.CreateDialog<MatchMakingOfferDialog>(path)!.OnEnded = onMatchMakingContinue;
        else onMatchMakingContinue();
    }

    private string? ChooseOffer()
    {
        if (!diceManager.IsFeatureActive || tutorialState.HasSteps) return null;
        (CurrentCooldown, BuyChargesCooldown) = (Math.Max(0, CurrentCooldown - 1), Math.Max(0, BuyChargesCooldown - 1));
        if (chargesOfferScheduled && BuyChargesCooldown == 0)
        {
            BuyChargesCooldown = offerCooldown;
            return MatchMakingChargesOfferDialog.Path;
        }
        bool hasSpecialDice = diceList.GetAllItems().Any(dice => !dice.IsUnlockedByDefault && diceManager.IsUnlocked(dice.Id));
        if (chargesManager.TotalCharges < CHARGES_TO_SHOW_DICE_OFFER || CurrentCooldown > 0 || !HasUsualDice || !hasSpecialDice) return null;
        CurrentCooldown = offerCooldown;
        return MatchMakingSelectDiceOfferDialog.Path;
    }

    private void OnChargesChange()
    {
        if (chargesManager.TotalCharges > CHARGES_TO_SHOW_CHARGES_OFFER) chargesOfferScheduled = false;
        else if (!HasUsualDice && !chargesOfferScheduled) (chargesOfferScheduled, BuyChargesCooldown) = (true, 0);
    }
}
