using DataMainServer.GameEvents;
using Externals;

namespace Game;

/// <summary>An event's dialog that is opened like an offer, and finds all that it shows by itself.</summary>
public abstract class EventOfferDialog : ZuvoBehaviour, IGameEventOfferDialog
{
    public string? OfferOrigin { get; set; }

    public void Set(GameEvent gameEvent) { }
}
