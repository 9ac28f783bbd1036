using Engine;
using Externals;

namespace Game;

/// <summary>Opens any dialog, as it is before its feature has told it anything.</summary>
public sealed class DialogPreviewerDialog : Component
{
    public const string Path = "UI/DialogPreviewerDialog";
    public const string NotHere = "Not in this scene. Try the console's ShowAllDialogs in the menu or at a table.";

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

    /// <summary>Many a dialog needs the services of the menu or of a table, and can be seen only there.</summary>
    public static void Preview(DialogManager dialogs, string path)
    {
        try
        {
            // One that waits for its reward to be taken would wait for ever.
            if (dialogs.CreateDialog(path) is ClaimingDialog claiming) claiming.Dismissed += claiming.Leave;
        }
        catch (InvalidOperationException missing)
        {
            LogUtil.LogError($"{path} can't be opened in this scene: {missing.Message}");
            InGameNotificationManagerSingleton.DisplayNotification(NotHere, autoHideAll: true);
        }
    }

    private ScreenObject Buttons() => new("Dialogs")
    {
        Components = [new GridLayout { Columns = 3, CellSize = new(350, 42), Spacing = new(10), Padding = new(2, 2, 0, 8) }],
        Children = [.. DialogResNames.All.Select(path => DeveloperLook.Button(DialogResNames.NameOf(path), () => Preview(dialogManager, path)))],
    };
}
