using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Offers up to three of the player's own special dice; a tap takes one to the table.</summary>
public sealed class MatchMakingSelectDiceOfferDialog : MatchMakingOfferDialog
{
    public const string Path = "UI/DiceDialogs/MatchMakingSelectDiceOfferDialog";

    private const float HandInitialDelay = 1, HandShowTime = 1, HandDelay = 4;

    [Inject] private readonly TutorialHandController handController = null!;
    private readonly ScreenObject row = ItemChoice.ItemRow(184, 240);
    private readonly List<DiceMenuItem> items = [];
    private bool hasChosen;

    public static ScreenObject Build()
    {
        var offer = new MatchMakingSelectDiceOfferDialog();
        return offer.Build(
            nameof(MatchMakingSelectDiceOfferDialog), LocText.MATCHMAKING_DICE_OFFER_HEADER, LocText.MATCHMAKING_DICE_OFFER_TEXT,
            offer.row);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        foreach (var dice in GetCandidatesList())
        {
            var item = ItemTiles.Add<DiceMenuItem>(row.Transform, ItemTiles.Dice());
            item.SetDice(dice, 0, nameof(MatchMakingSelectDiceOfferDialog));
            if (DiceStats.IsNew(dice.Id)) item.ShowNewEffect();
            item.Clicked += Take;
            items.Add(item);
        }
        Analytics.Event("MatchMakingSelectDiceOffer_Shown");
        var pointing = StartRoutine(HandRoutine());
        Dialog.OnFadingOut += () =>
        {
            pointing.Stop();
            handController.Stop();
        };
    }

    protected override void OnDestroyed() => handController.OrNull()?.Stop();

    /// <summary>The most used, the finest of the others, and a new one.</summary>
    private List<Collectable> GetCandidatesList()
    {
        var rest = DiceList.GetAllItems()
            .Where(dice => !dice.IsUnlockedByDefault && DiceManager.IsUnlocked(dice.Id) && dice.Id != SelectableDice.ActiveSelectableId)
            .ToList();
        Collectable?[] candidates =
        [
            TakeOut(ByUse.FirstOrDefault(rest.Contains)),
            TakeOut(rest.MaxBy(static dice => dice.Tier)),
            TakeOut(rest.Find(dice => DiceStats.IsNew(dice.Id)) ?? rest.FirstOrDefault()),
        ];
        return [.. candidates.OfType<Collectable>()];

        Collectable? TakeOut(Collectable? dice) => dice is not null && rest.Remove(dice) ? dice : null;
    }

    private IEnumerator<Wait> HandRoutine()
    {
        yield return Wait.Seconds(HandInitialDelay);
        for (int turn = 0; items.Count > 0; turn++)
        {
            handController.PlayClick(items[turn % items.Count].PicturePlace);
            yield return Wait.Seconds(HandShowTime);
            handController.Stop();
            yield return Wait.Seconds(HandDelay);
        }
    }

    private void Take(CollectableMenuItem item)
    {
        if (hasChosen) return;
        hasChosen = true;
        item.SetSelected(true);
        Analytics.Event("MatchMakingSelectDiceOfferDialog_OnOfferClicked", new() { ["DiceId"] = item.CurrentId });
        SelectableDice.ChangeActiveSelectable(item.CurrentId, () =>
        {
            Analytics.Event("DiceMainMenuDialog_ChangedActiveDice", new() { ["DiceId"] = item.CurrentId });
            Dialog.CloseDialog();
        }, () =>
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
            Dialog.CloseDialog();
        }, item);
    }
}
