using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Changes the flag beside the player's name.</summary>
public sealed class CountryChangeDialog : Component
{
    public const string Path = "UI/CountryChangeDialog";

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly IDialog dialog = null!;

    private CountryList Countries => GetComponent<CountryList>()!;

    public static ScreenObject Build() => CountryList.Dialog(LocText.COUNTRY_CHANGE_TITLE, new CountryChangeDialog());

    protected override void OnStarted()
    {
        Countries.Fill(userRepStorage.UserRepData?.CountryCode);
        Countries.AcceptButton.Clicked += SetCountryCode;
    }

    private void SetCountryCode()
    {
        if (Countries.Selected is not { } row) return;
        string code = row.CountryCode == CountryList.WorldCode ? CountryList.NoCountry : row.CountryCode;
        mainServer.UserService.SetCountryCode(new SetCountryCodeReq { CountryCode2Chars = code.ToUpperInvariant() })
            .NotSettingTargetOnPurpose()
            .OnComplete(_ => userRepStorage.SaveNewFlag(code))
            .OnFailed(static () =>
            {
                LogUtil.LogError("Failed to set the user country code.");
                InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
            });
        dialog.CloseDialog();
    }
}
