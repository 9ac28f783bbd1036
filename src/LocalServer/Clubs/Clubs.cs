using System.Text;
using System.Text.Json;
using DataMainServer;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>The register of clubs: who belongs to which, who has asked, who is invited and who is kept out. It tells nobody.</summary>
[StoredAs("Clubs")]
public sealed class Clubs(Database db, ClubRules rules) : Feature
{
    /// <summary>Requests or invitations, of one club or for one player.</summary>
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
    ];

    /// <summary>Two names are the same when their keys are. SQLite itself knows the cases of Latin letters only.</summary>
    public static string KeyOf(string name) => name.Trim().Normalize(NormalizationForm.FormKC).ToUpperInvariant();

    /// <summary>Earlier builds compared names by other keys.</summary>
    public override void Start()
    {
        foreach (var (id, name, key) in db.All<(string Id, string Name, string Key)>($"SELECT id, name, name_key FROM clubs WHERE name <> ''"))
            if (KeyOf(name) != key) db.Run($"UPDATE OR IGNORE clubs SET name_key = {KeyOf(name)} WHERE id = {id}");
    }

    public Club? Find(string? clubId) =>
        db.One<Club>($"SELECT * FROM clubs WHERE id = {clubId} AND EXISTS (SELECT 1 FROM club_members WHERE club = {clubId})");

    /// <summary>Also one that is <see cref="Close">closed</see>.</summary>
    public Club? FindDebtor(string? clubId) => db.One<Club>($"SELECT * FROM clubs WHERE id = {clubId}");

    public Club Get(string clubId) => Find(clubId) ?? throw new Refusal("There is no such club");

    public Club? Named(string name) => db.One<Club>($"SELECT * FROM clubs WHERE name_key = {KeyOf(name)}");

    public Club? Of(string userId) => db.One<Club>($"SELECT clubs.* FROM club_members JOIN clubs ON id = club WHERE user = {userId}");

    /// <summary>The oldest first.</summary>
    public List<Club> All() => db.All<Club>($"SELECT * FROM clubs WHERE id IN (SELECT club FROM club_members) ORDER BY rowid");

    /// <summary>The ids of all, also of those that are <see cref="Close">closed</see>. The best in the clash first.</summary>
    public List<string> Debtors() => db.All<string>($"SELECT id FROM clubs ORDER BY clash_rank DESC, rowid");

    /// <summary>Those with a resident in them. Of these there are few, however many are founded.</summary>
    public List<Club> OfResidents() => db.All<Club>($"""
        SELECT * FROM clubs
        WHERE id IN (SELECT club FROM accounts CROSS JOIN club_members ON user = accounts.id WHERE is_resident) ORDER BY rowid
        """);

    /// <summary>Those who could join a club, and wait for none.</summary>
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

    /// <summary>The members who are no residents.</summary>
    public List<string> PeopleOf(string clubId) =>
        db.All<string>($"SELECT user FROM club_members JOIN accounts ON id = user WHERE club = {clubId} AND NOT is_resident");

    /// <summary>
    /// The people whom this club owes a prize for what they have done for it, wherever they are now: who was sent away in the last minute has his, too.
    /// Thousands may come for one game, and go: they stand behind those who have done more.
    /// </summary>
    /// <param name="help">How much each has done.</param>
    /// <param name="hasHis">Whether another club has given it to him: nobody has those of several.</param>
    public List<string> OwedBy<T>(string clubId, Dictionary<string, T> help, Predicate<string> hasHis) =>
    [
        .. db.All<string>($"""
            SELECT accounts.id
            FROM json_each({JsonSerializer.Serialize(help)}) AS help JOIN accounts ON accounts.id = help.key LEFT JOIN club_members ON user = help.key
            WHERE NOT is_resident ORDER BY club IS {clubId} DESC, help.value DESC
            """).Where(userId => !hasHis(userId)).Take(2 * rules.MostMembers),
    ];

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

    /// <summary>He is invited by one who could accept his request today.</summary>
    public bool IsVouchedFor(string clubId, string userId) =>
        MemberOf(InvitationOf(clubId, userId)?.InviterId) is { } inviter && inviter.ClubId == clubId && inviter.Rank.HandlesRequests();

    public List<string> BlacklistOf(string clubId) =>
        db.All<string>($"SELECT user FROM club_blacklist WHERE club = {clubId} ORDER BY rowid");

    /// <summary>The clubs that keep him out, or whose leader has blocked him. There are fewer leaders than may have blocked somebody.</summary>
    public HashSet<string> ClosedTo(string userId) => [.. db.All<string>($"""
        SELECT club FROM club_blacklist WHERE user = {userId}
        UNION SELECT club FROM club_members CROSS JOIN blocks USING (user) WHERE blocked = {userId} AND rank = {ClubMemberRank.Leader}
        """)];

    public List<string> TrophiesOf(string clubId) =>
        db.All<string>($"SELECT trophy FROM club_trophies WHERE club = {clubId} ORDER BY rowid");

    public void GiveTrophy(string clubId, string trophy) => db.Run($"INSERT INTO club_trophies VALUES ({clubId}, {trophy})");

    /// <summary>What keeps this player out of the club, however he comes; SUCCESS when nothing does.</summary>
    public AddUserStatus Obstacle(Club club, Account player) =>
        Obstacle(club, player, IsClosedTo(club.Id, player.Id), SizeOf(club.Id));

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

    /// <summary>
    /// Nobody is in it any more, sees it or waits for it, and its name is free. But its leader takes no prize from those who have played for it: until
    /// all are given, its books stay.
    /// </summary>
    public void Close(string clubId)
    {
        db.Run($"DELETE FROM club_members WHERE club = {clubId}");
        db.Run($"DELETE FROM club_requests WHERE club = {clubId}");
        db.Run($"DELETE FROM club_invitations WHERE club = {clubId}");
        db.Run($"DELETE FROM club_blacklist WHERE club = {clubId}");
        db.Run($"DELETE FROM club_messages WHERE club = {clubId}");
        // No name has a key that begins with a blank.
        db.Run($"UPDATE clubs SET name = '', description = '', name_key = {" " + clubId} WHERE id = {clubId}");
        ForgetClosed();
    }

    /// <summary>Those that owe nothing any more.</summary>
    public void ForgetClosed() => db.Run($"""
        DELETE FROM clubs
        WHERE NOT EXISTS (SELECT 1 FROM club_members WHERE club = clubs.id) AND NOT EXISTS (SELECT 1 FROM club_winnings WHERE club = clubs.id)
            AND NOT EXISTS (SELECT 1 FROM clash_scores WHERE club = clubs.id)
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

    /// <summary>It keeps him out, or its leader has blocked him, who may have been blocked by thousands.</summary>
    private bool IsClosedTo(string clubId, string userId) => db.Any($"""
        SELECT 1 FROM club_blacklist WHERE club = {clubId} AND user = {userId}
        UNION ALL SELECT 1 FROM club_members CROSS JOIN blocks USING (user) WHERE club = {clubId} AND rank = {ClubMemberRank.Leader} AND blocked = {userId}
        """);

    public sealed record Invited(string ClubId, string UserId, string InviterId);

    private sealed record Badge(string UserId, string ClubId, string Name, long Emblem, string Country, ClubMemberRank Rank);
}
