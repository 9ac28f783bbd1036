using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>How the client shows one kind of the server's offers.</summary>
/// <param name="MiniOfferButtonTemplate">Its button in the menu; none for an event that has its own among the <see cref="EventPages"/>.</param>
public abstract record SpecialOfferBase(GameEventId GameEventId, Template<SpecialOfferButton>? MiniOfferButtonTemplate)
{
    /// <summary>All offers, as one array.</summary>
    public const string Folder = "UI/SpecialOffers/Offers";

    /// <summary>The path of its dialog. Without one, its button opens the store.</summary>
    public abstract string? DialogRes { get; }

    public bool ShowBeforeStoreDialog { get; init; }

    /// <summary>Its button is a page of the events pager.</summary>
    public bool ShowAsEvent { get; init; }
}

public sealed record SpecialOffer(GameEventId GameEventId, Template<SpecialOfferButton>? MiniOfferButtonTemplate, string? Dialog)
    : SpecialOfferBase(GameEventId, MiniOfferButtonTemplate)
{
    public override string? DialogRes => Dialog;
}

/// <summary>A remote value chooses between two dialogs.</summary>
public sealed record SpecialOfferABTest(
    GameEventId GameEventId, Template<SpecialOfferButton> MiniOfferButtonTemplate, string Dialog, string DialogNew)
    : SpecialOfferBase(GameEventId, MiniOfferButtonTemplate)
{
    public override string DialogRes => FirebaseRemote.Int(FirebaseRemoteKeys.WebImageOfferDialogVersion, 0) == 1 ? DialogNew : Dialog;
}
