using System.Text.Json;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// The lines of every club's chat: what members say, and what the server notes of their comings and goings. The oldest of whoever has most
/// make room for new ones. Nobody sees those of players whom he shuns. Who is no member can't speak there by a new name or face, and whom the club
/// has blocked by none.
/// </summary>
[StoredAs("ClubChatLog")]
public sealed class ClubChatLog(
    Database db, Clubs clubs, Accounts accounts, Places places, Shelf<PlayRecord> records, Friendships friendships, Sessions sessions,
    Timers timers, ServerClock clock, Random luck) : Feature
{
    /// <summary>About people who are no members: a quarter of a page.</summary>
    private const int MostNotesOfOthers = 10;

    /// <summary>So many newcomers of one place who ask, come or go are noted at once, and then one after each pause.</summary>
    private const int MostNoted = 10;

    /// <summary>Beyond them a tenth goes, so that the choice needn't be made for each line.</summary>
    private const int MostLines = 550, MostBytes = 500_000;

    /// <summary>By then a page has seen all lines. Whoever wants only the latest has that or the one before, or none.</summary>
    private const int MostLooks = 15;

    private static readonly TimeSpan Pause = TimeSpan.FromMinutes(10);

    private readonly Burdens<(string ClubId, string Who)> noted = new(clock, db);

    public override string[] Schema =>
    [
        """
        CREATE TABLE club_messages (
            club TEXT NOT NULL REFERENCES clubs ON DELETE CASCADE, id TEXT NOT NULL,
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, stamp INTEGER NOT NULL, record BLOB NOT NULL, PRIMARY KEY (club, id));
        CREATE INDEX club_messages_by_stamp ON club_messages (club, stamp);
        CREATE INDEX club_messages_by_user ON club_messages (user);
        """,
        """
        ALTER TABLE club_messages ADD COLUMN name TEXT;
        UPDATE club_messages SET name = (SELECT name FROM accounts WHERE id = user);
        """,
    ];

    /// <summary>
    /// A line of the server's own about this player. The change that it tells of must have been pushed before. Of each kind only his newest
    /// stays: earlier requests would all offer to answer it. Strangers can write in their names, so not each who asks, comes or goes has a
    /// line: the lists of members and requests have them all.
    /// </summary>
    /// <param name="name">By which he has asked.</param>
    public void Note(string clubId, MessageType type, string userId, string? name = null)
    {
        DropNotes(clubId, type, userId);
        if (type is MessageType.REQUEST_TO_JOIN or MessageType.USER_JOINED or MessageType.USER_LEFT)
        {
            var who = (clubId, CountedAs(clubId, userId));
            if (noted.Of(who) > Pause * (MostNoted - 1)) return;
            noted.Add(who, Pause);
        }
        Add(clubId, new() { Id = luck.NewId(), Type = type, UserId = userId }, name);
        if (!IsMember(clubId, userId)) DropSurplusNotes(clubId);
    }

    /// <summary>It is no longer so.</summary>
    public void DropNotes(string clubId, MessageType type, string userId) =>
        Drop(clubId, LinesOf(clubId, userId).Where(line => line.Type == type));

    /// <param name="at">Now, unless it is a line of the club's past.</param>
    public void Say(string clubId, string userId, string text, DateTime? at = null) =>
        Add(clubId, new() { Id = luck.NewId(), Type = MessageType.NORMAL, UserId = userId, Text = text, SendTimestamp = at?.Ticks ?? 0 });

    /// <summary>Stamps, stores and pushes it; false when the club has a line of this id already.</summary>
    public bool Add(string clubId, MessageData line, string? name = null)
    {
        if (line.SendTimestamp == 0) line.SendTimestamp = clock.Stamp();
        line.MediaAttachmentsJson ??= [];
        if (db.Run($"""
            INSERT OR IGNORE INTO club_messages
            VALUES ({clubId}, {line.Id}, {line.UserId}, {line.SendTimestamp}, {line}, {name ?? accounts.Get(line.UserId!).Name})
            """) == 0) return false;
        DropSurplus(clubId);
        Push(clubId, line);
        return true;
    }

    /// <summary>
    /// What he has said stays in its place without its content; of one who is gone only the newest, or he could leave whole pages of nothing. The
    /// server's notes about him stay whole. Many lines for many members take a while to tell, so moves go between.
    /// </summary>
    public void DeleteWordsOf(string clubId, string userId)
    {
        var said = LinesOf(clubId, userId).FindAll(static line => line.Type is MessageType.NORMAL or MessageType.ANNOUCEMENT);
        if (!IsMember(clubId, userId)) Drop(clubId, said.Skip(1));
        foreach (var line in said.Where(static line => !line.MessageDeleted))
        {
            (line.Text, line.MediaAttachmentsJson, line.MessageDeleted) = (null, [], true);
            db.Run($"UPDATE club_messages SET record = {line} WHERE club = {clubId} AND id = {line.Id}");
            timers.After(TimeSpan.Zero, () => Push(clubId, line));
        }
    }

    /// <summary>
    /// The newest first. Of their authors only those are looked at who stand there: a program's accounts write hundreds of lines, and there are many
    /// readers.
    /// </summary>
    public List<MessageDataWithUserRep> Page(string clubId, string? readerId, int count, long before = long.MaxValue)
    {
        HashSet<string> heard = [], shunned = [];
        for (int looks = 0; ; looks++)
        {
            var page = db.All<(MessageData Line, string Name, bool IsMember)>($"""
                SELECT
                    record, iif(user IN (SELECT user FROM club_blacklist WHERE club = {clubId}), {Renown.AnyGuest}, name),
                    user IN (SELECT user FROM club_members WHERE club = {clubId})
                FROM club_messages
                WHERE club = {clubId} AND stamp < {before} AND user NOT IN (SELECT value FROM json_each({JsonSerializer.Serialize(shunned)}))
                ORDER BY stamp DESC LIMIT {count}
                """);
            int unheard = shunned.Count;
            foreach (string author in page.Select(static said => said.Line.UserId!).Where(author => readerId is not null && heard.Add(author)))
                if (friendships.Shuns(readerId!, author, isFellow: true)) shunned.Add(author);
            if (shunned.Count > unheard && looks < Math.Min(count, MostLooks)) continue;
            return page.FindAll(said => !shunned.Contains(said.Line.UserId!)).ConvertAll(said => WithAuthor(said.Line, said.IsMember, said.Name));
        }
    }

    /// <summary>
    /// Whoever likes can join with many accounts, so it isn't accounts that share the room. But those who count as one share their part: each member,
    /// and all who are gone together.
    /// </summary>
    private void DropSurplus(string clubId)
    {
        if (db.One<(int Lines, long Bytes)>($"SELECT count(*), sum(length(record)) FROM club_messages WHERE club = {clubId}")
            is { Lines: <= MostLines, Bytes: <= MostBytes }) return;
        var authors = db.All<string>($"SELECT DISTINCT user FROM club_messages WHERE club = {clubId}")
            .ToDictionary(userId => userId, userId => CountedAs(clubId, userId));
        db.Run($"""
            WITH
                lines AS (
                    SELECT club_messages.id, stamp, length(record) AS bytes, value AS author,
                        iif(user IN (SELECT user FROM club_members WHERE club = {clubId}), user, NULL) AS member
                    FROM json_each({JsonSerializer.Serialize(authors)}) JOIN club_messages ON user = key WHERE club = {clubId}),
                counted AS (
                    SELECT id, stamp, bytes, author, max(row_number() OVER own * {MostBytes / MostLines}, sum(bytes) OVER own) AS part
                    FROM lines WINDOW own AS (PARTITION BY author, member ORDER BY stamp DESC)),
                shared AS (
                    SELECT id, stamp, bytes, max(row_number() OVER own * {MostBytes / MostLines}, sum(bytes) OVER own) AS share
                    FROM counted WINDOW own AS (PARTITION BY author ORDER BY part, stamp DESC))
            DELETE FROM club_messages WHERE club = {clubId} AND id IN (
                SELECT id FROM (
                    SELECT id, row_number() OVER kept AS number, sum(bytes) OVER kept AS total
                    FROM shared WINDOW kept AS (ORDER BY share, stamp DESC))
                WHERE number > {MostLines * 9 / 10} OR total > {MostBytes * 9L / 10})
            """);
    }

    /// <summary>The oldest of whoever has most.</summary>
    private void DropSurplusNotes(string clubId)
    {
        var notes = db.All<MessageData>($"""
            SELECT record FROM club_messages
            WHERE club = {clubId} AND user NOT IN (SELECT user FROM club_members WHERE club = {clubId}) ORDER BY stamp DESC
            """).FindAll(static line => line.Type is not (MessageType.NORMAL or MessageType.ANNOUCEMENT));
        if (notes.Count <= MostNotesOfOthers) return;
        Drop(clubId, notes.GroupBy(note => CountedAs(clubId, note.UserId!)).SelectMany(static own => own.Index())
            .OrderBy(static note => note.Index).ThenByDescending(static note => note.Item.SendTimestamp).Skip(MostNotesOfOthers)
            .Select(static note => note.Item));
    }

    private void Drop(string clubId, IEnumerable<MessageData> lines)
    {
        foreach (var line in lines) db.Run($"DELETE FROM club_messages WHERE club = {clubId} AND id = {line.Id}");
    }

    /// <summary>A member who has really played is one of his own. Of others there may be hundreds, who come and go.</summary>
    private string CountedAs(string clubId, string userId) =>
        IsMember(clubId, userId) && records.Of(userId).IsOfRegular() ? userId : places.OriginOf(userId) ?? userId;

    private List<MessageData> LinesOf(string clubId, string userId) =>
        db.All<MessageData>($"SELECT record FROM club_messages WHERE club = {clubId} AND user = {userId} ORDER BY stamp DESC");

    private void Push(string clubId, MessageData line)
    {
        if (clubs.PeopleOf(clubId).Select(sessions.Find).OfType<Session>().ToList() is not { Count: > 0 } readers) return;
        if (Page(clubId, readerId: null, count: 1, before: line.SendTimestamp + 1) is not [var said] || said.MessageData!.Id != line.Id) return;
        var news = new NewClubChatMessageEvt { NewMessage = said };
        foreach (var reader in readers.Where(reader => !friendships.Shuns(reader.UserId, line.UserId, isFellow: true)))
            reader.PushNewClubChatMessage(news);
    }

    private bool IsMember(string clubId, string? userId) => clubs.MemberOf(userId)?.ClubId == clubId;

    /// <param name="name">As he was called then.</param>
    private MessageDataWithUserRep WithAuthor(MessageData line, bool isMember, string name)
    {
        var author = accounts.RepOf(line.UserId!);
        if (!isMember) Renown.Veil(author, line.MessageDeleted ? Renown.AnyGuest : name);
        return new() { MessageData = line, UserRep = author };
    }
}
