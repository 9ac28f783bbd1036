using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>What every offer's dialog does: it knows its event, closes with it, and shrinks into the offer's button.</summary>
public class SpecialOfferSimpleDialog : ZuvoBehaviour, IGameEventOfferDialog
{
    public const string RemoveAdsPath = "UI/SpecialOffers/Dialogs/RemoveAdsOfferDialog";

    [Inject] private readonly Container container = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly MenuOfferCoordinator? offers = null;

    public GameEvent GameEvent { get; private set; } = new();

    public string? OfferOrigin { get; set; }

    /// <summary>The origin of what is bought or opened from here.</summary>
    protected string OwnOrigin => $"{OfferOrigin}/{dialog.SceneObject.Name}";

    public void Set(GameEvent gameEvent)
    {
        GameEvent = gameEvent;
        container.AddComponent<CloseWhenEventEnds>(SceneObject, gameEvent.EventId);
        (dialog as DialogFadeTo)?.SetFadeOutTransform(offers?.GetMiniOfferButton(gameEvent.Guid)?.Rect);
    }

    public void CloseDialog() => dialog.CloseDialog();
}
