using DataMainServer.Charges;
using Engine;
using Externals;
using static Game.ISelectableManager;

namespace Game;

/// <summary>
/// The dice that the player has, and those that he throws. The server hears of every choice, also of the same dice again.
/// </summary>
public sealed class DiceSelectableManager(string collectionId) : SelectableManager(collectionId)
{
    public int ActiveDiceId { get => ActiveSelectableId; set => ChosenId = value; }

    /// <summary>As the server tells it at a sign-in.</summary>
    public void SetDiceAuthInfo(ChargesAuthInfo? info)
    {
        if (info is not null) Activate(info.ActiveDiceId, ChangeReason.AuthenticationResponse);
    }

    /// <summary>Does nothing: the server must know which dice are thrown.</summary>
    public override void ResetActiveSelectableWithoutReportingToServer(ChangeReason reason) { }

    public override void ChangeActiveSelectable(int selectableId, Action? onComplete = null, Action? onFail = null,
        EngineObject? target = null)
    {
        var (completed, failed) = (CallbackWithTarget.Create(onComplete, target), CallbackWithTarget.Create(onFail, target));
        if (!IsUnlocked(selectableId))
        {
            LogUtil.LogError("We shouldn't call change dice when it's not unlocked yet.");
            failed.Invoke();
            return;
        }
        ChangeAhead("dice", selectableId, () => completed.Invoke(), () => failed.Invoke(),
            () => MainServer.ChargesService.ChangeActiveDice(new ChangeActiveDiceReq { Dice = selectableId }));
    }
}
