/*
 * Offers debug actions for a running match, and decides between a server game and one on the
 * device by whether a GameServerConnection can be resolved.
 */
using Externals;

namespace Game;

/// <summary>The console's page at the table.</summary>
public sealed class DebugConsoleGameOptions : GameOptionPage
{
    /// <summary>None in a game on the device.</summary>
    private GameServerConnection? Table => Container.TryResolve<GameServerConnection>(out var connection) ? connection : null;

    [Option("Dialogs")] public void ShowNoMoreAdsOffer() => Open(NoMoreAdsOfferDialog.Path);

    [Option("Server")]
    public void GameServerDisconnect()
    {
        HidePanel();
        Table?.Disconnect();
    }

    /// <summary>
    /// With a connection the server is asked for the win. Otherwise the first controller's
    /// TriggerWin is invoked, and nothing happens if there is no controller or no handler.
    /// </summary>
    [Option("Game")]
    public void WinGame()
    {
        HidePanel();
        if (Table is { } table) table.GameService.DEBUG_WinGame(new());
        else Get<GameController>().Controllers.FirstOrDefault()?.TriggerWin?.Invoke();
    }
}
