using System.Threading.RateLimiting;

namespace LocalServer;

/// <summary>
/// Every message and request is paid for, from a purse of the account and one of the place from which it comes. Both fill again by
/// themselves. Who has spent all waits, and nothing more is read from him meanwhile; who would have to wait too long must go. No purse
/// belongs to a socket, so coming anew gains nothing.
/// </summary>
internal sealed class Purses(ServerOptions options) : IDisposable
{
    public const int AccountEarnsInSecond = (int)Price.Word, MostOfAccount = 20 * AccountEarnsInSecond;

    /// <summary>A whole house or school may play behind one address. Who only comes in has less to say.</summary>
    private const int PlaceEarnsInSecond = 20 * AccountEarnsInSecond, StrangersEarnInSecond = 10 * AccountEarnsInSecond,
        MostOfPlace = 4 * PlaceEarnsInSecond;

    private const int BytesForOne = 10_000, LongestWait = 5;

    /// <summary>
    /// An account's purse has no standing. A place has one for each, so that nobody is slowed down by strangers at his address; and whoever
    /// floods has asked before the others there. All are in one limiter, because each wakes the processor ten times a second.
    /// </summary>
    private readonly PartitionedRateLimiter<(string Owner, Standing? Standing)> purses =
        PartitionedRateLimiter.Create<(string Owner, Standing? Standing), (string Owner, Standing? Standing)>(
            owner => RateLimitPartition.GetTokenBucketLimiter(owner, key => key.Standing switch
            {
                null => Purse(AccountEarnsInSecond, MostOfAccount, QueueProcessingOrder.OldestFirst),
                Standing.Stranger => Purse(StrangersEarnInSecond, MostOfPlace, QueueProcessingOrder.NewestFirst),
                _ => Purse(PlaceEarnsInSecond, MostOfPlace, QueueProcessingOrder.NewestFirst),
            }));

    public static int SumOf(Price price, int bytes) => (int)price + (bytes / BytesForOne);

    /// <summary>False for one who must go.</summary>
    public async ValueTask<bool> Pay(Crowd.Guest guest, Price price, int bytes = 0)
    {
        if (!options.BoundsStrangers) return true;
        int sum = SumOf(price, bytes);
        if (guest.Connection?.Payer is { } account && !await Take(account, null, sum)) return false;
        return await Take(guest.Place, guest.Standing, sum);
    }

    public void Dispose() => purses.Dispose();

    private async ValueTask<bool> Take(string owner, Standing? standing, int sum)
    {
        using var lease = await purses.AcquireAsync((owner, standing), sum);
        return lease.IsAcquired;
    }

    private static TokenBucketRateLimiterOptions Purse(int inSecond, int most, QueueProcessingOrder order) => new()
    {
        // More than the dearest message at a time, or those who send many cheap ones would always be quicker.
        ReplenishmentPeriod = TimeSpan.FromSeconds(0.2),
        TokensPerPeriod = inSecond / 5,
        TokenLimit = most,
        QueueLimit = inSecond * LongestWait,
        QueueProcessingOrder = order,
    };
}
