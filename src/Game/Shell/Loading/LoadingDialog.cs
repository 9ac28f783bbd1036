using Engine;
using Externals;

namespace Game;

/// <summary>Covers the screen for the moment in which the server is asked. Whoever opens it closes it.</summary>
public static class LoadingDialog
{
    public const string Path = "UI/LoadingDialog";

    public static ScreenObject Build() =>
        DialogScreen.Around(
            new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false, PlayFadeSounds = false }, new ScreenObject("Loading")
            {
                Place = (At.Center, 0, 0, 128, 128), Components = [new Panel { Radius = Theme.DialogRadius }],
                Children = [new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 72, 72), Components = [new Spinner()] }],
            });
}
