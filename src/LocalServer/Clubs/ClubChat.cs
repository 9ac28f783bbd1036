using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>Who may read, write and delete in a club's chat. Media are paid by the client's report of charges.</summary>
public sealed class ClubChat(Database db, ClubChatLog log, Clubs clubs, ChatRules rules, EmoteRights emoteRights, ServerClock clock)
    : Feature, IClubServiceHandler<Session>
{
    private const int LongestPage = 100, LongestId = 64, MostAttachments = 4, LettersInLine = 100;

    /// <summary>
    /// All accounts of one place together say no more in one club: eighty lines at once, then four a second. But nobody there can silence the
    /// others: each may always say something now and then, and three short lines in a row, as children do.
    /// </summary>
    private static readonly TimeSpan
        ForLineOfPlace = TimeSpan.FromSeconds(0.25), MostOfPlace = TimeSpan.FromSeconds(20), NowAndThen = TimeSpan.FromSeconds(3), InRow = 2 * NowAndThen;

    private readonly Burdens<(string ClubId, string Speaker)> said = new(clock, db);

    public SendClubChatMessageRes SendClubChatMessage(Session caller, SendClubChatMessageReq request)
    {
        var attachments = request.MediaAttachmentsJson ?? [];
        if (request.Id is not { Length: > 0 and <= LongestId }) throw new Refusal("A message needs an id");
        if (string.IsNullOrWhiteSpace(request.Text) && attachments.Count == 0) throw new Refusal("The message is empty");
        int letters = attachments.Append(request.Text).Sum(text => text?.Length ?? 0), lines = 1 + (letters / LettersInLine);
        if (attachments.Count > MostAttachments || letters > rules.LongestMessage)
            throw new Refusal("The message is too long");
        foreach (string attachment in attachments) emoteRights.Demand(caller.UserId, RichMessage.EmoteIn(attachment));
        if (clubs.MemberOf(caller.UserId) is not { } member) return new() { Status = SendChatMsgStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB };
        if (rules.Bars(caller.UserId, clock.Now) || (request.IsAnnouncement && !member.Rank.HoldsOffice()))
            return new() { Status = SendChatMsgStatus.FAIL_SENDER_NO_PERMISSIONS };
        if (caller.Place is { } place)
        {
            var (own, all) = ((member.ClubId, caller.UserId), (member.ClubId, place));
            var (surplus, isTooMuch) = (said.Of(own) - InRow, said.Of(all) > MostOfPlace);
            if (isTooMuch && surplus > TimeSpan.Zero) throw new Refusal("Too much is said in this club from one place");
            if (!isTooMuch) said.Add(all, lines * ForLineOfPlace);
            said.Add(own, (lines * NowAndThen) - (surplus > TimeSpan.Zero ? surplus : TimeSpan.Zero));
        }

        log.Add(member.ClubId, new()
        {
            Id = request.Id, UserId = caller.UserId, Text = request.Text, MediaAttachmentsJson = attachments,
            Type = request.IsAnnouncement ? MessageType.ANNOUCEMENT : MessageType.NORMAL,
        });
        return new() { Status = SendChatMsgStatus.SUCCESS };
    }

    public GetClubChatMessagesRes GetClubChatMessages(Session caller, GetClubChatMessagesReq request) => new()
    {
        MessageList = clubs.MemberOf(caller.UserId) is not { } member ? [] : ChatPage.Of(log.Page(
            member.ClubId, caller.UserId, Math.Clamp(request.ItemsToGet, 0, LongestPage),
            request.PaginationStartTimestamp > 0 ? request.PaginationStartTimestamp : long.MaxValue)),
    };

    public RemovePlayerMessagesFromClubChatRes RemovePlayerMessagesFromClubChat(Session caller, RemovePlayerMessagesFromClubChatReq request)
    {
        string authorId = request.UserId ?? "";
        var (member, author) = (clubs.MemberOf(caller.UserId), clubs.MemberOf(authorId));
        if (member is null || !member.Rank.DeletesMessagesOf(author?.ClubId == member.ClubId ? author.Rank : null))
            throw new Refusal("You may not delete this player's messages");
        log.DeleteWordsOf(member.ClubId, authorId);
        return new();
    }
}
