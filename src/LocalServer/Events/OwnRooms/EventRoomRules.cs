using DataMainServer.GameEvents;

namespace LocalServer;

/// <summary>The numbers are those of the wire, where blitz and VIP each have an enumeration of their own.</summary>
[StoredAs("EventOffer")]
public enum EventOffer { Piggy = 1, Giftbox = 2, Charges = 3, None = 4 }

/// <param name="PiggyExtra">The share that the piggy pays on top.</param>
/// <param name="Charges">So many their offer sells.</param>
[DataFile("event-rooms.json")]
public sealed record EventRoomRules(
    Room VipRoom, EventOffer[] BlitzOffers, EventOffer[] VipOffers, double PiggyExtra, int Charges) : IChecked
{
    public void Check(DataCheck check)
    {
        check.That(
            VipRoom is { Kind: RoomKind.Vip, Event: GameEventId.VIP_MIRVENS, Stake: > 0 }, nameof(VipRoom),
            "it needs a stake, the kind Vip and its event");
        check.That(PiggyExtra > 0 && Charges > 0, "offers", "each must give something");
        foreach (var offers in (EventOffer[][])[BlitzOffers, VipOffers]) check.Distinct(offers, offer => offer, "the offer");
    }
}
