using System.Security.Cryptography;
using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Makes the player's picture at the network his photo. Who shows it has it looked at anew once in each run.</summary>
public sealed class FacebookPictureUpdater(ISocialNetwork network, MainServerConnection mainServer, UserRepStorage userRepStorage)
    : ITickable
{
    private const string HashKey = "FacebookProfilePictureHash128";
    private const int Side = 256, JpegQuality = 65;

    private bool inProgress, autoUpdateAttempted;

    private bool IsShown => userRepStorage.UserRepData?.DeterminePictureSource() == PictureDataSource.FACEBOOK;

    public void Tick()
    {
        if (autoUpdateAttempted || !mainServer.IsAuthenticated || network.AccessToken is null || !IsShown) return;
        autoUpdateAttempted = true;
        UpdateFacebookPicture();
    }

    /// <param name="isAskedFor">By the player, who is then told of a failure.</param>
    public void UpdateFacebookPicture(bool isAskedFor = false)
    {
        if (inProgress) return;
        inProgress = true;
        network.Get("me/picture", answer =>
        {
            if (ToPhoto(answer) is not { } jpeg) End(isTold: isAskedFor);
            else if (IsShown && ZuvoPlayerPrefs.GetString(HashKey) == HashOf(jpeg)) End(isTold: false);
            else Upload(jpeg, isAskedFor);
        });
    }

    private static string HashOf(byte[] jpeg) => Convert.ToHexStringLower(SHA256.HashData(jpeg), 0, 16);

    private static byte[]? ToPhoto(byte[]? file)
    {
        if (file is null) return null;
        try
        {
            using var picture = PictureComposer.Read(file);
            using var scaled = PictureComposer.Resize(picture, Side, Side);
            return PictureComposer.ToJpeg(scaled, JpegQuality);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private void Upload(byte[] jpeg, bool isAskedFor)
    {
        mainServer.UserService.SetPictureData(new SetPictureDataReq { PictureDataJpg = jpeg, Source = PictureDataSource.FACEBOOK })
            .NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                if (answer is not { Result: SetPictureDataResult.SUCCESS, UserPictureURL: { } address }) Fail();
                else
                {
                    userRepStorage.SwitchToPictureUrl(address);
                    ZuvoPlayerPrefs.SetString(HashKey, HashOf(jpeg));
                    End(isTold: false);
                }
            })
            .OnFailed(Fail);

        void Fail()
        {
            LogUtil.LogError("Updating the Facebook picture failed.");
            End(isTold: isAskedFor);
        }
    }

    private void End(bool isTold)
    {
        inProgress = false;
        if (isTold) InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
    }
}
