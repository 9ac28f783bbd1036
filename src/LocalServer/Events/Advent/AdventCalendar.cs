/*
 * Keeps one Progress record per player, stamped with the calendar's Guid, so a new calendar starts
 * everyone afresh without any clean-up. AddKey turns a win from PlayedGames into a key, and
 * OpenLock spends keys on a door, pays through the Ledger and sends a giftbox after every few
 * doors. Both read the record, store a changed copy and answer with StateOf, which reads it anew.
 * When the doors have closed but the calendar still runs, ClaimDiceForCharges sells the dice
 * instead. The dates, the limits and the choice of dice come from AdventRules.
 */
using DataMainServer.Auth;
using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using DataMainServer.KeyGameEvent;
using static DataMainServer.CoinChangeReason;

namespace LocalServer;

/// <summary>
/// Wins bring keys, and keys open doors. The client repeats an opening after every error, so one that is refused or comes again is
/// answered with the unchanged state.
/// </summary>
public sealed class AdventCalendar(
    AdventRules rules, Shelf<AdventCalendar.Progress> shelf, AdventGiftboxes giftboxes, EventCalendar calendar, PlayedGames playedGames,
    Collectables collectables, Accounts accounts, Ledger ledger, ServerClock clock) : Feature, IKeyGameEventServiceHandler<Session>
{
    /// <summary>The price that clients show.</summary>
    private const int ChargesForDice = 200;

    private const GameEventId Kind = GameEventId.ADVENT_CALENDAR;

    /// <summary>
    /// The next calendar is accepted too, so state can be answered before the start. Whether the
    /// player may act in it is for AreDoorsOpen or the sale's own test to say.
    /// </summary>
    private Occurrence RunningOrNext => calendar.RunningOrNext(Kind) ?? throw new Refusal("The calendar holds no advent");

    /// <summary>Describes the next calendar, too: it may begin while the player is signed in, and nothing else tells him of it.</summary>
    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        // With no calendar running or to come, the snapshot keeps its key event unset, where
        // RunningOrNext would throw.
        if (calendar.RunningOrNext(Kind) is not { } advent) return;
        snapshot.KeyGameEventInfoPerUser = new()
        {
            UserState = StateOf(account.Id, advent),
            EventInfo = new()
            {
                LastMomentWhenCanUnlockTicks = rules.LastOpeningIn(advent).Ticks, MaxKeysEarnablePerDay = rules.KeysPerDay,
                UnlockableElementsCount = rules.Doors.Length, GiftboxPiecesRequiredToGetGiftbox = rules.PiecesPerGiftbox,
                EarnableDice = new() { DiceId = rules.DiceOf(advent), RequiredDiceParts = rules.Doors.Length },
                TimePlayersHaveToWaitForGiftboxTicks = TimeSpan.FromHours(rules.GiftboxHours).Ticks,
            },
        };
    }

    public AddKeyRes AddKey(Session caller, AddKeyReq request)
    {
        var advent = RunningOrNext;
        var mine = ProgressOf(caller.UserId, advent);
        int today = mine.KeysOn(clock.Now);
        // UseWin stands last, so a win is asked for only when the doors are open and the day has
        // room for another key. If any test fails, nothing is stored and the answer shows the old
        // state.
        if (AreDoorsOpen(caller.UserId, advent) && today < rules.KeysPerDay
            && playedGames.UseWin(caller.UserId, advent, win => win.IsAmongStrangers) is not null)
            shelf.Put(caller.UserId, mine with { Keys = mine.Keys + 1, LastKeyAt = clock.Now, KeysThatDay = today + 1 });
        return new() { UserState = StateOf(caller.UserId, advent) };
    }

    public OpenLockRes OpenLock(Session caller, OpenLockReq request)
    {
        var (userId, advent, answer) = (caller.UserId, RunningOrNext, new OpenLockRes());
        var mine = ProgressOf(userId, advent);
        // Doors count from 1 and the array from 0. With 24 doors, lock 0 or lock 25 finds null and
        // is answered like any other refusal.
        if (rules.Doors.ElementAtOrDefault(request.LockNumber - 1) is { } door && mine.Keys >= door.Keys
            && !mine.Opened.Contains(request.LockNumber) && AreDoorsOpen(userId, advent))
        {
            // The number of doors open once this one is counted. It is needed because mine remains
            // the old record after the Put below.
            int opened = mine.Opened.Length + 1, times = request.DoubleRewards ? 2 : 1;
            // The door is stored as opened before anything is given, so a repeated request finds
            // it in Opened and is not paid again.
            shelf.Put(userId, mine with { Keys = mine.Keys - door.Keys, Opened = [.. mine.Opened, request.LockNumber] });
            // Doubling touches coins and charges only. The dice come with the last door, whichever
            // number that has, and stay 0 if the player already owns them.
            var prize = new Prize
            {
                Coins = door.Coins * times, Charges = door.Charges * times,
                Dice = opened == rules.Doors.Length && !OwnsDice(userId, advent) ? rules.DiceOf(advent) : 0,
            };
            ledger.Give(userId, prize, request.DoubleRewards ? GAMEEVENT_BONUS_WITH_AD_REWARD : GAMEEVENT_BONUS_REWARD);
            // With 6 pieces to a giftbox, the 6th, 12th, 18th and 24th openings each send one.
            // Doubled rewards don't add pieces.
            if (opened % rules.PiecesPerGiftbox == 0) giftboxes.Send(userId);
            (answer.EarnedCoins, answer.EarnedCharges, answer.EarnedDiceId) = (prize.Coins, prize.Charges, prize.Dice);
        }
        answer.UserState = StateOf(userId, advent);
        return answer;
    }

    public ClaimDiceForChargesRes ClaimDiceForCharges(Session caller, ClaimDiceForChargesReq request)
    {
        var (account, advent) = (accounts.Get(caller.UserId), RunningOrNext);
        // The sale begins at the moment AreDoorsOpen turns false and lasts while the calendar
        // runs. If it ends on 1 January and LastDays is 5, the dice are for sale from 27 December.
        if (!calendar.IsRunningFor(account, Kind) || clock.Now < rules.LastOpeningIn(advent))
            throw new Refusal("The dice are not for sale");
        // Ownership is tested before the price is taken, so an owner is refused without paying.
        // The price in turn must be taken before the dice are given.
        if (OwnsDice(account.Id, advent)) throw new Refusal("The player has these dice");
        if (!ledger.TryTakePrice(account.Id, ChargesForDice)) throw new Refusal("The charges don't cover the dice");
        ledger.Give(account.Id, new Prize { Dice = rules.DiceOf(advent) }, GAMEEVENT_BONUS_REWARD);
        return new();
    }

    public DEBUG_GiveKeysRes DEBUG_GiveKeys(Session caller, DEBUG_GiveKeysReq request)
    {
        GiveKeys(caller.UserId, request.KeysCount);
        return new() { UserState = StateOf(caller.UserId, RunningOrNext) };
    }

    /// <summary>Gives keys that don't count for the day's limit.</summary>
    public void GiveKeys(string userId, int count)
    {
        var mine = ProgressOf(userId, RunningOrNext);
        // The sum is made in long so that a huge count can't overflow before it is clamped. A
        // negative count takes keys away, down to 0.
        shelf.Put(userId, mine with { Keys = (int)Math.Clamp((long)mine.Keys + count, 0, Ledger.MostOfAKind) });
    }

    /// <summary>
    /// The last opening moment is itself excluded: at exactly that time the doors are shut.
    /// </summary>
    private bool AreDoorsOpen(string userId, Occurrence advent) =>
        calendar.IsRunningFor(accounts.Get(userId), Kind) && clock.Now < rules.LastOpeningIn(advent);

    private bool OwnsDice(string userId, Occurrence advent) =>
        collectables.Owns(userId, CollectablesServiceConstants.DiceCollectablesId, rules.DiceOf(advent));

    /// <summary>
    /// A record from another calendar counts as none. The fresh one is only returned here, and
    /// reaches the shelf with the first Put.
    /// </summary>
    private Progress ProgressOf(string userId, Occurrence advent) =>
        shelf.Find(userId) is { } kept && kept.Occurrence == advent.Guid ? kept : new(advent.Guid, Opened: []);

    /// <summary>
    /// The numbers of pieces are derived from the opened doors and not stored. After 13 doors, with
    /// 6 pieces to a giftbox, the player has 13 dice pieces and 1 giftbox piece. The listed rewards
    /// are the undoubled ones.
    /// </summary>
    private KeyGameEventUserState StateOf(string userId, Occurrence advent)
    {
        var (mine, delivery) = (ProgressOf(userId, advent), giftboxes.NextFor(userId));
        return new()
        {
            KeysCount = mine.Keys, KeysEarnedTodayCount = mine.KeysOn(clock.Now), LastSaveTimeTicks = clock.Now.Ticks,
            UnlockedItemNumbers = [.. mine.Opened], DicePiecesCount = mine.Opened.Length,
            GiftboxPiecesCount = mine.Opened.Length % rules.PiecesPerGiftbox,
            HasIncomingGiftboxDelivery = delivery is not null, NextGiftboxDeliveryTimeTicks = delivery?.Ticks ?? 0,
            RewardsInEachItem =
            [
                .. rules.Doors.Select(door => new RewardWithCost
                {
                    KeysCost = door.Keys, Reward = new() { Coins = door.Coins, Charges = door.Charges },
                }),
            ],
        };
    }

    /// <param name="Opened">Doors count from 1.</param>
    [StoredAs("AdventCalendar.Progress")]
    public sealed record Progress(string Occurrence, int[] Opened, int Keys = 0, DateTime LastKeyAt = default, int KeysThatDay = 0)
    {
        /// <summary>
        /// The count lapses by comparing dates, so nothing has to reset it at midnight. Three keys
        /// yesterday read as 0 today, and AddKey then stores 1.
        /// </summary>
        public int KeysOn(DateTime day) => LastKeyAt.Date == day.Date ? KeysThatDay : 0;
    }
}
