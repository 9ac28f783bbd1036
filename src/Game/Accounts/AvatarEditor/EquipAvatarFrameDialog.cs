using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Shows the player in his frame and in a new one, and puts that on if he likes.</summary>
public sealed partial class EquipAvatarFrameDialog : Component
{
    public const string Path = "UI/EquipAvatarFrameDialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    private int frameId;

    public required AvatarFrameGraphic OldFrame { get; init; }

    public required AvatarFrameGraphic NewFrame { get; init; }

    public required Button EquipButton { get; init; }

    public required FadeInOut LoadingSpinner { get; init; }

    public void Set(int newFrameId) =>
        (frameId, NewFrame.FrameId, OldFrame.FrameId) = (newFrameId, newFrameId, userRepStorage.UserRepData?.AvatarFrameId ?? 0);

    protected override void OnCreated() => EquipButton.Clicked += Equip;

    private void Equip()
    {
        EquipButton.Interactable = false;
        LoadingSpinner.FadeIn();
        // The record must follow the server even if the dialog is closed meanwhile.
        mainServer.UserService.SetAvatarFrameId(new SetAvatarFrameIdReq { AvatarFrameId = frameId }).NotSettingTargetOnPurpose()
            .OnComplete(_ =>
            {
                userRepStorage.SaveNewAvatarFrame(frameId);
                dialog.OrNull()?.CloseDialog();
            })
            .OnFailed(() =>
            {
                InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
                dialog.OrNull()?.CloseDialog();
            });
    }
}
