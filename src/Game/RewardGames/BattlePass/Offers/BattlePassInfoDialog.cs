/*
 * Fills and runs the dialog that introduces the season. OnStarted either closes it with a message
 * when the pass can't be displayed, or marks the season as introduced, shows its dice and board,
 * and offers the ticket or the boost by what the player owns. The play button closes it and,
 * unless told otherwise, leads on to the track.
 */
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Introduces a season: how points are won, and the dice and the board that its ticket brings.</summary>
public sealed partial class BattlePassInfoDialog : SeasonDialog
{
    public const string Path = "UI/SeasonPassInfoDialog";
    public const string PREFS_KEY_LAST_KNOWN_BP_ID_INFO = "PREFS_KEY_LAST_KNOWN_BP_ID_INFO";

    [Inject] private readonly CollectableProvider collectables = null!;
    private bool playOverriden;

    /// <summary>For when the track is open below it.</summary>
    public void MakePlayButtonFunctionAsCloseButton() => playOverriden = true;

    protected override void OnStarted()
    {
        // An advert leads here whether a season runs or not.
        if (!Helper.CanDisplayEvent(out var reason))
        {
            InGameNotificationManagerSingleton.DisplayNotification(reason == CantDisplayReason.TooLowLvl
                ? Translator.T(LocKey.SEASON_PASS_OPENS_AT_LEVEL, BattlePassHelper.REQUIRED_LVL)
                : LocText.SEASON_ENDED);
            Dialog.CloseDialog();
            return;
        }
        Analytics.Event("BattlePass_InfoDialogShown");
        // BattlePassSteps.Prompt reads this mark: from now on it leaves the introduction out and
        // may offer the ticket.
        OncePerSeason.MarkDone(PREFS_KEY_LAST_KNOWN_BP_ID_INFO, Pass);
        ShowSeason();
        ShowHighlights();

        bool isOwned = Helper.DidBuyPass(), isBoosted = Helper.DidPurchaseBoost();
        // The boost is tested first, since its owner has the ticket too.
        stateText.Text = isBoosted ? LocText.BOOST_IS_ACTIVE : isOwned ? LocText.PREMIUM_TICKET_IS_ACTIVE : LocText.UNIQUE_SEASONAL_REWARDS;
        stateImage.Thing = isBoosted ? SeaChart.TicketWithBoost : SeaChart.Ticket;
        (buyButton.SceneObject.Active, boostButton.SceneObject.Active) = (!isOwned, isOwned && !isBoosted);
        buyButton.Clicked += BuyPass;
        boostButton.Clicked += BoostPass;
        playButton.Clicked += PlayClick;
    }

    private void ShowHighlights()
    {
        // Rewards without a die are dropped, so ids 0, 7, 0 give the first image 7 and the second
        // the default. Dice beyond the second aren't shown.
        var dice = Helper.PaidRewards.Select(static reward => reward.DiceToUnlock).Where(static id => id > 0).ToList();
        foreach (var (index, image) in diceImages.Index()) image.GetComponent<DiceImage>()!.Set(dice.ElementAtOrDefault(index));
        // Takes the first board on the paid track; rewards without a collectable are passed over.
        var board = Helper.PaidRewards.Select(static reward => reward.CollectableReward)
            .FirstOrDefault(static item => item?.CollectionId == CollectablesServiceConstants.BoardsCollectablesId);
        boardPreview.SceneObject.Active = board is not null;
        if (board is not null) boardPreview.Item = collectables.Get(board.ItemIdToGive, board.CollectionId);
    }

    private void PlayClick()
    {
        Dialog.CloseDialog();
        // Goes to the front of the sequence, so the track opens before other waiting dialogs.
        if (!playOverriden) StartSequence?.InsertDialog(0, () => BattlePassEventDialog.Open(Dialogs));
    }
}
