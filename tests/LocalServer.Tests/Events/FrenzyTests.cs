/*
 * Drives the spinning event through a client's requests: a wheel spin allows some points to be
 * added, 100 points make a full bar, and a bar is exchanged for dice or, once the dice are all
 * owned, for coins. The constructor begins the event for one player, and the helpers spin, add and
 * claim for her. Two tests let the event run out instead, to see what becomes of bars that were
 * not claimed.
 */
using DataMainServer.BattlePassService;
using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using DataMainServer.SpinningFrenzyEvent;
using DataMainServer.SpinTheWheelService;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer.Tests;

public sealed class FrenzyTests : IDisposable
{
    /// <summary>
    /// Sorted by tier, so the first is of the lowest tier and the last of the highest; the tests
    /// rely on that order.
    /// </summary>
    private static readonly CatalogueItem[] Dice =
        [.. ItemCatalogue.Of(DiceCollectablesId).Where(dice => dice.IsDrawn).OrderBy(dice => dice.Tier)];

    private readonly TestServer server = new();
    private readonly TestPlayer ann;

    public FrenzyTests()
    {
        ann = server.NewPlayer(level: 12);
        server.Begin(GameEventId.SPINNING_FRENZY);
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Each_spin_brings_points_once_and_a_full_bar_plain_dice_with_the_rest_carried_over()
    {
        // No spin has been made yet, so the points are not credited.
        Assert.Equal(0, Add(40));
        Spin();
        // One spin is worth 40 at most and only once: 1000 is cut to 40, and the next 40 add
        // nothing.
        Assert.Equal([40, 40], [Add(1000), Add(40)]);
        Assert.Equal(ClaimResult.NOT_ENOUGH_POINTS, Claim(Dice[0]).Result);

        // Two more spins make 40 + 80 = 120 points, so the claim below leaves 20.
        Fill(spins: 2);
        Assert.True(ann.IsRefused(new ClaimDiceReq { DiceId = Dice[^1].Id }));
        Assert.True(ann.IsRefused(new ClaimCoinsReq()));
        var won = Claim(Dice[0]);
        Assert.Equal((ClaimResult.SUCCESS, 20), (won.Result, won.UserState!.Points));
        Assert.Equal(ClaimResult.DICE_ALREADY_UNLOCKED, Claim(Dice[0]).Result);

        server.Skip(TimeSpan.FromDays(5));
        server.Begin(GameEventId.SPINNING_FRENZY);
        Assert.Equal(0, ann.Call<GetStateInfoRes>(new GetStateInfoReq()).UserState!.Points);
    }

    [Fact]
    public void Who_has_all_dice_gets_coins_once_for_a_bar()
    {
        server.Do<Collectables>(items => items.Give(ann.Id, Dice.Select(dice => new ItemCards(DiceCollectablesId, dice.Id)), default));
        Fill(spins: 3);
        long before = ann.Coins;
        ann.Send(new ClaimCoinsReq());
        // Three spins gave 120 points; the first claim took 100, and 20 don't pay for another.
        Assert.Equal(ClaimResult.NOT_ENOUGH_POINTS, ann.Call<ClaimCoinsRes>(new ClaimCoinsReq()).Result);
        Assert.Equal(before + 25_000, ann.Coins);
    }

    [Fact]
    public void Full_bars_that_nobody_has_emptied_are_dice_when_the_event_ends()
    {
        Fill(spins: 5);
        server.Skip(TimeSpan.FromDays(5));
        var owned = server.Get<Collectables>();
        // Five spins are 200 points, two full bars, which become the two dice of the lowest tiers.
        Assert.Equal([true, true, false], Dice.Take(3).Select(dice => owned.Owns(ann.Id, DiceCollectablesId, dice.Id)).ToList());
        Assert.Single(server.Get<Notifications>().Of(ann.Id));
    }

    [Fact]
    public void More_full_bars_than_there_are_dice_are_one_sum_when_the_event_ends()
    {
        Fill(spins: 3);
        // Spinning so often would take too long, so the stored points are overwritten: one bar for
        // each of the dice and 10,000 bars beyond them.
        server.Do<Shelf<Frenzy.Progress>>(all => all.Put(ann.Id, all.Find(ann.Id)! with { Points = 100 * (Dice.Length + 10_000) }));
        long before = ann.Coins;
        server.Skip(TimeSpan.FromDays(5));
        Assert.Equal(before + (10_000 * 25_000), ann.Coins);
        var left = Assert.Single(server.Get<Notifications>().Of(ann.Id));
        // One entry for each of the dice, and a single one for the coins of the 10,000 other bars.
        Assert.Equal(Dice.Length + 1, Records.Read<UncollectedRewardsNotification>(left.Data!).Uncollected!.Count);
    }

    private void Spin()
    {
        server.Do<Ledger>(ledger => ledger.GiveTickets(ann.Id, new Ticket(TicketKind.FreeSpin)));
        ann.Send(new ClaimFreeWheelReq());
    }

    private void Fill(int spins)
    {
        for (int i = 0; i < spins; i++)
        {
            Spin();
            Add(40);
        }
    }

    private int Add(int points) => ann.Call<AddPointsRes>(new AddPointsReq { Points = points }).UserState!.Points;

    private ClaimDiceRes Claim(CatalogueItem dice) => ann.Call<ClaimDiceRes>(new ClaimDiceReq { DiceId = dice.Id });
}
