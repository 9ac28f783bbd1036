using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// What a club says of itself. Those that the town has founded say it in the reader's language, until somebody has put it in his own words.
/// </summary>
public sealed class ClubIntroductions(TownClubRules town, PhraseBook phraseBook, Accounts accounts)
{
    /// <summary>By each of its forms: whoever leads such a club and changes something else sends back the one that he reads.</summary>
    private readonly Dictionary<string, string[]> known =
        town.Clubs.SelectMany(plan => plan.Description, (plan, words) => (words, plan.Description)).ToDictionary();

    public BasicClubInfo Of(Club club, string readerId)
    {
        var info = club.ToInfo();
        if (known.TryGetValue(club.Description, out string[]? words)) info.Description = phraseBook.In(accounts.Get(readerId).Language, words);
        return info;
    }
}
