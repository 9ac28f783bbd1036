using Board;
using Externals;

namespace Game;

/// <summary>What the player whose turn it is may do.</summary>
public interface ICheckerMoveProvider
{
    bool CanPickUp(int pointIndex);

    List<BoardMove>? GetPossibleMoves(int checkerPointIndex);

    List<BoardMove> GetBarExitMoves();

    /// <summary>Moves that the dice reach and the rules forbid.</summary>
    List<BoardMove> GetIllegalMoves(int checkerPointIndex);

    BoardMove? GetIllegalBearOffMove(int checkerPointIndex);

    BoardMove? GetBearOffMove(int checkerPointIndex);
}

/// <summary>Turns what the pointer does into moves of checkers.</summary>
public sealed class GameHeldCheckerController : ZuvoBehaviour
{
    public event Action<GameChecker>? OnCheckerPicked { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>The last event of a drop; true when it was a tap.</summary>
    public event Action<GameChecker, bool>? OnCheckerDropped { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>From point to point; true when it hit.</summary>
    public event Action<GameChecker, bool, BoardMove>? OnCheckerMoved { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event Action<GameChecker, bool, BoardMove>? OnCheckerExitBar { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event Action<GameChecker, BoardMove>? OnCheckerBearOff { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event Action<GameChecker>? OnCheckerReverted { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public bool AllowDropToBoard { get; set; }

    public bool AllowPickUp { get; set; }

    public void SetCheckerMoveProvider(ICheckerMoveProvider checkerMoveProvider) => throw new NotImplementedException();

    public void ClearCheckerMoveProvider() => throw new NotImplementedException();

    public void RevertHeldChecker() => throw new NotImplementedException();
}
