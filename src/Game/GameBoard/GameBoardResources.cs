using Engine;

namespace Game;

/// <summary>The looks of boards, checkers and dice, by path.</summary>
public static class GameBoardResources
{
    private static readonly Template<GameBoardView> Board = new(BoardViewLook.Build);

    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Add("BoardA", BoardSkin.Terrace);
        Add("BoardB", BoardSkin.Grove);
        Add("BoardC", BoardSkin.Lagoon);
        Add("BoardF", BoardSkin.Terrace);
        Add("BoardH", BoardSkin.Terrace);
        Add("BoardHypergammon", BoardSkin.Terrace);
        Add("BoardBlitz", BoardSkin.Terrace);
        Add("BoardView_102", BoardSkin.Terrace);
        Resources.Register("Views/Dice/dice_0", static () => new Template<SpaceBox>(DieLook.Build));
        Resources.Register("Views/Checkers/DefaultChecker", static () => new CheckerViewPreset
        {
            View = new(CheckerViewLook.Build), WhiteMaterial = CheckerSkin.Pearl, BlackMaterial = CheckerSkin.Aegean,
        });
    }

    private static void Add(string id, BoardSkin skin) => Resources.Register($"Views/Boards/{id}", () => new BoardViewPresetFreeform
    {
        Name = id, View = Board, MaterialsToSet = [new(skin, BoardViewLook.Wood)],
    });
}
