using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <summary>Tells each player once that a damaged database was mended, or is gone, and what that means for him.</summary>
public sealed class MendingNews(
    Database db, Shelf<MendingNews.Latest> latest, Shelf<MendingNews.Told> told,
    Shelf<MendingNews.LostAccount> lostAccounts, Notifications notifications, Wording wording, ServerClock clock,
    ServerOptions options) : Feature
{
    public override void Start()
    {
        if (db.Mended is { } mended) latest.Put(Shelf.House, new(clock.Stamp(), mended.AsOf));
    }

    public override void SigningIn(Account account)
    {
        bool hasLostAccount = lostAccounts.Remove(account.Id);
        if (latest.Find(Shelf.House) is { } news)
        {
            if (hasLostAccount || account.CreatedAt.Ticks < news.Stamp) Tell(account, news);
        }
        else if (hasLostAccount && IsFirst(account.Id) && options.KnownFolder is { } folder)
        {
            Leave(account, wording.Of(account.Language, "SERVER_DATA_GONE", folder));
        }
    }

    /// <summary>
    /// Notes that a new guest had tokens which the server doesn't know: his account may have been lost with the database. He is told at his sign-in, when
    /// his language is known.
    /// </summary>
    public void TellOfLoss(string newcomerId)
    {
        // If nobody has played on this server before, its folder may be a new one in the wrong place.
        if (latest.Find(Shelf.House) is not null || IsFirst(newcomerId)) lostAccounts.Put(newcomerId, new LostAccount());
    }

    private bool IsFirst(string userId) => !db.Any($"SELECT 1 FROM accounts WHERE NOT is_resident AND id != {userId}");

    private void Tell(Account account, Latest news)
    {
        if (told.Find(account.Id)?.Stamp == news.Stamp) return;
        told.Put(account.Id, new(news.Stamp));
        string text = news.AsOf is { } time
            ? wording.Of(account.Language, "SERVER_DATA_MENDED", FormattableString.Invariant($"{time:yyyy-MM-dd HH:mm}"))
            : wording.Of(account.Language, "SERVER_DATA_LOST");
        Leave(account, text);
    }

    private void Leave(Account account, string text) => notifications.Leave(
        account.Id, PersistentNotificationType.AdminMessage,
        new NotificationAdminMessage { MessageType = NotificationAdminMessageType.Friendly, MessageText = text });

    /// <param name="Stamp">The time of the start that found the damage.</param>
    /// <param name="AsOf">The state that was saved; null when nothing was.</param>
    [StoredAs("MendingNews.Latest")]
    public sealed record Latest(long Stamp, DateTime? AsOf);

    [StoredAs("MendingNews.Told")]
    public sealed record Told(long Stamp);

    [StoredAs("MendingNews.Bereft")]
    public sealed record LostAccount;
}
