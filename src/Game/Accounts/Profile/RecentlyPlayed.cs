/*
 * Fills a dialog with one row per play log and opens an opponent's profile when his row's button
 * is pressed. The list is built on start and rebuilt from the storage whenever a user is blocked,
 * so no copy of the logs is kept in between. Each row is made from a template and then given its
 * user by Show; until then its button does nothing.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The opponents whom the player has met on this device, the latest first.</summary>
public sealed partial class RecentlyPlayed : Component
{
    public const string Path = "UI/RecentlyPlayedDialog";

    [Inject] private readonly PlayLogsStorage playLogsStorage = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly Container container = null!;

    public required Template<RecentlyPlayedItem> ItemTemplate { get; init; }

    public required Transform Items { get; init; }

    public required SceneObject EmptyList { get; init; }

    protected override void OnStarted()
    {
        // Paired with the removal in OnDestroyed, without which the manager would go on calling
        // this component after its end.
        friendsManager.OnUserBlocked += ShowOthers;
        ShowOpponents();
    }

    protected override void OnDestroyed() => friendsManager.OnUserBlocked -= ShowOthers;

    private void ShowOthers(string blockedUserId) => ShowOpponents();

    private void ShowOpponents()
    {
        // The old rows go first, or a rebuild would add a second set to them.
        Items.SceneObject.DestroyChildren();
        var logs = playLogsStorage.GetPlayLogs();
        // An opponent logged twice gets two rows, as nothing here merges them.
        foreach (var log in Enumerable.Reverse(logs)) container.Create(ItemTemplate, Items).Show(log.UserRep);
        EmptyList.Active = logs.Count == 0;
    }
}

/// <summary>A former opponent, who leads to his profile.</summary>
public sealed class RecentlyPlayedItem : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;
    private UserRep? userRep;

    public required UserView UserView { get; init; }

    public required Button ProfileButton { get; init; }

    public required GroupAlpha Group { get; init; }

    public void Show(UserRep user)
    {
        userRep = user;
        UserView.Show(user);
        Group.Alpha = 0;
        Group.FadeTo(1, 0.2f).Ease(Ease.InSine);
    }

    protected override void OnCreated() => ProfileButton.Clicked += OpenProfile;

    private void OpenProfile()
    {
        // The click is hooked up on creation, before Show has given a user.
        if (userRep is null) return;
        if (userRep.IsFakeProfile()) InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        else PlayerProfileUI.Open(dialogManager).SetUserProfile(userRep.UserId, canAdd: true, canBlock: true);
    }
}
