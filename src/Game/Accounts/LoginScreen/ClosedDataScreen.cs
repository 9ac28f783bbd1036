using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Shown in place of the game while the player's stored data can't be read: without them he would begin as a newcomer. No service runs yet,
/// for it would save its defaults over them.
/// </summary>
public sealed class ClosedDataScreen : ZuvoBehaviour
{
    private const float BetweenAttempts = 4;

    public required ServerAddress Server { get; init; }

    public required Action GoOn { get; init; }

    public static bool IsNeeded(ServerAddress server) =>
        !PreferenceStore.TryOpenOwn() || SafeFile.IsClosed(new TokenFile(server).Path) || SafeFile.IsClosed(GameInitialize.PreferencesOf(server));

    public static void Show(World world, ServerAddress server, Action goOn)
    {
        Wings.Register();
        world.Input.ReadsFromRight = Translator.Instance.ReadsFromRight;
        string text = Translator.T(LocKey.DATA_CLOSED_TEXT, DataFolder.Path);
        var screen = ArrivalLook.Screen(
            new ClosedDataScreen { Server = server, GoOn = goOn },
            ArrivalLook.Message("Closed", Things.Compass, LocText.DATA_CLOSED_TITLE, text, ArrivalLook.Waiting()));
        screen.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
    }

    protected override void OnStarted() => RunAfterIndependent(BetweenAttempts, TryAgain);

    private void TryAgain()
    {
        if (IsNeeded(Server))
        {
            RunAfterIndependent(BetweenAttempts, TryAgain);
            return;
        }
        SceneObject.Destroy();
        // The language was stored there, too.
        GameInitialize.InitializeZuvoPlayerPrefs();
        Translator.Instance.SetLanguage(Translator.Configuration.GetCurrentLocale(), affectConfiguration: false);
        GoOn();
    }
}
