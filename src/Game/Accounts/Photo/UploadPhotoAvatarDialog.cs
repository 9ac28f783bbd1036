/*
 * Leads the player from choosing a photo through cropping to seeing it stored. Crop receives the
 * picked picture and opens the cropping step; TryAccept checks the charges, cuts out the square
 * and sends it as a JPEG. Take books a success and shows the last step, while GiveUp reports a
 * failure and closes the dialog. isUploading guards the way: once set it stays set, and picking,
 * going back and accepting again do nothing. The number of uploads in the player prefs sets the
 * price.
 */
using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Puts a photo in place of the avatar: choose one, crop it, see it. The first two on a device are free.</summary>
public sealed partial class UploadPhotoAvatarDialog : ZuvoBehaviour
{
    public const string Path = "UI/UploadPhotoAvatarDialog", UploadCountKey = "UploadPhotoAvatarDialogpk";

    /// <summary>
    /// The square that is sent measures 256 pixels a side, whatever the size of the chosen photo.
    /// </summary>
    private const int PhotoSide = 256, JpegQuality = 65;

    /// <summary>The arrows go once the photo has been moved by this share of its way.</summary>
    private const float UnderstoodShare = 0.1f;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    /// <summary>
    /// Owned by this dialog: disposed when another photo replaces it and when the dialog is
    /// destroyed.
    /// </summary>
    private Picture? chosen;
    private bool isUploading;

    /// <summary>The photo is stored, and the player has said that he is done.</summary>
    public event Action? OnFinalizePhotoSelection;

    public required FadeInOut MainContent { get; init; }

    public required FadeInOut CroppingContent { get; init; }

    public required FadeInOut FinalizeContent { get; init; }

    public required FadeInOut SuggestionArrows { get; init; }

    public required FadeInOut LoadingLayer { get; init; }

    public required ImageCropper Cropper { get; init; }

    public required PlayerPicture Preview { get; init; }

    public required ChargesFee Fee { get; init; }

    public required Button GalleryButton { get; init; }

    public required Button BackButton { get; init; }

    public required Button AcceptButton { get; init; }

    public required Button FinalizeButton { get; init; }

    private static int Uploads => ZuvoPlayerPrefs.GetInt(UploadCountKey);

    /// <summary>In charges.</summary>
    public static int CostAfter(int uploads) =>
        FirebaseRemote.Int(FirebaseRemoteKeys.AvatarChangeChargesCost, 5) * (uploads switch { 0 or 1 => 0, 2 => 1, 3 => 2, _ => uploads });

    protected override void OnStarted()
    {
        (dialog as DialogFadeTo)?.SetFadeOutTransform(World.Find<UserInfoUI>()?.Portrait);
        // With the default of 5, the third upload costs 5, the fourth 10, the fifth 20 and the
        // sixth 25.
        Fee.Cost = CostAfter(Uploads);
        // Stamps the time that the promo dialog's ShouldShow reads, so opening this one also puts
        // off the next suggestion.
        UploadPhotoAvatarPromoDialog.NoteAsked();
        GalleryButton.Clicked += () => ZuvoCamera.PickFromGallery(Crop, Complain);
        BackButton.Clicked += ReturnToChoosing;
        AcceptButton.Clicked += TryAccept;
        FinalizeButton.Clicked += () =>
        {
            dialog.CloseDialog();
            OnFinalizePhotoSelection?.Invoke();
        };
        Cropper.OnImageDragged += () =>
        {
            // A photo of 800 by 600 in a window of 300 has a scale of 0.5 and can move 50 from the
            // middle, so the arrows go once it is more than 5 away.
            if (Cropper.Offset.Length() > Cropper.MaxPossibleOffsetFromMiddleOnFullScale * UnderstoodShare) SuggestionArrows.FadeOut();
        };
    }

    protected override void OnDestroyed() => chosen?.Dispose();

    private static void Complain(string text) =>
        InGameNotificationManagerSingleton.DisplayNotification(text, notificationType: InGameNotificationType.NEGATIVE);

    private void Crop(Picture? picture)
    {
        // The gallery may answer with nothing, after the dialog is gone or during an upload. The
        // picture then has no other owner here and is disposed at once.
        if (picture is null || !this.Exists() || isUploading)
        {
            picture?.Dispose();
            return;
        }
        // The cropper gets the new picture before the old one is disposed, so it isn't left
        // painting a disposed image.
        Cropper.Show(picture);
        chosen?.Dispose();
        chosen = picture;
        MainContent.FadeOut(onDone: () =>
        {
            CroppingContent.FadeIn();
            // A square photo gives 0 here: unzoomed it has no room to move, and arrows would
            // mislead.
            if (Cropper.MaxPossibleOffsetFromMiddleOnFullScale > 1) SuggestionArrows.FadeIn(0);
            else SuggestionArrows.FadeOut(0);
        });
    }

    private void ReturnToChoosing()
    {
        if (!isUploading) CroppingContent.FadeOut(onDone: () => MainContent.FadeIn());
    }

    private void TryAccept()
    {
        if (isUploading) return;
        if (!Fee.AskFor())
        {
            ReturnToChoosing();
            return;
        }
        isUploading = true;
        // Frozen before the clip is taken, so the cropper goes on showing what was sent.
        Cropper.StopAllowingChanges();
        LoadingLayer.FadeIn();
        // One clip serves both the preview and the JPEG, so the last step shows the same section
        // that was uploaded.
        var cropped = Cropper.GetClippedTexture(PhotoSide);
        Preview.Portrait = new PhotoPortrait(cropped);
        var request = new SetPictureDataReq
        {
            PictureDataJpg = PictureComposer.ToJpeg(cropped, JpegQuality), Source = PictureDataSource.CUSTOM,
        };
        // The photo changes and is paid for even if the dialog is closed meanwhile.
        mainServer.UserService.SetPictureData(request).NotSettingTargetOnPurpose().OnComplete(Take).OnFailed(() =>
        {
            LogUtil.LogError("Failed to save profile pic.");
            GiveUp(LocText.UNKNOWN_ERROR);
        });
    }

    private void Take(SetPictureDataRes answer)
    {
        // A success without an address counts as a failure too, since there would be nothing to
        // switch to.
        if (answer is not { Result: SetPictureDataResult.SUCCESS, UserPictureURL: { } address })
        {
            GiveUp(answer.Result == SetPictureDataResult.ADMIN_BLOCKED
                ? Translator.T(LocKey.NOTIFICATION_PICTURE_UPLOAD_BLOCKED, GameUtil.ToLocalTime(answer.BlockedUntilUTC, DateTimeKind.Utc))
                : LocText.UNKNOWN_ERROR);
            return;
        }
        LogUtil.Log("Saved profile pic successfully.");
        userRepStorage.SwitchToPictureUrl(address);
        // The cost must be read before it is set to 0 below, and the count goes up even for a free
        // upload, or the price would never rise.
        if (Fee.Cost > 0) chargesManager.ConsumeCharges(Fee.Cost);
        ZuvoPlayerPrefs.SetInt(UploadCountKey, Uploads + 1);
        // What comes before is booked even without the dialog; what follows touches its controls
        // and needs it alive.
        if (!this.Exists()) return;
        // A cost of 0 also hides the fee, which has no place in the last step.
        Fee.Cost = 0;
        CroppingContent.FadeOut(onDone: () => FinalizeContent.FadeIn());
    }

    private void GiveUp(string why)
    {
        Complain(why);
        dialog.OrNull()?.CloseDialog();
    }
}
