using System.Text.RegularExpressions;
using DataMainServer.PrivateChat;
using WireRecords;

namespace LocalServer;

/// <summary>A resident answers once to whatever was written since it last looked: soon while it is here, else when it comes.</summary>
public sealed partial class ResidentAnswers(
    Conversations conversations, PhraseBook phraseBook, Residents residents, Accounts accounts, Presence presence,
    Errands errands, ServerClock clock, Random luck) : Feature, IErrandRunner<ResidentAnswers.Look>
{
    public override void ResidentHears(Session resident, TBase push)
    {
        if (push is not MessageReceivedEvt { Message.SourceUserId: { } writer } || residents.IsResident(writer)) return;
        var untilItComes = presence.IsOnline(resident.UserId)
            ? TimeSpan.Zero
            : residents.Find(resident.UserId)!.UntilItComes(clock.Now);
        errands.After(untilItComes + luck.Seconds(4, 12), new Look(resident.UserId, writer));
    }

    public void Run(Look errand, DateTime due)
    {
        var resident = residents.SessionOf(errand.ResidentId);
        if (conversations.GetConversationWithUser(resident, new() { UserId = errand.WriterId }).Conversation is not { } talk) return;
        conversations.MarkConversationAsRead(resident, new() { ConversationId = talk.ConversationId });
        var page = conversations.GetMessages(resident, new() { ConversationId = talk.ConversationId, Count = 1, CanInterpretJSON = true });
        // To the code of a game, sitting down is the answer.
        if (page.Messages is not [{ Message: { } text } last] || last.SourceUserId != errand.WriterId || CodeIn(text) is not null) return;
        if (phraseBook.AnswerTo(text, accounts.Get(errand.ResidentId), luck) is { } answer)
            conversations.SendMessageToUser(resident, new() { TargetUserId = errand.WriterId, Message = answer });
    }

    /// <summary>The code of a private game: it is answered by joining, not with words.</summary>
    internal static string? CodeIn(string text) =>
        RichMessage.KindOf(text) is null && SixDigits().Match(text) is { Success: true } code ? code.Value : null;

    [GeneratedRegex(@"\b[1-9][0-9]{5}\b")]
    private static partial Regex SixDigits();

    [StoredAs("ResidentAnswers.Look")]
    public sealed record Look(string ResidentId, string WriterId);
}
