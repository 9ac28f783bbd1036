using System.Text;
using System.Text.Json;
using DataMainServer;
using DataMainServer.ClubService;
using WireRecords;

namespace LocalServer;

/// <summary>The register of clubs: who belongs to which, who has asked, who is invited and who is kept out. It tells nobody.</summary>
[StoredAs("Clubs")]
public sealed class Clubs(Database db, ClubRules rules, Places places, Friendships friendships, ServerClock clock) : Feature
{
    /// <summary>Requests or invitations, of one club or for one player. A place has half, and a class asks its own club together.</summary>
    public const int MostWaiting = 2 * Places.LargestClass;

    /// <summary>In the whole town.</summary>
    private const int MostResidentsWaiting = 20;

    /// <summary>Whatever goes through all clubs, in a call or by the hour, takes no longer than with so many.</summary>
    public const int MostClubs = 500;

    /// <summary>
    /// Whoever comes with many accounts would fill the town's clubs, and nobody is sent away for somebody else. So of one place no more than a class
    /// come into all of them, the last seats of each are for places with few members there, and the very last for those of them who have really
    /// played.
    /// </summary>
    public const int LastSeats = 5;

    private const int SeatsOfRegulars = 2, ForgottenAtOnce = 10;

    /// <summary>Whoever joined before keeps his seat, and nobody else of his place from one: last year's class would else leave none to this year's.</summary>
    private static readonly TimeSpan New = TimeSpan.FromDays(30);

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
        "ALTER TABLE clubs ADD COLUMN founded_from TEXT",
        // Members' requests once ran out.
        "DELETE FROM errands WHERE kind = 'ClubDoors.Lapse'",
        """
        ALTER TABLE club_members ADD COLUMN origin TEXT;
        ALTER TABLE club_requests ADD COLUMN origin TEXT;
        ALTER TABLE club_invitations ADD COLUMN origin TEXT;
        """,
        """
        ALTER TABLE club_requests ADD COLUMN name TEXT;
        ALTER TABLE club_blacklist ADD COLUMN name TEXT;
        UPDATE club_blacklist SET name = (SELECT name FROM accounts WHERE id = user);
        """,
        // How the club took members when this one came.
        "ALTER TABLE club_members ADD COLUMN entry INTEGER; UPDATE club_members SET entry = (SELECT entry FROM clubs WHERE id = club)",
    ];

    /// <summary>SQLite itself knows the cases of Latin letters only.</summary>
    public static string KeyOf(string name) => name.Trim().Normalize(NormalizationForm.FormKC).ToUpperInvariant();

    /// <summary>Names were compared by their letters' case alone. Of older clubs with the same key, all but one keep what they had.</summary>
    public override void Start()
    {
        foreach (var (id, name, key) in db.All<(string Id, string Name, string Key)>($"SELECT id, name, name_key FROM clubs WHERE name <> ''"))
            if (PlainLetters.WholeAtAGlance(name) is var plain && plain != key) db.Run($"UPDATE OR IGNORE clubs SET name_key = {plain} WHERE id = {id}");
    }

    public Club? Find(string? clubId) =>
        db.One<Club>($"SELECT * FROM clubs WHERE id = {clubId} AND EXISTS (SELECT 1 FROM club_members WHERE club = {clubId})");

    /// <summary>Also one that is <see cref="Close">closed</see>.</summary>
    public Club? FindDebtor(string? clubId) => db.One<Club>($"SELECT * FROM clubs WHERE id = {clubId}");

    public Club Get(string clubId) => Find(clubId) ?? throw new Refusal("There is no such club");

    /// <summary>
    /// Or so nearly that whoever looks for it would find the other: fifty clubs once hid a class's with its own name, but for blanks and accents.
    /// </summary>
    public Club? Named(string name) =>
        db.One<Club>($"SELECT * FROM clubs WHERE name_key IN ({PlainLetters.WholeAtAGlance(name)}, {KeyOf(name)}) OR name = {name}");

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

    /// <summary>
    /// Those who could join a club, and wait for none. Clubs that never answer would keep all of them, so only the latest who have asked go on waiting.
    /// </summary>
    public List<Account> FreeResidents() => db.All<Account>($"""
        SELECT * FROM accounts WHERE is_resident AND level >= {ClubRights.OpeningLevel} AND NOT EXISTS (SELECT 1 FROM club_members WHERE user = id)
            AND id NOT IN (
                SELECT user FROM club_requests JOIN accounts ON id = user WHERE is_resident
                ORDER BY club_requests.rowid DESC LIMIT {MostResidentsWaiting})
        """);

    /// <summary>Of the clubs that a resident leads, those who came after so many others.</summary>
    public List<Account> SpareResidents(int needed) => db.All<Account>($"""
        SELECT * FROM accounts WHERE id IN (
            SELECT user FROM (
                SELECT user, row_number() OVER own AS number, max(rank) OVER own AS highest
                FROM accounts CROSS JOIN club_members ON user = id WHERE is_resident
                WINDOW own AS (PARTITION BY club ORDER BY rank = {ClubMemberRank.Leader} DESC, joined_at, user))
            WHERE highest = {ClubMemberRank.Leader} AND number > {needed})
        """);

    /// <summary>How many residents are in other clubs founded from where this one was, or wait there for an answer, but for those given up.</summary>
    public int ResidentsBeside(string clubId, List<Club> givenUp)
    {
        string uncounted = JsonSerializer.Serialize(givenUp.Select(club => club.Id).Append(clubId));
        return db.One<int>($"""
            SELECT count(*)
            FROM accounts LEFT JOIN club_members AS own ON own.user = accounts.id LEFT JOIN club_requests AS asked ON asked.user = accounts.id
                JOIN clubs ON clubs.id = ifnull(own.club, asked.club)
            WHERE is_resident AND clubs.id NOT IN (SELECT value FROM json_each({uncounted}))
                AND founded_from = (SELECT founded_from FROM clubs WHERE id = {clubId})
            """);
    }

    /// <summary>
    /// By club, only of people who have been here since then: the places from which they came into it, those first from which somebody came first.
    /// Clubs of residents, and those that have somebody from where no other club has anybody, are at home in themselves.
    /// </summary>
    public List<(string ClubId, string Home)> HomesSince(DateTime then)
    {
        List<(string ClubId, string Home)> pairs = [.. db.All<(string, string)>($"""
            SELECT club, iif(founded_from IS NULL, club, rtrim(ifnull(origin, user), {Places.WhoHavePlayed}))
            FROM club_members JOIN clubs ON clubs.id = club JOIN accounts ON accounts.id = user
            WHERE founded_from IS NULL OR (NOT is_resident AND last_seen_at > {then}) ORDER BY joined_at
            """).Distinct()];
        // There may be as many as members, and SQLite would take longer to count them than to find them.
        var alone = pairs.GroupBy(pair => pair.Home).Where(home => home.Count() == 1).Select(home => home.First().ClubId).ToHashSet();
        return [.. pairs.Select(pair => alone.Contains(pair.ClubId) ? (pair.ClubId, pair.ClubId) : pair).Distinct()];
    }

    /// <param name="origin">As the <see cref="Places"/> know it.</param>
    public void NoteFounding(string clubId, string? origin) => db.Run($"UPDATE clubs SET founded_from = {origin} WHERE id = {clubId}");

    /// <summary>By club, from where it was founded; those of the town stand for themselves.</summary>
    public Dictionary<string, string> Founders() => db.All<(string, string)>($"SELECT id, ifnull(founded_from, id) FROM clubs").ToDictionary();

    /// <summary>From where those clubs of people were founded in which somebody has been since then.</summary>
    public List<string?> OriginsSince(DateTime then) => db.All<string?>($"""
        SELECT founded_from FROM clubs WHERE founded_from IS NOT NULL AND EXISTS (
            SELECT 1 FROM club_members JOIN accounts ON accounts.id = user WHERE club = clubs.id AND NOT is_resident AND last_seen_at > {then})
        """);

    /// <summary>Residents have founded it and lead it. Its name is no person's.</summary>
    public bool IsOfTown(string clubId) =>
        db.Any($"SELECT 1 FROM clubs WHERE id = {clubId} AND founded_from IS NULL") && LeaderOf(clubId) is { IsResident: true };

    public Account? LeaderOf(string clubId) => db.One<Account>(
        $"SELECT accounts.* FROM club_members JOIN accounts ON id = user WHERE club = {clubId} AND rank = {ClubMemberRank.Leader}");

    public Member? MemberOf(string? userId) => db.One<Member>($"SELECT * FROM club_members WHERE user = {userId}");

    /// <summary>The longest-serving first.</summary>
    public List<Member> MembersOf(string clubId) =>
        db.All<Member>($"SELECT * FROM club_members WHERE club = {clubId} ORDER BY joined_at, rowid");

    /// <summary>All of his club, and he himself.</summary>
    public List<string> FellowsOf(string userId) =>
        db.All<string>($"SELECT user FROM club_members WHERE club = (SELECT club FROM club_members WHERE user = {userId})");

    /// <summary>First those whom the club has known by their present name for longest.</summary>
    public List<Member> MembersByName(string clubId) =>
        db.All<Member>($"SELECT * FROM club_members WHERE club = {clubId} ORDER BY rowid");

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

    /// <summary>With the names by which they have asked, as far as they are told.</summary>
    public List<(string UserId, string? Name)> AskersOf(string clubId)
    {
        var waiting = db.All<(string Id, string? Name, string? Origin)>(
            $"SELECT user, name, origin FROM club_requests WHERE club = {clubId} ORDER BY rowid");
        return Places.Told(waiting, asker => asker.Origin).ConvertAll(asker => (asker.Id, asker.Name));
    }

    public List<Invited> InvitationsBy(string clubId) =>
        db.All<Invited>($"SELECT * FROM club_invitations WHERE club = {clubId} ORDER BY rowid LIMIT {MostWaiting}");

    public List<Invited> InvitationsOf(string userId) => Places.Told(
        db.All<(string ClubId, string UserId, string InviterId, string? Origin)>(
            $"SELECT club, user, inviter, origin FROM club_invitations WHERE user = {userId} ORDER BY rowid"),
        invited => invited.Origin).ConvertAll(invited => new Invited(invited.ClubId, invited.UserId, invited.InviterId));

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
        : size >= rules.MostMembers || IsSeatKeptFrom(player.Id, club, rules.MostMembers - size) ? AddUserStatus.FAIL_CLUB_FULL
        : AddUserStatus.SUCCESS;

    public Club FoundBy(string userId, Club club) => FoundBy(userId, club, SizeOf(club.Id));

    /// <summary>An open club of people is one on request to whoever finds its seats kept for others: its leader may be waiting for him.</summary>
    public Club FoundBy(string userId, Club club, int size)
    {
        int free = rules.MostMembers - size;
        bool isKept = club.Entry == MemberAquireMethod.Join && free > 0 && !IsSmall(free)
            && LeaderOf(club.Id) is { IsResident: false, Id: var leaderId }
            && ((free == 1 && HasInvited(leaderId, club.Id)) || !HasRoomFor(userId, club.Id, leaderId, free)) && !IsExpected(userId, club.Id, leaderId);
        return isKept ? club with { Entry = MemberAquireMethod.RequestInvitation } : club;
    }

    /// <summary>There residents are most, and nobody need ask who leads it.</summary>
    private bool IsSmall(int free) => free > rules.MostMembers * 2 / 3;

    private bool IsSeatKeptFrom(string userId, Club club, int free)
    {
        if (IsSmall(free) || LeaderOf(club.Id) is not { IsResident: true }) return false;
        string? origin = places.OriginOf(userId);
        if (free > LastSeats) return CountInTown(userId, origin) >= Places.LargestClass;
        return origin is null || (free <= SeatsOfRegulars && !origin.EndsWith(Places.WhoHavePlayed)) || CountInTown(userId, origin) >= Places.Household;
    }

    /// <summary>By the leader, who may teach a whole class.</summary>
    private bool IsExpected(string userId, string clubId, string leaderId) =>
        (places.Of(userId) is { } place && place == places.Of(leaderId))
        || friendships.AreFriends(leaderId, userId) || IsVouchedFor(clubId, userId);

    /// <summary>Then the last seat is for his guests. Else the next stranger would have each that he clears for them.</summary>
    private bool HasInvited(string leaderId, string clubId) =>
        db.Any($"SELECT 1 FROM club_invitations WHERE club = {clubId} AND inviter = {leaderId}");

    /// <summary>
    /// One person with many accounts, at a few addresses, would fill each open club as soon as it is founded. So all newcomers from elsewhere together
    /// leave as many seats as they have: those whom the leader expects find half of them, and then each that he clears. So do those who have really
    /// played, but for the first of each address.
    /// </summary>
    private bool HasRoomFor(string userId, string clubId, string leaderId, int free)
    {
        if (places.OriginOf(userId) is not { } own) return true;
        var origins = db.All<string>($"SELECT origin FROM club_members WHERE club = {clubId} AND origin IS NOT NULL");
        if (HasPlayed(own) && !origins.Contains(own)) return true;
        string? home = places.Of(leaderId);
        var strangers = origins.FindAll(origin => origin != home && origin != home + Places.WhoHavePlayed);
        return strangers.Count - strangers.Where(HasPlayed).Distinct().Count() < free;

        static bool HasPlayed(string origin) => origin.EndsWith(Places.WhoHavePlayed);
    }

    private int CountInTown(string userId, string? origin) => db.One<int>($"""
        SELECT count(*)
        FROM accounts CROSS JOIN club_members AS leader ON leader.user = accounts.id CROSS JOIN club_members AS member USING (club)
        WHERE is_resident AND leader.rank = {ClubMemberRank.Leader} AND member.origin = {origin} AND member.user <> {userId}
            AND member.joined_at > {clock.Now - New}
        """);

    public void Store(Club c) => db.Run(
        $"""
        INSERT INTO clubs VALUES (
            {c.Id}, {c.Name}, {c.Emblem}, {c.Country}, {c.MinLevel}, {c.Entry}, {c.Description}, {c.OfficerPowers}, {c.ClashRank},
            {c.Shields}, {PlainLetters.WholeAtAGlance(c.Name)}, NULL)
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
        db.Run($"UPDATE clubs SET name = '', description = '', founded_from = NULL, name_key = {" " + clubId} WHERE id = {clubId}");
        ForgetClosed();
    }

    /// <summary>A few of those that owe nothing any more.</summary>
    /// <returns>Whether there were any.</returns>
    public bool ForgetClosed() => db.Run($"""
        DELETE FROM clubs WHERE id IN (
            SELECT id FROM clubs
            WHERE NOT EXISTS (SELECT 1 FROM club_members WHERE club = clubs.id) AND NOT EXISTS (SELECT 1 FROM club_winnings WHERE club = clubs.id)
                AND NOT EXISTS (SELECT 1 FROM clash_scores WHERE club = clubs.id)
            LIMIT {ForgottenAtOnce})
        """) > 0;

    public void Store(Member m) => db.Run($"""
        INSERT INTO club_members
        SELECT {m.UserId}, id, {m.Rank}, {m.JoinedAt}, {m.Origin}, entry FROM clubs WHERE id = {m.ClubId}
        ON CONFLICT DO UPDATE SET rank = excluded.rank
        """);

    public override void AccountChanged(Account before, Account after)
    {
        if (PlainLetters.LettersOf(before.Name) != PlainLetters.LettersOf(after.Name))
            db.Run($"INSERT OR REPLACE INTO club_members SELECT * FROM club_members WHERE user = {after.Id}");
    }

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
