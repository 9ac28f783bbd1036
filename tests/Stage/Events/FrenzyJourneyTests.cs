using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using DataMainServer.SpinningFrenzyEvent;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Tests.Stage.RewardGames;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Tests.Stage.Events;

public sealed class FrenzyJourneyTests
{
    [Fact]
    public void A_spin_fills_the_bar_and_its_dice_are_shown_on_the_wheel_and_after_it()
    {
        using var stage = AlmostFull();
        var frenzy = stage.Get<SpinningFrenzyEvent>();
        Spin(stage);
        stage.AwaitText("100/100");
        stage.Settle();
        stage.Save("gallery/events/frenzy-won");
        int won = Assert.Single(stage.Server.Get<Collectables>().Collected(stage.UserId, DiceCollectablesId));
        Assert.Equal([won], frenzy.UnlockedUnshownDiceIds);

        stage.AwaitPaidWheel(tier: 0);
        stage.AwaitText($"{stage.Line.Sent<AddPointsReq>().Single().Points - 5}/100");
        stage.Settle();
        stage.Save("gallery/events/frenzy");
        stage.Wheels!.SceneObject.GetComponentInParent<ClaimingDialog>()!.Leave();
        stage.Shown<NewCollectableUnlockedDialog>();
        Assert.Empty(frenzy.UnlockedUnshownDiceIds);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Who_has_all_dice_wins_coins_and_a_refused_claim_is_not_celebrated()
    {
        using var stage = AlmostFull(static (server, me) => server.Do<Collectables>(items => items.Give(
            me.Id, ItemCatalogue.Of(DiceCollectablesId).Select(static dice => new ItemCards(DiceCollectablesId, dice.Id)), default)));
        var (frenzy, told) = (stage.Get<SpinningFrenzyEvent>(), new List<string>());
        frenzy.ClaimCoins(_ => told.Add("coins"), () => told.Add("failed"));
        frenzy.ClaimDice(79, () => told.Add("dice"), () => told.Add("failed"));
        stage.Exchange();
        Assert.Equal(["failed", "failed"], told);
        Assert.Empty(frenzy.UnlockedUnshownDiceIds);

        Spin(stage);
        stage.AwaitPaidWheel(tier: 0);
        Assert.InRange(stage.Account.Coins, 75_500, 80_000);
        stage.AssertCounterIsTrue();
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_spin_that_was_a_reward_earns_no_points()
    {
        using var stage = AlmostFull();
        stage.Server.Do<Ledger>(ledger => ledger.GiveTickets(stage.UserId, new Ticket(TicketKind.FreeSpin)));
        SpinTheWheelContainerDialog.Open(stage.Get<DialogManager>(), static wheels => wheels.ShowBasicNonHourlyWheel());
        stage.SpinAndLeave();
        Assert.Empty(stage.Line.Sent<AddPointsReq>());
    }

    private static OnlineStage AlmostFull(Action<TestServer, TestPlayer>? prepare = null) =>
        EventStage.During(GameEventId.SPINNING_FRENZY, (server, me) =>
        {
            string guid = server.Get<EventCalendar>().Running(GameEventId.SPINNING_FRENZY)!.Guid;
            server.Do<Shelf<Frenzy.Progress>>(shelf => shelf.Put(me.Id, new(guid, Points: 95)));
            server.RipenWheel(me.Id);
            prepare?.Invoke(server, me);
        });

    private static void Spin(OnlineStage stage)
    {
        stage.Tap("CollectBonus");
        stage.AwaitFreeWheel();
        Assert.NotNull(stage.See("95/100"));
        stage.Tap("NormalSpin");
        stage.AwaitPrize();
    }
}
