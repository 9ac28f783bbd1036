using DataMainServer.Sets;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;
using static Game.ISetRewards;

namespace Game;

/// <summary>The chest beside a set: how near the player is to it, and its claim.</summary>
public sealed partial class SetRewardView : ZuvoBehaviour
{
    private const float FillSeconds = 0.35f;

    [Inject] private readonly ClaimedSetsInfoRepStorage claimedSets = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ISetRewards setRewards = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private string? collectionId;
    private int setId = -1;
    private bool isClaiming;

    public bool IsSet => collectionId is not null;

    public void Set(string collectionId, int setId)
    {
        (this.collectionId, this.setId) = (collectionId, setId);
        var state = setRewards.GetRewardState(collectionId, setId, out int all, out int owned);
        progressText.Text = $"{owned}/{all}";
        Tweens.Kill(progress);
        Tweens.Value(progress.FillAmount, owned / MathF.Max(1, all), FillSeconds, share => progress.FillAmount = share).For(progress);
        claimButton.SceneObject.Active = state == RewardState.CanClaim && !isClaiming;
        Dress(state);
    }

    /// <summary>Does nothing unless the set is full, and its reward neither had nor asked for.</summary>
    public void TryClaim()
    {
        if (isClaiming || collectionId is null) return;
        if (setRewards.GetRewardState(collectionId, setId, out _, out _) != RewardState.CanClaim) return;
        (isClaiming, claimButton.SceneObject.Active) = (true, false);
        mainServer.SetsService.ClaimRewardForCollectingSet(new() { CollectionId = collectionId, SetId = setId })
            .NotSettingTargetOnPurpose().DelayUntilAuthenticated().OnComplete(OnClaimed).OnFailed(OnFailed);
    }

    protected override void OnCreated() => claimButton.Clicked += TryClaim;

    private void OnClaimed(ClaimRewardForCollectingSetRes answer)
    {
        claimedSets.Set(answer.ClaimedSetsInfo);
        if (!this.Exists()) return;
        if (!IsActive || dialog.CurrentState == DialogState.FADING_OUT)
        {
            Refresh();
            return;
        }
        chest.Enabled = false;
        dialogManager.CreateDialog<SetRewardCollectedAnimation>(SetRewardCollectedAnimation.Path)!.PlayAnimation(
            answer.ClaimedReward, chest.Rect, onGiftboxReturnedToOriginalPos: SafeClosure(() => chest.Enabled = true),
            onGiftboxReadyToOpen: SafeClosure(Refresh));
    }

    private void Refresh() => Set(collectionId!, setId);

    private void OnFailed()
    {
        dialog.OrNull()?.CloseDialog();
        InGameNotificationManagerSingleton.DisplayNotification(LocText.UNKNOWN_ERROR);
    }
}
