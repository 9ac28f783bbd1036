using System.Text;
using System.Text.RegularExpressions;
using DataMainServer.CollectablesService;
using DataMainServer.User;
using WireRecords;

namespace LocalServer;

[DataFile("profiles.json")]
public sealed record ProfileRules(
    List<string> BlockedWords, List<string> ReservedWords, List<string> HonestNames, Dictionary<string, DateTime> UploadsBarredUntil) : IChecked
{
    public void Check(DataCheck check) => check.That(
        BlockedWords.Concat(ReservedWords).All(word => word.Split(' ').All(part => part.Length > 0 && part.All(char.IsLetter))), nameof(BlockedWords),
        "each must be words with a blank between them");
}

/// <summary>What players see of one another, and the name and country that each gives himself.</summary>
public sealed partial class Profiles(
    Accounts accounts, Shelf<PlayRecord> records, Ledger ledger, Collectables collectables, FriendRequests friendRequests,
    ProfileRules rules)
    : Feature, IUserServiceHandler<Session>
{
    private const int LongestName = 20;

    private readonly Regex honestNames = new(
        $@"\b(?:{string.Join('|', rules.HonestNames.Select(Regex.Escape))})\b", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    private readonly List<string> blockedWords = Read(rules.BlockedWords), reservedWords = Read(rules.ReservedWords);

    public GetProfileInfoRes GetProfileInfo(Session caller, GetProfileInfoReq request)
    {
        if (accounts.Find(request.UserId) is not { } account) return new() { Result = GetProfileInfoResult.USER_NOT_FOUND };
        var (rep, friendship) = (accounts.RepOf(account), friendRequests.StateOf(caller.UserId, account.Id));
        var record = records.Of(account.Id);
        return new GetProfileInfoRes
        {
            Result = GetProfileInfoResult.SUCCESS,
            UserRep = rep,
            FrienshipState = friendship,
            GameWinCount = record.Wins,
            GameLoseCount = record.Losses,
            GameConsecutiveWinCount = record.WinsInARow,
            GameWinCount_Gammon = record.Gammons,
            GameWinCount_Backgammon = record.Backgammons,
            GameWinHistory = record.History,
            EarnedTrophies = ledger.TrophiesOf(account.Id),
            DiceIdToOwnedCardCount = collectables.CardsOf(account.Id, CollectablesServiceConstants.DiceCollectablesId),
            UserCollectionsAuthInfo = collectables.AllOf(account.Id),
        };
    }

    public GetDiceRollStatsRes GetDiceRollStats(Session caller, GetDiceRollStatsReq request) =>
        new() { RollCounts = records.Of(caller.UserId).Rolls };

    /// <summary>Its price comes with the client's report of charges.</summary>
    public SetDisplayNameRes SetDisplayName(Session caller, SetDisplayNameReq request)
    {
        if (request.Name is not { } name || !IsAllowed(name)) return new() { Result = SetDisplayNameResult.REJECTED };
        accounts.Change(caller.UserId, account => account with { Name = name });
        return new() { Result = SetDisplayNameResult.ACCEPTED };
    }

    public SetCountryCodeRes SetCountryCode(Session caller, SetCountryCodeReq request)
    {
        string? code = request.CountryCode2Chars;
        if (!Account.IsCountry(code)) throw new Refusal("This is no country's code");
        accounts.Change(caller.UserId, account => account with { Country = code.ToUpperInvariant() });
        return new SetCountryCodeRes();
    }

    public GetCountryCodeByIpRes GetCountryCodeByIp(Session caller, GetCountryCodeByIpReq request) =>
        new() { CountryCode2Chars = OwnRecord.MachineCountry };

    public bool IsAllowed(string name) =>
        !string.IsNullOrWhiteSpace(name) && name.EnumerateRunes().Count() <= LongestName && IsFit(name);

    /// <summary>For others to read, whatever its length.</summary>
    public bool IsFit(string name) => VisibleText.Is(name) && Alphabets.AreApart(name) && !HasBlockedWord(name) && !Has(name, reservedWords);

    public bool HasBlockedWord(string text) => Has(text, blockedWords);

    /// <summary>
    /// Only whole words count: honest names have all sorts of syllables. They may be written "GameSupp0rt", "Sup-port", "S u p p o r t", with foreign
    /// letters or a Chinese one behind them.
    /// </summary>
    private bool Has(string text, List<string> words)
    {
        string plain = honestNames.Replace(text.Normalize(NormalizationForm.FormKC), " ");
        return new[] { plain, PlainLetters.Spell(plain), PlainLetters.SpellOut(plain) }.Select(static form => BetweenLetters().Replace(form, ""))
            .SelectMany(static form => new[] { form, Wide().Replace(form, " "), WithinWord().Replace(form, "") }).Distinct()
            .SelectMany(static form => new[] { Words(), Parts(), WordsWithDigits(), WordsAmongDigits() }.Select(words => Read(form, words)))
            .Any(read => words.Exists(word => read.Contains(word, StringComparison.Ordinal)));
    }

    private static List<string> Read(List<string> words) => words.ConvertAll(static word => Read(word, Words()));

    /// <summary>What a glance makes of its words, each between two blanks.</summary>
    private static string Read(string text, Regex words) =>
        $" {string.Join(' ', words.Matches(text).Select(static word => PlainLetters.AtAGlance(word.Value)))} ";

    /// <summary>Each of them stands alone, and may be a digit.</summary>
    [GeneratedRegex(@"(?<=(?<![\p{L}\p{N}])[\p{L}\p{N}])[^\p{L}\p{N}]+(?=[\p{L}\p{N}](?![\p{L}\p{N}]))")]
    private static partial Regex BetweenLetters();

    [GeneratedRegex(@"[\u2E80-\u9FFF\uAC00-\uD7FF]+")]
    private static partial Regex Wide();

    [GeneratedRegex(@"(?<=\p{L})[\p{P}\p{S}]+(?=\p{L})")]
    private static partial Regex WithinWord();

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Words();

    [GeneratedRegex(@"\p{Lu}\p{Ll}+")]
    private static partial Regex Parts();

    [GeneratedRegex(@"[\p{L}\p{M}\p{N}]+")]
    private static partial Regex WordsWithDigits();

    /// <summary>Without those around it: "Supp0rt24".</summary>
    [GeneratedRegex(@"\p{L}[\p{L}\p{M}\p{N}]*\p{L}")]
    private static partial Regex WordsAmongDigits();
}
