/*
 * Plays private chats through the player's own screen against a local server, with ben as the
 * friend at the other end. The constructor builds an OnlineStage whose prepare callback fills me
 * and ben, and Dispose takes it down. Tests act through the ChatSteps helpers and then compare
 * both ends: what the screen shows, what ben has received and how many charges are left.
 * stage.Line stalls, fails or cuts the connection; once it is released, the stage has to run on
 * before a result can be checked.
 */
using DataMainServer.DataUploadService;
using DataMainServer.Friends;
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class ChatJourneyTests : IDisposable
{
    /// <summary>
    /// The Greek line carries a format placeholder, a markup tag and an emoji, so a chat that
    /// formatted or parsed it would show something other than what was sent.
    /// </summary>
    private const string Greek = "Καλημέρα {0} <b>φίλε</b> 🎲", Arabic = "مرحبًا يا صديقي";

    private readonly OnlineStage stage;
    private TestPlayer me = null!, ben = null!;

    /// <summary>
    /// xUnit builds the class anew for each test, so each begins with seven charges, and the
    /// balances asserted below count down from there.
    /// </summary>
    public ChatJourneyTests() => stage = new OnlineStage(level: 12, charges: 7, prepare: (server, player) =>
        (me, ben) = (player, server.NewPenFriend(player.Id)));

    private int Charges => stage.Get<ChargesManager>().TotalCharges;

    /// <summary>
    /// Looked up at each use, not kept, because the ChatInput leaves the world when its chat is
    /// closed. A chat must be open.
    /// </summary>
    private ChatInput Input => stage.World.Find<ChatInput>()!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void An_invitation_that_slides_in_takes_no_letter_and_no_Enter_from_who_is_writing()
    {
        var panel = stage.OpenChat(ben.Id);
        stage.Run(1.5);
        stage.Type("See you");
        ben.Send(new DataMainServer.FriendsGame.InviteFriendReq { FriendUserId = stage.UserId, BetRoomId = "room4" });
        stage.Await<FriendGameInvitationDialog>();
        stage.Run(1);
        stage.Type(" soon");
        // The pauses are 0, 2 and 4 seconds, so two Enters come back to back and the third two
        // seconds later. One of them sends the line; none may press a button of the invitation,
        // which would reach ben as an intent.
        for (int i = 0; i < 3; i++)
        {
            stage.Press(Key.Enter);
            stage.Run(2 * i);
        }
        Assert.Empty(ben.Take<DataMainServer.FriendsGame.IntentReceivedEvt>());
        Assert.Equal("See you soon", ben.Take<MessageReceivedEvt>().Single().Message!.Message);
    }

    [Fact]
    public void Who_writes_can_be_blocked_and_reported_for_all_reasons_from_his_face()
    {
        var panel = stage.OpenChat(ben.Id);
        panel.SceneObject.GetComponentInChildren<UserView>()!.AvatarImage!.GetComponent<Button>()!.Click();
        var profile = stage.Await<PlayerProfileUI>();
        Assert.True(profile.FriendButtons.BlockButton.SceneObject.Active);
        profile.ReportButton.Click();
        Assert.Contains(LocText.REPORT_REASON_TOO_SLOW_IN_GAME, stage.Await<ReportUserDialog>().Reasons.Options);
    }

    [Fact]
    public void Words_a_picture_a_voice_and_an_emote_reach_a_friend_across_restarts_and_only_media_cost()
    {
        stage.OpenChat(ben.Id);
        Assert.NotNull(stage.See(LocText.CONVERSATION_EMPTY_ITEM));
        stage.Say(Greek);
        stage.Say(Arabic);
        stage.SendPicture();
        stage.Speak(1.5);
        stage.SendVoice();
        stage.SendEmote();
        // Picture, voice and emote together took six of the seven charges; the two lines of text
        // took none.
        Assert.Equal(1, Charges);
        // One charge is too few for another picture. Had it been sent all the same, the count of
        // five messages below would be six.
        stage.Tap("SendPicture");
        Assert.Equal(2, stage.World.FindAll<DialogSimple>().Count());
        // Tells the server what was spent before it restarts, so that me.Account.Charges can be 1
        // at the end.
        stage.Get<ChargesManager>().ReportConsumedCharges();
        stage.Exchange();
        // Of a media message 18 characters near its end are kept, leaving out the last two; of a
        // text, the whole. The log is searched for these at the end, so they have to be specific
        // to each message.
        string[] secrets = [.. ben.Take<MessageReceivedEvt>().Select(push => push.Message!.Message!)
            .Select(text => ChatMessageJsonWithUrl.StartsWithPrefix(text) ? text[^20..^2] : text)];
        Assert.Equal(5, secrets.Length);

        // What ben reads from here on must have outlived the server's restart.
        stage.Server.Restart();
        stage.SwitchTo(ben);
        // Conversations are counted here, not messages: five unread messages of one friend make 1.
        Assert.Equal(1, stage.Get<UnreadConversationCountStorage>().UnreadConversationCount);
        var rows = stage.OpenChat(me.Id).Messages.Rows.Cast<MessageListItem>().ToList();
        stage.AwaitMedia();
        Assert.Equal([Greek, Arabic], rows.Take(2).Select(row => row.Bubble.Text.Shown));
        // Rows stand in the order of sending. The Arabic line, a text right after another text of
        // the same sender, is the one without bubble elements.
        Assert.Equal([true, false, true, true, true], rows.Select(row => row.IsBubbleElementsEnabled));
        // The chosen picture was 1200 by 800, so it was scaled by 0.75 with its proportions kept.
        Assert.Equal(new(900, 600), rows[2].SceneObject.GetComponentInChildren<Image>()!.Picture!.Size);
        Assert.NotNull(rows[4].SceneObject.GetComponentInChildren<AnimatedEmoji>());
        var voice = rows[3].SceneObject.GetComponentInChildren<VoicePlayerUI>()!;
        stage.Tap("PlayVoice");
        stage.Await(() => voice.Source.IsPlaying);
        Assert.InRange(voice.Source.Clip!.Length, 1.4f, 1.7f);
        stage.Tap("CloseConversation");

        Assert.Equal((0, 1), (stage.Get<UnreadConversationCountStorage>().UnreadConversationCount, me.Account.Charges));
        Assert.DoesNotContain(stage.Log, line => secrets.Any(line.Text.Contains));
    }

    [Fact]
    public void A_message_is_a_toast_unless_a_chat_is_open_and_an_unchanged_chat_opens_without_the_server()
    {
        ben.Writes(me.Id, "Hello");
        stage.Settle();
        Assert.True(stage.Toasts("Ben: Hello"));
        InGameNotificationManagerSingleton.HideAllNotifications();

        stage.OpenChat(ben.Id);
        ben.Writes(me.Id, "Again");
        stage.Settle();
        Assert.False(stage.Toasts("Ben: Again"));
        Assert.NotNull(stage.See("Again"));
        Assert.Equal(0, stage.Get<UnreadConversationCountStorage>().UnreadConversationCount);

        // Reopen returns the running total of GetMessagesReq, so two equal numbers mean that the
        // second reopening fetched nothing.
        Assert.Equal([2, 2], new[] { Reopen(), Reopen() });
        // The answer comes when the panel is gone.
        stage.Line.IsStalled = true;
        stage.Say("Bye");
        stage.Tap("CloseConversation");
        stage.Line.IsStalled = false;
        stage.Exchange();
        // The answer to "Bye" came while no panel was there to take it; the reopened chat must
        // know the line nevertheless.
        stage.OpenChat(ben.Id);
        Assert.NotNull(stage.See("Bye"));

        int Reopen()
        {
            stage.Tap("CloseConversation");
            Assert.Equal(2, stage.OpenChat(ben.Id).Messages.Rows.Count);
            return stage.Line.Sent<GetMessagesReq>().Count;
        }
    }

    [Fact]
    public void A_residents_answer_is_translated_for_one_charge_and_what_the_book_lacks_costs_nothing()
    {
        var residents = stage.Server.Get<Residents>();
        // The resident has to be awake, or the answer awaited thirteen seconds later would not
        // come. First throws if no such resident exists.
        string turk = stage.Server.Get<LocalServer.Accounts>().Residents().First(one => one.Language == "tr" && residents.IsAwake(one.Id))
            .Id;
        stage.Server.Do((Friendships friendships) => friendships.Begin(me.Id, turk));
        stage.OpenChat(turk);
        stage.Say("good luck");
        stage.Skip(TimeSpan.FromSeconds(13));

        stage.Tap("Translate");
        Assert.NotNull(stage.See("The same to you!"));
        stage.Tap("ShowOriginal");
        Assert.NotNull(stage.See("Sana da!"));
        stage.Tap("Translate", "CloseConversation");
        // Translated twice but asked for once: the second tap reuses the first answer, so 7 - 1 =
        // 6 charges remain.
        Assert.Equal((6, 1), (Charges, stage.Line.Sent<TranslateMessageReq>().Count));

        // A sentence the server has no translation for: the attempt ends in a toast, the balance
        // stays at 6 and the line can still be translated.
        ben.Writes(me.Id, "Η θεία μου έχει μελίσσια");
        stage.OpenChat(ben.Id);
        InGameNotificationManagerSingleton.HideAllNotifications();
        stage.Tap("Translate");
        stage.RunUntil(() => stage.Toasts(LocText.CHAT_TRANSLATION_FAILED), "the toast");
        Assert.Equal(6, Charges);
        Assert.NotNull(stage.See("Translate"));
    }

    [Fact]
    public void What_fails_is_told_is_kept_and_costs_nothing()
    {
        stage.OpenChat(ben.Id);
        stage.Line.FailNext<SendMessageToUserReq>();
        stage.Say("Important");
        Assert.True(stage.Toasts(LocText.NOTIFICATION_SENDINGMESSAGEFAILED));
        Assert.Equal("Important", Input.Field.Text);

        stage.Line.FailNext<SendMessageToUserReq>();
        stage.SendEmote();
        stage.Line.LosesNextWebAnswer = true;
        stage.Speak(1);
        stage.SendVoice();
        // Neither the refused emote nor the voice whose upload answer was lost has cost anything,
        // and the recorder still holds the recording, ready to be sent again.
        Assert.Equal((7, VoiceRecordUI.State.RECORDING_PRESEND), (Charges, Input.VoiceRecorder.CurrentState));
        Assert.Empty(ben.Take<MessageReceivedEvt>());

        // The kept recording now arrives once, for two charges, although the next BeginUploadReq
        // is set to fail.
        stage.Line.FailNext<BeginUploadReq>();
        stage.SendVoice();
        Assert.Equal((5, 1), (Charges, ben.Take<MessageReceivedEvt>().Count));

        ben.Call<BlockUserRes>(new BlockUserReq { TargetUserId = me.Id }, id: 404);
        stage.Tap("SendMessage");
        Assert.NotNull(stage.See(LocText.CHAT_ONLY_FRIENDS));
        Assert.Null(stage.See("SendMessage"));
    }

    [Fact]
    public void Who_has_written_a_hundred_lines_in_a_row_reads_that_the_next_wasn_t_sent_and_a_second_later_it_is()
    {
        stage.OpenChat(ben.Id);
        stage.Tap("MessageField");
        stage.Type("One more");
        // TryUse takes one use at a time until the first refusal, so the quota is spent whatever
        // its size and no hundred lines need to be sent.
        stage.Server.Do<Quotas>(quotas => { while (quotas.TryUse(Limits.ChatLines, stage.UserId)) { } });
        stage.Press(Key.Enter);
        stage.RunUntil(() => stage.Toasts(LocText.NOTIFICATION_SENDINGMESSAGEFAILED), "the toast");
        stage.Run(1);
        stage.Save("gallery/chat/too-many-lines");
        stage.Run(3);
        // Nothing is typed again: the refused text must still be in the field for this Enter to
        // send it.
        stage.Press(Key.Enter);
        stage.Settle();
        Assert.Equal(["One more"], ben.Take<MessageReceivedEvt>().Select(static news => news.Message!.Message));
    }

    [Fact]
    public void Typed_words_survive_a_cut_line_that_ends_the_scene()
    {
        stage.OpenChat(ben.Id);
        stage.Line.IsStalled = true;
        stage.Say("Sent into the void.");
        stage.Type("Half a thought");
        stage.Line.Cut();
        stage.RunUntil(() => stage.Scene == AuthenticationUI.SceneName, "the login screen", 30);
        stage.Line.Mend();
        stage.Line.IsStalled = false;
        stage.RunUntilMenu();

        // Exactly one copy counts, whether it got through before the cut or was sent again after
        // signing in.
        Assert.Equal(["Sent into the void."], ben.Take<MessageReceivedEvt>().Select(static news => news.Message!.Message));
        stage.OpenChat(ben.Id);
        Assert.Equal("Half a thought", Input.Field.Text);
    }

    /// <summary>Whole sentences once went nowhere.</summary>
    [Fact]
    public void After_a_click_elsewhere_in_the_chat_one_writes_on()
    {
        var panel = stage.OpenChat(ben.Id);
        stage.Type("Did you ");
        // The second click must not shut the emotes that the first one opened.
        stage.DoubleClick("SendEmote");
        stage.Settle();
        Assert.NotNull(stage.See("Emote 12"));
        stage.Tap("SendEmote");
        stage.Run(0.1);
        stage.Type("get ");
        stage.Tap(panel.SceneObject.GetComponentInChildren<UserView>()!.AvatarImage!);
        stage.Await<PlayerProfileUI>();
        stage.Type("lost");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Type("it?");
        stage.Press(Key.Enter);
        stage.Settle();
        // "Did you ", "get " and "it?" are joined, though the emotes and the avatar were clicked
        // in between. "lost" was typed while the profile was open and must not end up in the
        // draft.
        Assert.Equal("Did you get it?", ben.Take<MessageReceivedEvt>().Single().Message!.Message);
    }

    /// <summary>It once had the keys until it was gone.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_chat_that_fades_away_sends_no_draft(bool isInPanel, bool byKey)
    {
        if (isInPanel) stage.Get<ConversationPanelGetter>().MainMenuFriendsPanel!.ShowConversation(stage.Server.Get<LocalServer.Accounts>().RepOf(ben.Id));
        else stage.OpenChat(ben.Id);
        stage.Settle();
        stage.Type("Half a thought");
        if (byKey) stage.Press(Key.Escape);
        else stage.Touch("CloseConversation");
        // After 0.05 seconds the chat is still fading, so Enter falls into the moment in question.
        // Settling first would miss it.
        stage.Run(0.05);
        stage.Press(Key.Enter);
        stage.Settle();
        Assert.Empty(ben.Take<MessageReceivedEvt>());
    }

    /// <summary>The chat once opened beneath it, where nobody saw it, and took the keys.</summary>
    [Fact]
    public void A_toast_over_an_open_page_leads_to_a_chat_that_is_seen()
    {
        stage.Tap("ClubsTile");
        ben.Writes(me.Id, "Hello");
        stage.RunUntil(() => stage.See("Ben: Hello") is not null, "toast");
        stage.Run(1);
        stage.DoubleClick("Ben: Hello");
        stage.Settle();
        stage.Type("Hi");
        stage.Press(Key.Enter);
        stage.Settle();
        Assert.Equal("Hi", ben.Take<MessageReceivedEvt>().Single().Message!.Message);
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.Null(stage.World.Find<ChatInput>());
        stage.Tap("SearchField");
        stage.Type("Lemon");
        Assert.Equal("Lemon", stage.See("SearchField")!.GetComponent<TextBox>()!.Text);
    }

    [Fact]
    public void A_toast_of_who_is_written_to_leaves_the_open_chat_as_it_is()
    {
        stage.OpenChat(ben.Id);
        stage.Type("Half a thought");
        // The gift is declared before the purchase, because the purchase itself names a product
        // but no recipient.
        ben.Send(new DataMainServer.GiftPurchase.DeclareGiftReq { RecipientUserId = me.Id });
        ben.Buy(IAPProductIdList.GiftCoinsPack1);
        stage.Tap("OpenChat");
        Assert.Equal("Half a thought", Assert.Single(stage.World.FindAll<ChatInput>()).Field.Text);
    }

    [Fact]
    public void What_is_proposed_to_a_friend_goes_with_its_chat_and_a_draft_waits_meanwhile()
    {
        stage.OpenChat(ben.Id);
        stage.Type("Half a thought");
        stage.Tap("CloseConversation");
        // This draft goes with the chat that is chosen from the list and stands in front of the
        // one ben's chat already has. Opened the usual way afterwards, the chat shows "Half a
        // thought" again.
        stage.Get<DialogManager>().CreateDialog<ConversationListDialog>(ConversationListDialog.Path)!.Draft = "175422";
        stage.Settle();
        stage.Tap("Ben");
        Assert.Equal("175422", Input.Field.Text);
        stage.Tap("CloseConversation");
        stage.OpenChat(ben.Id);
        Assert.Equal("Half a thought", Input.Field.Text);
    }

    [Fact]
    public void On_a_bad_line_a_message_is_late_and_arrives_once()
    {
        stage.OpenChat(ben.Id);
        stage.Line.IsStalled = true;
        stage.Say("Late");
        stage.Run(12);
        stage.Line.IsStalled = false;
        stage.Exchange();
        Assert.NotNull(stage.See("Late"));

        // The request still goes out but the line is cut behind it, so the client cannot know
        // whether the message arrived.
        stage.Line.CutAfter<SendMessageToConversationReq>();
        stage.Say("Once");
        stage.Line.Mend();
        stage.RunUntilSignedIn();
        stage.Settle();
        stage.Say("Once");
        stage.Run(10);
        stage.Say("Late");
        // Four times said, four times received: a repeated request must not double a message, and
        // the same words said anew must not be taken for a repetition.
        Assert.Equal(["Late", "Once", "Once", "Late"], ben.Take<MessageReceivedEvt>().Select(static news => news.Message!.Message));
        Assert.False(stage.Toasts(LocText.NOTIFICATION_SENDINGMESSAGEFAILED));
        Assert.Equal("", Input.Field.Text);
    }

    [Fact]
    public void Forged_and_broken_media_get_a_placeholder_and_no_other_host_is_asked()
    {
        string junk = Upload([.. Enumerable.Repeat((byte)0xFF, 400)]);
        // Another host, a local file, the server's own host with a path other than media, and a
        // proper media address with unreadable bytes behind it.
        string[] addresses = ["http://evil.example/media?key=1", "file:///etc/passwd", junk.Replace("/media", "/privacy"), junk];
        foreach (string address in addresses)
            ben.Writes(me.Id, new ChatMessageJsonWithUrl { Type = CustomJsonType.IMAGE, Url = address }.ToMessage());
        ben.Writes(me.Id, ChatMessageJsonBase.MESSAGE_WITH_JSON_PREFIX + """{"type":9}""");
        ben.Writes(me.Id, new ChatMessageJsonWithUrl { Type = CustomJsonType.VOICE, Url = junk }.ToMessage());
        stage.Exchange();
        // Forgets the requests made so far, so that the check below covers those that follow the
        // opening of the chat.
        stage.Line.WebRequests.Clear();

        stage.OpenChat(ben.Id);
        // Four placeholders for the four pictures. The message of type 9 has its own text, and the
        // voice reports its broken content when it is played.
        stage.Await(() => stage.World.FindAll<Label>().Count(label => label.Shown == LocText.CHAT_MEDIA_NOT_LOADED) == 4);
        stage.AwaitMedia();
        Assert.NotNull(stage.See(LocText.CHAT_UNKNOWN_MEDIA));
        Assert.All(stage.Line.WebRequests, request => Assert.Equal(TestServer.Address.Authority, new Uri(request.Address).Authority));
        InGameNotificationManagerSingleton.HideAllNotifications();
        stage.Tap("PlayVoice");
        stage.Await(() => stage.Toasts(LocText.CHAT_VOICE_BROKEN));

        // Returns an address issued by the server itself with the given bytes behind it. A real
        // JPEG passes through the web upload first, its bytes are then replaced in the store, and
        // finalizing yields the address.
        string Upload(byte[] content)
        {
            var slot = ben.Call<BeginUploadRes>(new BeginUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_PHOTO });
            stage.Server.Web(new Uri(slot.PresignedURL!).PathAndQuery, "PUT", PictureComposer.ToJpeg(PictureComposer.Compose(new(9), 1, static _ => { })));
            // Other servers take anything, and this one once did.
            stage.Server.Options.Uploads.Put(slot.ObjectUID!, content);
            return ben.Call<FinalizeUploadRes>(
                new FinalizeUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_PHOTO, ObjectUID = slot.ObjectUID })
                .FinalURL!;
        }
    }

    [Fact]
    public void The_recorder_says_when_there_is_no_microphone_stops_at_its_limit_and_never_stays_open()
    {
        stage.OpenChat(ben.Id);
        var recorder = Input.VoiceRecorder;
        stage.Get<Microphone>().Input = new Hum { IsPluggedIn = false };
        stage.Tap("Record");
        Assert.True(stage.Toasts(LocText.CHAT_NO_MICROPHONE));

        var hum = stage.Speak(0.05);
        recorder.Cancel();
        stage.Settle();
        Assert.Equal((VoiceRecordUI.State.RECORDING_NOT_STARTED, false), (recorder.CurrentState, hum.IsOpen));

        // Nobody taps stop: 0.6 and 42.5 seconds are let go by, and the recorder is expected to
        // have ended by itself at 44s with the microphone closed.
        hum = stage.Speak(0.6);
        stage.Skip(TimeSpan.FromSeconds(42.5));
        stage.AwaitEncoding();
        stage.Settle();
        Assert.Equal(("44s", false), (recorder.Player.TimeText.Text, hum.IsOpen));

        stage.Tap("CloseConversation");
        stage.OpenChat(ben.Id);
        Assert.Equal("44s", Input.VoiceRecorder.Player.TimeText.Text);
        stage.Tap("DiscardRecording");
        // A finished recording survived the closing of the chat above; a running one is broken
        // off, and its microphone must be released.
        hum = stage.Speak(0.6);
        stage.Tap("CloseConversation");
        Assert.Equal((false, 7), (hum.IsOpen, Charges));
    }

    [Fact]
    public void Who_reads_further_up_is_not_moved_by_a_new_message_and_a_block_ends_the_conversation()
    {
        for (int i = 0; i < 40; i++) ben.Writes(me.Id, $"Line {i}");
        stage.Exchange();
        var list = stage.OpenChat(ben.Id).Messages;
        list.Scroll.VerticalNormalizedPosition = 1;
        stage.Settle();
        float place = stage.See("Line 0")!.Transform.Position.Y;
        ben.Writes(me.Id, "The latest");
        stage.Settle();
        // The row may shift by no more than half a unit, although a row was added below it.
        Assert.Equal(place, stage.See("Line 0")!.Transform.Position.Y, 0.5f);
        stage.Tap("NewMessages");
        Assert.NotNull(stage.See("The latest"));
        Assert.Null(stage.See("NewMessages"));

        stage.Get<FriendsManager>().BlockUser(ben.Id);
        stage.Settle();
        Assert.Null(stage.World.Find<ConversationPanel>());
        Assert.Empty(
            stage.Server.Do((Conversations all) => all.GetConversations(stage.Server.Get<Sessions>().Find(me.Id)!, new())).Conversations!);
    }

    [Fact]
    public void A_change_of_language_reaches_the_server()
    {
        // The Translator alone is changed here, so the account turns Greek only if the client
        // passes the choice on by itself.
        Translator.Instance.SetLanguage(SupportedLanguages.Greek, affectConfiguration: false);
        stage.Exchange();
        Assert.Equal(SupportedLanguages.Greek, stage.Account.Language);
    }
}
