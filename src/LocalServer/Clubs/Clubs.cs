using System.Text;
using System.Text.Json;
using DataMainServer;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>Stores the clubs: who belongs to which, who has asked, who is invited, and who is on a blacklist. It sends no pushes.</summary>
[StoredAs("Clubs")]
public sealed class Clubs(Database db, ClubRules rules) : Feature
{
    /// <summary>The most requests, and the most invitations, that wait at one club, and the most invitations for one player.</summary>
    public const int MostWaiting = 100;

    public override string[] Schema =>
    [
        """
        CREATE TABLE clubs (
            id TEXT PRIMARY KEY, name TEXT NOT NULL, emblem INTEGER NOT NULL, country TEXT NOT NULL, min_level INTEGER NOT NULL,
            entry INTEGER NOT NULL, description TEXT NOT NULL, officer_powers INTEGER NOT NULL, clash_rank INTEGER NOT NULL,
            shields INTEGER NOT NULL, name_key TEXT NOT NULL UNIQUE);
        CREATE TABLE club_members (
            user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, club TEXT NOT NULL REFERENCES clubs ON DELETE CASCADE,
            rank INTEGER NOT NULL, joined_at INTEGER NOT NULL);
        CREATE INDEX club_members_by_club ON club_members (club);
        CREATE TABLE club_requests (
            user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, club TEXT NOT NULL REFERENCES clubs ON DELETE CASCADE);
        CREATE TABLE club_invitations (
            club TEXT NOT NULL REFERENCES clubs ON DELETE CASCADE, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            inviter TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, PRIMARY KEY (club, user));
        CREATE TABLE club_blacklist (
            club TEXT NOT NULL REFERENCES clubs ON DELETE CASCADE, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            PRIMARY KEY (club, user));
        CREATE TABLE club_trophies (club TEXT NOT NULL REFERENCES clubs ON DELETE CASCADE, trophy TEXT NOT NULL);
        """,
        .. Obsolete.Steps(5),
        // Earlier builds kept clubs without members for a while.
        "DELETE FROM clubs WHERE id NOT IN (SELECT club FROM club_members)",
    ];

    /// <summary>The form in which names are compared: two clubs can't have the same. SQLite itself ignores the case of Latin letters only.</summary>
    public static string KeyOf(string name) => name.Trim().Normalize(NormalizationForm.FormKC).ToUpperInvariant();

    /// <summary>Renews the keys that earlier builds have stored, which compared names differently.</summary>
    public override void Start()
    {
        foreach (var (id, name, key) in db.All<(string Id, string Name, string Key)>($"SELECT id, name, name_key FROM clubs"))
            if (KeyOf(name) != key) db.Run($"UPDATE OR IGNORE clubs SET name_key = {KeyOf(name)} WHERE id = {id}");
    }

    public Club? Find(string? clubId) => db.One<Club>($"SELECT * FROM clubs WHERE id = {clubId}");

    public Club Get(string clubId) => Find(clubId) ?? throw new Refusal("There is no such club");

    public Club? Named(string name) => db.One<Club>($"SELECT * FROM clubs WHERE name_key = {KeyOf(name)}");

    public Club? Of(string userId) => db.One<Club>($"SELECT clubs.* FROM club_members JOIN clubs ON id = club WHERE user = {userId}");

    /// <summary>The oldest first.</summary>
    public List<Club> All() => db.All<Club>($"SELECT * FROM clubs ORDER BY rowid");

    /// <summary>The clubs that have a resident among their members.</summary>
    public List<Club> OfResidents() => db.All<Club>($"""
        SELECT * FROM clubs
        WHERE id IN (SELECT club FROM accounts CROSS JOIN club_members ON user = accounts.id WHERE is_resident) ORDER BY rowid
        """);

    /// <summary>The residents who could join a club, are in none, and have asked none.</summary>
    public List<Account> FreeResidents() => db.All<Account>($"""
        SELECT * FROM accounts WHERE is_resident AND level >= {ClubRights.OpeningLevel}
            AND id NOT IN (SELECT user FROM club_members) AND id NOT IN (SELECT user FROM club_requests)
        """);

    public Account? LeaderOf(string clubId) => db.One<Account>(
        $"SELECT accounts.* FROM club_members JOIN accounts ON id = user WHERE club = {clubId} AND rank = {ClubMemberRank.Leader}");

    public Member? MemberOf(string? userId) => db.One<Member>($"SELECT * FROM club_members WHERE user = {userId}");

    /// <summary>The longest-serving first.</summary>
    public List<Member> MembersOf(string clubId) =>
        db.All<Member>($"SELECT * FROM club_members WHERE club = {clubId} ORDER BY joined_at, rowid");

    /// <summary>The members who are people, not residents.</summary>
    public List<string> PeopleOf(string clubId) =>
        db.All<string>($"SELECT user FROM club_members JOIN accounts ON id = user WHERE club = {clubId} AND NOT is_resident");

    public List<Account> ResidentsOf(string clubId) =>
        db.All<Account>($"SELECT accounts.* FROM club_members JOIN accounts ON id = user WHERE club = {clubId} AND is_resident");

    public int SizeOf(string clubId) => db.One<int>($"SELECT count(*) FROM club_members WHERE club = {clubId}");

    public Dictionary<string, int> Sizes() => db.All<(string, int)>($"SELECT club, count(*) FROM club_members GROUP BY club").ToDictionary();

    /// <summary>The club that this player has asked.</summary>
    public string? RequestOf(string? userId) => db.One<string>($"SELECT club FROM club_requests WHERE user = {userId}");

    public List<string> RequestsTo(string clubId) =>
        db.All<string>($"SELECT user FROM club_requests WHERE club = {clubId} ORDER BY rowid");

    public List<Invited> InvitationsBy(string clubId) =>
        db.All<Invited>($"SELECT * FROM club_invitations WHERE club = {clubId} ORDER BY rowid");

    public List<Invited> InvitationsOf(string userId) =>
        db.All<Invited>($"SELECT * FROM club_invitations WHERE user = {userId} ORDER BY rowid");

    public Invited? InvitationOf(string clubId, string? userId) => InvitationsBy(clubId).Find(invited => invited.UserId == userId);

    /// <summary>Whether this player has an invitation by a member who may accept requests: it counts as an accepted one.</summary>
    public bool IsVouchedFor(string clubId, string userId) =>
        MemberOf(InvitationOf(clubId, userId)?.InviterId) is { } inviter && inviter.ClubId == clubId && inviter.Rank.HandlesRequests();

    public List<string> BlacklistOf(string clubId) =>
        db.All<string>($"SELECT user FROM club_blacklist WHERE club = {clubId} ORDER BY rowid");

    /// <summary>The clubs that have this player on their blacklist, and those whose leader has blocked him.</summary>
    public HashSet<string> ClosedTo(string userId) => [.. db.All<string>($"""
        SELECT club FROM club_blacklist WHERE user = {userId}
        UNION SELECT club FROM club_members CROSS JOIN blocks USING (user) WHERE blocked = {userId} AND rank = {ClubMemberRank.Leader}
        """)];

    public List<string> TrophiesOf(string clubId) =>
        db.All<string>($"SELECT trophy FROM club_trophies WHERE club = {clubId} ORDER BY rowid");

    public void GiveTrophy(string clubId, string trophy) => db.Run($"INSERT INTO club_trophies VALUES ({clubId}, {trophy})");

    /// <summary>The reason why this player can't join the club; SUCCESS if there is none.</summary>
    public AddUserStatus Obstacle(Club club, Account player) =>
        Obstacle(club, player, ClosedTo(player.Id).Contains(club.Id), SizeOf(club.Id));

    public AddUserStatus Obstacle(Club club, Account player, bool isClosed, int size) =>
        isClosed ? AddUserStatus.FAIL_TARGET_BLACKLISTED
        : player.Level < club.RequiredLevel ? AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS
        : size >= rules.MostMembers ? AddUserStatus.FAIL_CLUB_FULL
        : AddUserStatus.SUCCESS;

    public void Store(Club c) => db.Run(
        $"""
        INSERT INTO clubs VALUES (
            {c.Id}, {c.Name}, {c.Emblem}, {c.Country}, {c.MinLevel}, {c.Entry}, {c.Description}, {c.OfficerPowers}, {c.ClashRank},
            {c.Shields}, {KeyOf(c.Name)})
        ON CONFLICT (id) DO UPDATE SET
            emblem = excluded.emblem, country = excluded.country, min_level = excluded.min_level, entry = excluded.entry,
            description = excluded.description, officer_powers = excluded.officer_powers, clash_rank = excluded.clash_rank,
            shields = excluded.shields
        """);

    public void Store(Member m) => db.Run(
        $"INSERT INTO club_members VALUES ({m.UserId}, {m.ClubId}, {m.Rank}, {m.JoinedAt}) ON CONFLICT DO UPDATE SET rank = excluded.rank");

    public override void Describe(List<(Account Account, UserRep Rep)> players)
    {
        var badges = db.All<Badge>($"""
            SELECT user, clubs.id, name, emblem, country, rank
            FROM json_each({JsonSerializer.Serialize(players.Select(player => player.Account.Id).Distinct())})
                CROSS JOIN club_members ON user = value CROSS JOIN clubs ON clubs.id = club
            """).ToDictionary(badge => badge.UserId);
        foreach (var (account, rep) in players)
        {
            if (badges.GetValueOrDefault(account.Id) is not { } badge) continue;
            rep.BasicClubInfo = new BasicUserClubInfoRep
            {
                Id = badge.ClubId, ClubName = badge.Name, EmblemData = badge.Emblem, CountryCode = badge.Country, ClubRank = (sbyte)badge.Rank,
            };
        }
    }

    public sealed record Invited(string ClubId, string UserId, string InviterId);

    private sealed record Badge(string UserId, string ClubId, string Name, long Emblem, string Country, ClubMemberRank Rank);
}
