using DataMainServer.User;
using Engine;
using Externals;

namespace Game;

/// <summary>The player's own avatar: it follows his record, and is changed through the server.</summary>
public sealed class PlayerAvatarService(
    UserRepStorage userRepStorage, AvatarDataParser avatarDataParser, AvatarData avatarData, MainServerConnection mainServer)
    : IInitializable, IDisposable
{
    public const int SameFrame = -1;

    public event Action<Avatar>? OnAvatarChange;

    public Avatar Avatar { get; private set; } = avatarData.GetDefaultAvatar();

    /// <summary>It will stand in front of the next avatar that is stored.</summary>
    public LegacyAvatarDataModel LegacyAvatarDataModel { get; private set; } = LegacyAvatarDataParser.GetDefaultAvatar();

    public void Initialize()
    {
        Load();
        userRepStorage.OnUserDataChanged += Load;
        mainServer.OnAuthenticated += LoadAfterSignIn;
    }

    public void Dispose()
    {
        userRepStorage.OnUserDataChanged -= Load;
        mainServer.OnAuthenticated -= LoadAfterSignIn;
    }

    /// <summary>Nothing changes until the server has it. The avatar takes the place of the player's picture.</summary>
    public void SetAvatar(Avatar newAvatar, Action? onComplete = null, Action? onFailed = null, int avatarFrameId = SameFrame)
    {
        string avatar = avatarDataParser.FullAvatarToString(LegacyAvatarDataModel, newAvatar);
        mainServer.UserService.SetAvatarData(new SetAvatarDataReq { AvatarData = avatar, AvatarFrameId = avatarFrameId })
            .NotSettingTargetOnPurpose()
            .OnComplete(_ =>
            {
                onComplete?.Invoke();
                Avatar = newAvatar;
                userRepStorage.SaveNewAvatar(avatar);
                if (avatarFrameId != SameFrame) userRepStorage.SaveNewAvatarFrame(avatarFrameId);
            })
            .OnFailed(() =>
            {
                onFailed?.Invoke();
                LogUtil.LogError("Failed to set avatar data.");
            });
    }

    private void LoadAfterSignIn(bool success) => Load();

    private void Load()
    {
        var user = userRepStorage.UserRepData;
        Avatar = avatarDataParser.AvatarOf(user?.AvatarData, user?.UserId);
        LegacyAvatarDataModel = user?.AvatarData is { Length: > 0 } text
            ? LegacyAvatarDataParser.ParseAvatarData(text)
            : LegacyAvatarDataParser.GetDefaultAvatar();
        OnAvatarChange?.Invoke(Avatar);
        if (LegacyAvatarDataParser.VerifyValidness(LegacyAvatarDataModel)) return;
        LegacyAvatarDataModel = LegacyAvatarDataParser.GetRandomAvatar(SharedRandom.Value > 0.5f ? 'M' : 'F', generateBeautifulOnly: true);
        // Storing an avatar takes the picture away: who shows one has his code mended when he next chooses a face.
        if (!user!.IsUsingPictureUrl()) SetAvatar(Avatar);
    }
}
