using DataMainServer.Giftboxes;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the results of a battle and of a season share: their rewards fly home once the server has paid them.</summary>
public abstract class ClashClaimDialog : ZuvoBehaviour
{
    private const float BetweenRewards = 0.3f;

    private readonly GlazedButton claimButton = new() { Kind = ButtonKind.Lemon };
    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly SequenceRunner sequenceRunner = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    private string? notificationId, trophyId;
    private RectTransform? trophyPlace;

    protected RewardContainerView Rewards { get; } = new();

    /// <summary>Petals, for a victory. They are switched off at first.</summary>
    protected SceneObject WinIndicators { get; private set; } = null!;

    public void ClaimAndClose()
    {
        claimButton.Interactable = false;
        var claim = claims.Begin(this);
        notifications.RemoveNotification(notificationId, answer =>
        {
            if (answer.ClaimedReward is null)
            {
                Close();
                return;
            }
            if (trophyPlace is not null) claim.FlyTrophy(trophyId, trophyPlace);
            RunAfter(trophyPlace is null ? 0 : BetweenRewards, () => Rewards.AnimateEarningOfAllRewards(
                BetweenRewards, () => CloseBefore(answer.RewardClaimingRes?.WildCardRewards)));
        }, () =>
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.UNKNOWN_ERROR);
            Close();
        }, this);

        // Queued last, so that it comes before a giftbox of the same reward.
        void CloseBefore(List<BoxRewardItem>? wildCard)
        {
            if (wildCard is { Count: > 0 }) sequenceRunner.InsertDialog(0, () => WildCardDialog.Open(dialogManager, wildCard));
            Close();
        }

        void Close()
        {
            claim.Release();
            dialog.CloseDialog();
        }
    }

    /// <summary>The claim needs only the notification, whether its news can be read or not.</summary>
    /// <param name="notification">With the rewards.</param>
    /// <param name="trophyView">Shows the trophy apart from the other rewards, before which it flies.</param>
    protected void Offer(PersistentNotification notification, TrophyRenderSingleFrameUI? trophyView = null)
    {
        var rewards = notification.ClaimableReward?.ToMultipleRewards() ?? [];
        (notificationId, claimButton.Text) = (notification.Id, rewards.Count > 0 ? LocText.CLAIM_BUTTON : LocText.OK_BUTTON);
        if (trophyView is not null && rewards.Find(static reward => !string.IsNullOrEmpty(reward.Trophy)) is { } trophy)
        {
            rewards.Remove(trophy);
            (trophyId, trophyPlace) = (trophy.Trophy, trophyView.Rect);
            trophyView.SetTrophy(trophyId);
        }
        Rewards.SceneObject.Active = rewards.Count > 0;
        Rewards.Set(rewards);
        claimButton.Clicked += ClaimAndClose;
    }

    /// <summary>The whole dialog: these rows, the rewards and the button, which alone closes it.</summary>
    protected ScreenObject Build(string name, params ScreenObject[] rows)
    {
        var panel = Notice.Panel(name, 620, [.. rows, ClashRewardsLook.Row(Rewards), Notice.Buttons(claimButton)]);
        panel.AddComponent(this);
        panel.Rect.AnchoredPosition = default;
        var screen = DialogScreen.Celebrating(new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false }, panel);
        WinIndicators = screen.GetComponentInChildren<Petals>()!.SceneObject;
        WinIndicators.Active = false;
        return screen;
    }
}

internal static class ClashRewardsLook
{
    /// <summary>A row of a <see cref="Notice"/>.</summary>
    public static ScreenObject Row(RewardContainerView rewards) => new("Rewards")
    {
        Components =
        [
            new Well { Tone = Theme.Lemon }, rewards, new LayoutElement { PreferredHeight = 108 },
            new GridLayout { CellSize = new(100, 88), Spacing = new(12, 0), Alignment = At.Center },
        ],
    };
}

internal static class ClashRace
{
    /// <summary>A row of a <see cref="Notice"/>, from side to side.</summary>
    public static ScreenObject Row(RegattaView race, float height) => Notice.Room("Race", height, new ScreenObject("Picture")
    {
        Fill = new(16 - Notice.Side, -4, 16 - Notice.Side, 4), Children = [race.Build(height, isUnderBoard: false)],
    });
}
