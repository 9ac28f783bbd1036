/*
 * Keeps private conversations, in which each message is stored once and each of the two players
 * has a row of his own in conversation_sides. That row holds what differs between them: the unread
 * count, the archive mark and the stamp up to which he has deleted. Both ways of sending end in
 * Send, which tests the right to write, opens the conversation if needed, stores the message,
 * updates both rows and then tells the receiver. Reading starts from the caller's own row, found
 * by FindSide or SideOf, and Newest leaves out what he has deleted. The stamps order the messages
 * and are compared with deleted_until and latest, so they must all come from the same clock. The
 * sign-in times in arrivals live only in memory and serve to recognise messages that are sent
 * twice.
 */
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.PrivateChat;

namespace LocalServer;

/// <param name="MediaBytesKept">The most bytes of pictures and clips that one player stores. His oldest make room for new ones.</param>
/// <param name="BarredUntil">Accounts that can't write, and until when.</param>
[DataFile("chat.json")]
public sealed record ChatRules(int LongestMessage, long MediaBytesKept, Dictionary<string, DateTime> BarredUntil) : IChecked
{
    public void Check(DataCheck check)
    {
        check.That(LongestMessage >= 200, nameof(LongestMessage), "the address of a picture must fit");
        check.That(MediaBytesKept >= Uploads.MostBytes, nameof(MediaBytesKept), "the longest clip must fit");
    }

    /// <summary>
    /// An account that isn't listed gets the earliest possible date, which is never later than now.
    /// The bar ends at the very moment that is given.
    /// </summary>
    public bool Bars(string userId, DateTime now) => BarredUntil.GetValueOrDefault(userId) > now;
}

/// <summary>Private messages between friends. They are stored once; each of the two reads, archives and deletes them for himself.</summary>
[StoredAs("Conversations")]
public sealed class Conversations(
    Database db, Accounts accounts, Friendships friendships, PlayerViews playerViews, Sessions sessions, PushMessages pushMessages, OwnChoices choices,
    PhraseBook phraseBook, Wording wording, EmoteRights emoteRights, ChatRules rules, Quotas quotas, ServerClock clock)
    : Feature, IPrivateChatServiceHandler<Session>
{
    /// <summary>
    /// The preview's length is counted without the ellipsis that PreviewOf adds.
    /// </summary>
    private const int LongestPage = 100, LongestPreview = 80, MostListed = 200;

    /// <summary>The most messages that a conversation keeps. The oldest make room for new ones.</summary>
    private const int MostMessages = 1000;

    /// <summary>How old a message can be that is sent again after a lost connection.</summary>
    private static readonly TimeSpan Repeatable = TimeSpan.FromMinutes(2);

    /// <summary>The game sends a message again right after the sign-in. The same words later are a new message.</summary>
    private static readonly TimeSpan TimeToRepeat = TimeSpan.FromSeconds(10);

    /// <summary>When each player has signed in, and which of his earlier messages have come again since.</summary>
    private readonly Dictionary<string, (long At, HashSet<long> Repeated)> arrivals = [];

    /// <summary>
    /// The key (user, partner) allows one conversation for each pair. The column latest repeats the
    /// newest message's stamp, so Send must set it with each message. SQLite uses the last two
    /// indexes only for queries that contain their conditions, so "latest &gt; deleted_until" and
    /// "unread &gt; 0" must stay in the queries below.
    /// </summary>
    public override string[] Schema =>
    [
        """
        CREATE TABLE conversations (
            id INTEGER PRIMARY KEY AUTOINCREMENT, opener TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            other TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE);
        CREATE TABLE conversation_sides (
            conversation INTEGER NOT NULL REFERENCES conversations ON DELETE CASCADE, user TEXT NOT NULL, partner TEXT NOT NULL,
            unread INTEGER NOT NULL DEFAULT 0, deleted_until INTEGER NOT NULL DEFAULT 0, archived INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (user, partner));
        CREATE INDEX sides_by_conversation ON conversation_sides (conversation);
        CREATE TABLE private_messages (
            id INTEGER PRIMARY KEY AUTOINCREMENT, conversation INTEGER NOT NULL REFERENCES conversations ON DELETE CASCADE,
            sender TEXT NOT NULL, stamp INTEGER NOT NULL, text TEXT NOT NULL);
        CREATE INDEX private_messages_by_time ON private_messages (conversation, stamp);
        """,
        .. Obsolete.Steps(1),
        "CREATE INDEX private_messages_by_sender ON private_messages (conversation, sender, stamp)",
        .. Obsolete.Steps(2),
        // The list of conversations is read by these indexes, however many there are.
        """
        ALTER TABLE conversation_sides ADD COLUMN latest INTEGER NOT NULL DEFAULT 0;
        UPDATE conversation_sides
        SET latest = (SELECT ifnull(max(stamp), 0) FROM private_messages WHERE conversation = conversation_sides.conversation);
        CREATE INDEX sides_by_latest ON conversation_sides (user, archived, latest) WHERE latest > deleted_until;
        CREATE INDEX sides_not_read ON conversation_sides (user) WHERE unread > 0;
        """,
    ];

    public override void Start()
    {
        // Once the friendship is over, messages that were left unread no longer add to the counts.
        friendships.Ended += MarkAsRead;
        friendships.Blocked += MarkAsRead;
    }

    /// <summary>
    /// The stamp parts the messages of earlier connections from those of this one. Each sign-in
    /// also starts with an empty set of repeated messages.
    /// </summary>
    public override void SignedIn(Session session) => arrivals[session.UserId] = (clock.Stamp(), []);

    public override void SignedOut(Session session, string userId) => arrivals.Remove(userId);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        snapshot.PrivateChatInfo = new() { UnreadConversationCount = UnreadConversationsOf(account.Id) };

    public SendMessageToUserRes SendMessageToUser(Session caller, SendMessageToUserReq request) =>
        Send(caller.UserId, request.TargetUserId ?? "", request.Message);

    /// <summary>
    /// The id serves only to find the partner. Send looks up the conversation by the two players,
    /// so the same rules hold for both ways of sending.
    /// </summary>
    public SendMessageToConversationRes SendMessageToConversation(Session caller, SendMessageToConversationReq request)
    {
        // When the partner has deleted his account, there is no conversation any more.
        var sent = Send(caller.UserId, FindSide(caller, request.ConversationId)?.Partner ?? "", request.Message);
        return new() { Result = sent.Result, Message = sent.Message };
    }

    public GetConversationsRes GetConversations(Session caller, GetConversationsReq request)
    {
        // Any filter other than these two asks for both kinds.
        bool[] wanted = request.Filter switch { ConversationFilter.NORMAL => [false], ConversationFilter.ARCHIVED => [true], _ => [false, true] };
        // One query for each archive state lets the index deliver the rows already sorted. The
        // merged rows are then sorted and cut again: 150 normal and 180 archived conversations
        // make 330, of which the latest 200 remain.
        var sides = wanted.SelectMany(isArchived => db.All<Side>($"""
            SELECT * FROM conversation_sides WHERE user = {caller.UserId} AND archived = {isArchived} AND latest > deleted_until
            ORDER BY latest DESC LIMIT {MostListed}
            """)).OrderByDescending(side => side.Latest).Take(MostListed);
        return new() { Conversations = [.. sides.Select(Describe).OfType<Conversation>()] };
    }

    /// <summary>
    /// The answer is empty when the two have never written to each other, and also when the caller
    /// has deleted all there was.
    /// </summary>
    public GetConversationWithUserRes GetConversationWithUser(Session caller, GetConversationWithUserReq request) =>
        new() { Conversation = FindSide(caller.UserId, request.UserId) is { } side ? Describe(side) : null };

    /// <summary>
    /// Gives the newest messages first. For the next page the client sends the stamp of the oldest
    /// message it has; 0 or less starts at the newest. Reading leaves the unread count alone until
    /// MarkConversationAsRead is called.
    /// </summary>
    public GetMessagesRes GetMessages(Session caller, GetMessagesReq request)
    {
        var side = SideOf(caller, request.ConversationId);
        var page = Newest(side, Math.Clamp(request.Count, 0, LongestPage), request.BeforeTimestamp > 0 ? request.BeforeTimestamp : null);
        if (!request.CanInterpretJSON)
        {
            // Such a client would show the raw text of a rich message, so it gets a sentence
            // instead. Only the copies in this answer change, not what is stored.
            var partner = playerViews.For(side.User, side.Partner);
            page = page.ConvertAll(message => message with { Text = InWords(message, side.User, partner) });
        }
        return new() { Messages = page.ConvertAll(ToRecord), UnreadMessages = side.Unread };
    }

    public MarkConversationAsReadRes MarkConversationAsRead(Session caller, MarkConversationAsReadReq request)
    {
        // The condition on the user keeps the partner's count untouched. An id that isn't the
        // caller's changes nothing and raises no error.
        db.Run($"UPDATE conversation_sides SET unread = 0 WHERE user = {caller.UserId} AND conversation = {request.ConversationId}");
        return new();
    }

    public GetUnreadConversationCountRes GetUnreadConversationCount(Session caller, GetUnreadConversationCountReq request) =>
        new() { UnreadConversationCount = UnreadConversationsOf(caller.UserId) };

    /// <summary>
    /// Counts messages, where GetUnreadConversationCount counts conversations. The condition on
    /// unread doesn't alter the sum, but lets the small index be used.
    /// </summary>
    public GetTotalUnreadMessageCountRes GetTotalUnreadMessageCount(Session caller, GetTotalUnreadMessageCountReq request) =>
        new()
        {
            TotalUnreadMessageCount = db.One<int>($"SELECT ifnull(sum(unread), 0) FROM conversation_sides WHERE user = {caller.UserId} AND unread > 0"),
        };

    public RemoveConversationRes RemoveConversation(Session caller, RemoveConversationReq request)
    {
        long id = SideOf(caller, request.ConversationId).Conversation;
        // Hides the messages from the caller only. The row stays, so a later message has a higher
        // stamp and brings the conversation back with nothing but the new text.
        db.Run(
            $"""
            UPDATE conversation_sides SET unread = 0, deleted_until = {clock.Stamp()} WHERE user = {caller.UserId} AND conversation = {id}
            """);
        // Really deletes only what both have deleted, and so must come after the update above.
        // With 500 on one side and 300 on the other, messages up to 300 go; if the partner has
        // never deleted, his 0 keeps them all.
        db.Run(
            $"""
            DELETE FROM private_messages
            WHERE conversation = {id} AND stamp <= (SELECT min(deleted_until) FROM conversation_sides WHERE conversation = {id})
            """);
        return new();
    }

    /// <summary>
    /// Archiving holds for the caller's side alone, and only until the next message: Send takes the
    /// conversation out of the archive for both.
    /// </summary>
    public ArchiveConversationRes ArchiveConversation(Session caller, ArchiveConversationReq request) => Archive(caller, request, true);

    public ArchiveConversationRes UnarchiveConversation(Session caller, ArchiveConversationReq request) => Archive(caller, request, false);

    public TranslateMessageRes TranslateMessage(Session caller, TranslateMessageReq request) => new()
    {
        TextTranslated = request.Text is { } text && text.Length <= rules.LongestMessage
            && phraseBook.Translate(text, request.TargetLanguage) is { } translated
                ? translated
                : throw new Refusal("The phrase book doesn't have it"),
    };

    /// <summary>
    /// Everything that can turn a message down for its content or its sender comes before Open, so
    /// that no empty conversation is left behind. A bar or a missing friendship is a normal result
    /// with its own code; bad text is a Refusal.
    /// </summary>
    private SendMessageToUserRes Send(string from, string to, string? text)
    {
        if (string.IsNullOrWhiteSpace(text) || text.Length > rules.LongestMessage)
            throw new Refusal($"A message has 1 to {rules.LongestMessage} characters");
        emoteRights.Demand(from, RichMessage.EmoteIn(text));
        if (rules.Bars(from, clock.Now)) return new() { Result = SendMessageResult.BANNED_BY_ADMIN };
        if (!friendships.AreFriends(from, to)) return new() { Result = SendMessageResult.NOT_FRIENDS };

        // The first message between two players opens their conversation; later ones find it, even
        // if both have deleted its contents.
        long id = FindSide(from, to)?.Conversation ?? Open(from, to);
        // A repeated message gets the same answer as the first time, with the id it already has.
        // This stands before the quota and the insert, so it isn't counted, stored or announced
        // again.
        if (FindRepeated(id, from, text) is { } arrived)
            return new() { Result = SendMessageResult.SUCCESS, ConversationId = id, Message = ToRecord(arrived) };
        quotas.Use(Limits.ChatLines, from);

        // One stamp goes into the message and into latest. If they differed, the list would sort
        // the conversation by a time that no message has.
        long stamp = clock.Stamp();
        var message = new Stored(
            db.Insert($"INSERT INTO private_messages (conversation, sender, stamp, text) VALUES ({id}, {from}, {stamp}, {text})"),
            from, stamp, text);
        // The subquery finds the newest message that is one too many. With 1001 messages, an
        // offset of 1000 hits the oldest, which goes; with 1000 or fewer it finds nothing, the
        // comparison with NULL isn't true, and nothing is deleted.
        db.Run($"""
            DELETE FROM private_messages WHERE conversation = {id} AND stamp <= (
                SELECT stamp FROM private_messages WHERE conversation = {id} ORDER BY stamp DESC LIMIT 1 OFFSET {MostMessages})
            """);
        // Both rows get the new stamp and leave the archive. In SQLite a comparison is 1 or 0, so
        // the unread count grows only on the receiver's side.
        db.Run($"UPDATE conversation_sides SET archived = 0, latest = {stamp}, unread = unread + (user = {to}) WHERE conversation = {id}");
        sessions.Of(to).PushMessageReceived(new() { ConversationId = id, Message = ToRecord(message) });
        if (choices.NotificationsOf(to).Messages)
        {
            // The sender's id travels along under the key for opening a chat.
            var (name, data) = (accounts.Get(from).Name, new Dictionary<string, string> { [FriendPushMessages.OpenChatKey] = from });
            // A rich message is told by a text key with the sender's name filled in; a plain one
            // has the name as its title and the preview below.
            if (RichMessage.KindOf(text) is { } kind) pushMessages.Tell(to, RichMessage.SummaryOf(kind), values: [name], data: data);
            else pushMessages.Send(to, name, PreviewOf(message, to, accounts.RepOf(from)), data);
        }
        return new() { Result = SendMessageResult.SUCCESS, ConversationId = id, Message = ToRecord(message) };
    }

    /// <summary>
    /// The message that this one repeats. A client whose connection was lost before the answer can't know that its message has arrived, and sends it
    /// again on the next one.
    /// </summary>
    private Stored? FindRepeated(long conversation, string from, string text)
    {
        // Without a sign-in on record, or more than ten seconds after it, every message counts as
        // new.
        if (!arrivals.TryGetValue(from, out var arrival) || clock.Now.Ticks - arrival.At > TimeToRepeat.Ticks) return null;
        // The upper limit is the sign-in itself, so words written twice within this connection
        // aren't taken for a repetition. The lower limit is counted from now.
        var candidates = db.All<Stored>(
            $"""
            SELECT id, sender, stamp, text FROM private_messages WHERE conversation = {conversation} AND sender = {from} AND text = {text}
            AND stamp BETWEEN {(clock.Now - Repeatable).Ticks} AND {arrival.At} ORDER BY stamp
            """);
        // Add is true only for an id that isn't in the set yet, so Find both picks a message and
        // marks it as used. If "ok" was stored twice before the connection was lost, the first two
        // that come again match one each, oldest first, and a third is new.
        return candidates.Find(message => arrival.Repeated.Add(message.Id));
    }

    /// <summary>
    /// Both rows must exist, since sending and reading start from them. Their latest is 0 at first,
    /// so the conversation isn't listed until Send sets it.
    /// </summary>
    private long Open(string from, string to)
    {
        long id = db.Insert($"INSERT INTO conversations (opener, other) VALUES ({from}, {to})");
        db.Run($"INSERT INTO conversation_sides (conversation, user, partner) VALUES ({id}, {from}, {to}), ({id}, {to}, {from})");
        return id;
    }

    private ArchiveConversationRes Archive(Session caller, ArchiveConversationReq request, bool isArchived)
    {
        long id = request.ConversationId;
        db.Run($"UPDATE conversation_sides SET archived = {isArchived} WHERE user = {caller.UserId} AND conversation = {id}");
        return new();
    }

    private Side? FindSide(string userId, string? partnerId) =>
        db.One<Side>($"SELECT * FROM conversation_sides WHERE user = {userId} AND partner = {partnerId}");

    /// <summary>
    /// Searches only among the caller's own rows, so the id of a conversation between others finds
    /// nothing.
    /// </summary>
    private Side? FindSide(Session caller, long id) =>
        db.One<Side>($"SELECT * FROM conversation_sides WHERE user = {caller.UserId} AND conversation = {id}");

    private Side SideOf(Session caller, long id) => FindSide(caller, id) ?? throw new Refusal("This is no conversation of yours");

    private int UnreadConversationsOf(string userId) =>
        db.One<int>($"SELECT count(*) FROM conversation_sides WHERE user = {userId} AND unread > 0");

    /// <summary>
    /// A message whose stamp equals deleted_until counts as deleted, which matches the "&lt;=" in
    /// RemoveConversation. Without a limit, the search starts at the newest message.
    /// </summary>
    private List<Stored> Newest(Side side, int count, long? before = null) => db.All<Stored>(
        $"""
        SELECT id, sender, stamp, text FROM private_messages
        WHERE conversation = {side.Conversation} AND stamp > {side.DeletedUntil} AND stamp < {before ?? long.MaxValue}
        ORDER BY stamp DESC LIMIT {count}
        """);

    /// <summary>A conversation as this player sees it; null if he has deleted all of it.</summary>
    private Conversation? Describe(Side side)
    {
        // The pattern matches a list of exactly one message, so an empty one ends here.
        if (Newest(side, 1) is not [var last]) return null;
        var partner = playerViews.For(side.User, side.Partner);
        // When the two are no longer friends, the conversation can still be read, but the client
        // is told that writing isn't allowed, as Send would refuse it.
        return new()
        {
            ConversationId = side.Conversation, UserRep = partner, UnreadMessages = side.Unread, Archived = side.Archived,
            LastMessagePreview = PreviewOf(last, side.User, partner), LastMessageTimestampUTC = last.Stamp,
            AllowWriting = friendships.AreFriends(side.User, side.Partner),
        };
    }

    private string PreviewOf(Stored message, string readerId, UserRep partner)
    {
        string words = InWords(message, readerId, partner);
        if (words.Length <= LongestPreview) return words;
        // An emoji can take two chars. If the 80th is the first half of such a pair, the cut comes
        // after 79, for half a pair can't be shown.
        return words[..(char.IsHighSurrogate(words[LongestPreview - 1]) ? LongestPreview - 1 : LongestPreview)] + "…";
    }

    /// <summary>
    /// Plain text comes back unchanged. For a rich message the reader gets a sentence in his own
    /// language that names its sender: himself, or else the partner.
    /// </summary>
    private string InWords(Stored message, string readerId, UserRep partner)
    {
        if (RichMessage.KindOf(message.Text) is not { } kind) return message.Text;
        var reader = accounts.Get(readerId);
        return wording.Of(reader.Language, RichMessage.SummaryOf(kind), message.Sender == readerId ? reader.Name : partner.Name!);
    }

    /// <summary>
    /// The age is in whole seconds, rounded down: 2.9 seconds give 2. A stamp ahead of the clock
    /// gives 0, not a negative age.
    /// </summary>
    private ConversationMessage ToRecord(Stored message) => new()
    {
        MessageId = message.Id, SourceUserId = message.Sender, Message = message.Text, MessageTimestampUTC = message.Stamp,
        SecondsAgo = (int)Math.Max(0, (clock.Now.Ticks - message.Stamp) / TimeSpan.TicksPerSecond),
    };

    /// <summary>
    /// Changes only the row of the player who is named first.
    /// </summary>
    private void MarkAsRead(string userId, string partnerId) =>
        db.Run($"UPDATE conversation_sides SET unread = 0 WHERE user = {userId} AND partner = {partnerId}");

    /// <summary>
    /// The members stand in the order of the table's columns, and the queries select all of them,
    /// so a change to the table concerns this record too.
    /// </summary>
    private sealed record Side(long Conversation, string User, string Partner, int Unread, long DeletedUntil, bool Archived, long Latest);

    private sealed record Stored(long Id, string Sender, long Stamp, string Text);
}
