/*
 * Builds the dialog's objects and wires them to the component that runs it. The same labels and
 * buttons go into the panel and into ConfirmationDialog, whose Set fills them later through Dress.
 */
using Engine;
using Externals;

namespace Game;

public sealed partial class ConfirmationDialog
{
    public static ScreenObject Build() => BuildWith(Things.Scroll);

    /// <param name="more">Stands between the words and the buttons.</param>
    public static ScreenObject BuildWith(Thing hero, params ScreenObject[] more)
    {
        var (title, content, picture) = (Notice.Title(), Notice.Text(), new ThingGraphic { Thing = hero });
        GlazedButton left = new(), right = new();
        // Both ways of closing are off here because ConfirmationDialog handles the back key and
        // the tap outside itself, and only when cancelable.
        var dialog = DialogScreen.Around(
            new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false },
            Notice.Panel(
                "Confirmation", [Notice.Crest(picture), Notice.Row(title), Notice.Row(content), .. more, Notice.Buttons(left, right)]));
        // Comes after the tree is built, since the backdrop is looked up in it, even if inactive;
        // it must exist and carry a Button.
        dialog.AddComponent(new ConfirmationDialog
        {
            TitleText = title, ContentText = content, Picture = picture, LeftButton = left, RightButton = right,
            ClickOutsideButton = dialog.GetComponentInChildren<Backdrop>(includeInactive: true)!.GetComponent<Button>()!,
        });
        return dialog;
    }

    private static void Dress(GlazedButton button, string text, ButtonColor color) => (button.Text, button.Kind) = (text, color switch
    {
        ButtonColor.BLUE => ButtonKind.Sea,
        ButtonColor.GREEN => ButtonKind.Lemon,
        ButtonColor.RED => ButtonKind.Terracotta,
        _ => ButtonKind.Plaster,
    });
}
