using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Game;
using Zuvo.Localization;
using static Tests.Stage.Collecting;

namespace Tests.Stage;

public sealed class ChargesJourneyTests
{
    [Fact]
    public void Only_the_first_purchase_from_the_offer_is_doubled()
    {
        using var stage = new OnlineStage(charges: 0);
        foreach (int charges in (int[])[600, 900])
        {
            stage.Get<ChargesOfferShower>().Show("Test");
            stage.Settle();
            Assert.Equal(charges == 600, stage.See(LocText.CHARGES_OFFER_DOUBLED_TEXT) is not null);
            stage.Tap("Buy-" + IAPProductIdList.PersonalizedTier5);
            stage.ConfirmPurchase();
            stage.RunUntil(() => stage.World.Find<ChargesPurchasedAnimation>() is not null, "the show");
            stage.RunUntil(() => stage.World.Find<ChargesPurchasedAnimation>() is null, "its end");
            Assert.Equal((charges, charges), (stage.Account.Charges, stage.World.Find<UserChargesText>()!.VisibleCurrency));
        }
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(100, 0, 3, "Escape")]
    [InlineData(100, 0, 3, "Dice id: 9")]
    [InlineData(30, 9, 1, "Escape")]
    [InlineData(30, 9, 1, "Buy-" + IAPProductIdList.DiceCharges2)]
    public void However_an_offer_before_a_game_ends_the_search_follows(int charges, int activeDice, int taps, string answer)
    {
        using var stage = new OnlineStage(charges: charges + 1, prepare: static (server, me) => server.GiveItems(me.Id, DiceId, 9));
        stage.PutOn(DiceId, activeDice);
        stage.Get<ChargesManager>().ConsumeCharges(1);
        int searches = 0;
        for (int i = 0; i < taps; i++) stage.Get<MatchMakingDiceOffers>().TryShowOffer(stage.Get<DialogManager>(), () => searches++);
        stage.Settle();
        Assert.Equal(taps - 1, searches);

        if (answer == "Escape") stage.Press(Key.Escape);
        else stage.Tap(answer);
        if (answer.StartsWith("Buy")) stage.ConfirmPurchase();
        stage.Settle();

        Assert.Equal((taps, answer == "Dice id: 9" ? 9 : activeDice), (searches, stage.Account.ActiveDiceId));
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void The_pack_offers_the_legendary_dice_that_the_buyer_lacks(int lacking)
    {
        int[] legendary =
            [.. ItemCatalogue.Of(DiceId).Where(static dice => dice is { Tier: 3, IsDrawn: true }).Select(static dice => dice.Id)];
        using var stage = new OnlineStage(level: 3, prepare: (server, me) => server.GiveItems(me.Id, DiceId, legendary[..^lacking]));
        stage.Server.Begin(GameEventId.DICE_STORM);
        stage.Get<DialogManager>().CreateDialog(StarterPackManager.Booster.DialogName);
        stage.Settle();
        stage.Tap("Buy-" + IAPProductIdList.StarterPackLevelBoost2);
        Assert.Equal(lacking == 0, stage.See(LocText.LEGENDARY_DICE_ALLOWNED) is not null);
        // What a roll costs once the storm is over.
        Assert.NotNull(stage.See(Translator.T(LocKey.DICE_ROLL_COSTS_X_CHARGES, 1)));
        stage.ChooseItem();
        stage.ConfirmPurchase();
        Assert.Equal(20, stage.Account.Level);
        if (lacking == 0) return;

        // The new levels are told first.
        stage.RunUntil(() =>
        {
            bool hasCome = stage.World.Find<DicePurchaseReceivedDialog>() is not null;
            if (!hasCome && stage.Get<DialogManager>().ForemostDialog is { CurrentState: DialogState.SHOWN } other) other.CloseDialog();
            return hasCome;
        }, "the die", 90);
        stage.Settle();
        stage.Tap(LocText.EQUIP_BUTTON);
        Assert.Equal(legendary[^1], stage.Account.ActiveDiceId);
        Assert.Null(stage.Get<PersistentNotificationsManager>().FindFirst(PersistentNotificationType.DiceReceived));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_storm_leads_to_the_dice_or_to_the_boxes(bool ownsDice)
    {
        using var stage = new OnlineStage(level: 12, prepare: (server, me) => server.GiveItems(me.Id, DiceId, ownsDice ? [9] : []));
        stage.Server.Begin(GameEventId.DICE_STORM);
        stage.RestartGame();
        stage.Await<DiceStormDialog>();
        stage.Settle();
        stage.Tap(LocText.SELECT_DICE);
        Assert.Equal(
            (ownsDice, !ownsDice),
            (stage.World.Find<CollectionsDialog>() is not null, stage.World.Find<GiftboxSellOfferDialog>() is not null));
        // The next popup waits until the player has looked round.
        Assert.IsType<BehaviourDialog>(stage.Get<SequenceRunner>().CurrentTask);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_storm_that_begins_while_the_player_is_in_the_menu_has_its_page_at_once()
    {
        using var stage = new OnlineStage(level: 12);
        Assert.Null(stage.See("DiceStormPage"));
        stage.Server.Begin(GameEventId.DICE_STORM);
        stage.RunUntil(() => stage.See("DiceStormPage") is not null, "the storm's page", seconds: 5);
        stage.Tap("DiceStormPage");
        stage.Await<DiceStormDialog>();
        Assert.Null(stage.See(LocText.SELECT_DICE));
        Assert.Empty(stage.Errors);
    }
}
