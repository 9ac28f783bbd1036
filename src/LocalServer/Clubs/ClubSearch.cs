/*
 * Turns stored clubs into reply items for two requests. Look makes a Candidate of each club, with
 * its size and whatever keeps the caller from joining, and ItemOf makes the item. GetClubs looks
 * at every club first, since its filter and order use those facts; SearchClub matches names first
 * and looks only at what it found. Nothing is kept between calls.
 */
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>Lists of clubs to choose from: recommended, filtered, or found by name.</summary>
public sealed class ClubSearch(Clubs clubs, ClubRules rules, ClubWinnings winnings, ClubIntroductions introductions, Accounts accounts, ServerClock clock)
    : Feature, IClubServiceHandler<Session>
{
    /// <summary>
    /// A longer text isn't cut but answered with an empty list: 100 characters are searched, 101
    /// are not.
    /// </summary>
    private const int MostResults = 50, LongestText = 100;

    public GetClubsRes GetClubs(Session caller, GetClubsReq request)
    {
        var player = accounts.Get(caller.UserId);
        var all = Look(clubs.All(), player);
        var passing = all.Where(one => Passes(one, request, player));
        // Union drops repeats and keeps the first, so a club that the player has asked stands at
        // the top and not again among the recommended.
        var listed = request.FilterType switch
        {
            FilterType.BY_RANKING => InOrder(CoinsOfWeek()),
            FilterType.BY_MEMBER_COUNT => InOrder(one => one.Size),
            _ => AskedOrInviting(all, player).Union(Recommended(passing, player)),
        };
        return new() { ResultList = [.. listed.Take(MostResults).Select(one => ItemOf(one, player.Id))] };

        IEnumerable<Candidate> InOrder(Func<Candidate, long> measure) =>
            request.OrderTypeAscending ? passing.OrderBy(measure) : passing.OrderByDescending(measure);

        // The standings are read once, before sorting, not once for each club. Clubs that have won
        // nothing this week are missing there and count as 0.
        Func<Candidate, long> CoinsOfWeek()
        {
            var coins = winnings.Standings(Days.WeekOf(clock.Now)).ToDictionary();
            return one => coins.GetValueOrDefault(one.Club.Id);
        }
    }

    /// <summary>The earlier the text stands in a name, the earlier the club in the list. Accents make no difference.</summary>
    public SearchClubRes SearchClub(Session caller, SearchClubReq request)
    {
        string text = request.TextToSearch ?? "", wanted = PlainLetters.Of(text);
        if (text.Length > LongestText) return new() { ResultList = [] };
        // A text of signs alone is searched as it is.
        Func<string, string> plain = wanted.Length > 0 ? PlainLetters.Of : Clubs.KeyOf;
        // Name and text must go through the same function, or their positions wouldn't match. For
        // "!!", the name "!!Go" has it at 0 and comes before "Go!!" with 2. At the same position
        // the shorter name wins. An empty text is found at 0 in every name.
        var found = clubs.All().Select(club => (Club: club, Name: plain(club.Name)))
            .Select(one => (one.Club, one.Name.Length, At: one.Name.IndexOf(plain(text), StringComparison.Ordinal)))
            .Where(match => match.At >= 0).OrderBy(match => match.At).ThenBy(match => match.Length).Take(MostResults);
        return new()
        {
            ResultList = Look([.. found.Select(match => match.Club)], accounts.Get(caller.UserId)).ConvertAll(one => ItemOf(one, caller.UserId)),
        };
    }

    /// <summary>
    /// A club that requires exactly the player's level passes the last test, as he can join it.
    /// </summary>
    private bool Passes(Candidate one, GetClubsReq filter, Account player) =>
        (string.IsNullOrEmpty(filter.CountryCode) || filter.CountryCode.Equals(one.Club.Country, StringComparison.OrdinalIgnoreCase))
        && (!filter.OnlyNotFull || one.Size < rules.MostMembers)
        && one.Club.RequiredLevel >= filter.MinRequiredLevel
        && (filter.IgnoreMemberAquireMethod || one.Club.Entry == filter.MemberAquireMethod)
        && (!filter.OnlyWithLowerMinLevelThanSender || one.Club.RequiredLevel <= player.Level);

    /// <summary>
    /// False sorts before true: a small foreign club that he can join precedes a full one from his
    /// own country.
    /// </summary>
    private static IEnumerable<Candidate> Recommended(IEnumerable<Candidate> candidates, Account player) => candidates
        .OrderBy(one => one.Obstacle != AddUserStatus.SUCCESS)
        .ThenBy(one => one.Club.Country != player.Country)
        .ThenByDescending(one => one.Size);

    /// <summary>The club that the player has asked, and those that have invited him. They are listed whatever the filter is.</summary>
    private IEnumerable<Candidate> AskedOrInviting(List<Candidate> all, Account player) =>
        clubs.InvitationsOf(player.Id).Select(invited => invited.ClubId).Prepend(clubs.RequestOf(player.Id))
            .SelectMany(clubId => all.Where(one => one.Club.Id == clubId));

    /// <summary>
    /// Sizes and closed clubs are read once for the whole list, which spares Obstacle two queries
    /// for each club. The order of the list is kept.
    /// </summary>
    private List<Candidate> Look(List<Club> some, Account player)
    {
        var (sizes, closed) = (clubs.Sizes(), clubs.ClosedTo(player.Id));
        return [.. from club in some let size = sizes.GetValueOrDefault(club.Id)
                   select new Candidate(club, size, clubs.Obstacle(club, player, closed.Contains(club.Id), size))];
    }

    /// <summary>
    /// Only one obstacle is shown, the first that Clubs.Obstacle meets. At level 5, a full club
    /// that requires level 10 shows as REQUIREMENTS_NOT_MET, not as full.
    /// </summary>
    private GetSearchClubsResItem ItemOf(Candidate one, string readerId) => new()
    {
        ClubInfo = introductions.Of(one.Club, readerId), MembersCurrently = one.Size, MembersLimit = rules.MostMembers,
        MemberAquireMethod = one.Club.Entry,
        Status = one.Obstacle switch
        {
            AddUserStatus.FAIL_TARGET_BLACKLISTED => GetClubsResItemStatus.CANT_TRY_TO_JOIN_BLACKLISTED,
            AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS => GetClubsResItemStatus.CANT_TRY_TO_JOIN_REQUIREMENTS_NOT_MET,
            AddUserStatus.FAIL_CLUB_FULL => GetClubsResItemStatus.CANT_TRY_TO_JOIN_CLUB_FULL,
            _ => GetClubsResItemStatus.CAN_TRY_TO_JOIN,
        },
    };

    /// <param name="Obstacle">What keeps the player from joining.</param>
    private sealed record Candidate(Club Club, int Size, AddUserStatus Obstacle);
}
