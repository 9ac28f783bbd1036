/*
 * Founds clubs, edits their terms and closes them. Both founding and editing first test what the
 * client has sent, then pass the new record through Checked, which normalizes or refuses it, and
 * only then store it. Membership is left to ClubMembership, which admits the founder as leader and
 * dissolves a club with its last member. Bad input that has a status of its own is answered with
 * it; the rest throws a Refusal.
 */
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>Founding a club, changing its terms and closing it. What that costs comes with the client's report of charges.</summary>
public sealed class ClubCharters(
    Clubs clubs, ClubMembership membership, ClubViews views, Accounts accounts, AccountRules accountRules, Profiles profiles, Quotas quotas,
    Random luck)
    : Feature, IClubServiceHandler<Session>
{
    /// <summary>
    /// The name's and description's lengths are counted in runes, so a character outside the basic
    /// plane counts once, not twice.
    /// </summary>
    private const int ShortestName = 3, LongestDescription = 200, LastEmblem = byte.MaxValue;

    public event Action<Club>? Founded;

    public CreateClubRes CreateClub(Session caller, CreateClubReq request)
    {
        var wanted = request.BasicClubInfo ?? throw new Refusal("There is no club to found");
        if (accounts.Get(caller.UserId).Level < ClubRights.OpeningLevel) throw new Refusal("The player's level is too low for a club");
        string name = wanted.ClubName?.Trim() ?? "", description = wanted.Description?.Trim() ?? "";
        // The first test that fails decides the status. Name and description are judged as
        // trimmed, which is also how they are stored.
        var status = clubs.MemberOf(caller.UserId) is not null ? ClubCreateStatus.FAIL_CREATING_USER_ALREADY_IN_CLUB
            : name.EnumerateRunes().Count() < ShortestName || !profiles.IsAllowed(name) ? ClubCreateStatus.FAIL_INVALID_NAME
            : clubs.Named(name) is not null ? ClubCreateStatus.FAIL_CLUB_NAME_TAKEN
            : !IsAllowed(description) ? ClubCreateStatus.FAIL_INVALID_DESCRIPTION
            : !Account.IsCountry(wanted.CountryCode) ? ClubCreateStatus.FAIL_INVALID_COUNTRY
            : ClubCreateStatus.SUCCESS;
        if (status != ClubCreateStatus.SUCCESS) return new() { ClubCreateStatus = status };
        // The quota is used after the tests above, so an attempt that ends with a failure status
        // doesn't count against the player.
        quotas.Use(Limits.NewClubs, caller.UserId);

        // Checked can still throw here, before anything of the club is stored.
        var club = Checked(new Club(
            luck.NewId(), name, wanted.EmblemData, wanted.CountryCode!, wanted.MinRequiredLevelToJoinOrRequestInv,
            wanted.MemberAquireMethod,
            description, request.OfficerPowers));
        // The stored club keeps the founder's MinLevel; the copy with 0 is only handed to
        // TryAdmit. Its RequiredLevel is then OpeningLevel, which the founder has been tested for
        // above.
        clubs.Store(club);
        // A founder may ask more of others than he has himself.
        membership.TryAdmit(club with { MinLevel = 0 }, caller.UserId, ClubMemberRank.Leader);
        // Raised after the club is stored and the founder's admission has run, so that handlers
        // can look both up.
        Founded?.Invoke(club);
        return new() { ClubCreateStatus = ClubCreateStatus.SUCCESS, ClubId = club.Id };
    }

    public EditClubBasicInfoRes EditClubBasicInfo(Session caller, EditClubBasicInfoReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } member) return new() { Status = EditClubBasicInfoStatus.FAIL_NOT_IN_CLUB };
        if (member.Rank != ClubMemberRank.Leader) return new() { Status = EditClubBasicInfoStatus.FAIL_NO_PERMISSION };
        string description = request.Description?.Trim() ?? "";
        if (!IsAllowed(description)) return new() { Status = EditClubBasicInfoStatus.FAIL_INVALID_DESCRIPTION };
        if (!Account.IsCountry(request.CountryCode)) throw new Refusal("This is no country's code");

        // Starts from the stored club, so the name, clash rank and shields, which this request
        // doesn't change, are kept.
        var club = Checked(clubs.Get(member.ClubId) with
        {
            Emblem = request.EmblemData,
            Country = request.CountryCode,
            MinLevel = request.MinRequiredLevelToJoinOrRequestInv,
            Entry = request.MemberAquireMethod,
            Description = description,
            OfficerPowers = request.OfficerPowers,
        });
        clubs.Store(club);
        // All officers of a club share one rank, so a change of OfficerPowers must be written to
        // their member records too. Those who have the new rank already are passed over.
        var officers = clubs.MembersOf(club.Id).FindAll(other => other.Rank.IsOfficer() && other.Rank != club.OfficerPowers);
        foreach (var officer in officers) clubs.Store(officer with { Rank = club.OfficerPowers });
        views.TellMembers(club.Id, officers.ConvertAll(officer => officer.UserId));
        return new() { Status = EditClubBasicInfoStatus.SUCCESS };
    }

    public DisbandClubRes DisbandClub(Session caller, DisbandClubReq request)
    {
        if (clubs.MemberOf(caller.UserId) is not { } member) return new() { Status = DisbandClubStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        // No rank is asked for: a caller who passes this test is the only member.
        if (clubs.SizeOf(member.ClubId) > 1) return new() { Status = DisbandClubStatus.FAIL_CLUB_HAS_OTHER_MEMBERS };
        membership.Dissolve(member);
        return new() { Status = DisbandClubStatus.SUCCESS };
    }

    private bool IsAllowed(string description) =>
        description.EnumerateRunes().Count() <= LongestDescription && !profiles.HasBlockedWord(description);

    /// <summary>
    /// Emblems outside 0 to 255, undefined entry modes and ranks that aren't an officer's are
    /// refused, but a level out of range is moved to the nearest bound: -5 becomes 0. The country
    /// must not be null, which callers ensure with IsCountry.
    /// </summary>
    private Club Checked(Club club) =>
        club.Emblem is >= 0 and <= LastEmblem && Enum.IsDefined(club.Entry) && club.OfficerPowers.IsOfficer()
            ? club with { Country = club.Country.ToUpperInvariant(), MinLevel = Math.Clamp(club.MinLevel, 0, accountRules.HighestLevel) }
            : throw new Refusal("No club has such terms");
}
