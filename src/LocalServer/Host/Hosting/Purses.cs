using System.Collections.Concurrent;
using System.Threading.RateLimiting;

namespace LocalServer;

/// <summary>
/// Every message and request is paid for: from the account's purse, or by whoever hasn't signed in from that of the place from which he comes.
/// Both fill again by themselves. Who has spent all waits, and nothing more is read from him meanwhile; who would have to wait too long must go.
/// No purse belongs to a socket, so coming anew gains nothing. Nor do accounts share one, or those who are many at an address would keep a
/// classmate waiting: what they ask for together waits in the loop's <see cref="FairQueue{T}"/>.
/// </summary>
internal sealed class Purses(ServerOptions options) : IDisposable
{
    public const int AccountEarnsInSecond = (int)Price.Word, MostOfAccount = 20 * AccountEarnsInSecond;

    /// <summary>A whole house or school may come in behind one address.</summary>
    private const int PlaceEarnsInSecond = 10 * AccountEarnsInSecond, MostOfPlace = 8 * PlaceEarnsInSecond;

    private const int BytesForOne = 10_000, LongestWait = 5;

    /// <summary>So a place gets a megabyte a second, and eight at once: a class sees its pictures, and a line at home has room for others.</summary>
    private const int BytesOfAnswerForOne = 1000;

    /// <summary>
    /// Beside that, each account is told in its menu fifty thousand at once, and 2500 a second: somebody with thirty friends signs in, however many
    /// pictures are fetched at his address.
    /// </summary>
    private const int BytesOfOwnAnswerForOne = 25, MostOfOwnAnswer = MostOfAccount * BytesOfOwnAnswerForOne;

    /// <summary>
    /// What a place is told on its sockets, whoever asked for it and whatever it is: beside its pictures a megabyte and a half a second, and no more at
    /// once, or a line at home would be full for a moment again and again. Each piece counts with what the network wraps around it.
    /// </summary>
    private const int BytesToldForOne = 50, ToldInSecond = 1_500_000 / BytesToldForOne, BytesOfWrapping = 80, BytesInTurn = 1500;

    /// <summary>
    /// Of a place. To say hello costs nothing, and the answer has the server's certificate and those of its authority: some thousand bytes. A school may
    /// come in at once.
    /// </summary>
    private const int HellosInSecond = 240, MostHellos = 500;

    /// <summary>Shorter than any picture.</summary>
    private const int ShortPage = 5000;

    /// <summary>Most of them never come back.</summary>
    private const int MostDebtors = 10_000;

    /// <summary>All are in one limiter, because each wakes the processor ten times a second.</summary>
    private readonly PartitionedRateLimiter<(string Owner, Use Use)> purses =
        PartitionedRateLimiter.Create<(string Owner, Use Use), (string Owner, Use Use)>(owner => RateLimitPartition.GetTokenBucketLimiter(
            owner, key => key.Use == Use.Hellos ? Purse(HellosInSecond, MostHellos)
                : key.Use == Use.Told ? Purse(ToldInSecond, ToldInSecond)
                : key.Use <= Use.AnswersToRegulars ? Purse(PlaceEarnsInSecond, MostOfPlace)
                : key.Use == Use.AnswersToNewcomers ? Purse(PlaceEarnsInSecond / 2, MostOfPlace / 2)
                : Purse(AccountEarnsInSecond, MostOfAccount)));

    /// <summary>In bytes, by account: so it stays when he hangs up and comes again.</summary>
    private readonly ConcurrentDictionary<string, int> debts = new();

    private enum Use { OfPlace, AnswersOfPlace, AnswersToRegulars, AnswersToNewcomers, Told, Answers, Moves, Messages, Pages, Hellos }

    /// <summary>By all sockets together, since the server began. Only the loop counts these bytes.</summary>
    public long Told { get; set; }

    public static int SumOf(Price price, int bytes) => (int)price + (bytes / BytesForOne);

    /// <summary>For the answer to one encrypted hello. Who says it isn't known yet, so <see cref="Threshold"/> chooses who waits.</summary>
    public bool PayHello(string place) => !options.BoundsStrangers || TryTake(place, Use.Hellos, 1);

    /// <summary>
    /// With the first request, so who says nothing stands in no line. Includes what it takes to sign in: where strangers throng, a player waits at
    /// the door, and then no more. Who is expected goes past them.
    /// </summary>
    public async ValueTask<bool> Enter(Crowd.Guest guest)
    {
        if (guest.Expected is not null) return true;
        if (!await Pay(guest, Price.Much)) return false;
        guest.Prepaid = 2 * (int)Price.Word;
        return true;
    }

    /// <summary>False for one who must go.</summary>
    /// <param name="isForPage">Or a picture. An account pays these, what it asks in the menu and its moves from a purse each, and so its moves
    /// never wait for the others.</param>
    public async ValueTask<bool> Pay(Crowd.Guest guest, Price price, int bytes = 0, bool isForPage = false)
    {
        if (!options.BoundsStrangers) return true;
        int sum = SumOf(price, bytes);
        string? account = guest.Payer;
        if (account is null && sum <= guest.Prepaid)
        {
            guest.Prepaid -= sum;
            return true;
        }
        // A regular asks for pictures among the strangers, and spends his own only where they throng.
        if (account is not null && guest.Connection is null && TryTake(guest.Place, Use.OfPlace, sum)) return true;
        try
        {
            if (account is null) return await TakeAsStranger(guest, sum);
            return await Take((account, isForPage ? Use.Pages : guest.Connection is TableSocket ? Use.Moves : Use.Messages), sum, guest.Gone);
        }
        catch (OperationCanceledException)
        {
            return false;
        }
    }

    /// <summary>For what was sent because of his last message: to him, or to all members of his club.</summary>
    public void Owe(Crowd.Guest guest, int bytes)
    {
        if (DebtorOf(guest) is not { } account || IsFree(guest, bytes)) return;
        if (debts.Count > MostDebtors) debts.Clear();
        debts.AddOrUpdate(account, bytes, (_, debt) => (int)Math.Min((long)debt + bytes, int.MaxValue));
    }

    /// <summary>Before his next message counts, if he owes more than people do.</summary>
    /// <inheritdoc cref="MaySend"/>
    public async ValueTask<bool> Settle(Crowd.Guest guest)
    {
        if (DebtorOf(guest) is not { } account || !debts.TryGetValue(account, out int debt) || debt <= MostOfOwnAnswer) return true;
        if (!await MaySend(guest, debt)) return false;
        // What he was told meanwhile is still to be paid.
        debts.AddOrUpdate(account, 0, (_, all) => Math.Max(0, all - debt));
        return true;
    }

    /// <summary>
    /// Before a page leaves, or who owes for one is heard: one person could fill the server's line. Each page goes as a whole: if many got a piece in
    /// turn, all would end last, and who gives up before has got nothing. Who plays never waits, nor does an account in its menu, unless it asks for more
    /// than people do. Who hasn't said who he is can't ask often.
    /// </summary>
    /// <returns>False when he has gone.</returns>
    public async ValueTask<bool> MaySend(Crowd.Guest guest, int bytes)
    {
        if (IsFree(guest, bytes)) return true;
        string? account = guest.Payer;
        try
        {
            // All newcomers ask for pictures as nobody. Those for small ones needn't wait until hundreds of long clips have left.
            await guest.Answers.Begin(guest.StandingWith(Price.Much), account ?? $"{int.Log2(bytes)}", guest.Gone);
            try
            {
                return await Take((guest.Place, Use.AnswersOfPlace), SumOfAnswer(bytes), guest.Gone);
            }
            finally
            {
                guest.Answers.End(bytes);
            }
        }
        catch (OperationCanceledException)
        {
            return false;
        }
    }

    /// <summary>
    /// Before anything leaves on a socket, also what the library answers by itself: hundreds of accounts at one address once filled the server's line
    /// with that. Where all ask for more than their place may be sent, the next is whoever has had least, and players go first. What is long takes a turn
    /// for each packet: behind hundreds of whole pages a ping would come so late that the library gives the other side up. What is short leaves the rest of
    /// its turn to the next, or the turns of hundreds who only ping would keep the processor busy.
    /// </summary>
    /// <exception cref="OperationCanceledException">He has gone.</exception>
    public async ValueTask Tell(Crowd.Guest guest, int bytes)
    {
        int rest = bytes + BytesOfWrapping - guest.ToldAhead;
        guest.ToldAhead = Math.Max(0, -rest);
        if (!options.BoundsStrangers || rest <= 0
            || (!guest.Told.IsBusy && TryTake(guest.Place, Use.Told, Math.Min(rest / BytesToldForOne, ToldInSecond)))) return;
        for (; rest > 0; rest -= BytesInTurn)
        {
            await guest.Told.Begin(guest.StandingWith(Price.Move), guest.Payer ?? "", guest.Gone);
            try
            {
                await Take((guest.Place, Use.Told), BytesInTurn / BytesToldForOne, guest.Gone);
            }
            finally
            {
                guest.Told.End(BytesInTurn);
            }
        }
        guest.ToldAhead = -rest;
    }

    public void Dispose() => purses.Dispose();

    private static int SumOfAnswer(int bytes) => Math.Min(1 + (bytes / BytesOfAnswerForOne), PlaceEarnsInSecond * LongestWait);

    private static string? DebtorOf(Crowd.Guest guest) => guest.Standing == Standing.Known ? guest.Payer : null;

    /// <summary>
    /// Newcomers of one address have half a megabyte a second together, and those who have really played twice that: hundreds would fill a line with
    /// little each.
    /// </summary>
    private bool IsFree(Crowd.Guest guest, int bytes)
    {
        if (!options.BoundsStrangers || guest.Standing == Standing.Playing) return true;
        string? account = guest.Payer;
        return bytes <= (account is null || guest.Connection is null ? ShortPage : MostOfOwnAnswer)
            && (account is null || TryTake(account, Use.Answers, bytes / BytesOfOwnAnswerForOne))
            && (account is null || TryTake(guest.Place, guest.IsOfRegular ? Use.AnswersToRegulars : Use.AnswersToNewcomers, SumOfAnswer(bytes)));
    }

    private bool TryTake(string owner, Use use, int sum)
    {
        using var lease = purses.AttemptAcquire((owner, use), sum);
        return lease.IsAcquired;
    }

    private async ValueTask<bool> TakeAsStranger(Crowd.Guest guest, int sum)
    {
        await guest.Line.Begin(guest.Trace, guest.Gone);
        try
        {
            return await Take((guest.Place, Use.OfPlace), sum, guest.Gone);
        }
        finally
        {
            guest.Line.End();
        }
    }

    private async ValueTask<bool> Take((string Owner, Use Use) owner, int sum, CancellationToken gone)
    {
        using var lease = await purses.AcquireAsync(owner, sum, gone);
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
