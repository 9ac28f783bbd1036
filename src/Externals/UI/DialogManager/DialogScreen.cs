using Engine;

namespace Externals;

/// <summary>
/// What all dialogs have around their panel: the screen below, out of focus, and a tap beside the panel that closes them.
/// <code>new Template&lt;RulesDialog&gt;(() => DialogScreen.Around(new RulesDialog(), new ScreenObject("Rules") { ... }))</code>
/// </summary>
public static class DialogScreen
{
    /// <param name="dialog">The dialog's own component.</param>
    /// <param name="panel">A <see cref="DialogFrame"/>, a <see cref="Stele"/> or whatever it is, with its content. The dialog gets its name.</param>
    /// <param name="cover">In place of the <see cref="Backdrop"/>, where the screen below must stay legible.</param>
    public static ScreenObject Around(DialogSimple dialog, ScreenObject panel, Graphic? cover = null)
    {
        var background = new GroupAlpha();
        var outside = new Button { TakesFocus = false };
        outside.Clicked += dialog.UI_ClickOutside;
        panel.GetComponent<DialogFrame>()?.Close.Clicked += dialog.UI_Quit;
        (dialog.MainPanel, dialog.BackgroundGroup) = (panel.Rect, background);
        return new ScreenObject(panel.Name)
        {
            Components = [new ScreenCanvas(), new DialogFit { Panel = panel.Rect }, dialog],
            Children =
                [new ScreenObject("Background") { Fill = new(0), Components = [background, cover ?? new Backdrop(), outside] }, panel],
        };
    }

    /// <summary>For good news: petals drift down behind the panel.</summary>
    public static ScreenObject Celebrating(DialogSimple dialog, ScreenObject panel)
    {
        var whole = Around(dialog, panel);
        var petals = new ScreenObject("Petals") { Fill = new(0), Components = [new Petals()] };
        petals.Transform.SetParent(dialog.BackgroundGroup!.Transform, keepWorldPlace: false);
        return whole;
    }
}
