using DataMainServer.Auth;

namespace LocalServer;

/// <param name="SecondDayCode">Comes as a link.</param>
/// <param name="WeekAwayCode">Comes as a push message.</param>
/// <param name="WeekAwayWords">By language; {0} is the code.</param>
[DataFile("return-gifts.json")]
public sealed record ReturnGiftRules(string SecondDayCode, string WeekAwayCode, Dictionary<string, PushWords> WeekAwayWords) : IChecked
{
    public void Check(DataCheck check)
    {
        var known = check.Files.Read<GiftCodeList>("gift-codes.json").Codes;
        foreach (string code in (string[])[SecondDayCode, WeekAwayCode])
            check.That(known.Any(gift => gift.Code == code), code, "gift-codes.json doesn't have it");
        check.That(WeekAwayWords.ContainsKey("en"), nameof(WeekAwayWords), "English is needed for all other languages");
    }
}

public sealed record PushWords(string Title, string Text);

/// <summary>Two gift codes find their way to a player, each once: on the second day, and after a week away.</summary>
public sealed class ReturnGifts(
    ReturnGiftRules rules, Shelf<ReturnGifts.Sent> sent, GiftCodes giftCodes, PushMessages pushMessages, Accounts accounts,
    Errands errands, Addresses addresses, ServerClock clock, ServerOptions options) : Feature, IErrandRunner<ReturnGifts.CallBack>
{
    private static readonly TimeSpan Away = TimeSpan.FromDays(7);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        if (account.IsResident || clock.Now.Date <= account.CreatedAt.Date || !IsOwed(account.Id, rules.SecondDayCode)) return;
        sent.Change(account.Id, mine => mine.Codes.Add(rules.SecondDayCode));
        snapshot.AppOpeningLinkInfo = new() { Url = addresses.Web(LinkPage.PathOf("promocode", rules.SecondDayCode)) };
    }

    /// <summary>Also here, because a server that is killed sees nobody leave.</summary>
    public override void SignedIn(Session session) => CountFromNow(session.UserId);

    public override void SignedOut(Session session, string userId) => CountFromNow(userId);

    public void Run(CallBack errand, DateTime due)
    {
        if (accounts.Find(errand.UserId) is not { } account || !IsOwed(account.Id, rules.WeekAwayCode)) return;
        var (title, text) = rules.WeekAwayWords.GetValueOrDefault(account.Language) ?? rules.WeekAwayWords["en"];
        text = text.Replace("{0}", rules.WeekAwayCode, StringComparison.Ordinal);
        if (pushMessages.Send(account.Id, title, text, new() { ["promocode"] = rules.WeekAwayCode }))
            sent.Change(account.Id, mine => mine.Codes.Add(rules.WeekAwayCode));
    }

    private bool IsOwed(string userId, string code) =>
        options.SendsReturnGifts && !sent.Of(userId).Codes.Contains(code) && !giftCodes.HasUsed(userId, code);

    private void CountFromNow(string userId)
    {
        errands.Cancel(new CallBack(userId));
        if (accounts.Find(userId) is not null && IsOwed(userId, rules.WeekAwayCode)) errands.After(Away, new CallBack(userId));
    }

    public sealed record CallBack(string UserId);

    public sealed class Sent
    {
        public HashSet<string> Codes { get; init; } = [];
    }
}
