/*
 * Lets a developer pick the board and checkers through two dropdowns. Build lays out the widgets
 * that the component owns, and OnStarted fills them once the services are injected. Each choice is
 * written to GameSceneSetup at once, so there is nothing to confirm before closing.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Chooses the board and the checkers of the next table.</summary>
public sealed class DebugBoardConfigDialog : Component
{
    public const string Path = "UI/DebugBoardConfigDialog";

    private const string Checkers = "Views/Checkers/";

    private readonly ChoiceBox boardDropdown = new(), checkerDropdown = new();
    private readonly TableGraphic boardPreview = new();
    [Inject] private readonly Container container = null!;
    [Inject] private readonly BoardMiniatureLoader miniatures = null!;
    [Inject] private readonly GameSceneSetup setup = null!;

    public static ScreenObject Build()
    {
        var (dialog, config) = (new DialogSimple(), new DebugBoardConfigDialog());
        var panel = Notice.Panel(
            "DebugBoardConfig", Notice.Row(Notice.Title("The next table")), DeveloperLook.Row(config.boardDropdown, "Board"),
            DeveloperLook.Row(config.checkerDropdown, "Checkers"), Notice.View(config.boardPreview, 300), Notice.Close(dialog));
        panel.AddComponent(config);
        return DialogScreen.Around(dialog, panel);
    }

    protected override void OnStarted()
    {
        var boards = Resources.LoadAll<BoardViewPreset>("Views/Boards/").ToList();
        // Presets loaded from resources don't come from the container, so their injected members
        // have to be filled by hand.
        boards.ForEach(board => container.Inject(board));
        boardDropdown.Options = boards.ConvertAll(static board => (board is BoardViewPresetSimpleRemote ? "[R] " : "") + board.Name);
        // The current board must be among the loaded ones, as the index is used on the next line.
        // It is set before the handler is attached, so this doesn't count as a choice.
        boardDropdown.Value = boards.IndexOf(setup.Board);
        boardPreview.Miniature = miniatures.Get(boards[boardDropdown.Value].Name);
        boardDropdown.ValueChanged += index => boardPreview.Miniature = miniatures.Get((setup.Board = boards[index]).Name);

        var checkers = Resources.LoadAll<CheckerViewPreset>(Checkers).ToList();
        // Names and presets come from two queries on one folder, and one index serves both, so
        // their orders must agree.
        checkerDropdown.Options = [.. Resources.RegisteredBelow(Checkers).Select(DialogResNames.NameOf)];
        checkerDropdown.Value = checkers.IndexOf(setup.Checker);
        checkerDropdown.ValueChanged += index => setup.Checker = checkers[index];
    }
}
