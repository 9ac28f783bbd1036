/*
 * Shows several openings in one dialog, places in one row and other modes in another. Build makes
 * the component first, since its two rows become part of the panel, and then attaches it to that
 * same panel; Set fills the rows afterwards.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>After a jump over several levels: all that has opened on the way, at one glance.</summary>
public sealed class SeveralUnlockedDialog : Component
{
    public const string Path = "UI/SeveralUnlockedDialog";

    private readonly ScreenObject places = Row("Places"), modes = Row("Modes");

    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var several = new SeveralUnlockedDialog();
        var next = new GlazedButton { Text = LocText.CONTINUE_BUTTON, Kind = ButtonKind.Lemon };
        next.Clicked += dialog.UI_Quit;
        var panel = Notice.Panel(
            "SeveralUnlocked", 780,
            Notice.Row(Notice.Title(LocText.STARTER_PACK_NEW_FEATURES_UNLOCKED)), several.places, several.modes, Notice.Buttons(next));
        panel.AddComponent(several);
        return DialogScreen.Celebrating(dialog, panel);
    }

    /// <summary>
    /// Adds to the rows without clearing them, so it is meant for one call per dialog. A row left
    /// without children is switched off.
    /// </summary>
    public void Set(IEnumerable<(string Name, Graphic Picture)> opened)
    {
        foreach (var (name, picture) in opened)
        {
            // The picture's type alone picks row and size. A place gets 168 × 68 in a cell 108
            // high, a mode 84 × 84 in one 124 high; with the name's 28, both leave 12.
            bool isPlace = picture is PanoramaCard;
            var opening = new ScreenObject("Opening")
            {
                Components = [new LayoutElement { PreferredWidth = 168, PreferredHeight = isPlace ? 108 : 124 }],
                Children =
                [
                    new ScreenObject("Picture") { Place = (At.Top, 0, 0, isPlace ? 168 : 84, isPlace ? 68 : 84), Components = [picture] },
                    new ScreenObject("Name")
                    {
                        Place = (At.Bottom, 0, 2, 168, 28), Components = [Writing.Line(name, Theme.Strong(18), At.Center)],
                    },
                ],
            };
            Reading.Append((isPlace ? places : modes).Transform, opening.Transform);
        }
        (places.Active, modes.Active) = (places.Transform.ChildCount > 0, modes.Transform.ChildCount > 0);
    }

    private static ScreenObject Row(string name) =>
        new(name) { Components = [new RowLayout { Spacing = 12, Alignment = At.Center }] };
}
