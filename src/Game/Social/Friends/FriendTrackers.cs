namespace Game;

/// <summary>Whom the player has blocked since the program began. A table doesn't know of blocks, and goes on passing their words.</summary>
public sealed class BlockedUsersTracker
{
    private readonly List<string> blockedUserIds = [];

    public BlockedUsersTracker(FriendsManager friendsManager, PlayLogsStorage playLogs)
    {
        friendsManager.OnUserBlocked += blockedUserIds.Add;
        friendsManager.OnUserBlocked += playLogs.Forget;
        friendsManager.OnUserUnblocked += userId => blockedUserIds.Remove(userId);
    }

    public bool WasBlocked(string? userId) => userId is not null && blockedUserIds.Contains(userId);
}

/// <summary>How often the player has turned somebody down since the program began.</summary>
public sealed class FriendRequestsRejectTracker
{
    private readonly List<string> rejectedUsers = [];

    public FriendRequestsRejectTracker(FriendRequestsManager requests) => requests.OnFriendRequestReject += rejectedUsers.Add;

    public int GetRejectCount(string? userId) => rejectedUsers.Count(rejected => rejected == userId);
}

/// <summary>How often the player has asked somebody since the program began.</summary>
public sealed class FriendSentRequestsTracker
{
    private readonly List<string> friendRequestedUsers = [];

    public FriendSentRequestsTracker(FriendSentRequestsManager requests) => requests.OnFriendRequestSent += friendRequestedUsers.Add;

    public int GetSentRequestCount(string? userId) => friendRequestedUsers.Count(asked => asked == userId);

    public bool IsConsideredAsSpamming(string? userId) => GetSentRequestCount(userId) > 1;
}
