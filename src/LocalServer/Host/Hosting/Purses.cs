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
    /// An account's purse has no standing. A place has one for each, so that nobody is slowed down by strangers at his address. All are in one
    /// limiter, because each wakes the processor ten times a second.
    /// </summary>
    private readonly PartitionedRateLimiter<(string Owner, Standing? Standing)> purses =
        PartitionedRateLimiter.Create<(string Owner, Standing? Standing), (string Owner, Standing? Standing)>(
            owner => RateLimitPartition.GetTokenBucketLimiter(owner, key => key.Standing switch
            {
                null => Purse(AccountEarnsInSecond, MostOfAccount),
                Standing.Stranger => Purse(StrangersEarnInSecond, MostOfPlace),
                _ => Purse(PlaceEarnsInSecond, MostOfPlace),
            }));

    /// <summary>Before a place's purse that is empty the accounts there take turns. There are none while nobody waits.</summary>
    private readonly Dictionary<(string Place, Standing), FairQueue<(int Sum, TaskCompletionSource Turn)>> lines = [];

    public static int SumOf(Price price, int bytes) => (int)price + (bytes / BytesForOne);

    /// <summary>
    /// With the first request, so who says nothing stands in no line. Includes what it takes to sign in: where strangers throng, a player waits at
    /// the door, and then no more. One who has really played goes past them.
    /// </summary>
    public async ValueTask<bool> Enter(Crowd.Guest guest)
    {
        if (guest.Regular is not null) return true;
        if (!await Pay(guest, Price.Much)) return false;
        guest.Prepaid = 2 * (int)Price.Word;
        return true;
    }

    /// <summary>False for one who must go.</summary>
    public async ValueTask<bool> Pay(Crowd.Guest guest, Price price, int bytes = 0)
    {
        if (!options.BoundsStrangers) return true;
        int sum = SumOf(price, bytes);
        string? account = guest.Connection?.Payer ?? guest.Regular;
        var standing = guest.Standing == Standing.Playing ? Standing.Playing : Standing.Known;
        if (account is null && sum <= guest.Prepaid)
        {
            guest.Prepaid -= sum;
            return true;
        }
        // A regular asks for pictures among the strangers, and spends what his moves need only where they throng.
        if (account is not null && guest.Connection is null && TryTakeAsStranger(guest.Place, sum)) return true;
        try
        {
            return account is null
                ? await TakeAsStranger(guest, sum)
                : await Take(account, null, sum, guest.Gone) && await TakeInTurn((guest.Place, standing), account, sum, guest.Gone);
        }
        catch (OperationCanceledException)
        {
            return false;
        }
    }

    public void Dispose() => purses.Dispose();

    private bool TryTakeAsStranger(string place, int sum)
    {
        using var lease = purses.AttemptAcquire((place, Standing.Stranger), sum);
        return lease.IsAcquired;
    }

    private async ValueTask<bool> TakeAsStranger(Crowd.Guest guest, int sum)
    {
        await guest.Line.Begin(guest.Trace, guest.Gone);
        try
        {
            return await Take(guest.Place, Standing.Stranger, sum, guest.Gone);
        }
        finally
        {
            guest.Line.End();
        }
    }

    private async ValueTask<bool> TakeInTurn((string Place, Standing Standing) purse, string account, int sum, CancellationToken gone)
    {
        if (Turn(purse, account, sum) is not { } turn) return true;
        using (gone.Register(() => turn.TrySetCanceled(gone))) await turn.Task;
        try
        {
            return await Take(purse.Place, purse.Standing, sum, gone);
        }
        finally
        {
            lock (lines) Next(purse);
        }
    }

    /// <summary>Null when nobody waits, and he has paid already.</summary>
    private TaskCompletionSource? Turn((string, Standing) purse, string account, int sum)
    {
        lock (lines)
        {
            bool isFirst = !lines.TryGetValue(purse, out var line);
            if (isFirst)
            {
                using var lease = purses.AttemptAcquire(purse, sum);
                if (lease.IsAcquired) return null;
                lines[purse] = line = new();
            }
            var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            line!.Add((sum, turn), Standing.Known, account);
            if (isFirst) Next(purse);
            return turn;
        }
    }

    private void Next((string, Standing) purse)
    {
        while (lines[purse].TryTake(out var next))
        {
            // Or he has gone.
            if (!next.Turn.TrySetResult()) continue;
            // So that a few words in a row are still the first.
            lines[purse].Took(TimeSpan.FromMilliseconds(next.Sum) / 10);
            return;
        }
        lines.Remove(purse);
    }

    private async ValueTask<bool> Take(string owner, Standing? standing, int sum, CancellationToken gone)
    {
        using var lease = await purses.AcquireAsync((owner, standing), sum, gone);
        return lease.IsAcquired;
    }

    private static TokenBucketRateLimiterOptions Purse(int inSecond, int most) => new()
    {
        // Ten times a second a place gets as much as the dearest message costs, or those who send many cheap ones would always be quicker.
        ReplenishmentPeriod = TimeSpan.FromSeconds(0.05),
        TokensPerPeriod = inSecond / 20,
        TokenLimit = most,
        QueueLimit = inSecond * LongestWait,
    };
}
