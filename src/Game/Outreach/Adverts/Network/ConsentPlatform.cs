using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Stands in for the advert network's consent platform: one plain question, asked once on a device.</summary>
public sealed class ConsentPlatform(DialogManagerBridgeProject bridge, SettingsService settingsService)
{
    private const string AnsweredKey = "AdConsentAnswered";

    public bool IsConsentRequired => !ZuvoPlayerPrefs.GetBool(AnsweredKey);

    /// <summary>The question will be asked again.</summary>
    public static void Reset() => ZuvoPlayerPrefs.DeleteKey(AnsweredKey);

    public void ShowForm(Action onDismissed)
    {
        var dialogs = bridge.DialogManager ?? throw new InvalidOperationException("There is no scene to ask in.");
        dialogs.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
            LocText.SETTINGS_PERSONALIZED_ADS, LocText.AD_CONSENT_TEXT,
            () => Answer(false), LocText.AD_CONSENT_DECLINE, () => Answer(true), LocText.AD_CONSENT_ALLOW).Picture.Thing = Things.Shield;

        void Answer(bool isAllowed)
        {
            settingsService.PersonalizedAds = isAllowed;
            ZuvoPlayerPrefs.SetBool(AnsweredKey, true);
            onDismissed();
        }
    }
}
