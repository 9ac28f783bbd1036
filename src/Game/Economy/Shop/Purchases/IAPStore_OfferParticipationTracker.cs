using DataMainServer.GameEvents;
using DataMainServer.InAppPurchase;
using Engine;

namespace Game;

/// <summary>An offer that was bought counts as taken part in, and is not shown again.</summary>
public sealed class IAPStore_OfferParticipationTracker(IAPStore store, GameEventsManager events) : IInitializable
{
    private TrackedPurchase? tracked;

    public void Initialize() => store.OnPurchaseSuccess += MarkOffer;

    public void TrackOfferPurchase(string productId, GameEvent gameEvent) => tracked = new TrackedPurchase(productId, gameEvent.Guid!);

    private static bool IsOffer(GameEvent gameEvent) =>
        gameEvent.EventId.ToString().StartsWith("IAPOFFER", StringComparison.OrdinalIgnoreCase);

    private void MarkOffer(string productId, ProcessPurchaseRes res)
    {
        (var bought, tracked) = (tracked, null);
        if (!IAPProductIdPrefixes.IsOfferPack(productId)) return;
        if (bought?.ProductId == productId) events.MarkAsParticipated(bought.GameEventGUID);
        // After a restart nobody knows which one it was.
        else events.GetNotParticipatedActiveEvents().Where(IsOffer).ToList().ForEach(offer => events.MarkAsParticipated(offer.Guid!));
    }

    private sealed record TrackedPurchase(string ProductId, string GameEventGUID);
}
