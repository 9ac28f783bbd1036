/*
 * Shows a giftbox in a dialog and, on the button, removes its notification. Build makes the screen
 * around one component, whose dialog, label and button are fields; Set must then give it the
 * notification and the text, since the button does nothing before. Claim is static, so it can also
 * be called with another dialog.
 */
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Hands over a giftbox that has arrived. The menu opens it afterwards.</summary>
public sealed class RewardGiftboxDialog : Component
{
    public const string Path = "UI/RewardGiftboxDialog";

    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    private readonly DialogSimple dialog = new() { ClickOutsideToClose = false };
    private readonly GlazedButton button = new() { Text = LocText.OPEN_GIFTBOX, Kind = ButtonKind.Lemon };
    private readonly Label subtitle = Notice.Text();

    public static ScreenObject Build()
    {
        var reward = new RewardGiftboxDialog();
        var panel = Notice.Panel(
            nameof(RewardGiftboxDialog),
            BonusLook.Hero(new ShowCase { Thing = GiftboxArt.Basket.Closed, Tone = EventTheme.Advent.Tone, Wealth = 0, Place = IslandPlace.Chapel }),
            Notice.Row(Notice.Title(EventTheme.Advent.Name)), Notice.Row(reward.subtitle), Notice.Buttons(reward.button));
        panel.AddComponent(reward);
        return DialogScreen.Around(reward.dialog, panel);
    }

    /// <summary>The dialog closes either way: after a failure the box waits for the next entry into the menu.</summary>
    public static void Claim(PersistentNotificationsManager notifications, PersistentNotification notification, IDialog dialog) =>
        notifications.RemoveNotification(
            notification.Id,
            _ =>
            {
                // Runs only when the removal succeeded, so a failed claim is not counted.
                Analytics.Event("KeyGameEvent_GiftboxClaimed");
                dialog.CloseDialog();
            },
            dialog.CloseDialog, dialog);

    public void Set(PersistentNotification notification, string subtitleTranslated)
    {
        subtitle.Text = subtitleTranslated;
        button.Clicked += () =>
        {
            // Turned off before the request goes out, so that a second click can't ask for the
            // same removal again.
            button.Interactable = false;
            Claim(notifications, notification, dialog);
        };
    }
}
