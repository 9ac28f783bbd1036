using Engine;
using Externals;

namespace Game;

/// <summary>A picture that leads to the piggy bank. It stays open below the piggy's dialog, until something is bought.</summary>
public sealed class WebImagePiggyBankDialog : SpecialOfferSimpleDialog
{
    public const string Path = "UI/SpecialOffers/Dialogs/WebImagePiggyBankDialog";

    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly PiggyBankDialogName piggyDialog = null!;

    public required OfferPicture Picture { get; init; }

    public required GlazedButton BreakButton { get; init; }

    protected override void OnStarted()
    {
        var offerData = OfferDataSerialization.FromJson<WebImagePiggyBankData>(GameEvent.ExtraDataJSON);
        OfferLook.Dye(BreakButton, offerData?.ButtonColor ?? default);
        BreakButton.Clicked += () =>
        {
            Analytics.Event("WebImagePiggyBank_BreakClick");
            piggyDialog.Open(dialogs, OwnOrigin);
        };
        Picture.Load(offerData);
    }
}
