using System.Globalization;
using Engine;
using Externals;

namespace Game;

/// <summary>Now and then suggests a photo to a player who shows none.</summary>
public sealed partial class UploadPhotoAvatarPromoDialog : ZuvoBehaviour
{
    public const string Path = "UI/UploadPhotoAsAvatarAdvertDialog", Key = "UploadPhotoAvatarPromoDialog_v2";

    private const int FirstLevel = 5;

    [Inject] private readonly StartSequence startSequence = null!;
    [Inject] private readonly IDialog dialog = null!;

    public required Button ContinueButton { get; init; }

    /// <summary>Not before a gift, and not to whom Daphne is about to ask for a picture.</summary>
    public static void Offer(MenuEntry entry) => entry.Limited.AddDialog(
        Path, ShowRequestInfo.OncePerLaunch("UploadPhotoFeaturePromo", () => entry.Level >= FirstLevel && !entry.BringsGift
            && !entry.Get<FirstTimeUserExperienceStarter>().AvatarAndNameTutorialScheduled && ShouldShow(entry.Services)));

    public static bool ShouldShow(Container container)
    {
        if (container.Resolve<UserRepStorage>().UserRepData?.IsUsingPictureUrl() == true) return false;
        if (!long.TryParse(ZuvoPlayerPrefs.GetString(Key), CultureInfo.InvariantCulture, out long shownAt))
        {
            LogUtil.Log("Never shown before - should show now!");
            return true;
        }
        var since = TimeSpan.FromTicks(TimeGetter.UtcNow.Ticks - shownAt);
        bool isDue = since.TotalHours > FirebaseRemote.Int(FirebaseRemoteKeys.ShowUploadPictureAdvertDelayHours, 168);
        LogUtil.Log($"TimeSinceLastShow: {since}. {(isDue ? "SHOULD SHOW!" : "should not show")}");
        return isDue;
    }

    /// <summary>Who has just been asked for a photo, here or elsewhere, is left in peace for a while.</summary>
    public static void NoteAsked() => ZuvoPlayerPrefs.SetString(Key, TimeGetter.UtcNow.Ticks.ToString(CultureInfo.InvariantCulture));

    protected override void OnStarted()
    {
        NoteAsked();
        ContinueButton.Clicked += () =>
        {
            ContinueButton.Interactable = false;
            startSequence.InsertDialog(0, UploadPhotoAvatarDialog.Path);
            dialog.CloseDialog();
        };
    }
}
