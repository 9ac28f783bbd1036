using DataGameServer;
using DataMainServer.CollectablesService;
using Engine;
using NetworkClient.GameServer;

namespace Game;

/// <summary>
/// Tells the server all that the player does at the table. He always moves forward, so his points go out as they are; a take-back
/// repeats the move as it was made.
/// </summary>
internal sealed class OwnTurnSender(ControllerUser player) : IDisposable
{
    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ISelectableManager diceSelection = null!;
    private bool isDisposed;

    /// <summary>None after the end: a checker may still land then.</summary>
    private IServiceGameService? Game => isDisposed ? null : gameServer.GameService;

    public void Start()
    {
        player.SetActiveDice(diceSelection.ActiveSelectableId);
        diceSelection.OnActiveSelectableChange += ChangeDice;
        player.OnDiceRoll += _ => Game?.DiceRolled(new DiceRolledMsg());
        player.OnTurnDone += _ => Game?.EndTurn(new EndTurnMsg());
        player.OnCheckerMoved += (source, target, _, rolls) => SendMove(source, target, rolls, undo: null);
        player.OnCheckerUndoMove += (source, target, didHit, rolls) => SendMove(source, target, rolls, new() { CheckerWasHit = didHit });
        player.OnCheckerExitBar += (target, _, rolls) => SendEntry(target, rolls, undo: null);
        player.OnCheckerUndoExitBar += (target, didHit, rolls) => SendEntry(target, rolls, new() { CheckerWasHit = didHit });
        player.OnCheckerBearOff += (source, rolls) => SendBearOff(source, rolls, undo: null);
        player.OnCheckerUndoBearOff += (source, rolls) => SendBearOff(source, rolls, new() { CheckerWasHit = false });
    }

    public void SendReady()
    {
        SendDice();
        Game?.Ready(new ReadyMsg());
    }

    public void Dispose()
    {
        isDisposed = true;
        diceSelection.OnActiveSelectableChange -= ChangeDice;
    }

    private void ChangeDice(int diceId, ISelectableManager.ChangeReason reason)
    {
        player.SetActiveDice(diceId);
        SendDice();
    }

    private void SendDice() => Game?.ChangeActiveDiceId(new ChangeActiveDiceIdMsg { ActiveDiceId = player.GetDiceId() });

    private void SendMove(int source, int target, int[] rolls, UndoData? undo) =>
        Game?.CheckerMoved(new CheckerMovedMsg { SourcePos = source, TargetPos = target, RollsConsumed = [.. rolls], Undo = undo });

    private void SendEntry(int target, int[] rolls, UndoData? undo) =>
        Game?.CheckerExitBar(new CheckerExitBarMsg { TargetPos = target, RollsConsumed = [.. rolls], Undo = undo });

    private void SendBearOff(int source, int[] rolls, UndoData? undo) =>
        Game?.CheckerBearOff(new CheckerBearOffMsg { SourcePos = source, RollsConsumed = [.. rolls], Undo = undo });
}
