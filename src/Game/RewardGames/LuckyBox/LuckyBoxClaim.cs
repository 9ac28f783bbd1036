/*
 * Trades one ticket of a tier for the contents of a box at the server, and passes news of event
 * tickets on to the registered handlers. Claim looks at the local ticket count first, then sends
 * the request, and exactly one of its two callbacks is meant to follow. Initialize and Dispose add
 * and remove the one subscription to the boxes.
 */
using DataMainServer.LuckyBoxService;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Spends the tickets of lucky boxes, and tells of new ones.</summary>
public sealed class LuckyBoxClaim(LuckyBoxRepresentation boxes, MainServerConnection mainServer)
    : TicketHandlers<ITicketPurchaseHandler>, IInitializable, IDisposable
{
    public void Initialize() => boxes.OnTicketsReceivedFromEvent += Notify;

    public void Dispose() => boxes.OnTicketsReceivedFromEvent -= Notify;

    /// <summary>The callbacks run only while their target exists.</summary>
    public void Claim(
        Action<ClaimLuckyBoxRes>? onComplete, Action? onFail, EngineObject? target, int tier, bool foundClover, bool forceDebugJackpot)
    {
        var (complete, fail) = (CallbackWithTarget.Create(onComplete, target), CallbackWithTarget.Create(onFail, target));
        // No request is sent without a ticket. Here onFail runs before Claim returns, so a caller
        // must have set its own state before the call.
        if (boxes.GetTickets(tier) < 1)
        {
            LogUtil.LogError($"No ticket for a lucky box of tier {tier}");
            fail.Invoke();
            return;
        }
        mainServer.LuckyBoxService
            .ClaimLuckyBox(new ClaimLuckyBoxReq { Tier = tier, FoundClover = foundClover, DEBUG_ForceJackpot = forceDebugJackpot })
            .Insistently()
            .OnComplete(answer =>
            {
                // The new ticket counts and the next tier are stored before the callback, which
                // may read them. This happens also when the target is gone, since only the
                // caller's callbacks are bound to it.
                boxes.Set(answer.UserInfo);
                boxes.ClimbFrom(tier);
                complete.Invoke(answer);
            })
            .OnFailed(() =>
            {
                fail.Invoke();
                LogUtil.Log("Failed to claim the lucky box");
            });
    }

    private void Notify() => NotifyHandlers(static handler => handler.OnTicketPurchased());
}
