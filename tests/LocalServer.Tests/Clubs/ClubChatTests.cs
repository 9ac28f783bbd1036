/*
 * Checks a club's chat: who may write, read, announce and delete, and what reaches the others as a
 * push. The constructor founds a club with a leader, an officer and a plain member, and keeps a
 * stranger outside it. Say and Page are the two ways in: the one sends a line, the other reads a
 * page with the newest line first. Take empties a player's pushes of one kind, so tests call it,
 * or clear the pushes, before the step they want to observe.
 */
using DataMainServer.ClubService;
using DataMainServer.Friends;

namespace LocalServer.Tests;

public sealed class ClubChatTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer leader, officer, member, stranger;

    public ClubChatTests()
    {
        (leader, stranger) = (server.NewPlayer(level: 10), server.NewPlayer(level: 10));
        string club = server.FoundClub(leader.Id);
        (officer, member) = (server.NewMember(club, ClubMemberRank.Officer), server.NewMember(club, ClubMemberRank.NormalMember));
        // Throws away the chat lines that the founding and the joining have brought, which would
        // otherwise stand among the messages a test expects.
        leader.Take<NewClubChatMessageEvt>();
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_message_is_stored_once_and_only_members_read_and_write_and_only_officers_announce()
    {
        Assert.Equal(
            [
                SendChatMsgStatus.SUCCESS, SendChatMsgStatus.SUCCESS, SendChatMsgStatus.FAIL_SENDER_NO_PERMISSIONS,
                SendChatMsgStatus.SUCCESS,
                SendChatMsgStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB,
            ],
            [Say(member, "a"), Say(member, "a"), Say(member, "b", isAnnouncement: true), Say(officer, "c", isAnnouncement: true),
                Say(stranger, "d")]);
        // Text alone may not reach 1001 characters, and text and attachments count together: 600
        // and 600 are too many although each would pass.
        Assert.True(member.IsRefused(new SendClubChatMessageReq { Id = "e", Text = new string('e', 1001) }));
        Assert.True(member.IsRefused(new SendClubChatMessageReq { Id = "f", Text = new string('f', 600), MediaAttachmentsJson = [new string('f', 600)] }));

        // The second "a" was answered with success but not pushed again, and the rejected lines
        // reached nobody.
        Assert.Equal(["a", "c"], leader.Take<NewClubChatMessageEvt>().Select(push => push.NewMessage!.MessageData!.Text));
        var newest = Page(member, count: 1).Single();
        // The newest line's time serves as the bound for the next page and is itself excluded, so
        // "a" follows.
        Assert.Equal((MessageType.ANNOUCEMENT, "a"), (newest.Type, Page(member, count: 1, before: newest.SendTimestamp).Single().Text));
        Assert.Empty(Page(stranger));
    }

    [Fact]
    public void Who_has_blocked_somebody_hears_nothing_of_him_in_their_club_and_he_not_when_she_is_there()
    {
        var (pest, victim) = (member, officer);
        Say(pest, "before");
        victim.Send(new BlockUserReq { TargetUserId = pest.Id }, id: 404);
        foreach (var player in new[] { pest, victim, leader }) player.Pushes.Clear();
        Say(pest, "after");
        // Coming online would normally be announced to the club; here it must stay hidden from the
        // one who blocked him.
        pest.SignIn();
        server.Run(10);
        // The leader's single message proves that the line was sent and is kept from the victim
        // only.
        Assert.Equal((0, 1), (victim.Take<NewClubChatMessageEvt>().Count, leader.Take<NewClubChatMessageEvt>().Count));
        // The line from before the block is hidden as well.
        Assert.DoesNotContain(Page(victim), line => line.UserId == pest.Id);
        // She signs in here, before the last check, so that his pushes are tested for her arrival
        // too. No last message at all would also be right.
        Assert.NotEqual(pest.Id, victim.SignIn().FullClubInfoForMembers!.LastChatMessage?.MessageData!.UserId);
        Assert.DoesNotContain(victim.Pushes.Concat(pest.Pushes), push => push is MemberCameOnlineEvt or MemberCameOfflineEvt);
    }

    [Fact]
    public void Deleted_messages_lose_their_content_and_are_pushed_again()
    {
        Say(member, "rude");
        // A message without text, to show that attachments are removed as well.
        member.Call<SendClubChatMessageRes>(new SendClubChatMessageReq { Id = "picture", MediaAttachmentsJson = ["rude too"] });
        Say(leader, "polite");
        leader.Take<NewClubChatMessageEvt>();

        // Nobody may clear the lines of someone of higher rank, and an outsider those of no
        // member. These attempts come first, while there is still something to lose.
        Assert.All(
            new[] { (member, officer), (officer, leader), (stranger, member) },
            pair => Assert.True(pair.Item1.IsRefused(new RemovePlayerMessagesFromClubChatReq { UserId = pair.Item2.Id })));
        officer.Call<RemovePlayerMessagesFromClubChatRes>(new RemovePlayerMessagesFromClubChatReq { UserId = member.Id });

        List<MessageData> pushed = [.. leader.Take<NewClubChatMessageEvt>().Select(push => push.NewMessage!.MessageData!)];
        // Pushed again with the newest first, and without the leader's own line.
        Assert.Equal(["picture", "rude"], pushed.Select(line => line.Id));
        Assert.Equal([false, true, true], Page(member, count: 3).Select(line => line.MessageDeleted));
        // Text becomes null, but the attachments become an empty list.
        Assert.All(pushed.Concat(Page(member).Where(line => line.MessageDeleted)),
            line => Assert.True(line is { Text: null, MediaAttachmentsJson: [] }));
    }

    [Fact]
    public void A_request_takes_its_line_with_it()
    {
        string club = server.FoundClub(stranger.Id, "Full House", onRequest: true);
        // The list is needed: a lazy sequence would create new players each time it is read.
        var asking = Enumerable.Range(0, 3).Select(_ => server.NewPlayer(level: 10)).ToList();
        foreach (var player in asking) player.AskToJoin(club);
        stranger.Send(new AcceptInvitationRequestReq { UserId = asking[0].Id });
        stranger.Send(new DenyInvitationRequestReq { UserId = asking[1].Id });
        // Single fails if the accepted or the denied request has left its line behind.
        Assert.Equal(asking[2].Id, Page(stranger).Single(line => line.Type == MessageType.REQUEST_TO_JOIN).UserId);
    }

    /// <summary>
    /// The text is also the message's id, so saying the same again repeats the id, as a client does
    /// that sends twice.
    /// </summary>
    private static SendChatMsgStatus Say(TestPlayer player, string text, bool isAnnouncement = false) =>
        player.Call<SendClubChatMessageRes>(new SendClubChatMessageReq { Id = text, Text = text, IsAnnouncement = isAnnouncement }).Status;

    /// <summary>
    /// Zero as the bound begins with the newest message.
    /// </summary>
    private static List<MessageData> Page(TestPlayer player, int count = 40, long before = 0) =>
        player.Call<GetClubChatMessagesRes>(new GetClubChatMessagesReq { ItemsToGet = count, PaginationStartTimestamp = before })
            .MessageList!.ConvertAll(message => message.MessageData!);
}
