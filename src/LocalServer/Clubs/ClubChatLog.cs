using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// Stores the lines of every club's chat: what members say, and what the server notes of their comings and goings. Nobody is shown the lines of
/// players whom he has blocked.
/// </summary>
[StoredAs("ClubChatLog")]
public sealed class ClubChatLog(
    Database db, Clubs clubs, Accounts accounts, Friendships friendships, Sessions sessions, ServerClock clock, Random luck) : Feature
{
    /// <summary>The most lines that a club's chat keeps. The oldest make room for new ones.</summary>
    private const int MostLines = 500;

    public override string[] Schema =>
    [
        """
        CREATE TABLE club_messages (
            club TEXT NOT NULL REFERENCES clubs ON DELETE CASCADE, id TEXT NOT NULL,
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, stamp INTEGER NOT NULL, record BLOB NOT NULL, PRIMARY KEY (club, id));
        CREATE INDEX club_messages_by_stamp ON club_messages (club, stamp);
        CREATE INDEX club_messages_by_user ON club_messages (user);
        """,
        .. Obsolete.Steps(1),
    ];

    /// <summary>
    /// Adds a line of the server's own about a player, in the place of his earlier one of this kind. Members must have been told of the change before.
    /// </summary>
    public void Note(string clubId, MessageType type, string userId)
    {
        DropNotes(clubId, type, userId);
        Add(clubId, new() { Id = luck.NewId(), Type = type, UserId = userId });
    }

    /// <summary>Deletes such a line, for what it tells is no longer so.</summary>
    public void DropNotes(string clubId, MessageType type, string userId)
    {
        foreach (var line in LinesOf(clubId, userId).Where(line => line.Type == type))
            db.Run($"DELETE FROM club_messages WHERE club = {clubId} AND id = {line.Id}");
    }

    /// <param name="at">Now, unless it is a line of the club's past.</param>
    public void Say(string clubId, string userId, string text, DateTime? at = null) =>
        Add(clubId, new() { Id = luck.NewId(), Type = MessageType.NORMAL, UserId = userId, Text = text, SendTimestamp = at?.Ticks ?? 0 });

    /// <summary>Stamps, stores and pushes it; false when the club has a line of this id already.</summary>
    public bool Add(string clubId, MessageData line)
    {
        if (line.SendTimestamp == 0) line.SendTimestamp = clock.Stamp();
        line.MediaAttachmentsJson ??= [];
        if (db.Run($"INSERT OR IGNORE INTO club_messages VALUES ({clubId}, {line.Id}, {line.UserId}, {line.SendTimestamp}, {line})") == 0)
            return false;
        db.Run($"""
            DELETE FROM club_messages WHERE club = {clubId} AND stamp <= (
                SELECT stamp FROM club_messages WHERE club = {clubId} ORDER BY stamp DESC LIMIT 1 OFFSET {MostLines})
            """);
        Push(clubId, line);
        return true;
    }

    /// <summary>Empties the lines that a player has written. They stay in their places, and so do the server's notes about him.</summary>
    public void DeleteWordsOf(string clubId, string userId)
    {
        var said = LinesOf(clubId, userId)
            .Where(static line => line is { MessageDeleted: false, Type: MessageType.NORMAL or MessageType.ANNOUCEMENT });
        foreach (var line in said)
        {
            (line.Text, line.MediaAttachmentsJson, line.MessageDeleted) = (null, [], true);
            db.Run($"UPDATE club_messages SET record = {line} WHERE club = {clubId} AND id = {line.Id}");
            Push(clubId, line);
        }
    }

    /// <summary>The newest first.</summary>
    /// <param name="readerId">Leaves out the lines of players whom this one has blocked; null for all lines.</param>
    public List<MessageDataWithUserRep> Page(string clubId, string? readerId, int count, long before = long.MaxValue)
    {
        var lines = db.All<MessageData>($"""
            SELECT record FROM club_messages
            WHERE club = {clubId} AND stamp < {before} AND user NOT IN (SELECT blocked FROM blocks WHERE user = {readerId})
            ORDER BY stamp DESC LIMIT {count}
            """);
        return [.. lines.Zip(accounts.RepsOf(lines.Select(static line => line.UserId!)), static (line, author) =>
            new MessageDataWithUserRep { MessageData = line, UserRep = author })];
    }

    private List<MessageData> LinesOf(string clubId, string userId) =>
        db.All<MessageData>($"SELECT record FROM club_messages WHERE club = {clubId} AND user = {userId} ORDER BY stamp DESC");

    private void Push(string clubId, MessageData line)
    {
        var readers = clubs.PeopleOf(clubId).Select(sessions.Find).OfType<Session>()
            .Where(reader => !friendships.HasBlocked(reader.UserId, line.UserId)).ToList();
        if (readers.Count == 0) return;
        var news = new NewClubChatMessageEvt { NewMessage = new() { MessageData = line, UserRep = accounts.RepOf(line.UserId!) } };
        readers.ForEach(reader => reader.PushNewClubChatMessage(news));
    }
}
