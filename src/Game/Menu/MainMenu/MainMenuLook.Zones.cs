using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the features put into the menu: each builds its own part, and has one line here.</summary>
public static partial class MainMenuLook
{
    /// <summary>Up to six <see cref="OfferButton"/>s: piggy, welcome bonus, wheels, scratch card, lucky box, free coins, sign-in.</summary>
    private static SceneObject[] OfferRow() =>
    [
        PiggyBankButton.Build(),
        PremiumPiggyMainMenuButton.Build(),
        WelcomeBonusMainMenuButton.Build(),
        SpinTheWheelDeluxeButton.Build(),
        WatchAdEarnCoinsButton.Build(),
        OpenSaveYourProgressDialog.Build(),
        EmailInsteadOFFacebookElement.BuildSocialButton(),
    ];

    private static ScreenObject CoinCounter() =>
        StoreMenuLook.CoinCounter().Tagged(TutorialTags.MAIN_MENU_COINS_TAG);

    private static ScreenObject ChargeCounter() => ChargesStoreDialog.Counter();

    /// <summary>A round button that fills 50 × 50, while a gift waits.</summary>
    private static SceneObject[] WaitingGift() =>
    [
        GiftReceivedPanelMainMenu.Build(),
    ];

    /// <summary>A round button that fills 50 × 50: the settings.</summary>
    private static SceneObject[] Corner() =>
    [
        SettingsDialog.BuildButton(),
    ];

    /// <summary>From the top: <see cref="CardPager.Events"/>, <see cref="CardPager.Adverts"/>, a <see cref="BonusCard"/>.</summary>
    private static ScreenObject[] Cards() =>
    [
        MenuEventView.Build(),
        AdvertPanel.Build(),
        HourlyBonusInfoUI.Build(),
    ];

    /// <summary>Screens that fill 996 × 412, or more in height; switched off until <see cref="MainMenuUI"/> shows them.</summary>
    private static SceneObject[] InPlaceOfArches() =>
    [
        TournamentPanel.Build(),
        ArenaPanel.Build(),
    ];

    /// <summary>A strip: the win points and their giftbox.</summary>
    private static SceneObject[] BelowArchesLeft() =>
    [
        GiftboxClaimMenuPanel.Build(),
    ];

    /// <summary>A <see cref="ProgressStrip"/>: the season pass.</summary>
    private static SceneObject[] BelowArchesRight() =>
    [
        BattlePassMiniButton.Build(),
    ];

    /// <summary>Seven <see cref="BandTile"/>s: friends, tournament, rankings, clubs, quests, collections, shop.</summary>
    private static ScreenObject[] BlueBand(MainMenuUI menu) =>
    [
        FriendsButton.Build(),
        BandTile.Build("TournamentTile", menu.TournamentButton, menu.TournamentLock,
            new PromoteStarterPackWhileLocked(MainMenuUI.TournamentsLevel, LocKey.LOCKED_TOURNAMENT),
            new TournamentMenuInfo()).Tagged(TutorialTags.TOURNAMENT_BUTTON_TAG),
        BandTile.Build("Leaderboards", menu.LeaderboardsButton, menu.LeaderboardLock,
            new PromoteStarterPackWhileLocked(MainMenuUI.LeaderboardsLevel, LocKey.LOCKED_RANKINGS)),
        ClubButtonMainMenu.Build(),
        BandTile.Build("QuestsTile", menu.QuestsButton, menu.QuestsLock,
            new PromoteStarterPackWhileLocked(MainMenuUI.QuestsLevel, LocKey.LOCKED_QUESTS),
            new QuestNotificationCountText(), new ClaimChallengeTip()),
        CollectionsDialog.Tile(),
        StoreMenuLook.Tile(),
    ];

    private static Component[] Sounds() =>
    [
        new MusicPlayerDJ { MusicDJ = TerraceMusic.Playlist() },
        new MenuMusicManager
        {
            ArenaMusic = Resources.Borrow<AudioClip>("Music/Arena"), TournamentMusic = Resources.Borrow<AudioClip>("Music/Tournament"),
            GiftboxMusic = Resources.Borrow<AudioClip>(GiftboxSounds.Music),
        },
        new RecordingAudioTransition(),
        new ScratchCardMusic { Music = Resources.Borrow<AudioClip>(CardAndBoxSounds.Music) },
    ];

    /// <summary>What has a canvas of its own, or nothing to show.</summary>
    private static SceneObject[] AboveAll() =>
    [
        MainMenuFriendsPanel.Build(),
        MainMenuAuthenticationHandler.Build(),
        TutorialBackgroundFade.BuildForMenu(),
    ];
}
