using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class DisconnectedDialog
{
    public static ScreenObject Build()
    {
        var computer = new GlazedButton { Text = LocText.PLAYER_VS_AI_BUTTON, Sign = Signs.Play, Kind = ButtonKind.Lemon };
        var twoPlayers = new GlazedButton { Text = LocText.PLAYER_VS_PLAYER_BUTTON, Sign = Signs.People };
        var games = ArrivalLook.Actions(computer, twoPlayers);
        var spinner = new ScreenObject("Waiting")
        {
            Place = (At.Right, -28, 0, ArrivalLook.ActionsWidth, 64),
            Children = [new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 64, 64), Components = [new Spinner()] }],
        };
        Label title = new() { Text = LocText.CONNECTION_LOST_TITLE }, text = new() { Text = LocText.CONNECTION_LOST_TEXT };
        var panel = ArrivalLook.Message("Offline", Things.Compass, title, text, spinner, games);
        return new ScreenObject("Disconnected")
        {
            Fill = new(0),
            Components =
            [
                new DisconnectedDialog
                {
                    Content = panel, TitleText = title, ReasonText = text, Spinner = spinner, LocalGamePanel = games,
                    PlayerVsAIButton = computer, PlayerVsPlayerButton = twoPlayers,
                },
            ],
            Children = [panel],
        };
    }
}
