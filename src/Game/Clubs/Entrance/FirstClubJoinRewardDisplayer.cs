using DataMainServer.PersistentNotifications;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>Tells of the gift for a player's first club: the foremost club dialog presents it, and anywhere else a toast does.</summary>
public sealed class FirstClubJoinRewardDisplayer(PersistentNotificationsManager notifications, MainServerConnection mainServer)
    : IInitializable
{
    private readonly List<Action<PersistentNotification>> presenters = [];

    public static void Fill(ClaimRewardsDialog dialog, PersistentNotification gift) =>
        dialog.Set(LocText.CLAIM_COINS_CONGRATULATIONS_TITLE, LocText.YOU_RECEIVED_REWARDS_FOR_JOINING_CLUB, gift);

    public void Initialize() => notifications.OnNotificationReceived += Tell;

    public void Subscribe(Action<PersistentNotification> onReceived) => presenters.Add(onReceived);

    public void Unsubscribe(Action<PersistentNotification> onReceived) => presenters.Remove(onReceived);

    /// <summary>One that comes with the sign-in is left for the menu's steps.</summary>
    private void Tell(PersistentNotification gift)
    {
        if (gift.Type != PersistentNotificationType.FirstClubJoin || !mainServer.IsAuthenticated) return;
        if (presenters is [.., var present])
        {
            present(gift);
            return;
        }
        InGameNotificationManagerSingleton.DisplayNotification(
            Translator.T(LocKey.YOU_RECEIVED_X_COINS_FOR_JOINING_CLUB, GameUtil.FormatChips(gift.ClaimableReward?.Coins ?? 0)));
        notifications.RemoveNotification(gift.Id);
    }
}
