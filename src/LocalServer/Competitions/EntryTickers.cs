using WireRecords;

namespace LocalServer;

/// <summary>The feeds that show who has just entered a competition. Residents appear in them, too, though they don't really compete.</summary>
public sealed class EntryTickers(Feeds feeds, Lazy<Residents> residents, Accounts accounts, Random luck) : Feature
{
    private const int TickerLength = 12;

    private static readonly TimeSpan BetweenEntries = TimeSpan.FromSeconds(18);

    public void Announce(string channel, string userId, TBase news) => feeds.Publish(channel, userId, news);

    /// <summary>A ticker opens full, and moves while somebody watches it.</summary>
    /// <param name="newsOf">What the ticker says of a resident's entry; null for one who can't enter.</param>
    /// <param name="isOpen">False while nobody can enter; always true if none is given.</param>
    public void Keep(string channel, Func<Account, TBase?> newsOf, Func<bool>? isOpen = null)
    {
        feeds.Opening += opened =>
        {
            if (opened == channel) Enter(TickerLength - feeds.CountOf(channel));
        };
        residents.Value.WhileWatched(BetweenEntries, () => Enter(feeds.IsWatched(channel) ? 1 : 0));

        void Enter(int count)
        {
            if (count <= 0 || isOpen?.Invoke() == false) return;
            var entries = residents.Value.All.OrderBy(_ => luck.Next()).Select(resident => (resident.Id, News: newsOf(accounts.Get(resident.Id))));
            foreach (var (id, news) in entries.Where(entry => entry.News is not null).Take(count).ToList()) Announce(channel, id, news!);
        }
    }
}
