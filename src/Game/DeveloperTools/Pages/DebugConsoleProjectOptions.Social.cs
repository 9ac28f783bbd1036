/*
 * Adds friends and sends chat messages through the main server, using the requests that Ask logs
 * on failure. The friend entries differ only in the request they build: all of them end in
 * Befriend, which puts the answered friend into the local FriendsManager. The chat entries work on
 * a conversation id, which PrintAllConversationIds writes to the log for copying into
 * ConversationId.
 */
using System.Globalization;
using DataMainServer.Friends;
using DataMainServer.PrivateChat;
using Engine;
using Externals;

namespace Game;

/// <summary>Friends and their chat.</summary>
public sealed partial class DebugConsoleProjectOptions
{
    [Option("Friend", Shortcut = "Shift+F")] public void AddRandomFriend() => AddRandomFriends(1);

    [Option("Friend", Shortcut = "Shift+F7")] public void AddLotsOfFriends() => AddRandomFriends(200);

    [Option("Friend")] public string FriendUserId { get; set; } = "";

    [Option("Friend")] public void AddById() => AddFriend(new() { TargetUserGuid = FriendUserId }, "id");

    [Option("Friend")] public string FriendName { get; set; } = "";

    [Option("Friend")] public void AddByName() => AddFriend(new() { TargetUserGuid = $"{Guid.Empty}", FriendName = FriendName }, "name");

    [Option("Chat")]
    public void PrintAllConversationIds() => Ask(Server.PrivateChatService.GetConversations(new()), null, "Failed to get the conversations", answer =>
    {
        var all = answer.Conversations ?? [];
        EngineLog.Info(all.Count == 0 ? "DEBUG - no conversations found to print. You have any friends?" : "DEBUG - printing conversation ids below.");
        foreach (var conversation in all) EngineLog.Info($"{conversation.ConversationId} - {conversation.UserRep?.Name}");
    });

    [Option("Chat")] public string ConversationId { get; set; } = "0";

    [Option("Chat")] public int MediaType { get; set; }

    [Option("Chat")]
    public void SendMessageToConv()
    {
        // Text that is no long, such as "12a", ends here with an error, before any request is
        // built.
        if (!long.TryParse(ConversationId, CultureInfo.InvariantCulture, out long id))
        {
            LogUtil.LogError($"{nameof(ConversationId)} is no whole number.");
            return;
        }
        var picture = new ChatMessageJsonWithUrl { Type = (CustomJsonType)MediaType, Url = Get<ServerAddress>().Web(DEBUG_ChatSpammer.TestPicture) ?? "" };
        string failed = $"Failed to send message to conversation {id}";
        Ask(Server.PrivateChatService.SendMessageToConversation(new() { ConversationId = id, Message = picture.ToMessage() }), null, failed, answer =>
        {
            // An answered call can still carry a refusal, so the result is checked here; a call
            // that gets no answer is logged by Ask with the same text.
            if (answer.Result == SendMessageResult.SUCCESS) EngineLog.Info($"Successfully sent message to conversation {id}");
            else EngineLog.Error($"{failed}: {answer.Result}");
        });
    }

    /// <summary>One after the other, so that each request knows the friend before.</summary>
    private void AddRandomFriends(int count)
    {
        // Ends the recursion: a count of 3 sends requests with 3, 2 and 1 left, and the call with
        // 0 returns.
        if (count < 1) return;
        // Read anew on each round, so the friend stored by the round before is in the list.
        var request = new DEBUG_AddFriendReq { AvoidThesesUserIds = [.. Get<FriendsManager>().GetAll().Select(static friend => friend.UserRep?.UserId ?? "")] };
        Ask(Server.FriendsService.DEBUG_AddFriend(request), null, "Didnt add. No more players in DB? Skipping the rest.", answer =>
        {
            // Has to come before the next round, which reads the FriendsManager. An answer without
            // a friend is logged and the rounds go on, while a failed call never gets here and so
            // stops them.
            Befriend(answer.Friend, "Didnt add. You're the only player in db or sth went wrong.");
            AddRandomFriends(count - 1);
        });
    }

    private void AddFriend(DEBUG_AddFriendReq request, string by)
    {
        string failed = $"Didnt add. You sure the provided {by} is good?";
        Ask(Server.FriendsService.DEBUG_AddFriend(request), null, failed, answer => Befriend(answer.Friend, failed));
    }

    private void Befriend(FriendRep? friend, string otherwise)
    {
        if (friend is null)
        {
            LogUtil.LogError(otherwise);
            return;
        }
        Get<FriendsManager>().AddOrUpdate(friend, notifyObservers: true);
        Toast($"DEBUG - added friend {friend.UserRep?.Name}.");
    }
}
