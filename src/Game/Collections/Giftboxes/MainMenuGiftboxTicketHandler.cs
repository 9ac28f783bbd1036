using Engine;
using Externals;

namespace Game;

/// <summary>Opens in the menu, one after the other, the giftboxes that no other screen takes care of.</summary>
public sealed class MainMenuGiftboxTicketHandler(
    GiftboxManager giftboxManager, GiftboxOpeningObserver openingObserver, SequenceRunner runner, DialogManager dialogs)
    : IGiftboxTicketHandler, IInitializable, IDisposable
{
    private const int Priority = 1;

    public void Initialize()
    {
        giftboxManager.AddHandler(this, Priority);
        openingObserver.OnPostGiftboxOpening += OpenNext;
    }

    public void Dispose()
    {
        giftboxManager.RemoveHandler(this);
        openingObserver.OnPostGiftboxOpening -= OpenNext;
    }

    public bool OnTicketReceived() => ShowGiftboxOpeningForTicket(showPostOpeningDialogs: true);

    /// <summary>Lets an opening come next in the start sequence. False when there is no box.</summary>
    public bool ShowGiftboxOpeningForTicket(bool showPostOpeningDialogs)
    {
        if (!giftboxManager.HasTicket) return false;
        runner.InsertDialog(0, () => OpenAny(showPostOpeningDialogs));
        return true;
    }

    /// <summary>The box is chosen only now: several may have asked for the same one, and it may be gone.</summary>
    internal IDialog? OpenAny(bool showPostOpeningDialogs) =>
        giftboxManager.GetAnyTicket(out var type) && dialogs.GetDialog<GiftboxOpeningDialog>() is null or { IsClosed: true }
            ? GiftboxOpeningDialog.Open(dialogs, type, showPostOpeningDialogs)
            : null;

    private void OpenNext() => OnTicketReceived();
}
