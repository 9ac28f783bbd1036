using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>A club as it was stored when it was read. Its properties stand in the order of the table's columns.</summary>
/// <param name="OfficerPowers">The rank that all its officers have.</param>
public sealed record Club(
    string Id,
    string Name,
    long Emblem,
    string Country,
    int MinLevel,
    MemberAquireMethod Entry,
    string Description,
    ClubMemberRank OfficerPowers,
    int ClashRank = 1,
    int Shields = 0)
{
    public int RequiredLevel => Math.Max(MinLevel, ClubRights.OpeningLevel);

    public BasicClubInfo ToInfo() => new()
    {
        Id = Id, ClubName = Name, EmblemData = Emblem, CountryCode = Country, MinRequiredLevelToJoinOrRequestInv = MinLevel,
        MemberAquireMethod = Entry, Description = Description, ClubClashRank = ClashRank,
    };
}

public sealed record Member(string UserId, string ClubId, ClubMemberRank Rank, DateTime JoinedAt);

/// <param name="WeeklyCoins">What each player gets who has won for one of the week's best clubs, from the best club on.</param>
[DataFile("clubs.json")]
public sealed record ClubRules(int MostMembers, int MostBlocked, int FirstJoinCoins, int EmblemCharges, long[] WeeklyCoins) : IChecked
{
    public void Check(DataCheck check)
    {
        check.That(MostMembers > 1 && MostBlocked > 0, "the limits", "a club needs room");
        check.That(FirstJoinCoins > 0 && EmblemCharges >= 0, "amounts", "none can be below zero, and the gift can't be empty");
        check.That(WeeklyCoins is [> 0, > 0, > 0], nameof(WeeklyCoins), "three clubs get a prize");
    }
}
