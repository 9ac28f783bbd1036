using System.Threading.RateLimiting;

namespace LocalServer;

/// <summary>
/// Every message and request is paid for, from a purse of the account and one of the place from which it comes. Both fill again by
/// themselves. Who has spent all waits, and nothing more is read from him meanwhile; who would have to wait too long must go. No purse
/// belongs to a socket, so coming anew gains nothing.
/// </summary>
internal sealed class Purses(ServerOptions options) : IDisposable
{
    public const int AccountEarnsInSecond = (int)Price.Word, MostOfAccount = AccountEarnsInSecond * SecondsToFill;

    /// <summary>A whole house or school may play behind one address.</summary>
    private const int PlayersOfOnePlace = 20;

    private const int SecondsToFill = 20, LongestWait = 5;

    private const int BytesForOne = 10_000;

    private readonly PartitionedRateLimiter<string> accounts = Fill<string>(AccountEarnsInSecond, QueueProcessingOrder.OldestFirst);

    // One for each standing, so that nobody is slowed down by strangers at his address. And whoever floods has asked before the others there.
    private readonly PartitionedRateLimiter<(string Place, Standing Standing)> places =
        Fill<(string Place, Standing Standing)>(AccountEarnsInSecond * PlayersOfOnePlace, QueueProcessingOrder.NewestFirst);

    public static int SumOf(Price price, int bytes) => (int)price + (bytes / BytesForOne);

    /// <summary>False for one who must go.</summary>
    public async ValueTask<bool> Pay(string place, Price price, int bytes = 0, Connection? by = null)
    {
        if (!options.BoundsStrangers) return true;
        int sum = SumOf(price, bytes);
        return (by?.Payer is not { } account || await Take(accounts, account, sum)) && await Take(places, (place, by?.Standing ?? Standing.Stranger), sum);
    }

    public void Dispose()
    {
        accounts.Dispose();
        places.Dispose();
    }

    private static async ValueTask<bool> Take<T>(PartitionedRateLimiter<T> purses, T owner, int sum)
    {
        using var lease = await purses.AcquireAsync(owner, sum);
        return lease.IsAcquired;
    }

    private static PartitionedRateLimiter<T> Fill<T>(int inSecond, QueueProcessingOrder order) where T : notnull
    {
        var purse = new TokenBucketRateLimiterOptions
        {
            ReplenishmentPeriod = TimeSpan.FromSeconds(0.1),
            TokensPerPeriod = inSecond / 10,
            TokenLimit = inSecond * SecondsToFill,
            QueueLimit = inSecond * LongestWait,
            QueueProcessingOrder = order,
        };
        return PartitionedRateLimiter.Create<T, T>(owner => RateLimitPartition.GetTokenBucketLimiter(owner, _ => purse));
    }
}
