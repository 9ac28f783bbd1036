using DataMainServer.User;
using Engine;
using Zuvo.NetworkRpc;
using static Game.ISelectableManager;

namespace Game;

/// <summary>
/// The frames that the player has. The one he wears stands in his own record, and a change is told when the server knows it.
/// </summary>
public sealed class SelectableManagerAvatarFrames(string collectionId) : SelectableManager(collectionId)
{
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    public override int ActiveSelectableId => PendingId ?? userRepStorage.UserRepData?.AvatarFrameId ?? DEFAULT_COLLECTABLE_ID;

    /// <summary>Does nothing: everybody sees the frame that the server knows.</summary>
    public override void ResetActiveSelectableWithoutReportingToServer(ChangeReason reason) { }

    protected override void Change(int itemId, Action completed, Action failed)
    {
        PendingId = itemId;
        MainServer.UserService.SetAvatarFrameId(new SetAvatarFrameIdReq { AvatarFrameId = itemId }).Insistently()
            .OnComplete(_ =>
            {
                Tracker.AddActivationFor(itemId);
                userRepStorage.SaveNewAvatarFrame(itemId);
                Settle(itemId);
                Tell(ChangeReason.ClientRequestedChangeToDifferentItemThanWhatHeHasBefore);
                completed();
            })
            .OnFailed(() =>
            {
                Settle(itemId);
                Tell(ChangeReason.SetCallFailed_ResettingToDefault);
                failed();
            });
    }
}
