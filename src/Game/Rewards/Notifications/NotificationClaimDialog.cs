using DataMainServer.PersistentNotifications;
using Engine;
using Externals;

namespace Game;

/// <summary>What the dialogs that claim notifications share: they claim once, and say once that they have closed.</summary>
public abstract class NotificationClaimDialog : ZuvoBehaviour
{
    private const float BeforeSpinner = 0.6f, SpinnerFade = 0.2f;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly PersistentNotificationsManager persistentNotificationsManager = null!;
    private bool hasBegunClaim, isClosing;

    /// <summary>Also when somebody else closes it.</summary>
    public event Action? OnClose;

    public required Label TitleText { get; init; }

    /// <summary>Shows that the locked dialog is still alive when the server takes its time.</summary>
    public required ImageFadeOutFadeIn LoadingSpinner { get; init; }

    [Inject] protected RewardClaims Claims { get; private set; } = null!;

    [Inject] protected EarningAnimations Animations { get; private set; } = null!;

    public void Close()
    {
        if (isClosing) return;
        isClosing = true;
        dialog.CloseDialog();
        OnClose?.Invoke();
    }

    protected override void OnCreated() => dialog.OnQuit += () =>
    {
        if (isClosing) return;
        isClosing = true;
        OnClose?.Invoke();
    };

    /// <summary>True the first time only, whichever button was pressed.</summary>
    protected bool TryBeginClaim(Button button)
    {
        if (hasBegunClaim) return false;
        button.Interactable = false;
        return hasBegunClaim = true;
    }

    /// <param name="notification">Is removed on the server.</param>
    /// <param name="onPaid">Gets what the server paid: none when it had paid before.</param>
    /// <param name="onFail">The notification still waits.</param>
    protected void Redeem(PersistentNotification? notification, Action<PersistentNotificationReward?> onPaid, Action onFail)
    {
        LoadingSpinner.Show(BeforeSpinner, SpinnerFade);
        persistentNotificationsManager.RemoveNotification(
            notification?.Id, answer => End(() => onPaid(answer.ClaimedReward)), () => End(onFail), this);

        void End(Action next)
        {
            LoadingSpinner.Hide(SpinnerFade);
            next();
        }
    }
}
