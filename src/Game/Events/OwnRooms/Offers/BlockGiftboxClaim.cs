using Engine;
using Externals;

namespace Game;

/// <summary>Giftboxes that arrive stay shut while its dialog is there, and open when the player closes it.</summary>
public sealed class BlockGiftboxClaim : Component, IGiftboxTicketHandler
{
    private const int Priority = 4;

    [Inject] private readonly GiftboxManager giftboxManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly MainMenuGiftboxTicketHandler? menuHandler = null;
    private bool hasHeldBack;

    public bool OnTicketReceived() => hasHeldBack = true;

    protected override void OnCreated()
    {
        giftboxManager.AddHandler(this, Priority);
        dialog.OnFadingOut += () =>
        {
            if (hasHeldBack) menuHandler?.OnTicketReceived();
        };
    }

    protected override void OnDestroyed() => giftboxManager.RemoveHandler(this);
}
