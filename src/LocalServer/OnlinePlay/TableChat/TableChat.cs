using DataGameServer;

namespace LocalServer;

/// <summary>Phrases and emotes of the seats, and reactions of the watchers. They return to everyone, the sender too, but not to who has blocked him.</summary>
public sealed class TableChat(
    Tables tables, Watchers watchers, SmallTalk smallTalk, EmoteRights emoteRights, ServerClock clock)
    : Feature, IInGameChatServiceHandler<TableSocket>
{
    private const int LongestText = 64;

    private static readonly TimeSpan BetweenMessages = TimeSpan.FromSeconds(1);

    /// <summary>Of each account: whoever comes anew must wait all the same.</summary>
    private readonly Dictionary<string, DateTime> latest = [];

    public SendChatMessageRes SendChatMessage(TableSocket socket, SendChatMessageReq request)
    {
        if (request.Message is not { Data.Length: > 0 and <= LongestText } message || !Enum.IsDefined(message.MessageType))
            throw new Refusal("This is no chat message");
        tables.Change(socket, (table, sender) =>
        {
            if (sender.IsWatcher != (message.MessageType == ChatMessageType.SPECTATOR_REACTION))
                throw new Refusal("Only watchers react, and only that");
            if (sender.IsIncognito) throw new Refusal("Who is hidden is not heard");
            emoteRights.Demand(sender.UserId, message.Data);
            Pace(sender.UserId);

            if (sender.IsWatcher)
            {
                watchers.React(table, sender.UserId, message.Data);
                return;
            }
            watchers.HearersOf(table, sender.UserId).PushChatMessage(new ChatMessageEvt { SenderSeatId = sender.Seat, Message = message });
            if (message.MessageType != ChatMessageType.PREDEFINED_TEXT && !table.Seats[sender.Seat].HasSentEmote)
            {
                table.Seats[sender.Seat].HasSentEmote = true;
                table.Seats[sender.Seat].Note(Deed.SendEmote);
            }
            smallTalk.Hear(table, 1 - sender.Seat, message.Data);
        });
        return new SendChatMessageRes();
    }

    private void Pace(string userId)
    {
        foreach (var (user, _) in latest.Where(one => clock.Now >= one.Value + BetweenMessages)) latest.Remove(user);
        if (!latest.TryAdd(userId, clock.Now)) throw new Refusal("One message a second");
    }
}
