using DataMainServer.Auth;

namespace LocalServer;

/// <param name="SecondDayCode">The code for players who come back on another day.</param>
/// <param name="WeekAwayCode">The code for players who come back after a week or more. A push message tells them so.</param>
[DataFile("return-gifts.json")]
public sealed record ReturnGiftRules(string SecondDayCode, string WeekAwayCode) : IChecked
{
    public void Check(DataCheck check)
    {
        var known = check.Files.Read<GiftCodeList>("gift-codes.json").Codes;
        foreach (string code in (string[])[SecondDayCode, WeekAwayCode])
            check.That(known.Any(gift => gift.Code == code), code, "gift-codes.json doesn't have it");
    }
}

/// <summary>
/// Two gift codes find their way to a player, one a day at most. Each comes as the link that has opened the game, whose dialog stands
/// until the player closes it; and once more on another day, if it wasn't used: he may have left before he saw it.
/// </summary>
public sealed class ReturnGifts(
    ReturnGiftRules rules, Shelf<ReturnGifts.Sent> sent, GiftCodes giftCodes, PushMessages pushMessages, Accounts accounts, Sessions sessions,
    Errands errands, ServerClock clock, ServerOptions options) : Feature, IErrandRunner<ReturnGifts.CallBack>
{
    private static readonly TimeSpan Away = TimeSpan.FromDays(7);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        var (today, before) = (clock.Now.Date, sent.Of(account.Id));
        if (account.IsResident || today <= account.CreatedAt.Date || today == before.LastDay) return;
        string code = before.WasMissed && IsOwed(account.Id, rules.WeekAwayCode) ? rules.WeekAwayCode : rules.SecondDayCode;
        if (!IsOwed(account.Id, code)) return;
        sent.Change(account.Id, mine =>
        {
            if (!mine.SentOnce.Add(code)) mine.Codes.Add(code);
            mine.LastDay = today;
        });
        // No web address: players may know this server by another one than it does itself.
        snapshot.AppOpeningLinkInfo = new() { Url = $"game://gift?promocode={code}" };
    }

    /// <summary>The week begins with the sign-in, and again with the sign-out: a server that is killed doesn't see that one.</summary>
    public override void SignedIn(Session session) => CountFromNow(session.UserId);

    public override void SignedOut(Session session, string userId) => CountFromNow(userId);

    public void Run(CallBack errand, DateTime due)
    {
        if (accounts.Find(errand.UserId) is not { } account || sessions.IsSignedIn(account.Id) || !IsOwed(account.Id, rules.WeekAwayCode)) return;
        sent.Change(account.Id, static mine => mine.WasMissed = true);
        pushMessages.Tell(account.Id, "MAINSERVER_PUSHNOTIFICATION_WEEK_AWAY");
    }

    private bool IsOwed(string userId, string code) =>
        options.SendsReturnGifts && !sent.Of(userId).Codes.Contains(code) && !giftCodes.HasUsed(userId, code);

    private void CountFromNow(string userId)
    {
        errands.Cancel(new CallBack(userId));
        if (accounts.Find(userId) is not null && IsOwed(userId, rules.WeekAwayCode)) errands.After(Away, new CallBack(userId));
    }

    [StoredAs("ReturnGifts.CallBack")]
    public sealed record CallBack(string UserId);

    [StoredAs("ReturnGifts.Sent")]
    public sealed class Sent
    {
        /// <summary>Codes that the player isn't sent again.</summary>
        public HashSet<string> Codes { get; init; } = [];

        public HashSet<string> SentOnce { get; init; } = [];

        public DateTime LastDay { get; set; }

        /// <summary>The player has been away for a week.</summary>
        public bool WasMissed { get; set; }
    }
}
