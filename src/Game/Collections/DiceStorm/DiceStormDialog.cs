using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Tells that special dice are free for now, and leads to the player's dice, or to the boxes that hold some.</summary>
public sealed partial class DiceStormDialog : Component, IGameEventOfferDialog
{
    public const string Path = "UI/Events/DiceStorm/DiceStormEventDialog";

    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ICollectableManager diceManager = null!;
    [Inject] private readonly StartSequence startSequence = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;

    public string? OfferOrigin { get; set; }

    /// <summary>Takes its turn among the events and offers of the start sequence, once for each storm.</summary>
    public static void Announce(MenuEntry entry)
    {
        long lastShown = entry.Limited.GetBehaviourInfo(OfferSteps.KeyOf(GameEventId.DICE_STORM)).LastShowTimeTicks;
        if (OfferSteps.ShowsOffers(entry) && entry.Get<GameEventsManager>().GetActiveEvent(GameEventId.DICE_STORM) is { } storm
            && lastShown < storm.StartTimestampUTC)
            entry.EventsAndOffers.Add((storm.EventId, () => OfferSteps.TryShowOfferDialog(entry, storm, Path, ignoreExtraDataJson: true)));
    }

    public void Set(GameEvent gameEvent) => timer.SetEvent(gameEvent);

    /// <summary>Then it only informs.</summary>
    public void DisableSelectButton() => (selectButton.SceneObject.Active, okButton.SceneObject.Active) = (false, true);

    protected override void OnCreated()
    {
        selectButton.Clicked += Click;
        okButton.Clicked += dialog.CloseDialog;
    }

    private void Click()
    {
        if (diceManager.IsAnyUnlocked) startSequence.InsertDialog(0, () => dialogManager.CreateDialog(CollectionsDialog.Path));
        else
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.CURRENTLY_NO_DICE_UNLOCKED);
            startSequence.InsertDialog(0, OfferGiftboxes);
        }
        dialog.CloseDialog();
    }

    private IDialog? OfferGiftboxes()
    {
        var offer = dialogManager.CreateDialog<GiftboxSellOfferDialog>(GiftboxSellOfferDialog.V1Path)!;
        offer.Origin = "DiceStormPopup";
        return offer.SceneObject.GetComponentInParent<IDialog>();
    }
}

/// <summary>The storm's page among the menu's events.</summary>
public sealed class DiceStormButton : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnCreated() => GetComponent<Button>()!.Clicked +=
        () => dialogManager.CreateDialog<DiceStormDialog>(DiceStormDialog.Path)!.DisableSelectButton();
}
