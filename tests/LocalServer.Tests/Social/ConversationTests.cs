/*
 * Tests private conversations as both sides see them, and what goes with them: friendship, emotes,
 * translation, residents who answer, and uploads of voice clips. Ann and ben are friends from the
 * start; whoever else a test creates is a stranger until Friendships.Begin is called. Write,
 * ListOf and PageOf go through requests as a client does, and the conversation id that Write
 * returns leads to the other calls. Uploads run in three steps: begin, put the bytes, finish.
 */
using DataGameServer;
using DataMainServer.ClubService;
using DataMainServer.CollectablesService;
using DataMainServer.DataUploadService;
using DataMainServer.Friends;
using DataMainServer.PrivateChat;
using DataMainServer.User;

namespace LocalServer.Tests;

public sealed class ConversationTests : IDisposable
{
    private const string Picture = RichMessage.Marker + """{"type":1,"url":"http://127.0.0.1/media?key=secret"}""";

    private readonly TestServer server = new();
    private readonly TestPlayer ann, ben;

    public ConversationTests()
    {
        (ann, ben) = (server.NewPlayer(), server.NewPlayer());
        // Without this, Write would be answered with NOT_FRIENDS.
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, ben.Id));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Only_the_recipient_is_told_and_each_side_reads_and_deletes_for_itself()
    {
        long id = Write(ann, ben.Id, "one").ConversationId;
        Write(ben, ann.Id, "two");
        Write(ann, ben.Id, "three");

        Assert.Equal(["one", "three"], ben.Take<MessageReceivedEvt>().Select(push => push.Message!.Message));
        Assert.Equal(["two"], ann.Take<MessageReceivedEvt>().Select(push => push.Message!.Message));
        // Unread counts cover only what the other wrote: "two" for ann, "one" and "three" for ben.
        Assert.Equal((1, 2), (ListOf(ann).Single().UnreadMessages, ListOf(ben).Single().UnreadMessages));
        var page = PageOf(ben, id);
        Assert.Equal(["three", "two", "one"], page.Select(message => message.Message));
        // A page runs from new to old, and the bound is exclusive: before the time of "two" only
        // "one" is left.
        Assert.Equal(["one"], PageOf(ben, id, before: page[1].MessageTimestampUTC).Select(message => message.Message));

        ann.Call<MarkConversationAsReadRes>(new MarkConversationAsReadReq { ConversationId = id });
        server.Restart();
        // Here conversations are counted, not messages, so ben's two unread messages make 1. The
        // restart shows that the reading was stored.
        Assert.Equal(
            (0, 1), (ann.SignIn().PrivateChatInfo!.UnreadConversationCount, ben.SignIn().PrivateChatInfo!.UnreadConversationCount));

        ben.Call<RemoveConversationRes>(new RemoveConversationReq { ConversationId = id });
        Assert.Empty(ListOf(ben));
        Write(ann, ben.Id, "four");
        // Ben's removal hid the first three messages from him alone and cleared their unread
        // count; ann still has 4.
        Assert.Equal((1, 4, 1), (PageOf(ben, id).Count, PageOf(ann, id).Count, ListOf(ben).Single().UnreadMessages));
    }

    [Fact]
    public void The_latest_conversation_comes_first_and_an_archived_one_is_back_with_the_next_word()
    {
        var cleo = server.NewPlayer();
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, cleo.Id));
        long withBen = Write(ann, ben.Id, "one").ConversationId, withCleo = Write(cleo, ann.Id, "two").ConversationId;
        ann.Send(new ArchiveConversationReq { ConversationId = withBen }, id: 504);
        Assert.Equal([[withCleo], [withBen], [withCleo, withBen]], Listed());
        Write(ben, ann.Id, "three");
        // Ben's word lifts the conversation out of the archive and to the top, as the order goes
        // by the latest message.
        Assert.Equal([[withBen, withCleo], [], [withBen, withCleo]], Listed());

        // The rows are for NORMAL, ARCHIVED and both, in this order, and are asked for when the
        // query is enumerated.
        IEnumerable<long[]> Listed() =>
            from filter in new[] { ConversationFilter.NORMAL, ConversationFilter.ARCHIVED, ConversationFilter.NORMAL_OR_ARCHIVED }
            let answer = ann.Call<GetConversationsRes>(new GetConversationsReq { Filter = filter })
            select answer.Conversations!.Select(one => one.ConversationId).ToArray();
    }

    [Fact]
    public void Only_friends_write_to_each_other()
    {
        long id = Write(ann, ben.Id, new string('a', 1000)).ConversationId;
        var cleo = server.NewPlayer();

        Assert.True(ann.IsRefused(new SendMessageToUserReq { TargetUserId = ben.Id, Message = new string('a', 1001) }));
        Assert.True(cleo.IsRefused(new GetMessagesReq { ConversationId = id, Count = 10 }));
        Assert.True(cleo.IsRefused(new RemoveConversationReq { ConversationId = id }));
        // Writing to a stranger is an answer with a result, not a refused request.
        Assert.Equal(SendMessageResult.NOT_FRIENDS, Write(cleo, ben.Id, "hello").Result);
        ben.Call<BlockUserRes>(new BlockUserReq { TargetUserId = ann.Id }, id: 404);
        foreach (var writer in new[] { ann, cleo })
        {
            // The id of a conversation opens no second way: ann is blocked and cleo has no part in
            // it, and both get the same result.
            var answer = writer.Call<SendMessageToConversationRes>(
                new SendMessageToConversationReq { ConversationId = id, Message = "hello" });
            Assert.Equal(SendMessageResult.NOT_FRIENDS, answer.Result);
        }
        Assert.False(ListOf(ann).Single().AllowWriting);
        Assert.Single(PageOf(ben, id));
        // Ben did not mark the message as read, yet from a blocked sender it no longer counts.
        Assert.Equal((0, 0, 0), (ben.SignIn().PrivateChatInfo!.UnreadConversationCount, ListOf(ben).Single().UnreadMessages,
            ben.Call<GetTotalUnreadMessageCountRes>(new GetTotalUnreadMessageCountReq()).TotalUnreadMessageCount));
    }

    /// <summary>
    /// Emote_16 needs its card, while Kiss1 and Emote_3 pass without one. The usual .NET parsing
    /// reads " +016" as 16, so the odd spelling must be held to the same rule as Emote_16.
    /// </summary>
    [Theory]
    [InlineData("Kiss1", false, false)]
    [InlineData("Emote_3", false, false)]
    [InlineData("Emote_16", true, false)]
    [InlineData("Emote_16", false, true)]
    [InlineData("Emote_ +016", false, true)]
    public void No_chat_takes_an_emote_that_its_sender_has_yet_to_collect(string emote, bool isCollected, bool isRefused)
    {
        if (isCollected)
            server.Do((Collectables items) => items.GiveCards(ann.Id, new(CollectablesServiceConstants.EmotesCollectablesId, 16)));
        string data = Convert.ToBase64String(new AnimatedEmoteData { EmoteName = emote }.ToBytes());
        string message = RichMessage.Marker + $$"""{"type":4,"dataRaw":"{{data}}"}""";
        // At the table an emote travels as its bare name, while the two other chats carry it as a
        // record in base64 inside JSON; the rule must hold in both forms.
        var atTable = new SendChatMessageReq { Message = new() { MessageType = ChatMessageType.EMOTICON, Data = emote } };

        Assert.Equal(isRefused, ann.IsRefused(new SendMessageToUserReq { TargetUserId = ben.Id, Message = message }));
        Assert.Equal(isRefused, ann.IsRefused(new SendClubChatMessageReq { Id = "1", MediaAttachmentsJson = [message] }));
        Assert.Equal(isRefused, server.Seat(ann, ben).First.IsRefused(atTable));
    }

    [Fact]
    public void A_picture_is_summarised_in_the_readers_language()
    {
        ben.Call<SetUserLanguageRes>(new SetUserLanguageReq { LanguageCode = "de" });
        ben.Call<SetFirebaseInstanceIdRes>(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "bens-device" });
        // He has to be away when the picture comes, so that a push for his device is kept in his
        // mailbox.
        ben.Disconnect();
        Write(ann, ben.Id, Picture);
        ben.SignIn();

        string name = ListOf(ben).Single().UserRep!.Name!;
        Assert.Equal($"{name} hat ein Bild gesendet", ListOf(ben).Single().LastMessagePreview);
        Assert.Equal($"{name} sent a picture", ListOf(ann).Single().LastMessagePreview);
        // He may have another language when he comes back.
        var waiting = server.Get<Shelf<PushMessages.Mailbox>>().Of(ben.Id).Waiting.Single();
        Assert.Equal(("USER_SENT_YOU_AN_IMAGE", name, ann.Id), (waiting.Title, waiting.Values!.Single(), waiting.Data["pn_ocwuid"]));
    }

    /// <summary>
    /// Case, accents, punctuation and emoji do not stand in the way, and several phrases may follow
    /// one another. One unknown sentence spoils the whole text; a text without words, a language
    /// the book lacks, and a text already in the target language are refused as well.
    /// </summary>
    [Theory]
    [InlineData("ΚΑΛΗΜΕΡΑ 🙂 ! τι κάνεις;", "en", "Good morning! How are you?")]
    [InlineData("nasilsin", "iw", "מה שלומך?")]
    [InlineData("شكرا", "ro", "Mulțumesc!")]
    [InlineData("hi, how are you", "de", "Hi! Wie geht es dir?")]
    [InlineData("Hello! My aunt keeps bees.", "de", null)]
    [InlineData("Hello, my aunt keeps bees.", "de", null)]
    [InlineData("🙂", "de", null)]
    [InlineData("Hello", "tlh", null)]
    [InlineData("good morning, how are you", "en", null)]
    [InlineData("Good morning! How are you?", "en", null)]
    public void What_the_phrase_book_holds_is_translated(string text, string language, string? expected)
    {
        var request = new TranslateMessageReq { Text = text, TargetLanguage = language };
        if (expected is null) Assert.True(ann.IsRefused(request));
        else Assert.Equal(expected, ann.Call<TranslateMessageRes>(request).TextTranslated);
    }

    [Theory]
    [InlineData("Hi Frieda! Do you want to play?", "Willing")]
    [InlineData("Hi Frieda, do you want to play a game?", "Willing")]
    [InlineData("frieda, wie geht’s", "Fine")]
    [InlineData("thanks a lot, Frieda", "Pleasure")]
    [InlineData("Teşekkürler FRIEDA K. 🙂", "Pleasure")]
    public void A_resident_understands_whoever_calls_it_by_its_name(string text, string topic)
    {
        // The with expression makes a renamed copy, so the server's own resident keeps its name.
        var (book, frieda) = (server.Get<PhraseBook>(), server.Get<Accounts>().Residents()[0] with { Name = "Frieda K." });
        string answer = book.AnswerTo(text, frieda, new Random(1))!;
        Assert.Contains(book.Phrases, phrase => phrase.Topic == topic && phrase.Words.Contains(answer));
    }

    [Fact]
    public void A_resident_answers_once_in_its_own_language_when_it_is_here()
    {
        var residents = server.Get<Residents>();
        // A resident awake now could answer within the 20 seconds below, so one who sleeps is
        // picked.
        string greek = server.Get<Accounts>().Residents().First(account => account.Language == "el" && !residents.IsAwake(account.Id)).Id;
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, greek));
        Write(ann, greek, "Hello");
        long id = Write(ann, greek, "Good luck").ConversationId;
        server.Run(20);
        Assert.Empty(ann.Take<MessageReceivedEvt>());

        server.Skip(TimeSpan.FromDays(3));
        // Two messages wait for it, but there is one answer, which fits the later "Good luck" and
        // is Greek although ann wrote English.
        var answer = Assert.Single(PageOf(ann, id), message => message.SourceUserId == greek);
        Assert.Equal("Επίσης!", answer.Message);
    }

    [Fact]
    public void An_upload_address_takes_one_bounded_put_and_what_is_not_finished_is_swept_away()
    {
        var (slot, forgotten) = (Begin(), Begin());
        byte[] clip = new byte[Uploads.MostBytes];

        Assert.True(ann.IsRefused(Finish(slot)));
        // The attempts run in order: one byte too many gives 413 and leaves the address usable,
        // exactly MostBytes gives 200, a second put to the same address 403. The other slot gets
        // its bytes but is not finished in time.
        Assert.Equal([413, 200, 403, 200], new[] { Put(slot, [.. clip, 1]), Put(slot, clip), Put(slot, clip), Put(forgotten, new byte[20]) });
        Assert.True(ben.IsRefused(Finish(slot)));
        string address = ann.Call<FinalizeUploadRes>(Finish(slot)).FinalURL!;
        Assert.Equal(address, ann.Call<FinalizeUploadRes>(Finish(slot)).FinalURL);

        server.Skip(TimeSpan.FromHours(1));
        // After an hour the unfinished upload is gone, while the finished clip is still served
        // whole.
        Assert.True(ann.IsRefused(Finish(forgotten)));
        Assert.Equal(clip.Length, server.Web(new Uri(address).PathAndQuery).Body.Length);
        Assert.Equal(404, server.Web("/media").Status);

        BeginUploadRes Begin() => ann.Call<BeginUploadRes>(new BeginUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_VOICE });
        FinalizeUploadReq Finish(BeginUploadRes begun) =>
            new() { DataTypeToUpload = DataType.PRIVATE_CHAT_VOICE, ObjectUID = begun.ObjectUID };
        int Put(BeginUploadRes begun, byte[] body) => server.Web(new Uri(begun.PresignedURL!).PathAndQuery, "PUT", body).Status;
    }

    [Fact]
    public void Beyond_a_players_quota_his_oldest_uploads_go_and_nobody_elses()
    {
        using var assets = new ChangedAssets();
        assets.Write("chat.json", $$"""{ "LongestMessage": 1000, "MediaBytesKept": {{2 * Uploads.MostBytes}}, "BarredUntil": {} }""");
        bool isFull = false;
        // The delegate reads isFull at each call, so changing the variable later fills or frees
        // the disk of the running server.
        using var small = new TestServer(options: options => assets.Use(options) with { HasRoomForMedia = () => !isFull });
        var (talker, other) = (small.NewPlayer(), small.NewPlayer());

        string[] addresses = [Upload(other), Upload(talker), Upload(talker), Upload(talker)];

        // There is room for two clips a player, so talker's third pushes out his first; other's
        // older one is not touched.
        Assert.Equal([200, 404, 200, 200], addresses.Select(address => small.Web(address).Status));

        // The disk has a bound as well, and so have all together. Then the oldest of whoever keeps most goes, and nobody else's.
        isFull = true;
        List<string> others = [Upload(small.NewPlayer())];
        // On the full disk the newcomer's clip costs talker, who keeps two, his older one.
        Assert.Equal([200, 404, 404, 200], addresses.Select(address => small.Web(address).Status));
        isFull = false;
        string latest = Upload(talker);
        others.AddRange(Enumerable.Range(0, 47).Select(_ => Upload(small.NewPlayer())));
        // With talker's latest there would be 51 clips: 1 of other, 2 of talker, 48 of newcomers.
        // One goes, and again it is the older of talker's, as he alone keeps more than one.
        Assert.Equal([200, 404, 404, 404], addresses.Select(address => small.Web(address).Status));
        Assert.All(others.Append(latest), address => Assert.Equal(200, small.Web(address).Status));

        string Upload(TestPlayer player)
        {
            var slot = player.Call<BeginUploadRes>(new BeginUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_VOICE });
            small.Web(new Uri(slot.PresignedURL!).PathAndQuery, "PUT", new byte[Uploads.MostBytes]);
            var finish = new FinalizeUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_VOICE, ObjectUID = slot.ObjectUID };
            return new Uri(player.Call<FinalizeUploadRes>(finish).FinalURL!).PathAndQuery;
        }
    }

    private static SendMessageToUserRes Write(TestPlayer from, string to, string text) =>
        from.Call<SendMessageToUserRes>(new SendMessageToUserReq { TargetUserId = to, Message = text });

    private static List<Conversation> ListOf(TestPlayer player) =>
        player.Call<GetConversationsRes>(new GetConversationsReq()).Conversations!;

    /// <summary>
    /// Zero for before means no bound, so the page starts at the newest message and holds up to a
    /// hundred.
    /// </summary>
    private static List<ConversationMessage> PageOf(TestPlayer player, long id, long before = 0) => player
        .Call<GetMessagesRes>(new GetMessagesReq { ConversationId = id, Count = 100, BeforeTimestamp = before, CanInterpretJSON = true })
            .Messages!;
}
