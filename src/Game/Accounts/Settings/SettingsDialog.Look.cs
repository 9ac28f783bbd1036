using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class SettingsDialog
{
    private readonly Switch music = new(), sound = new(), lowpower = new(), checkerHighlight = new(), checkerColor = new(),
        nonPersonalizedAds = new(), friendOnlinePopup = new(), allowSwitchingBoard = new(), hapticFeedback = new();

    private readonly GlazedButton
        languageChange = new(),
        notificationsButton = new() { Text = LocText.SETTINGS_NOTIFICATIONS_BUTTON, Sign = Signs.Bell },
        blockedUsers = new() { Text = LocText.SETTINGS_BLOCKED_USERS, Sign = Signs.Barred },
        generateAuth = new() { Text = LocText.SETTINGS_GENERATE_AUTH_TOKEN, Sign = Signs.Share },
        useAuth = new() { Text = LocText.SETTINGS_USE_AUTH_TOKEN, Sign = Signs.Lock },
        coinLogs = new() { Text = LocText.SETTINGS_COIN_LOGS, Sign = Signs.Clock },
        diceRollStats = new() { Text = LocText.SETTINGS_DICE_ROLL_STATS, Sign = Signs.Die },
        deleteAccountButton = new() { Text = LocText.DELETE_ACCOUNT, Sign = Signs.Bin, Kind = ButtonKind.Terracotta },
        faq = new() { Text = LocText.FAQ },
        writeUs = new() { Text = LocText.SETTINGS_WRITE_US },
        support = new() { Text = LocText.SETTINGS_SUPPORT },
        website = new() { Text = LocText.SETTINGS_WEBSITE },
        twitter = new() { Text = LocText.SETTINGS_TWITTER },
        privacyPolicy = new() { Text = LocText.SETTINGS_PRIVACY_POLICY },
        termsOfService = new() { Text = LocText.SETTINGS_TERMS_OF_SERVICE },
        license = new() { Text = LocText.SETTINGS_LICENSE };

    private readonly Label
        userIdText = Writing.Line("", Theme.Plain(15)),
        appVersionText = Writing.Line("", Theme.Plain(15), At.Right),
        authTokenInfoText = new() { Style = Theme.Plain(15), Alignment = At.Center, MaxLines = 3 };

    public static ScreenObject Build() => DialogScreen.Around(new DialogFadeTo(), new SettingsDialog().Sheet());

    /// <summary>For the corner of the menu.</summary>
    public static ScreenObject BuildButton() => new("SettingsButton")
    {
        Fill = new(0), Components = [new GlazedButton { Sign = Signs.Gear }, new OpenSettingsButton()],
    };

    private ScreenObject Sheet()
    {
        var fullScreen = new Switch();
        return new ScreenObject("Settings")
        {
            Place = (At.Center, 0, 0, 1120, 640),
            Components = [new DialogFrame { Title = LocText.SETTINGS_TITLE, Thing = Things.Compass }, this],
            Children =
            [
                Column(
                    "Switches", 40, 430, 0,
                    SwitchRow.Build(LocText.SETTINGS_MUSIC, Signs.Play, music),
                    SwitchRow.Build(LocText.SETTINGS_SFX, Signs.Sound, sound),
                    SwitchRow.Build(LocText.SETTINGS_FULLSCREEN, Signs.Expand, fullScreen, new FullscreenToggle { Toggle = fullScreen }),
                    SwitchRow.Build(LocText.SETTINGS_LOWPOWERMODE, Signs.Pause, lowpower),
                    SwitchRow.Build(LocText.SETTINGS_CHECKER_HIGHLIGHT, Signs.Eye, checkerHighlight),
                    SwitchRow.Build(LocText.SETTINGS_CHECKER_COLOR, Signs.Again, checkerColor),
                    SwitchRow.Build(LocText.ALLOW_SWITCHING_BOARDS, Signs.Picture, allowSwitchingBoard),
                    SwitchRow.Build(LocText.SETTINGS_FRIEND_ONLINE_POP_UP, Signs.People, friendOnlinePopup),
                    SwitchRow.Build(LocText.SETTINGS_PERSONALIZED_ADS, Signs.Heart, nonPersonalizedAds),
                    SwitchRow.Build(LocText.SETTINGS_HAPTIC_FEEDBACK, Signs.Bell, hapticFeedback)),
                Column(
                    "Account", 510, 300, 10,
                    Row(
                        new GlazedButton { Text = LocText.EMAIL_LOGIN, Sign = Signs.Mail, Kind = ButtonKind.Lemon },
                        new OpenEmailSignInDialog { DisableObjectAfterLoggedInWithEmail = false }),
                    Row(new GlazedButton { Text = LocText.LOG_IN_WITH_FACEBOOK, Sign = Signs.People }, new FacebookLoginButton()),
                    Row(new GlazedButton { Text = LocText.LOG_OUT_FROM_FACEBOOK, Sign = Signs.People }, new FacebookLogoutButton()),
                    Row(new GlazedButton { Text = LocText.SIGN_IN_WITH_APPLE_BUTTON }, new AppleLoginButton()),
                    Row(coinLogs), Row(diceRollStats), Row(notificationsButton), Row(blockedUsers),
                    new ScreenObject("CodeInfo")
                    {
                        Components = [authTokenInfoText, new LayoutElement { MinHeight = 60, PreferredHeight = 68 }],
                    },
                    Row(generateAuth), Row(useAuth), Row(deleteAccountButton)),
                Column(
                    "Help", 840, 240, 6.5f,
                    Row(languageChange), Row(faq), Row(writeUs), Row(support), Row(website), Row(twitter), Row(privacyPolicy),
                    Row(termsOfService), Row(license)),
                new ScreenObject("UserId") { Box = (40, 596, 500, 24), Components = [userIdText] },
                new ScreenObject("Version") { Box = (780, 596, 300, 24), Components = [appVersionText] },
            ],
        };
    }

    private static ScreenObject Column(string name, float left, float width, float spacing, params ScreenObject[] rows) => new(name)
    {
        Box = (left, 100, width, 484), Components = [new ColumnLayout { Spacing = spacing, ExpandWidth = true }], Children = [.. rows],
    };

    private static ScreenObject Row(GlazedButton button, params Component[] behaviours) =>
        new("Button") { Components = [button, new LayoutElement { MinHeight = 40, PreferredHeight = 48 }, .. behaviours] };
}
