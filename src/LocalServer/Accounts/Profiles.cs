/*
 * Gathers what a player sees of another from the account, play record, trophies and collectables,
 * and lets players set their own name and country through accounts.Change. SetDisplayName asks
 * IsAllowed, which adds the length limit to IsFit; IsFit in turn joins VisibleText.Is with
 * HasBlockedWord. TestNetwork calls IsFit alone, as its names have a limit of their own. The
 * blocked words come from ProfileRules, whose Check tests their form.
 */
using System.Text.RegularExpressions;
using DataMainServer.CollectablesService;
using DataMainServer.User;

namespace LocalServer;

[DataFile("profiles.json")]
public sealed record ProfileRules(List<string> BlockedWords, Dictionary<string, DateTime> UploadsBarredUntil) : IChecked
{
    /// <summary>
    /// HasBlockedWord compares whole runs of letters, so an entry with a space or digit could never
    /// match. An empty list passes.
    /// </summary>
    public void Check(DataCheck check) => check.That(
        BlockedWords.TrueForAll(word => word.Length > 0 && word.All(char.IsLetter)), nameof(BlockedWords), "each must be one word");
}

/// <summary>What players see of one another, and the name and country that each gives himself.</summary>
public sealed partial class Profiles(
    Accounts accounts, Shelf<PlayRecord> records, Ledger ledger, Collectables collectables, FriendRequests friendRequests,
    ProfileRules rules)
    : Feature, IUserServiceHandler<Session>
{
    private const int LongestName = 20;

    public GetProfileInfoRes GetProfileInfo(Session caller, GetProfileInfoReq request)
    {
        // An unknown id gets an ordinary answer here, not a Refusal.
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

    /// <summary>Changes the player's name. Its price comes with the client's report of charges.</summary>
    public SetDisplayNameRes SetDisplayName(Session caller, SetDisplayNameReq request)
    {
        // A null name is rejected like a forbidden one. An accepted name is stored as sent,
        // untrimmed, so outer spaces count towards the limit.
        if (request.Name is not { } name || !IsAllowed(name)) return new() { Result = SetDisplayNameResult.REJECTED };
        accounts.Change(caller.UserId, account => account with { Name = name });
        return new() { Result = SetDisplayNameResult.ACCEPTED };
    }

    public SetCountryCodeRes SetCountryCode(Session caller, SetCountryCodeReq request)
    {
        string? code = request.CountryCode2Chars;
        // The check comes before the change, so a Refusal leaves the account as it was.
        if (!Account.IsCountry(code)) throw new Refusal("This is no country's code");
        accounts.Change(caller.UserId, account => account with { Country = code.ToUpperInvariant() });
        return new SetCountryCodeRes();
    }

    /// <summary>
    /// The caller's address plays no part: the answer is the value that SignIn.NewGuest gives to
    /// new accounts.
    /// </summary>
    public GetCountryCodeByIpRes GetCountryCodeByIp(Session caller, GetCountryCodeByIpReq request) =>
        new() { CountryCode2Chars = OwnRecord.MachineCountry };

    /// <summary>
    /// Length is counted in runes, not chars: an emoji of two chars counts once, but three pictures
    /// tied by two joiners count five.
    /// </summary>
    public bool IsAllowed(string name) =>
        !string.IsNullOrWhiteSpace(name) && name.EnumerateRunes().Count() <= LongestName && IsFit(name);

    /// <summary>Whether others can be shown this name, whatever its length.</summary>
    public bool IsFit(string name) => VisibleText.Is(name) && !HasBlockedWord(name);

    /// <summary>Only whole words are blocked: ordinary names have all sorts of syllables.</summary>
    public bool HasBlockedWord(string text) =>
        Words().Matches(text).Any(word => rules.BlockedWords.Contains(word.Value, StringComparer.OrdinalIgnoreCase));

    /// <summary>
    /// Digits, spaces and signs end a run: with "rat" blocked, "Rat7" is caught and "pirate" is
    /// not.
    /// </summary>
    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Words();
}
