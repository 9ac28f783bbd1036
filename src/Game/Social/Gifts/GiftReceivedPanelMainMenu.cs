using DataMainServer.PersistentNotifications;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// In the menu's top bar: a gift that has come while the player was here, or that the start sequence has shown or passed over.
/// </summary>
public sealed class GiftReceivedPanelMainMenu : Component
{
    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject] private readonly GiftSpriteList sprites = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private readonly GroupAlpha panel = new() { Alpha = 0 };
    private readonly GlazedButton claimButton = new();
    private readonly ThingGraphic image = new() { TakesPointer = false };
    private PersistentNotification? shown;

    public static ScreenObject Build()
    {
        var gift = new GiftReceivedPanelMainMenu();
        return new ScreenObject("GiftPanel")
        {
            Fill = new(0), Components = [gift],
            Children =
            [
                new ScreenObject("Shown")
                {
                    Active = false, Fill = new(0), Components = [gift.panel],
                    Children =
                    [
                        new ScreenObject("WaitingGift") { Fill = new(0), Components = [gift.claimButton] },
                        new ScreenObject("Picture") { Place = (At.Center, 0, 4, 42, 42), Components = [gift.image, new PulseScale()] },
                    ],
                },
            ],
        };
    }

    public void Refresh() => Show(notifications.FindFirst(PersistentNotificationType.GiftReceived));

    protected override void OnCreated()
    {
        notifications.OnNotificationReceived += Follow;
        notifications.OnNotificationRemoved += Follow;
        claimButton.Clicked += Claim;
    }

    protected override void OnDestroyed()
    {
        notifications.OnNotificationReceived -= Follow;
        notifications.OnNotificationRemoved -= Follow;
    }

    private void Follow(PersistentNotification changed) => Refresh();

    private void Show(PersistentNotification? gift)
    {
        if ((gift is null) != (shown is null)) panel.Fade(gift is not null, gift is null ? 0.2f : 0.3f);
        shown = gift;
        if (gift is not null)
            image.Thing = sprites.Get(ClaimGiftDialog.Read(gift).PackageId);
    }

    private void Claim()
    {
        if (shown is null) return;
        if (notifications.Get(shown.Id) is not { } gift)
        {
            Refresh();
            return;
        }
        var dialog = dialogManager.CreateDialog(ClaimGiftDialog.Path);
        dialog.SceneObject.GetComponentInChildren<ClaimGiftDialog>()!.Set(gift);
        // Closed unclaimed, the gift must be found again.
        dialog.OnFadeOutComplete += Refresh;
        Show(null);
    }
}
