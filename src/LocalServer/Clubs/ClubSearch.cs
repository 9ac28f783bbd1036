using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>Lists of clubs to choose from: recommended, filtered, or found by name.</summary>
public sealed class ClubSearch(
    Clubs clubs, ClubRules rules, ClubWinnings winnings, ClubIntroductions introductions, Accounts accounts, ServerClock clock)
    : Feature, IClubServiceHandler<Session>
{
    private const int MostResults = 50;

    [Costs(Price.Much)]
    public GetClubsRes GetClubs(Session caller, GetClubsReq request)
    {
        var player = accounts.Get(caller.UserId);
        var all = clubs.All().ConvertAll(club => ItemOf(club, player));
        var passing = all.Where(item => Passes(item, request, player));
        var coins = winnings.Standings(Days.WeekOf(clock.Now)).ToDictionary();
        var listed = request.FilterType switch
        {
            FilterType.BY_RANKING => InOrder(item => coins.GetValueOrDefault(item.ClubInfo!.Id!)),
            FilterType.BY_MEMBER_COUNT => InOrder(item => item.MembersCurrently),
            _ => Courting(all, player).Union(Recommended(passing, player)),
        };
        return new() { ResultList = [.. listed.Take(MostResults)] };

        IEnumerable<GetSearchClubsResItem> InOrder(Func<GetSearchClubsResItem, long> measure) =>
            request.OrderTypeAscending ? passing.OrderBy(measure) : passing.OrderByDescending(measure);
    }

    /// <summary>The earlier the text stands in a name, the earlier the club in the list.</summary>
    [Costs(Price.Much)]
    public SearchClubRes SearchClub(Session caller, SearchClubReq request)
    {
        var (player, text) = (accounts.Get(caller.UserId), request.TextToSearch ?? "");
        // A name may also be made of signs alone.
        Func<string, string> form = PlainLetters.Of(text).Length > 0 ? PlainLetters.Of : Clubs.KeyOf;
        var found = clubs.All().Select(club => (Club: club, At: form(club.Name).IndexOf(form(text), StringComparison.Ordinal)))
            .Where(match => match.At >= 0).OrderBy(match => match.At).ThenBy(match => match.Club.Name.Length);
        return new() { ResultList = [.. found.Take(MostResults).Select(match => ItemOf(match.Club, player))] };
    }

    private static bool Passes(GetSearchClubsResItem item, GetClubsReq filter, Account player) =>
        (string.IsNullOrEmpty(filter.CountryCode)
            || filter.CountryCode.Equals(item.ClubInfo!.CountryCode, StringComparison.OrdinalIgnoreCase))
        && (!filter.OnlyNotFull || item.MembersCurrently < item.MembersLimit)
        && item.ClubInfo!.RequiredLevel() >= filter.MinRequiredLevel
        && (filter.IgnoreMemberAquireMethod || item.MemberAquireMethod == filter.MemberAquireMethod)
        && (!filter.OnlyWithLowerMinLevelThanSender || item.ClubInfo!.RequiredLevel() <= player.Level);

    private static IEnumerable<GetSearchClubsResItem> Recommended(IEnumerable<GetSearchClubsResItem> items, Account player) => items
        .OrderBy(item => item.Status != GetClubsResItemStatus.CAN_TRY_TO_JOIN)
        .ThenBy(item => item.ClubInfo!.CountryCode != player.Country)
        .ThenByDescending(item => item.MembersCurrently);

    /// <summary>The club that he has asked and those that have invited him, whatever the filter: they show nowhere else.</summary>
    private IEnumerable<GetSearchClubsResItem> Courting(List<GetSearchClubsResItem> all, Account player) =>
        clubs.InvitationsOf(player.Id).Select(invited => invited.ClubId).Prepend(clubs.RequestOf(player.Id))
            .SelectMany(clubId => all.Where(item => item.ClubInfo!.Id == clubId));

    private GetSearchClubsResItem ItemOf(Club club, Account player) => new()
    {
        ClubInfo = introductions.Of(club, player.Id), MembersCurrently = clubs.SizeOf(club.Id), MembersLimit = rules.MostMembers,
        MemberAquireMethod = club.Entry,
        Status = clubs.Obstacle(club, player) switch
        {
            AddUserStatus.FAIL_TARGET_BLACKLISTED => GetClubsResItemStatus.CANT_TRY_TO_JOIN_BLACKLISTED,
            AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS => GetClubsResItemStatus.CANT_TRY_TO_JOIN_REQUIREMENTS_NOT_MET,
            AddUserStatus.FAIL_CLUB_FULL => GetClubsResItemStatus.CANT_TRY_TO_JOIN_CLUB_FULL,
            _ => GetClubsResItemStatus.CAN_TRY_TO_JOIN,
        },
    };
}
