using Board;

namespace BackgammonAI;

/// <summary>Looks one move ahead from the computer's seat.</summary>
internal sealed class Outlook(IGameBoard board, ICheckerBars bars, CheckerColor color, ControllerDirection direction)
{
    private const int PipsPerCheckerOnBoard = 4;
    private const int PipsPerMadePoint = 2;

    /// <summary>A blot that can be hit will be, about one time in so many.</summary>
    private const int TurnsPerHit = 3;

    private readonly AIInput table = new(board, bars, color, direction);
    private readonly BoardRepresentation position = new();
    private readonly AIHelper helper = new();

    /// <summary>Whether a move leaves one for another die. Nothing else may be waiting on the bar.</summary>
    public bool CanPlay(int die, BoardMove after)
    {
        Play(after);
        helper.RefreshAllPossibleMoves(position, [die], myBar: 0, withoutHome: !AIHelper.CanBearOff(position, myBar: 0));
        return helper.FindHighestTarget() != null;
    }

    /// <summary>What a move is worth, in pips: checkers borne off, points made, opponents sent back, and the risk of blots.</summary>
    public int Rate(BoardMove move)
    {
        // The opponent comes up from the bar and from low indices: a blot before all of its checkers is safe.
        var canBeHit = Play(move) || table.OpponentBar > 0;
        var worth = 0;
        for (var index = 0; index < BoardRepresentation.PointsCount; index++)
        {
            worth -= (position.OwnCheckers(index) * PipsPerCheckerOnBoard) + (position.OpponentCheckers(index) * (index + 1));
            if (position.IsMade(index)) worth += PipsPerMadePoint;
            if (position.IsOwnBlot(index) && canBeHit) worth -= (BoardRepresentation.PointsCount - index) / TurnsPerHit;
            canBeHit |= position.IsOpponents(index);
        }
        return worth;
    }

    /// <summary>Puts up the position after a move, and tells whether it hits.</summary>
    private bool Play(BoardMove move)
    {
        position.Fill(table.MyCheckers, table.OpponentCheckers);
        if (move.Source != BoardMove.NOT_SET) position.TakeOwn(ToIndex(move.Source));
        if (move.Target == BoardMove.NOT_SET) return false;
        var target = ToIndex(move.Target);
        var hits = position.IsOpponentsBlot(target);
        position.PutOwn(target);
        return hits;
    }

    private int ToIndex(int point) => GameBoardRules.ToPerspectivePointIndex(point, direction);
}
