using DataMainServer.PersistentNotifications;
using Engine;
using Externals;

namespace Game;

/// <summary>Brings up what a season or another event has left, and keeps its giftboxes from opening one by one before that.</summary>
public sealed class BattlePassEndedHandler(
    PersistentNotificationsManager notifications, BattlePassEndedInformer informer, GiftboxManager giftboxes, StartSequence startSequence,
    DialogManager dialogs) : IInitializable, IDisposable, IGiftboxTicketHandler
{
    public const int GiftboxPriority = 5;

    /// <summary>With nothing left over, no notification comes.</summary>
    private const float LongestWait = 30;

    /// <summary>A reconnect tells of every notification again.</summary>
    private readonly HashSet<string?> queued = [];

    public void Initialize()
    {
        notifications.OnNotificationReceived += OnNotificationReceived;
        informer.OnEnded += OnEnded;
    }

    public void Dispose()
    {
        notifications.OnNotificationReceived -= OnNotificationReceived;
        informer.OnEnded -= OnEnded;
        LetGiftboxesGo();
    }

    public bool OnTicketReceived()
    {
        LogUtil.Log("Received OnTicketReceived from BattlePassEndedHandler. Giftbox should not open.");
        return true;
    }

    /// <summary>For notifications that were there before the menu: their tickets are spent at once.</summary>
    public void HandOverWaiting(MenuEntry entry)
    {
        var waiting = entry.Notifications(PersistentNotificationType.UncollectedBattlePassRewards).FindAll(one => queued.Add(one.Id));
        if (waiting.Count == 0) return;
        entry.BattlePassRewardsCancelled = true;
        giftboxes.AddHandler(this, GiftboxPriority);
        // What came before the sign-in is among the spins that it told of; what came after it, while he played, isn't.
        int spins = Math.Max(
            entry.Get<SpinTheWheelBasicNonHourlyClaim>().Tickets, waiting.Sum(BattlePassUncollectedRewardsDialog.FreeSpinsIn));
        BattlePassUncollectedRewardsDialog.ClaimAllRewards(entry.Services, spins);
        foreach (var notification in waiting) entry.Queue.AddDialog(() => Open(notification, claimsOnClosing: false));
    }

    private void OnEnded()
    {
        giftboxes.AddHandler(this, GiftboxPriority);
        startSequence.RunAfterIndependent(LongestWait, LetGiftboxesGo);
    }

    private void OnNotificationReceived(PersistentNotification notification)
    {
        if (notification.Type != PersistentNotificationType.UncollectedBattlePassRewards || !queued.Add(notification.Id)) return;
        giftboxes.AddHandler(this, GiftboxPriority);
        startSequence.AddDialog(() => Open(notification, claimsOnClosing: true));
    }

    private IDialog Open(PersistentNotification notification, bool claimsOnClosing)
    {
        var dialog = dialogs.CreateDialog(BattlePassUncollectedRewardsDialog.Path);
        dialog.OnFadeOutComplete += LetGiftboxesGo;
        dialog.SceneObject.GetComponentInChildren<BattlePassUncollectedRewardsDialog>(includeInactive: true)!.Set(
            notification, claimsOnClosing);
        return dialog;
    }

    private void LetGiftboxesGo() => giftboxes.RemoveHandler(this);
}
