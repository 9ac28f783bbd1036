/*
 * Listens to the online news of friends and shows a notice with a sound when one arrives. Follow
 * withdraws the notice when he leaves, and uses the time of his last change to keep quiet about
 * short breaks.
 */
using DataMainServer.Friends;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Tells the player when a friend comes, but not of one whose line merely flickers.</summary>
public sealed class FriendsOnlineStateMonitor(
    MainServerConnection mainServer, FriendsManager friendsManager, UserRepStorage userRepStorage, SettingsService settings,
    NetworkGameDataProvider gameDataProvider, INotificationAudioPlayer sounds) : IInitializable
{
    private static readonly TimeSpan Quiet = TimeSpan.FromSeconds(10);

    private readonly Dictionary<string, DateTimeOffset> lastOnlineStateChange = [];

    public void Initialize()
    {
        // Forgets the times when the player's own UserRep changes, so each friend's next arrival
        // counts as his first.
        userRepStorage.OnUserRepChanged += lastOnlineStateChange.Clear;
        mainServer.FriendsService.OnFriendOnlineState += Follow;
    }

    private void Follow(FriendOnlineStateEvt news)
    {
        if (friendsManager.Get(news.UserId) is not { } friend) return;
        friend.Online = news.Online;
        if (!news.Online) FriendsManager.Withdraw(friend.UserRep, LocKey.FRIEND_IS_ONLINE_NOTIFICATION);
        var now = TimeGetter.Source.GetUtcNow();
        // The table itself tells about the opponent.
        bool isOpponent = gameDataProvider.HasRestorationData() && gameDataProvider.Data.OpponentUserRep?.UserId == news.UserId;
        // Without a stored time the default lies far in the past, so a first arrival passes.
        // Someone who leaves at second 0 and returns at second 4 is not announced, as 4 is below
        // 10.
        if (friend.Online && !isOpponent && settings.FriendOnlinePopup && now - lastOnlineStateChange.GetValueOrDefault(news.UserId!) >= Quiet)
        {
            FriendsManager.Announce(friend.UserRep, LocKey.FRIEND_IS_ONLINE_NOTIFICATION, InGameNotificationType.POSITIVE);
            sounds.FriendOnline();
        }
        // Noted for every change, announced or not, so a line that keeps flickering keeps
        // restarting the ten seconds.
        lastOnlineStateChange[news.UserId!] = now;
    }
}
