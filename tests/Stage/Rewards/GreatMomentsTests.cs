/*
 * Plays the big moments of the game on an online stage and saves each motion as a contact sheet
 * for people to look at. There are no asserts on the pictures. Each test prepares the art first,
 * brings the game to the moment just before a motion, triggers it and saves at once; waiting first
 * would miss the start. Waits for prompts or buttons come only between motions.
 */
using DataMainServer.GameEvents;
using Externals;
using Game;
using LocalServer;
using Tests.Stage.Menu;
using Tests.Stage.RewardGames;
using Zuvo.Localization;

namespace Tests.Stage.Rewards;

/// <summary>The motions that a player looks forward to, each on a sheet of its own, to be judged by eye.</summary>
public sealed class GreatMomentsTests
{
    [Fact]
    public async Task A_giftbox_opens()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12, coins: 9_000);
        stage.GiveBoxes(3);
        ContactSheet.Save(stage, "motion/box-arrives", seconds: 0.15);
        // The box takes no tap before its prompt is up, so the arrival has to be saved and
        // finished first.
        stage.RunUntilPrompt(LocText.TAP_TO_OPEN);
        stage.Tap("TapArea");
        ContactSheet.Save(stage, "motion/box-opens", seconds: 0.15);
        stage.RunUntilPrompt(LocText.TAP_TO_CONTINUE);
        stage.Tap("TapArea");
        ContactSheet.Save(stage, "motion/box-card", seconds: 0.15);
        stage.RunUntilPrompt(LocText.TAP_TO_CONTINUE);
    }

    [Fact]
    public async Task A_wheel_turns_and_stops()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12);
        stage.OpenPaidWheel(0);
        stage.BuySpin();
        ContactSheet.Save(stage, "motion/wheel-turns", seconds: 0.5);
        // Waits for the wheel to rest, so that the second sheet shows the win and not the last of
        // the turning.
        stage.AwaitPrize();
        ContactSheet.Save(stage, "motion/wheel-won", seconds: 0.2);
    }

    [Fact]
    public async Task A_card_is_won_and_a_pot_opened()
    {
        await MenuArt.Prepare();
        // Each event has a stage of its own, and the block disposes the first before the second is
        // built.
        using (var stage = CardAndBoxSteps.During(GameEventId.SCRATCH_CARD))
        {
            stage.Tap("ScratchCardButton");
            stage.RunUntilCardIsOffered(0);
            // The ticket is given only once the card is on offer, and the scratching waits until
            // the card can take it.
            stage.GiveTicket(TicketKind.ScratchCard, 0);
            stage.RunUntilScratchable();
            stage.ScratchCard();
            ContactSheet.Save(stage, "motion/card-won", seconds: 0.2);
        }
        using (var stage = CardAndBoxSteps.During(GameEventId.LUCKY_BOX))
        {
            stage.Tap("LuckyBoxButton");
            ContactSheet.Save(stage, "motion/pots-shuffled", seconds: 0.4);
            // The buttons stay locked while the pots are shuffled. A ticket given earlier would
            // put the opening into the wrong sheet.
            stage.RunUntil(() => stage.World.Find<LuckyBoxDialog>()!.PurchaseButtons[0].Interactable, "the choice");
            stage.GiveTicket(TicketKind.LuckyBox, 0);
            ContactSheet.Save(stage, "motion/pot-opens", seconds: 0.3);
        }
    }

    [Fact]
    public async Task A_level_is_reached()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12);
        // The notification is made up here and was never left on the server, so this sheet shows
        // the dialog's motion and not a real payment.
        stage.Get<DialogManager>().CreateDialog<LevelUpDialog>(LevelUpDialog.Path)!
            .Set(new([new() { ClaimableReward = new() { Coins = 2500, Trophy = "ring_star" } }]), 28);
        ContactSheet.Save(stage, "motion/level-up", seconds: 0.15);
        stage.Tap(LocText.CLAIM_BUTTON);
        ContactSheet.Save(stage, "motion/level-up-claim", seconds: 0.15);
    }

    [Fact]
    public async Task Coins_are_bought()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12);
        stage.Get<IAPStore>().PurchaseProduct(IAPProductIdList.CoinsPack4, "Gallery");
        stage.Run(0.5);
        // Confirmed before the sheet begins, so that it shows the coins arriving rather than the
        // question.
        stage.ConfirmPurchase();
        ContactSheet.Save(stage, "motion/purchased", seconds: 0.3);
    }
}
