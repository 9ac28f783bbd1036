/*
 * Lets members write to, read and clear their club's chat, after testing what their rank and the
 * chat rules allow. A message passes the tests of its form, then of the sender's emotes,
 * membership and rights, and then uses the quota before ClubChatLog stamps, stores and pushes it.
 * Reading and deleting go to the same log, always for the caller's own club.
 */
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>Reading, writing and deleting in a club's chat, as each member may. Clients report what pictures and emotes cost.</summary>
public sealed class ClubChat(ClubChatLog log, Clubs clubs, ChatRules rules, EmoteRights emoteRights, Quotas quotas, ServerClock clock)
    : Feature, IClubServiceHandler<Session>
{
    private const int LongestPage = 100, LongestId = 64, MostAttachments = 4;

    public SendClubChatMessageRes SendClubChatMessage(Session caller, SendClubChatMessageReq request)
    {
        var attachments = request.MediaAttachmentsJson ?? [];
        if (request.Id is not { Length: > 0 and <= LongestId }) throw new Refusal("A message needs an id");
        if (string.IsNullOrWhiteSpace(request.Text) && attachments.Count == 0) throw new Refusal("The message is empty");
        // Text and attachments share one limit: a text of 100 and two attachments of 50 count as
        // 200. The length is in UTF-16 units, and a missing text counts 0.
        if (attachments.Count > MostAttachments || attachments.Append(request.Text).Sum(text => text?.Length ?? 0) > rules.LongestMessage)
            throw new Refusal("The message is too long");
        foreach (string attachment in attachments) emoteRights.Demand(caller.UserId, RichMessage.EmoteIn(attachment));
        if (clubs.MemberOf(caller.UserId) is not { } member) return new() { Status = SendChatMsgStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (rules.Bars(caller.UserId, clock.Now) || (request.IsAnnouncement && !member.Rank.HoldsOffice()))
            return new() { Status = SendChatMsgStatus.FAIL_SENDER_NO_PERMISSIONS };
        // Used only after the tests, so a message turned away above costs nothing.
        quotas.Use(Limits.ChatLines, caller.UserId);

        // The log ignores an id that the club already has, so a message sent again isn't stored or
        // pushed twice, yet it gets SUCCESS.
        log.Add(member.ClubId, new()
        {
            Id = request.Id, UserId = caller.UserId, Text = request.Text, MediaAttachmentsJson = attachments,
            Type = request.IsAnnouncement ? MessageType.ANNOUCEMENT : MessageType.NORMAL,
        });
        return new() { Status = SendChatMsgStatus.SUCCESS };
    }

    /// <summary>
    /// Without a club the list is empty. A start of 0 or less means from the newest line on;
    /// otherwise only lines older than the start are given.
    /// </summary>
    public GetClubChatMessagesRes GetClubChatMessages(Session caller, GetClubChatMessagesReq request) => new()
    {
        MessageList = clubs.MemberOf(caller.UserId) is not { } member ? [] : log.Page(
            member.ClubId, caller.UserId, Math.Clamp(request.ItemsToGet, 0, LongestPage),
            request.PaginationStartTimestamp > 0 ? request.PaginationStartTimestamp : long.MaxValue),
    };

    public RemovePlayerMessagesFromClubChatRes RemovePlayerMessagesFromClubChat(Session caller, RemovePlayerMessagesFromClubChatReq request)
    {
        string authorId = request.UserId ?? "";
        var (member, author) = (clubs.MemberOf(caller.UserId), clubs.MemberOf(authorId));
        // An author who has left, or is in another club, has no rank here, so null is passed.
        if (member is null || !member.Rank.DeletesMessagesOf(author?.ClubId == member.ClubId ? author.Rank : null))
            throw new Refusal("You may not delete this player's messages");
        log.DeleteWordsOf(member.ClubId, authorId);
        return new();
    }
}
