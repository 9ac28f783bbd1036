/*
 * Hands out a token for an advert and pays for it once. GenerateCoinToken stores the token with
 * the account; WatchedRewardedAd looks it up there, settles its amount and returns it. A repeated
 * report gets the same answer without new coins.
 */
using DataMainServer;
using DataMainServer.FreeCoins;

namespace LocalServer;

/// <summary>Coins for a watched advert. The token makes a report that comes again harmless.</summary>
public sealed class AdvertCoins(BonusRules rules, Shelf<AdvertCoins.State> shelf, Ledger ledger, ServerClock clock, Random luck)
    : Feature, IFreeCoinsServiceHandler<Session>
{
    private const int MostTokensKept = 32;

    public GenerateCoinTokenRes GenerateCoinToken(Session caller, GenerateCoinTokenReq request)
    {
        // The lowest bit is set, so a token is never 0, and a report with 0 finds none.
        long token = BitConverter.ToInt64(Convert.FromHexString(luck.NewId())) | 1;
        // Keeps the last 31 tokens and the new one; a report for a dropped token earns 0.
        shelf.Change(caller.UserId, state => state.Tokens = [.. state.Tokens.TakeLast(MostTokensKept - 1), new Token { Value = token }]);
        return new GenerateCoinTokenRes { RandomToken = token };
    }

    public WatchedRewardedAdRes WatchedRewardedAd(Session caller, WatchedRewardedAdReq request)
    {
        var state = shelf.Of(caller.UserId);
        var token = state.Tokens.Find(one => one.Value == request.RandomToken);
        if (token is { Paid: null })
        {
            // The day turns at midnight in the clock's zone, not in UTC.
            var today = DateOnly.FromDateTime(TimeZoneInfo.ConvertTimeFromUtc(clock.Now, clock.Zone));
            if (state.Day != today) (state.Day, state.Watched) = (today, 0);
            // Beyond the day's limit the token is settled with 0, so it can't be paid on a later
            // day either.
            token.Paid = ++state.Watched <= rules.AdvertsPerDay ? rules.AdvertCoins : 0;
            // The token belongs to this state, so its Paid is stored too, before the coins are
            // given.
            shelf.Put(caller.UserId, state);
            ledger.GiveCoins(caller.UserId, token.Paid.Value, CoinChangeReason.WATCH_REWARDED_AD_REWARD);
        }
        return new WatchedRewardedAdRes { CoinsEarned = token?.Paid ?? 0 };
    }

    [StoredAs("AdvertCoins.State")]
    public sealed class State
    {
        public List<Token> Tokens { get; set; } = [];

        public DateOnly Day { get; set; }

        public int Watched { get; set; }
    }

    /// <summary>Names one advert that was watched. Only the account that has got it can report it.</summary>
    public sealed class Token
    {
        public long Value { get; init; }

        public long? Paid { get; set; }
    }
}
