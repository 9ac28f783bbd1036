/*
 * Builds the dialog's tree: a spinner with a boat over it, and the title beneath. The one label is
 * both placed in the tree and handed to the component as TitleText, so Set writes to what is on
 * screen.
 */
using Engine;
using Externals;

namespace Game;

public sealed partial class LoadingProgressDialog
{
    /// <summary>
    /// Side stays free left and right of the title, which gets 480 - 2 * 36 = 408.
    /// </summary>
    private const float Width = 480, Side = 36;

    public static ScreenObject Build()
    {
        var title = new Label { Style = Theme.Round(26), Alignment = At.Center, MaxLines = 2, BestFit = true, SmallestSize = 18 };
        return DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false }, new ScreenObject("Loading")
        {
            Place = (At.Center, 0, 0, Width, 248),
            Components = [new Panel { Radius = Theme.DialogRadius }, new LoadingProgressDialog { TitleText = title }],
            Children =
            [
                new ScreenObject("Spinner") { Place = (At.Top, 0, -32, 112, 112), Components = [new Spinner()] },
                new ScreenObject("Boat") { Place = (At.Top, 0, -54, 64, 64), Components = [new ThingGraphic { Thing = Things.Boat }] },
                new ScreenObject("Title") { Place = (At.Bottom, 0, 20, Width - (2 * Side), 72), Components = [title] },
            ],
        });
    }
}
