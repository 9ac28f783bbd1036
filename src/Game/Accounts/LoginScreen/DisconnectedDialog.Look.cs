/*
 * Builds the offline message inside an outer object that fills its parent and carries the
 * component. IsShown switches the message alone, so the component's own object stays active while
 * nothing is to be seen.
 */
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
        // Both lie at the same edge of the message; the component shows the games in place of the
        // spinner after a few seconds.
        var (spinner, games) = (ArrivalLook.Waiting(), ArrivalLook.Actions(computer, twoPlayers));
        Label title = new() { Text = LocText.CONNECTION_LOST_TITLE }, text = new() { Text = LocText.CONNECTION_LOST_TEXT };
        var panel = ArrivalLook.Message("Offline", Things.Compass, title, text, spinner, games);
        return new ScreenObject("Disconnected")
        {
            Fill = new(0),
            Components =
            [
                new DisconnectedDialog
                {
                    // The labels are the very ones in the message, so a diagnosis can replace
                    // their words later.
                    Content = panel, TitleText = title, ReasonText = text, Spinner = spinner, LocalGamePanel = games,
                    PlayerVsAIButton = computer, PlayerVsPlayerButton = twoPlayers,
                },
            ],
            Children = [panel],
        };
    }
}
