/*
 * Register ties paths to factories for board presets, a die and the default checker. It has to run
 * before BoardLoader asks for a board by path, or that load ends in FAIL.
 */
using Engine;

namespace Game;

/// <summary>The looks of boards, checkers and dice, by path.</summary>
public static class GameBoardResources
{
    /// <summary>
    /// Shared by every board preset; what tells them apart is the skin that Add puts into
    /// MaterialsToSet.
    /// </summary>
    private static readonly Template<GameBoardView> Board = new(BoardViewLook.Build);

    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Add("BoardA", BoardSkins.Terrace);
        Add("BoardB", BoardSkins.Grove);
        Add("BoardC", BoardSkins.Lagoon);
        Add("BoardF", BoardSkins.Club);
        Add("BoardH", BoardSkins.Villa);
        Add("BoardHypergammon", BoardSkins.Amphora);
        Add("BoardBlitz", BoardSkins.Storm);
        Add("BoardView_102", BoardSkins.Palace);
        Resources.Register("Views/Dice/dice_0", static () => new Template<SpaceBox>(DieLook.Build));
        Resources.Register("Views/Checkers/DefaultChecker", static () => new CheckerViewPreset
        {
            View = new(CheckerViewLook.Build), WhiteMaterial = CheckerSkin.Pearl, BlackMaterial = CheckerSkin.Aegean,
        });
    }

    /// <summary>
    /// "BoardA" becomes the path "Views/Boards/BoardA". The preset is built inside the lambda, when
    /// the factory is called, not here.
    /// </summary>
    private static void Add(string id, BoardSkin skin) => Resources.Register($"Views/Boards/{id}", () => new BoardViewPresetFreeform
    {
        Name = id, View = Board, MaterialsToSet = [new(skin, BoardViewLook.Wood)],
    });
}
