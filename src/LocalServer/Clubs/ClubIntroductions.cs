using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// The descriptions of clubs. Those of the clubs that every town begins with exist in all languages, and each reader gets his own, until a member
/// writes another one.
/// </summary>
public sealed class ClubIntroductions(TownClubRules town, PhraseBook phraseBook, Accounts accounts)
{
    /// <summary>
    /// All translations of a description, by each of them: a leader who changes something else in his club sends the description back as he reads it.
    /// </summary>
    private readonly Dictionary<string, string[]> known =
        town.Clubs.SelectMany(plan => plan.Description, (plan, words) => (words, plan.Description)).ToDictionary();

    public BasicClubInfo Of(Club club, string readerId)
    {
        var info = club.ToInfo();
        if (known.TryGetValue(club.Description, out string[]? words)) info.Description = phraseBook.In(accounts.Get(readerId).Language, words);
        return info;
    }
}
