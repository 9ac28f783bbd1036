using Engine;
using Externals;

namespace Game;

/// <summary>What the table loads by path: boards, checkers, dice, its sounds and its dialogs.</summary>
public static class TableResources
{
    private static readonly Template<GameBoardView> Board = new(BoardViewLook.Build);

    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        GameSoundRecipes.Register();
        Resources.Register("UI/GameEndSingleplayerDialog", static () => new Template<DialogSimple>(GameEndSingleplayerLook.Build));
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

    private static void Add(string id, BoardSkin skin) => Resources.Register($"Views/Boards/{id}", () => new BoardViewPresetFreeform
    {
        Name = id, View = Board, MaterialsToSet = [new(skin, BoardViewLook.Wood)],
    });
}
