/*
 * Maps a board's id to its skin, with the terrace for every id not listed.
 */
namespace Game;

public static class BoardDesigns
{
    public static BoardSkin Of(int id) => id switch
    {
        2 => BoardSkins.Grove, 3 => BoardSkins.Lagoon, 4 => BoardSkins.Villa, 5 => BoardSkins.Palace, 7 => BoardSkins.Club, 109 => BoardSkins.RoyalBox,
        _ => BoardSkins.Terrace,
    };
}
