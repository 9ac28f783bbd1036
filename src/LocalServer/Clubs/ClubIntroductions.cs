using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// What a club says of itself: nothing to strangers while its leader has hardly played. Those that the town has founded say it in the reader's
/// language, until somebody has put it in his own words.
/// </summary>
public sealed class ClubIntroductions(TownClubRules town, PhraseBook phraseBook, Accounts accounts, Renown renown)
{
    /// <summary>By each of its forms: whoever leads such a club and changes something else sends back the one that he reads.</summary>
    private readonly Dictionary<string, string[]> known =
        town.Clubs.SelectMany(plan => plan.Description, (plan, words) => (words, plan.Description)).ToDictionary();

    public BasicClubInfo Of(Club club, Renown.Circle reader)
    {
        var info = InList(club, reader);
        if (info.Description is "" && renown.IsSeen(reader, club.Id)) info.Description = club.Description;
        return info;
    }

    /// <summary>Many read it there who haven't asked, so what people have written stands on the club's own page only.</summary>
    public BasicClubInfo InList(Club club, Renown.Circle reader)
    {
        var info = club.ToInfo();
        info.Description = known.TryGetValue(club.Description, out string[]? words) ? phraseBook.In(accounts.Get(reader.UserId).Language, words) : "";
        return info;
    }
}
