using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>What the game's pages of the console have in common. They ask for a service only when an entry is used.</summary>
public abstract class GameOptionPage : OptionPage
{
    [Inject] protected Container Container { get; private set; } = null!;

    protected MainServerConnection Server => Get<MainServerConnection>();

    /// <summary>Of the scene that runs.</summary>
    protected DialogManager? Dialogs => Get<DialogManagerBridgeProject>().DialogManager;

    protected T Get<T>(object? id = null) => Container.Resolve<T>(id);

    protected static void Toast(string text) => InGameNotificationManagerSingleton.DisplayNotification(text);

    /// <summary>A request that only the test servers obey. Whatever comes of it stands in the log.</summary>
    protected static void Ask<TAnswer>(RpcCall<TAnswer> call, string? done, string failed, Action<TAnswer>? onAnswer = null) => call
        .NotSettingTargetOnPurpose()
        .OnComplete(answer =>
        {
            if (done is not null) EngineLog.Info($"{done} ({DebugConsole.ConsoleName})");
            onAnswer?.Invoke(answer);
        })
        .OnFailed(() => EngineLog.Error($"{failed} ({DebugConsole.ConsoleName})"));

    protected static void Ask<TAnswer>(RpcCall<TAnswer> call, Action<TAnswer>? onAnswer = null) =>
        Ask(call, done: null, $"No {typeof(TAnswer).Name} came. This only works on staging.", onAnswer);

    /// <summary>
    /// To be called before a report of what never happened. Staging counts as the players' world does, until this tells it to believe the
    /// game; that lasts until the next sign-in.
    /// </summary>
    protected void AskToBeBelieved() => Ask(Server.DebugService.DEBUG_AddXP(new()));

    protected void Open(string dialogPath)
    {
        HidePanel();
        if (Dialogs is { } dialogs) DialogPreviewerDialog.Preview(dialogs, dialogPath);
    }
}
