using Board;
using DataGameServer;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Keeps the moves of the player's turn on the device. The server tells who comes back to the table how it stands, and not how he got
/// there: without them he couldn't take anything back.
/// </summary>
internal sealed class OwnTurnMemory(ControllerUser player)
{
    private const string Key = "OWN_TURN_KEY";

    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly IGameUndoManager undoManager = null!;
    private List<Played> moves = [];

    private string? GameId => gameDataProvider.Data.GameJoinData?.GameId;

    /// <param name="restored">The player's own turn, if it has been rolled for before he came back.</param>
    public void Start(ActivePlayerState? restored)
    {
        if (restored is not null && StoredJson.Read<Turn>(Key) is { } turn && turn.GameId == GameId && turn.Dice.SequenceEqual(restored.DiceRoll ?? []))
        {
            moves = KnownToServer(turn.Moves, restored.ConsumedDiceRolls?.Count ?? 0);
            player.RestoreMoves(moves.Where(static move => move.IsByHand).Select(static move => (move.ToBoardMove(), move.DidHit)));
        }
        player.OnCheckerMoved += (source, target, didHit, dice) => Add(source, target, didHit, dice);
        player.OnCheckerExitBar += (target, didHit, dice) => Add(BoardMove.NOT_SET, target, didHit, dice);
        player.OnCheckerBearOff += (source, dice) => Add(source, BoardMove.NOT_SET, didHit: false, dice);
        player.OnCheckerUndoMove += (_, _, _, _) => RemoveLast();
        player.OnCheckerUndoExitBar += (_, _, _) => RemoveLast();
        player.OnCheckerUndoBearOff += (_, _) => RemoveLast();
        player.OnTurnDone += _ => moves = [];
    }

    /// <summary>Leaves out the last moves if the server never got them.</summary>
    private static List<Played> KnownToServer(List<Played> moves, int consumedDice)
    {
        int known = 0, dice = 0;
        while (dice < consumedDice && known < moves.Count) dice += moves[known++].Dice.Length;
        return dice == consumedDice ? moves[..known] : [];
    }

    private void Add(int source, int target, bool didHit, int[] dice)
    {
        moves.Add(new(source, target, didHit, dice, IsByHand: undoManager.GetUndoStepCount() > 0));
        Store();
    }

    private void RemoveLast()
    {
        moves.RemoveAt(moves.Count - 1);
        Store();
    }

    private void Store() => StoredJson.Write(Key, new Turn(GameId, player.DiceRoll ?? [], moves));

    [StoredAs("OwnTurn")]
    private sealed record Turn(string? GameId, int[] Dice, List<Played> Moves);

    private sealed record Played(int Source, int Target, bool DidHit, int[] Dice, bool IsByHand)
    {
        public BoardMove ToBoardMove() => this switch
        {
            { Source: BoardMove.NOT_SET } => BoardMove.ExitBar(Dice, Target),
            { Target: BoardMove.NOT_SET } => BoardMove.BearOff(Dice, Source),
            _ => BoardMove.BoardToBoard(Dice, Source, Target),
        };
    }
}
