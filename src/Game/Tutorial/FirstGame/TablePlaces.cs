/*
 * Makes functions that give a place's position on the screen through the table's main camera; for
 * a slot on a point or bar the world place is looked up once, at the call, and then handed to
 * PlaceOnTable.
 */
using System.Numerics;
using Board;
using Engine;

namespace Game;

/// <summary>Where on the screen the places of the table's scene are.</summary>
internal static class TablePlaces
{
    public static Func<Vector2> PlaceOnTable(this Container table, Vector3 place) => TutorialPlaces.On(table.Resolve<Camera>("MainCamera"), place);

    public static Func<Vector2> PlaceOnPoint(this Container table, int point, int slot) =>
        table.PlaceOnTable(table.Resolve<IGameBoardPositions>().GetPointPosition(point, slot).WorldPos);

    public static Func<Vector2> PlaceOnBar(this Container table, ControllerDirection side, int slot) =>
        table.PlaceOnTable(table.Resolve<BoardHomesAndBars>().GetBar(side).GetPosForChecker(slot));
}
