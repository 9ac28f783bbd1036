using System.Numerics;
using DataMainServer.Giftboxes;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The win points in the menu, and the giftbox that ten of them fill.</summary>
public sealed partial class GiftboxClaimMenuPanel : ZuvoBehaviour
{
    private const float BetweenAnimations = 1, BetweenPoints = 0.05f, PunchSeconds = 0.15f, PunchShare = 0.2f;

    [Inject] private readonly WinPointManager winPointManager = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    private Tween? winPointsSequence;

    public required IReadOnlyList<Transform> WinTokens { get; init; }

    public required Button GiftboxClaimButton { get; init; }

    public required Button GiftboxPanelButton { get; init; }

    /// <summary>Stands in the place of the button until the box is full.</summary>
    public required SceneObject Heading { get; init; }

    public required Label CountText { get; init; }

    protected override void OnCreated()
    {
        winPointManager.OnWinPointsChange += Refresh;
        GiftboxClaimButton.Clicked += OnGiftboxClaimClicked;
        GiftboxPanelButton.Clicked += () =>
        {
            if (winPointManager.CanClaim) return;
            var dialog = GiftboxSellOfferDialog.Open(dialogs, GiftboxSellOfferDialog.V1Path, nameof(GiftboxClaimMenuPanel));
            // Who taps the points wants to know first what they are good for.
            dialog.SceneObject.GetComponentInChildren<GiftboxSellOfferDialog>()!.Sentence.Text = LocText.WIN_POINTS_TEXT;
        };
        Refresh(winPointManager.WinPoints);
    }

    protected override void OnDestroyed() => winPointManager.OnWinPointsChange -= Refresh;

    private static void ComplainOfNoBox()
    {
        LogUtil.LogError("Attempt to claim giftbox while no giftbox is available - this shouldn't happen during normal gameplay.");
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
    }

    private void Refresh(int winPoints)
    {
        bool canClaim = winPointManager.CanClaim;
        (GiftboxClaimButton.SceneObject.Active, Heading.Active) = (canClaim, !canClaim);
        CountText.Text = $"{winPoints}/{WinPointManager.MaxWinPoints}";
        winPointsSequence?.Kill();
        foreach (var (index, token) in WinTokens.Index()) (token.SceneObject.Active, token.LocalScale) = (index < winPoints, Vector3.One);
        if (!canClaim) return;
        var wave = Tweens.Sequence().For(this).Interval(BetweenAnimations);
        foreach (var token in WinTokens) wave.Append(token.PunchScale(new Vector3(PunchShare), PunchSeconds)).Interval(BetweenPoints);
        winPointsSequence = wave.Loop();
    }

    /// <summary>The ticket that follows the answer opens the box.</summary>
    private void OnGiftboxClaimClicked()
    {
        if (!winPointManager.CanClaim)
        {
            ComplainOfNoBox();
            return;
        }
        GiftboxClaimButton.Interactable = false;
        winPointManager.ClaimGiftbox(answer =>
        {
            GiftboxClaimButton.Interactable = true;
            if (answer.Result == ClaimWinPointBoxResult.NOT_ENOUGH_POINTS) ComplainOfNoBox();
        }, onFail: () =>
        {
            GiftboxClaimButton.Interactable = true;
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        }, this);
    }
}
