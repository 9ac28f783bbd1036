using System.Numerics;
using Engine;

namespace Game;

/// <summary>Where a die lies, and how far it is turned, in radians.</summary>
public readonly record struct DieRest(Vector3 Place, float Turn);

/// <summary>Finds places for dice in one half of the board, so that they lie neither on each other nor where a checker is or may come.</summary>
/// <param name="gameBoard">The checkers in the way.</param>
/// <param name="positions">Where further ones would lie.</param>
/// <param name="middle">Of the half.</param>
public sealed class FreePlaces(GameBoard gameBoard, IGameBoardPositions positions, Vector3 middle)
{
    private const int Tries = 60;

    /// <summary>From the middle of the half to the farthest places, which are free of the frame.</summary>
    private const float FarX = 1.75f, FarZ = 2.1f;

    /// <summary>Between the longest rows of checkers there is always room for dice that lie almost straight.</summary>
    private const float LeastTurn = 0.1f, LeastStep = 0.85f;

    private const float Half = DieLook.Size / 2, Apart = 1.5f, Together = 2.6f, Air = 0.04f;

    /// <param name="rests">For one die, or two.</param>
    /// <param name="moves">So many checkers may come to any point while the dice lie there.</param>
    public void Choose(Span<DieRest> rests, int moves)
    {
        for (int i = 0; i < Tries; i++)
        {
            if (TryChoose(rests, moves)) return;
        }
        for (int i = 0; i < rests.Length; i++)
        {
            float aside = rests.Length == 1 ? 0 : i == 0 ? -LeastStep : LeastStep;
            rests[i] = new(middle + new Vector3(aside + SharedRandom.Range(-0.1f, 0.1f), DieLook.RestHeight, 0), SharedRandom.Range(-LeastTurn, LeastTurn));
        }
    }

    private bool TryChoose(Span<DieRest> rests, int moves)
    {
        for (int i = 0; i < rests.Length; i++)
        {
            var place = middle + new Vector3(SharedRandom.Range(-FarX, FarX), DieLook.RestHeight, SharedRandom.Range(-FarZ, FarZ));
            rests[i] = new(place, SharedRandom.Range(-0.6f, 0.6f));
            if (!IsFree(rests[i], moves)) return false;
        }
        return rests.Length < 2 || Vector3.Distance(rests[0].Place, rests[1].Place) is > Apart and < Together;
    }

    private bool IsFree(DieRest die, int moves)
    {
        var back = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -die.Turn);
        for (int point = 0; point < Board.GameBoardRules.PointCount; point++)
        {
            int most = Math.Min(gameBoard.GetCheckerPoint(point).Count + moves, GameController.CheckersOfASide);
            for (int i = 0; i < most; i++)
            {
                var lies = positions.GetPointPosition(point, i);
                // From the nearest edge of the die to the middle of the checker.
                var aside = Vector3.Abs(Vector3.Transform(lies.WorldPos - die.Place, back)) - new Vector3(Half);
                float gap = new Vector2(Math.Max(0, aside.X), Math.Max(0, aside.Z)).Length();
                if (gap < BoardViewLook.Radius + Air) return false;
            }
        }
        return true;
    }
}
