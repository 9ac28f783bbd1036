using DataMainServer.ScratchCardService;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Spends the tickets of scratch cards, and tells of new ones.</summary>
public sealed class ScratchCardClaim(ScratchCardRepresentation cards, MainServerConnection mainServer)
    : TicketHandlers<ITicketPurchaseHandler>, IInitializable, IDisposable
{
    private const string OriginKey = "SCRATCH_CARD_ORIGIN";

    /// <summary>From where the last card was opened.</summary>
    public WheelOrigin Origin
    {
        get => StoredOrigin.Read(OriginKey);
        set => StoredOrigin.Write(OriginKey, value);
    }

    public void Initialize() => cards.OnTicketsReceivedFromEvent += Notify;

    public void Dispose() => cards.OnTicketsReceivedFromEvent -= Notify;

    public int GetTickets(int tier) => cards.GetTickets(tier);

    /// <summary>The callbacks run only while their target exists.</summary>
    public void Claim(Action<ClaimScratchCardRes>? onComplete, Action? onFail, EngineObject? target, int tier)
    {
        var (complete, fail) = (CallbackWithTarget.Create(onComplete, target), CallbackWithTarget.Create(onFail, target));
        if (cards.GetTickets(tier) < 1)
        {
            LogUtil.LogError($"No ticket for a scratch card of tier {tier}");
            fail.Invoke();
            return;
        }
        mainServer.ScratchCardService.ClaimScratchCard(new ClaimScratchCardReq { Tier = tier }).Insistently()
            .OnComplete(answer =>
            {
                cards.Set(answer.UserScratchCardInfo);
                cards.ClimbFrom(tier);
                complete.Invoke(answer);
            })
            .OnFailed(() =>
            {
                fail.Invoke();
                LogUtil.Log("Failed to claim the scratch card");
            });
    }

    /// <summary>Has every card paid unseen.</summary>
    public void ClaimAll()
    {
        foreach (var (tier, count) in cards.Tickets?.ToArray() ?? [])
        {
            for (int i = 0; i < count; i++) Claim(null, null, null, tier);
        }
    }

    private void Notify() => NotifyHandlers(static handler => handler.OnTicketPurchased());
}
