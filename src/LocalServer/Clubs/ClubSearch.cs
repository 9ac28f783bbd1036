using DataMainServer.ClubService;
using WireRecords;

namespace LocalServer;

/// <summary>Lists of clubs to choose from: recommended, filtered, or found by name.</summary>
public sealed class ClubSearch(
    Clubs clubs, ClubRules rules, ClubWinnings winnings, ClubIntroductions introductions, Accounts accounts, Renown renown, Places places,
    ClubCharters charters, ServerClock clock, ServerOptions options)
    : Feature, IClubServiceHandler<Session>
{
    private const int MostResults = 50, LongestText = 100;

    private static readonly TimeSpan UntilForgotten = TimeSpan.FromDays(30);

    private readonly Gathered<string, List<(Club Club, int Size, string PlainName, string Founder)>> known = new(options.Time);
    private readonly Gathered<string, List<(string ClubId, string Home)>> homes = new(options.Time);

    /// <summary>Friends look for it at once.</summary>
    public override void Start() => charters.Founded += _ => known.Clear();

    public GetClubsRes GetClubs(Session caller, GetClubsReq request)
    {
        var player = accounts.Get(caller.UserId);
        var all = Look(Known(), player);
        var reader = renown.CircleOf(player.Id);
        var passing = Offered(all.Where(one => Passes(one, request, player)), reader);
        var listed = request.FilterType switch
        {
            FilterType.BY_RANKING => InOrder(CoinsOfWeek()),
            FilterType.BY_MEMBER_COUNT => InOrder(one => one.Size),
            _ => Courting(all, player).Union(Recommended(passing, player)),
        };
        return new() { ResultList = [.. listed.Take(MostResults).Select(one => ItemOf(one, reader))] };

        IEnumerable<Candidate> InOrder(Func<Candidate, long> measure) =>
            request.OrderTypeAscending ? passing.OrderBy(measure) : passing.OrderByDescending(measure);

        Func<Candidate, long> CoinsOfWeek()
        {
            var coins = winnings.RecentStandings(Days.WeekOf(clock.Now)).ToDictionary();
            return one => coins.GetValueOrDefault(one.Club.Id);
        }
    }

    /// <summary>
    /// First the club of that name; else the earlier the text stands in a name, the earlier the club in the list. But founders take turns by their
    /// places: fifty clubs of one would hide all others with such a name.
    /// </summary>
    public SearchClubRes SearchClub(Session caller, SearchClubReq request)
    {
        var (player, text) = (accounts.Get(caller.UserId), request.TextToSearch ?? "");
        if (text.Length > LongestText) return new() { ResultList = [] };
        string wanted = PlainLetters.Of(text);
        // A name may also be made of signs alone.
        bool isPlain = wanted.Length > 0;
        if (!isPlain) wanted = Clubs.KeyOf(text);
        var found = Known()
            .Select(one => (One: one, At: (isPlain ? one.PlainName : Clubs.KeyOf(one.Club.Name)).IndexOf(wanted, StringComparison.Ordinal)))
            .Where(match => match.At >= 0).OrderBy(match => match.At)
            .ThenBy(match => isPlain ? match.One.PlainName.Length : match.One.Club.Name.Length)
            .GroupBy(match => match.One.Founder, match => match.One).SelectMany(own => own.Index()).OrderBy(one => one.Index);
        var reader = renown.CircleOf(player.Id);
        return new() { ResultList = Look(found.Take(MostResults).Select(one => one.Item), player).ConvertAll(one => ItemOf(one, reader)) };
    }

    private bool Passes(Candidate one, GetClubsReq filter, Account player) =>
        (string.IsNullOrEmpty(filter.CountryCode) || filter.CountryCode.Equals(one.Club.Country, StringComparison.OrdinalIgnoreCase))
        && (!filter.OnlyNotFull || one.Size < rules.MostMembers)
        && one.Club.RequiredLevel >= filter.MinRequiredLevel
        && (filter.IgnoreMemberAquireMethod || one.Club.Entry == filter.MemberAquireMethod)
        && (!filter.OnlyWithLowerMinLevelThanSender || one.Club.RequiredLevel <= player.Level);

    /// <summary>
    /// Here strangers read unasked what people call their clubs, and only addresses can't be had for nothing. So each place brings one: of those that
    /// he could join the first to which somebody came from there, unless that stands there already. Who is there himself sees all, and whoever knows
    /// their names finds them.
    /// </summary>
    private IEnumerable<Candidate> Offered(IEnumerable<Candidate> passing, Renown.Circle reader)
    {
        var open = passing.ToDictionary(one => one.Club.Id);
        string? own = places.Of(reader.UserId);
        var known = homes.Of(Shelf.House, () => clubs.HomesSince(clock.Now - UntilForgotten)).Where(pair => open.ContainsKey(pair.ClubId));
        HashSet<string> asked = [], offered = [], taken = [];
        foreach (var (clubId, home) in known.OrderBy(pair => open[pair.ClubId].Obstacle != AddUserStatus.SUCCESS))
        {
            if ((home != own && taken.Contains(home)) || !asked.Add(clubId) || !renown.IsSeen(reader, clubId)) continue;
            offered.Add(clubId);
            taken.Add(home);
        }
        return open.Values.Where(one => offered.Contains(one.Club.Id));
    }

    private static IEnumerable<Candidate> Recommended(IEnumerable<Candidate> candidates, Account player) => candidates
        .OrderBy(one => one.Obstacle != AddUserStatus.SUCCESS)
        .ThenBy(one => one.Club.Country != player.Country)
        .ThenByDescending(one => one.Size);

    /// <summary>The club that he has asked and those that have invited him, whatever the filter: they show nowhere else.</summary>
    private IEnumerable<Candidate> Courting(List<Candidate> all, Account player) =>
        clubs.InvitationsOf(player.Id).Select(invited => invited.ClubId).Prepend(clubs.RequestOf(player.Id))
            .SelectMany(clubId => all.Where(one => one.Club.Id == clubId));

    private List<(Club Club, int Size, string PlainName, string Founder)> Known() => known.Of(Shelf.House, () =>
    {
        var (sizes, founders) = (clubs.Sizes(), clubs.Founders());
        return clubs.All().ConvertAll(club => (club, sizes.GetValueOrDefault(club.Id), PlainLetters.Of(club.Name), founders[club.Id]));
    });

    private List<Candidate> Look(IEnumerable<(Club Club, int Size, string PlainName, string Founder)> some, Account player)
    {
        var closed = clubs.ClosedTo(player.Id);
        return
        [
            .. some.Select(one => new Candidate(
                clubs.FoundBy(player.Id, one.Club, one.Size), one.Size, clubs.Obstacle(one.Club, player, closed.Contains(one.Club.Id), one.Size))),
        ];
    }

    private GetSearchClubsResItem ItemOf(Candidate one, Renown.Circle reader) => new()
    {
        ClubInfo = introductions.InList(one.Club, reader), MembersCurrently = one.Size, MembersLimit = rules.MostMembers,
        MemberAquireMethod = one.Club.Entry,
        Status = one.Obstacle switch
        {
            AddUserStatus.FAIL_TARGET_BLACKLISTED => GetClubsResItemStatus.CANT_TRY_TO_JOIN_BLACKLISTED,
            AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS => GetClubsResItemStatus.CANT_TRY_TO_JOIN_REQUIREMENTS_NOT_MET,
            AddUserStatus.FAIL_CLUB_FULL => GetClubsResItemStatus.CANT_TRY_TO_JOIN_CLUB_FULL,
            _ => GetClubsResItemStatus.CAN_TRY_TO_JOIN,
        },
    };

    /// <param name="Obstacle">What keeps the player out.</param>
    private sealed record Candidate(Club Club, int Size, AddUserStatus Obstacle);
}
