using Engine;
using Externals;

namespace Game;

/// <summary>A picture that asks the player to bring his friends.</summary>
public sealed class WebImageFriendInviteDialog : SpecialOfferSimpleDialog
{
    public const string Path = "UI/SpecialOffers/Dialogs/WebImageFriendInviteDialog";

    [Inject] private readonly DialogManager dialogs = null!;

    public required OfferPicture Picture { get; init; }

    public required Button InviteButton { get; init; }

    protected override void OnStarted()
    {
        InviteButton.Clicked += () =>
        {
            CloseDialog();
            dialogs.CreateDialog(SharingInviteDialog.Path);
        };
        Picture.Load(OfferDataSerialization.FromJson<WebImageFriendInviteData>(GameEvent.ExtraDataJSON));
    }
}
