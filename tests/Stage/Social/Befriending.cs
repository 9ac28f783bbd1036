using DataMainServer.Friends;
using DataMainServer.PrivateChat;
using Game;
using LocalServer;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>Friends for the stage's player, and the ways to them.</summary>
public static class Befriending
{
    /// <summary>A person on a bare connection. He asks, and the player's client accepts.</summary>
    public static TestPlayer NewFriend(this OnlineStage stage, string name, long coins = 20_000)
    {
        var friend = stage.Server.NewPlayer(level: 9, coins: coins, name: name);
        friend.Ask(stage.UserId);
        stage.Exchange();
        stage.Get<FriendRequestsManager>().AcceptRequest(friend.Id);
        stage.Exchange();
        InGameNotificationManagerSingleton.HideAllNotifications();
        return friend;
    }

    /// <summary>The most sociable of those who are awake, or of those who aren't.</summary>
    public static List<string> BefriendResidents(this TestServer server, string userId, int count, bool awake = true)
    {
        List<string> chosen =
        [
            .. server.Get<Residents>().All.Where(resident => resident.IsAwakeAt(server.Now) == awake)
                .OrderByDescending(static resident => resident.Sociability).Take(count).Select(static resident => resident.Id),
        ];
        server.Do((Friendships friendships) => chosen.ForEach(resident => friendships.Begin(userId, resident)));
        return chosen;
    }

    public static bool Ask(this TestPlayer asker, string userId) =>
        asker.Call<SendFriendRequestRes>(new SendFriendRequestReq { TargetUserId = userId }).RequestAdded;

    public static SendMessageResult WriteTo(this TestPlayer writer, string userId, string text) =>
        writer.Call<SendMessageToUserRes>(new SendMessageToUserReq { TargetUserId = userId, Message = text }).Result;

    /// <summary>Taps a tile of the menu's first page.</summary>
    public static void OpenMode(this OnlineStage stage, string tile)
    {
        stage.Get<RoomPanel>().SetPage(0, instant: true);
        stage.Settle();
        stage.Tap(tile);
    }

    /// <summary>Until a toast or anything else shows these words.</summary>
    public static void RunUntilRead(this OnlineStage stage, string text, double seconds = 20) => stage.RunUntil(
        () => stage.World.FindAll<Engine.Label>().Any(label => label.IsActive && (label.Text == text || label.Shown == text)), $"\"{text}\"", seconds);

    public static List<string?> ListedNames(this OnlineStage stage) =>
        [.. stage.World.Find<ConversationList>()!.Items.Select(static row => row.UserRep.Name)];
}
