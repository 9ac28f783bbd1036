using Engine;
using Externals;

namespace Game;

/// <summary>What the dialogs of an online table add to a <see cref="Notice"/>.</summary>
public static class TableDialogLook
{
    private const float Width = 500;

    /// <summary>Neither the back key nor a click beside it closes it.</summary>
    public static ScreenObject Build(string name, Component behaviour, params ScreenObject[] rows) =>
        DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false }, Panel(name, behaviour, rows));

    public static ScreenObject Panel(string name, Component behaviour, params ScreenObject[] rows)
    {
        var panel = Notice.Panel(name, Width, rows);
        panel.AddComponent(behaviour);
        return panel;
    }

    /// <summary>A thing round which time runs.</summary>
    public static ScreenObject Waiting(Thing thing) =>
        Waiting(new ScreenObject("Thing") { Place = (At.Center, 0, 2, 76, 76), Components = [new ThingGraphic { Thing = thing }] });

    public static ScreenObject Waiting(ScreenObject heart) =>
        Notice.Room("Hero", 140, new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 124, 124), Components = [new Spinner()] }, heart);

    /// <summary>For words that change while they are seen: their room stays the same.</summary>
    public static Label Paragraph(string text = "") => new()
    {
        Text = text, Style = Theme.Plain(18), Alignment = At.Center, MaxLines = 2, BestFit = true, SmallestSize = Theme.SmallestLetters,
    };

    public static ScreenObject Words(string name, float height, Label label) =>
        new(name) { Components = [label, new LayoutElement { PreferredHeight = height }] };
}
