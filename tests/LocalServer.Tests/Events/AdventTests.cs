/*
 * Checks the advent calendar: earning keys from wins, opening doors with them, the delayed
 * giftboxes, and the sale of the dice near the end. The constructor starts the event and makes one
 * player with no charges, so amounts earned can be read straight from the account. GiveKeys goes
 * past the daily limit when a test is about doors, and Open sends the request a player would send.
 */
using DataMainServer.GameEvents;
using DataMainServer.Giftboxes;
using DataMainServer.InAppPurchase;
using DataMainServer.KeyGameEvent;
using DataMainServer.PersistentNotifications;

namespace LocalServer.Tests;

public sealed class AdventTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer ann;

    public AdventTests()
    {
        // The event starts before the player is made, so that her snapshot already carries the
        // event data from which DiceId reads.
        server.Begin(GameEventId.ADVENT_CALENDAR);
        ann = server.NewPlayer(level: 10, coins: 10_000, charges: 0);
    }

    private int DiceId => ann.Snapshot.KeyGameEventInfoPerUser!.EventInfo!.EarnableDice!.DiceId;

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_key_takes_a_matched_win_of_its_own_and_a_day_has_five()
    {
        server.FinishGame(ann.Id, wins: false);
        server.FinishGame(ann.Id, wins: true, isPrivate: true);
        Assert.Equal(0, AddKey().KeysCount);
        server.FinishGame(ann.Id, wins: true);
        // One win is worth one key, so asking a second time without another game leaves the count
        // at 1.
        Assert.Equal((1, 1), (AddKey().KeysCount, AddKey().KeysCount));
        // Four more wins reach the day's five keys and the fifth of these adds nothing. The next
        // day allows a sixth key in total, the first of that day.
        Assert.Equal([2, 3, 4, 5, 5], Enumerable.Range(0, 5).Select(_ => WinKey().KeysCount));

        server.Skip(TimeSpan.FromDays(1));
        Assert.True(WinKey() is { KeysCount: 6, KeysEarnedTodayCount: 1 });
        // With 24 days gone, neither a win nor the keys left over are of use: no key is added and
        // door 1 stays shut.
        server.Skip(TimeSpan.FromDays(23));
        Assert.Equal(6, WinKey().KeysCount);
        Assert.Empty(Open(1).UserState!.UnlockedItemNumbers!);

        KeyGameEventUserState WinKey()
        {
            server.FinishGame(ann.Id, wins: true);
            return AddKey();
        }

        KeyGameEventUserState AddKey() => ann.Call<AddKeyRes>(new AddKeyReq()).UserState!;
    }

    [Fact]
    public void A_door_pays_once_and_one_that_cannot_be_opened_changes_nothing()
    {
        GiveKeys(2);
        Assert.True(Open(2, doubled: true) is { EarnedCoins: 600, EarnedCharges: 10 });
        // Door 2 is already open, one key is not enough for door 6, and the others lie outside 1
        // to 24. The state must stay at one key, one door and one piece after each try.
        foreach (int door in (int[])[2, 6, 0, 25, int.MinValue])
            Assert.True(Open(door) is { EarnedCoins: 0, UserState: { KeysCount: 1, UnlockedItemNumbers: [2], DicePiecesCount: 1 } });
        Assert.Equal((10_600, 10), (ann.Coins, ann.Account.Charges));
    }

    [Fact]
    public void All_doors_bring_the_dice_and_four_boxes_of_which_an_upgrade_replaces_one()
    {
        var upgrade = new PersonalizedIapRewards
        {
            Coins = 20_000, Giftboxes = new() { [GiftboxType.NORMAL_TIER2] = 1 }, ExtraInfo = new() { IsKeyEventSpecialOffer = true },
        };
        // The same purchase is refused here and accepted once the doors are open, since there is
        // no scheduled box yet for it to replace.
        Assert.Equal(ProcessPurchaseResult.INVALID_DATA, ann.Buy("backgammon.personalized.tier2", rewards: upgrade).Result);
        GiveKeys(100);
        // The doors are opened while the assertion reads the sequence, and exactly one of the 24
        // brings the dice.
        Assert.Equal([DiceId], Enumerable.Range(1, 24).Select(door => Open(door).EarnedDiceId).Where(id => id > 0));
        Assert.Equal(ProcessPurchaseResult.SUCCESS_NEW_PURCHASE, ann.Buy("backgammon.personalized.tier2", rewards: upgrade).Result);
        Assert.Single(ann.Take<ScheduledGiftboxesCancelledEvt>());

        server.Skip(TimeSpan.FromHours(3.9));
        Assert.Equal(0, Boxes());
        // At 3.9 hours no box has come; the time up to 4.9 passes while the server is down. The
        // boxes due in that gap must still arrive, three of them because the upgrade took the
        // place of one.
        server.Restart(after: TimeSpan.FromHours(1));
        Assert.False(ann.SignIn().KeyGameEventInfoPerUser!.UserState!.HasIncomingGiftboxDelivery);
        Assert.Equal(3, Boxes());

        server.Skip(TimeSpan.FromDays(30));
        server.Begin(GameEventId.ADVENT_CALENDAR);
        Assert.True(ann.SignIn().KeyGameEventInfoPerUser!.UserState is { KeysCount: 0, UnlockedItemNumbers: [] });

        int Boxes() => server.Get<Notifications>().Of(ann.Id).Count(news => news.Type == PersistentNotificationType.KeyEventReward);
    }

    [Fact]
    public void The_dice_are_sold_once_and_only_on_the_last_days()
    {
        var ben = server.NewPlayer(level: 10, charges: 200);
        Assert.True(ben.IsRefused(new ClaimDiceForChargesReq()));
        server.Skip(TimeSpan.FromDays(24.5));
        // The order matters: ann has no charges and is refused, ben pays, and his second try is
        // refused because he owns the dice.
        Assert.Equal([true, false, true], new[] { ann, ben, ben }.Select(player => player.IsRefused(new ClaimDiceForChargesReq())));
        Assert.True(server.Get<Collectables>().Owns(ben.Id, "Dice", DiceId));
    }

    private void GiveKeys(int count) => server.Do<AdventCalendar>(advent => advent.GiveKeys(ann.Id, count));

    private OpenLockRes Open(int door, bool doubled = false) =>
        ann.Call<OpenLockRes>(new OpenLockReq { LockNumber = door, DoubleRewards = doubled });
}
