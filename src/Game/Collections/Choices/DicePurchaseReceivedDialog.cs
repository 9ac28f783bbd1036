using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game;

/// <summary>Shows a die that the player has got, and offers to put it on.</summary>
public sealed class DicePurchaseReceivedDialog : ZuvoBehaviour
{
    public const string Path = "UI/DiceDialogs/DiceReceivedDialog";

    private const float FireworksDelay = 0.5f;

    [Inject(DiceCollectablesId)] private readonly ICollectableList diceList = null!;
    [Inject(DiceCollectablesId)] private readonly ISelectableManager diceManager = null!;
    [Inject] private readonly DialogSimple dialog = null!;
    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    private readonly ItemShowcase showcase = new();
    private readonly Label extraText = Notice.Text(LocText.DICE_UNLOCKED_TEXT);
    private readonly UsingDiceConsumesXChargesText cost = new();
    private readonly GlazedButton claimButton = new() { Text = LocText.EQUIP_BUTTON, Kind = ButtonKind.Lemon };
    private readonly ScreenObject fireworks = FireworksLook.Build();
    private ScreenObject close = null!;
    private Action? onShown;
    private int? diceId;

    public static ScreenObject Build()
    {
        var (frame, received, cost) = (new DialogSimple(), new DicePurchaseReceivedDialog(), Notice.Row(Notice.Text()));
        cost.AddComponent(received.cost);
        var panel = Notice.Panel(
            "DiceReceivedDialog", 500, Notice.Row(Notice.Title(LocText.DICE_RECEIVED)), received.showcase.Row(240),
            Notice.Row(received.extraText), cost, Notice.Buttons(received.claimButton), received.close = Notice.Close(frame));
        panel.AddComponent(received);
        var screen = DialogScreen.Around(frame, panel);
        received.fireworks.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        return screen;
    }

    public void Set(PersistentNotification notification)
    {
        if (notification.Type != PersistentNotificationType.DiceReceived
            || NetworkUtil.TryDeserializeThrift<NotificationDiceReceived>(notification.Data ?? []) is not { } received)
        {
            LogUtil.LogError($"Invalid notification type in DicePurchaseReceivedDialog: {notification.Type}.");
            dialog.CloseDialog();
            return;
        }
        Set(received.DiceId, extraText.Text, onShown: null, showCloseButton: true);
        notifications.RemoveNotification(notification.Id, onFail: dialog.CloseDialog, target: this);
    }

    public void Set(int diceId, string extraTextTranslated, Action? onShown, bool showCloseButton)
    {
        (this.diceId, extraText.Text, this.onShown) = (diceId, extraTextTranslated, onShown);
        close.Active = dialog.ClickOutsideToClose = showCloseButton;
        showcase.Show(diceList.GetItemById(diceId));
        cost.Show(DiceCollectablesId);
    }

    protected override void OnStarted()
    {
        if (diceId is not { } id)
        {
            LogUtil.LogError("DicePurchaseReceivedDialog not set before displaying.");
            dialog.CloseDialog();
            return;
        }
        onShown?.Invoke();
        RunAfter(FireworksDelay, () =>
        {
            fireworks.Active = true;
            foreach (var sound in RewardStele.Fanfare) sound.Play();
        });
        claimButton.Clicked += () =>
        {
            claimButton.Interactable = false;
            diceManager.ChangeActiveSelectable(id, dialog.CloseDialog, dialog.CloseDialog, dialog);
        };
    }
}

/// <summary>Turns the server's word of a received die into its dialog, when the menu has time for it.</summary>
public sealed class DicePurchaseReceivedManager : ZuvoBehaviour
{
    private const float Delay = 0.5f;

    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject] private readonly IAPSuccessHandlerMainMenu purchases = null!;
    [Inject] private readonly StartSequence startSequence = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnStarted()
    {
        notifications.OnNotificationReceived += Consider;
        if (notifications.FindFirst(PersistentNotificationType.DiceReceived) is { } waiting) Consider(waiting);
    }

    protected override void OnDestroyed() => notifications.OnNotificationReceived -= Consider;

    /// <summary>The word may overtake the result of its purchase, which restarts the menu: the next menu shows it then.</summary>
    private void Consider(PersistentNotification notification)
    {
        if (notification.Type != PersistentNotificationType.DiceReceived) return;
        RunAfter(Delay, () =>
        {
            if (!purchases.IsAboutToRestartMainMenuSoon) startSequence.AddDialog(() => Open(notification));
        });
    }

    private IDialog? Open(PersistentNotification notification)
    {
        if (notifications.Get(notification.Id) is null || purchases.IsAboutToRestartMainMenuSoon) return null;
        var received = dialogManager.CreateDialog<DicePurchaseReceivedDialog>(DicePurchaseReceivedDialog.Path)!;
        received.Set(notification);
        return received.SceneObject.GetComponentInParent<IDialog>();
    }
}
