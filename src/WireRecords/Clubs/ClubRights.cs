namespace DataMainServer.ClubService;

/// <summary>What a rank in a club allows. The client offers by it, and the server checks by it.</summary>
public static class ClubRights
{
    /// <summary>From this level on a player may join or found a club.</summary>
    public const int OpeningLevel = 6;

    /// <summary>As a member's <see cref="ClubMember.LastOnlineTimeTicks"/>.</summary>
    public const long OnlineNow = long.MaxValue;

    public static bool IsOfficer(this ClubMemberRank rank) => rank is >= ClubMemberRank.Officer and < ClubMemberRank.Leader;

    /// <summary>Officers and the leader: they announce, and look after the blacklist.</summary>
    public static bool HoldsOffice(this ClubMemberRank rank) => rank.IsOfficer() || rank == ClubMemberRank.Leader;

    public static bool HandlesRequests(this ClubMemberRank rank) =>
        rank is ClubMemberRank.Officer_Invites or ClubMemberRank.Officer_InvitesExpels or ClubMemberRank.Leader;

    public static bool Expels(this ClubMemberRank rank) =>
        rank is ClubMemberRank.Officer_Expels or ClubMemberRank.Officer_InvitesExpels or ClubMemberRank.Leader;

    /// <param name="author">Null for one who is no longer a member.</param>
    public static bool DeletesMessagesOf(this ClubMemberRank rank, ClubMemberRank? author) =>
        rank == ClubMemberRank.Leader || (rank.IsOfficer() && author is null or ClubMemberRank.NormalMember);

    public static ClubMemberRank OfficerWho(bool invites, bool expels) => (invites, expels) switch
    {
        (true, true) => ClubMemberRank.Officer_InvitesExpels,
        (true, false) => ClubMemberRank.Officer_Invites,
        (false, true) => ClubMemberRank.Officer_Expels,
        _ => ClubMemberRank.Officer,
    };

    public static int RequiredLevel(this BasicClubInfo club) => Math.Max(club.MinRequiredLevelToJoinOrRequestInv, OpeningLevel);
}
