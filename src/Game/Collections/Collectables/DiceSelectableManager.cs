using DataMainServer.Charges;
using Engine;
using Externals;
using Zuvo.NetworkRpc;
using static Game.ISelectableManager;

namespace Game;

/// <summary>The dice that the player has, and those that he throws. A change holds at once; the server hears of it afterwards.</summary>
public sealed class DiceSelectableManager(string collectionId) : CollectableManager(collectionId), ISelectableManager
{
    [Inject] private readonly MainServerConnection mainServer = null!;

    public event Action<int, ChangeReason>? OnActiveSelectableChange;

    public int ActiveSelectableId { get; private set; }

    /// <summary>As the server tells it at a sign-in.</summary>
    public void SetDiceAuthInfo(ChargesAuthInfo? info)
    {
        if (info is not null) Activate(info.ActiveDiceId, ChangeReason.AuthenticationResponse);
    }

    public void ChangeActiveSelectable(int selectableId, Action? onComplete = null, Action? onFail = null, EngineObject? target = null)
    {
        var (completed, failed) = (CallbackWithTarget.Create(onComplete, target), CallbackWithTarget.Create(onFail, target));
        if (!IsUnlocked(selectableId))
        {
            LogUtil.LogError("We shouldn't call change dice when it's not unlocked yet.");
            failed.Invoke();
            return;
        }
        int previous = ActiveSelectableId;
        Activate(selectableId, ChangeReason.ClientRequestedChangeToDifferentItemThanWhatHeHasBefore);
        mainServer.ChargesService.ChangeActiveDice(new ChangeActiveDiceReq { Dice = selectableId })
            .NotSettingTargetOnPurpose().DelayUntilAuthenticated().RetryUponFailure(TimeSpan.FromSeconds(1))
            .OnComplete(_ =>
            {
                ActiveSelectableId = selectableId;
                completed.Invoke();
            })
            .OnFailed(() =>
            {
                LogUtil.Log($"Failed to change active dice. Fallback to previous: {previous}");
                Activate(previous, ChangeReason.SetCallFailed_ResettingToDefault);
                failed.Invoke();
            });
    }

    private void Activate(int diceId, ChangeReason reason)
    {
        ActiveSelectableId = diceId;
        OnActiveSelectableChange?.Invoke(diceId, reason);
    }
}
