/*
 * Checks a chat line and passes it on to those who may hear it. All checks run before anything is
 * sent, and a failed one throws a Refusal. A watcher's reaction goes to Watchers, while a player's
 * line goes out as an event and is then offered to SmallTalk, so that a computer opposite can
 * answer.
 */
using DataGameServer;

namespace LocalServer;

/// <summary>
/// Phrases and emotes of the players, and reactions of the watchers. Everybody at the table gets them, the sender included, except those who have
/// blocked him.
/// </summary>
public sealed class TableChat(
    Tables tables, Watchers watchers, SmallTalk smallTalk, EmoteRights emoteRights, Quotas quotas)
    : Feature, IInGameChatServiceHandler<TableSocket>
{
    private const int LongestText = 64;

    public SendChatMessageRes SendChatMessage(TableSocket socket, SendChatMessageReq request)
    {
        if (request.Message is not { Data.Length: > 0 and <= LongestText } message || !Enum.IsDefined(message.MessageType))
            throw new Refusal("This is no chat message");
        tables.Change(socket, (table, sender) =>
        {
            // Refuses both mismatches: a watcher with a phrase, and a player with a reaction.
            if (sender.IsWatcher != (message.MessageType == ChatMessageType.SPECTATOR_REACTION))
                throw new Refusal("Only watchers react, and only that");
            if (sender.IsIncognito) throw new Refusal("An incognito watcher can't send reactions");
            emoteRights.Demand(sender.UserId, message.Data);
            quotas.Use(Limits.ChatLines, sender.UserId);

            if (sender.IsWatcher)
            {
                watchers.React(table, sender.UserId, message.Data);
                return;
            }
            watchers.HearersOf(table, sender.UserId).PushChatMessage(new ChatMessageEvt { SenderSeatId = sender.Seat, Message = message });
            // The flag lets a seat earn this deed once at a table, however many emotes follow.
            if (message.MessageType != ChatMessageType.PREDEFINED_TEXT && !table.Seats[sender.Seat].HasSentEmote)
            {
                table.Seats[sender.Seat].HasSentEmote = true;
                table.Seats[sender.Seat].Note(Deed.SendEmote);
            }
            // With seats 0 and 1, this is the opposite one. Hear ignores it if a person sits
            // there.
            smallTalk.Hear(table, 1 - sender.Seat, message.Data);
        });
        return new SendChatMessageRes();
    }
}
