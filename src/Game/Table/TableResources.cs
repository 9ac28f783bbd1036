/*
 * Registers the table's resources by path, once per process: sounds, the dialog at the end of a
 * game, boards, dice and checkers. Register does the work behind a flag, and AddBoard turns an id
 * and a skin into a board preset.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>What the table loads by path: boards, checkers, dice, its sounds and its dialogs.</summary>
public static class TableResources
{
    /// <summary>
    /// Shared by all boards: presets differ in their name and in the skin put on the wood, not in
    /// their view.
    /// </summary>
    private static readonly Template<GameBoardView> Board = new(BoardViewLook.Build);

    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        // Set before the work, so a call that comes in during registration returns at once.
        isRegistered = true;
        GameSoundRecipes.Register();
        Resources.Register("UI/GameEndSingleplayerDialog", static () => new Template<DialogSimple>(GameEndSingleplayerLook.Build));
        // The id becomes part of the path, here Views/Boards/BoardA. The lambda delays reading the
        // skin until the preset is made.
        AddBoard("BoardA", static () => BoardSkins.Terrace);
        AddBoard("BoardB", static () => BoardSkins.Grove);
        AddBoard("BoardC", static () => BoardSkins.Lagoon);
        AddBoard("BoardF", static () => BoardSkins.Villa);
        AddBoard("BoardH", static () => BoardSkins.Palace);
        AddBoard("BoardHypergammon", static () => BoardSkins.Amphora);
        AddBoard("BoardBlitz", static () => BoardSkins.Storm);
        AddBoard("BoardView_102", static () => BoardSkins.RoyalBox);
        Resources.Register("Views/Dice/dice_0", static () => new Template<SpaceBox>(DieLook.Build));
        Resources.Register("Views/Checkers/DefaultChecker", static () => new CheckerViewPreset
        {
            View = new(CheckerViewLook.Build), WhiteMaterial = CheckerSkin.Pearl, BlackMaterial = CheckerSkin.Aegean,
        });
    }

    /// <summary>A board that can be played on; its skin is made when it is first wanted.</summary>
    public static void AddBoard(string id, Func<BoardSkin> skin) => Resources.Register($"Views/Boards/{id}", () => new BoardViewPresetFreeform
    {
        Name = id, View = Board, MaterialsToSet = [new(skin(), BoardViewLook.Wood)],
    });
}
