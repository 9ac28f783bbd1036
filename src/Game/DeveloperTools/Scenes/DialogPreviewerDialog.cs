using Engine;
using Externals;

namespace Game;

/// <summary>Opens any dialog, as it is before its feature has told it anything.</summary>
public sealed class DialogPreviewerDialog : Component
{
    public const string Path = "UI/DialogPreviewerDialog";

    [Inject] private readonly DialogManager dialogManager = null!;

    public static ScreenObject Build()
    {
        var previewer = new DialogPreviewerDialog();
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("DialogPreviewer")
        {
            Place = (At.Center, 0, 0, 1160, 640),
            Components = [new DialogFrame { Title = "All dialogs · Shift+F4 closes any" }, previewer],
            Children = [new ScreenObject("List") { Fill = new(36, 100, 20, 24), Components = [new ScrollList()], Children = [previewer.Buttons()] }],
        });
    }

    private ScreenObject Buttons() => new("Dialogs")
    {
        Components = [new GridLayout { Columns = 3, CellSize = new(350, 42), Spacing = new(10), Padding = new(2, 2, 0, 8) }],
        Children = [.. DialogResNames.All.Select(path => DeveloperLook.Button(DialogResNames.NameOf(path), () => Open(path)))],
    };

    /// <summary>One that waits for its reward to be taken would wait for ever.</summary>
    private void Open(string path)
    {
        if (dialogManager.CreateDialog(path) is ClaimingDialog claiming) claiming.Dismissed += claiming.Leave;
    }
}
