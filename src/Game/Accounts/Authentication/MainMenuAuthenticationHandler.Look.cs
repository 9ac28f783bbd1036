using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class MainMenuAuthenticationHandler
{
    private const float AboveDialogs = 500;

    /// <summary>All that keeps the menu to those who are signed in.</summary>
    public static SceneObject Build()
    {
        var overlay = new ScreenObject("OfflineOverlay")
        {
            Active = false,
            Components = [new ScreenCanvas { Depth = AboveDialogs }, new FocusScope()],
            Children =
            [
                new ScreenObject("Background") { Fill = new(0), Components = [new Backdrop()] },
                Notice.Panel(
                    "Reconnecting", 480,
                    Notice.Room(
                        "Waiting", 124,
                        new ScreenObject("Spinner") { Place = (At.Center, 0, -4, 112, 112), Components = [new Spinner()] },
                        new ScreenObject("Compass")
                        {
                            Place = (At.Center, 0, -2, 64, 64), Components = [new ThingGraphic { Thing = Things.Compass }],
                        }),
                    Notice.Row(Notice.Title(LocText.RECONNECTING_TITLE)),
                    Notice.Row(Notice.Text(LocText.CONNECTION_LOST_TEXT))),
            ],
        };
        return new SceneObject("SignInGuards")
        {
            Components =
            [
                new MainMenu(), new MainMenuAuthenticationHandler { OfflineOverlay = overlay },
                new LoadAuthenticationSceneIfBackgroundedForTooLong(),
            ],
            Children = [overlay],
        };
    }
}
