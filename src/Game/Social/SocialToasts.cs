using DataMainServer.Friends;
using Zuvo.Localization;

namespace Game;

/// <summary>What the screens of this wing say in passing.</summary>
internal static class SocialToasts
{
    public static void Show(string text) => InGameNotificationManagerSingleton.DisplayNotification(text);

    public static void Failed() => Show(LocText.NOTIFICATION_ERROR_COMMON);

    /// <summary>The server doesn't say why: a full list and a block look the same.</summary>
    public static void NoFriendship() => Show(LocText.FRIEND_REQUEST_NOT_POSSIBLE);

    public static void IfRefused(AcceptFriendRequestRes answer)
    {
        if (!answer.BecameFriends) NoFriendship();
    }
}
