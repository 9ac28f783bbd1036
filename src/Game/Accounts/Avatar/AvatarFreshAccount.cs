using DataMainServer.User;
using Engine;
using Externals;

namespace Game;

/// <summary>Gives a new account its first face.</summary>
public sealed class AvatarFreshAccount(
    AvatarData avatarData, AvatarDataParser avatarDataParser, UserRepStorage userRepStorage, MainServerConnection mainServer)
{
    /// <summary>In percent.</summary>
    private const int ShareOfMen = 51;

    public void SetRandomAvatarIfEmpty()
    {
        if (userRepStorage.UserRepData is not { AvatarData: null, PictureURL: null }) return;
        string avatar = GetAvatarDataForNewGuestAccount();
        userRepStorage.SaveNewAvatar(avatar);
        mainServer.UserService.SetAvatarData(new SetAvatarDataReq { AvatarData = avatar }).NotSettingTargetOnPurpose()
            .OnFailed(static () => LogUtil.LogError("Failed to set avatar data."));
    }

    public string GetAvatarDataForNewGuestAccount()
    {
        var legacy = LegacyAvatarDataParser.GetRandomAvatar(
            SharedRandom.Range(0, 100) < ShareOfMen ? 'M' : 'F', generateBeautifulOnly: true);
        var avatar = avatarData.GetRandomAvatar(userRepStorage.UserRepData?.UserId ?? "", legacy.GenderEnum, legacy.Ethnicity);
        return avatarDataParser.FullAvatarToString(legacy, avatar);
    }
}
