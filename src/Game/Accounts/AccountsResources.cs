using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the player's account needs by path.</summary>
public static class AccountsResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        RateUsSounds.Register();
        Resources.Register(GDPRDialog.Path, static () => new Template<DialogSimple>(GDPRDialog.Build));
        Resources.Register(PlayerProfileUI.Path, static () => new Template<DialogSimple>(PlayerProfileUI.Build));
        Resources.Register(ProfilePicturePreviewDialog.Path, static () => new Template<DialogSimple>(ProfilePicturePreviewDialog.Build));
        Resources.Register(TrophyPreviewDialog.Path, static () => new Template<DialogSimple>(TrophyPreviewDialog.Build));
        Resources.Register(ReportUserDialog.Path, static () => new Template<DialogSimple>(ReportUserDialog.Build));
        Resources.Register(UserDiceRollStatsDialog.Path, static () => new Template<DialogSimple>(UserDiceRollStatsDialog.Build));
        Resources.Register(CoinLogDialog.Path, static () => new Template<DialogSimple>(CoinLogDialog.Build));
        Resources.Register(RecentlyPlayed.Path, static () => new Template<DialogSimple>(RecentlyPlayed.Build));
        Resources.Register(NameChangeDialog.Path, static () => new Template<DialogSimple>(NameChangeDialog.Build));
        Resources.Register(CountryChangeDialog.Path, static () => new Template<DialogSimple>(CountryChangeDialog.Build));
        Resources.Register(CountrySelectDialog.Path, static () => new Template<DialogSimple>(CountrySelectDialog.Build));
        Resources.Register(AvatarDialog.Path, static () => new Template<DialogSimple>(AvatarDialog.Build));
        Resources.Register(EquipAvatarFrameDialog.Path, static () => new Template<DialogSimple>(EquipAvatarFrameDialog.Build));
        Resources.Register(UploadPhotoAvatarDialog.Path, static () => new Template<DialogSimple>(UploadPhotoAvatarDialog.Build));
        Resources.Register(UploadPhotoAvatarPromoDialog.Path, static () => new Template<DialogSimple>(UploadPhotoAvatarPromoDialog.Build));
        Resources.Register(SettingsDialog.Path, static () => new Template<DialogSimple>(SettingsDialog.Build));
        Resources.Register(NotificationsSettingsDialog.Path, static () => new Template<DialogSimple>(NotificationsSettingsDialog.Build));
        Resources.Register(LanguageSelectDialog.Path, static () => new Template<DialogSimple>(LanguageSelectDialog.Build));
        Resources.Register(TestNetworkDialog.Path, static () => new Template<DialogSimple>(TestNetworkDialog.Build));
        Resources.Register(FacebookLogoutButton.WarningPath, static () => new Template<DialogSimple>(FacebookLogoutButton.BuildWarning));
        Resources.Register(LicenseDialog.Path, static () => new Template<DialogSimple>(LicenseDialog.Build));
        Resources.Register(DeleteAccountDialog.Path, static () => new Template<DialogSimple>(DeleteAccountDialog.Build));
        Resources.Register(TicketAuthGeneratorDialog.Path, static () => new Template<DialogSimple>(TicketAuthGeneratorDialog.Build));
        Resources.Register(TicketAuthInputDialog.Path, static () => new Template<DialogSimple>(TicketAuthInputDialog.Build));
        Resources.Register(EmailSignInDialog.Path, static () => new Template<DialogSimple>(EmailSignInDialog.Build));
        Resources.Register(EmailQuestions.SwitchPath, static () => new Template<DialogSimple>(EmailQuestions.BuildWithAccounts));
        Resources.Register(EmailQuestions.ConfirmPath, static () => new Template<DialogSimple>(EmailQuestions.BuildWithAddress));
        Resources.Register(EmailQuestions.WarningPath, static () => new Template<DialogSimple>(EmailQuestions.BuildWithAddress));
        Resources.Register(EmailQuestions.LinkedPath, static () => new Template<DialogSimple>(EmailQuestions.BuildWithAddress));
        Resources.Register(SaveYourProgressPromoDialog.Path, static () => new Template<DialogSimple>(
            static () => SaveYourProgressPromoDialog.Build(LocText.SAVE_YOUR_PROGRESS)));
        Resources.Register(SaveYourProgressPromoDialog.LevelUpPath, static () => new Template<DialogSimple>(
            static () => SaveYourProgressPromoDialog.Build(LocText.NEVER_LOSE_PROGRESS)));
        Resources.Register(RateUsDialog.Path, static () => new Template<DialogSimple>(RateUsDialog.Build));
        Resources.Register(RequestIDFADialog.Path, static () => new Template<DialogSimple>(RequestIDFADialog.Build));
    }
}
