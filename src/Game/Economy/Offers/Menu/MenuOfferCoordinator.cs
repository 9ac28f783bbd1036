using DataMainServer.GameEvents;
using Engine;

namespace Game;

/// <summary>Gives each running offer its button when the menu is built, and knows which offer belongs to an event.</summary>
public sealed class MenuOfferCoordinator(
    GameEventsManager events, IAPStore store, Container container, MiniOfferOrderer row, MenuEventView pager) : IInitializable
{
    private readonly SpecialOfferBase[] offers = Resources.Load<SpecialOfferBase[]>(SpecialOfferBase.Folder) ?? [];

    /// <summary>Those of the row; pages of the pager are not among them.</summary>
    public List<SpecialOfferButton> MiniOfferButtons { get; } = [];

    public SpecialOfferBase? GetOffer(GameEventId gameEventId) => Array.Find(offers, offer => offer.GameEventId == gameEventId);

    public SpecialOfferButton? GetMiniOfferButton(string? eventGuid) => MiniOfferButtons.Find(button => button.Event?.Guid == eventGuid);

    public SpecialOfferButton? GetMiniOfferButton(GameEventId gameEventId) =>
        MiniOfferButtons.Find(button => button.Event?.EventId == gameEventId);

    public void Initialize()
    {
        foreach (var gameEvent in store.IsSupported ? events.GetNotParticipatedActiveEvents() : [])
        {
            if (GetOffer(gameEvent.EventId) is not { MiniOfferButtonTemplate: { } template } offer) continue;
            var button = container.Create(template, offer.ShowAsEvent ? pager.PageParent : row.Transform);
            button.Set(gameEvent, offer);
            if (offer.ShowAsEvent) continue;
            button.Transform.SetAsFirstSibling();
            MiniOfferButtons.Add(button);
        }
        row.ReorderNextFrame();
    }
}
