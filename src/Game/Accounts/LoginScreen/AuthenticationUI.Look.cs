/*
 * Builds the first screen: an object with the installers and the music, and the arrival screen
 * with the loading, offline and take-control panels. The tip, bar and percentage are made first,
 * because the panel shows them and the component must hold the same instances to change them. The
 * three panels share one spot, and OnUpdated in the component decides which of them is active.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class AuthenticationUI
{
    private const float Side = 36, Inner = ArrivalLook.PanelWidth - (2 * Side);

    /// <summary>
    /// Keys, not words: OnCreated picks one at random and translates it, so a new tip needs only
    /// its key here.
    /// </summary>
    private static readonly string[] Tips =
    [
        LocKey.LOADING_TIP_BLOTS, LocKey.LOADING_TIP_DOUBLES, LocKey.LOADING_TIP_OPENING, LocKey.LOADING_TIP_PRIME,
        LocKey.LOADING_TIP_ANCHOR, LocKey.LOADING_TIP_GAMMON, LocKey.LOADING_TIP_PIP_COUNT, LocKey.LOADING_TIP_SIX_AWAY,
        LocKey.LOADING_TIP_CUBE, LocKey.LOADING_TIP_UNDO,
    ];

    public static IEnumerable<SceneObject> Build()
    {
        var tip = new Label
        {
            Style = Theme.Strong(18), Alignment = At.Center, MaxLines = 2, BestFit = true, SmallestSize = Theme.SmallestLetters,
        };
        var (bar, percentage) = (new ProgressBar { Tone = Theme.Sea }, Writing.Line("", Theme.Number, At.Right));
        // Inner is 800 - 72 = 728. The bar runs from 36 to 688 and the percentage from 692 to 764,
        // so they never touch.
        var loading = ArrivalLook.Panel(
            "Loading", 128,
            new ScreenObject("Tip") { Box = (Side, 16, Inner, 56), Components = [tip] },
            new ScreenObject("Bar") { Box = (Side, 80, Inner - 76, 20), Components = [bar] },
            new ScreenObject("Percent") { Box = (Side + Inner - 72, 74, 72, 32), Components = [percentage] });
        // The namespace is needed because this class has a property called TakeControlPanel, which
        // hides the type of that name.
        var (disconnected, takeControl) = (DisconnectedDialog.Build(), Game.TakeControlPanel.Build());
        var screen = new AuthenticationUI
        {
            LoadingPanel = loading, ProgressBar = bar, PercentageText = percentage, InfoText = tip, InfoTexts = Tips,
            DisconnectedPanel = disconnected.GetComponent<DisconnectedDialog>()!, TakeControlPanel = takeControl,
        };
        return
        [
            new SceneObject("Installers")
            {
                Components = [new CommonSceneInstaller(), new ScreenSleepKeepAwakeBehavior(), new ClearTutorialOnInitialize(), new MusicPlayerDJ { MusicDJ = TerraceMusic.Playlist() }],
            },
            ArrivalLook.Screen(screen, loading, disconnected, takeControl),
        ];
    }
}
