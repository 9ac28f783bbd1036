/*
 * Looks up a die's design by id and answers null for every id.
 */
namespace Game;

public static class DiceDesigns
{
    public static DieDesign? Of(int id) => null;
}
