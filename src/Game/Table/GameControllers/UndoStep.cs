using Board;
using Engine;

namespace Game;

/// <summary>How each kind of move is taken back. The dice are not touched.</summary>
public static class UndoStep
{
    public abstract class CheckerUndoStep(GameChecker checker, BoardMove move) : IGameUndoStep
    {
        [Inject] private readonly GameController controller = null!;
        [Inject] private readonly BoardHomesAndBars boardHomesAndBars = null!;
        [Inject] private readonly CheckerMover checkerMover = null!;

        public GameChecker Checker { get; } = checker;
        public BoardMove Move { get; } = move;

        public void Undo() => MakeUndo();

        protected abstract void MakeUndo();

        protected CheckerBarStack BarOf(CheckerColor color) => boardHomesAndBars.GetBar(controller.GetDirectonForColor(color));

        protected CheckerHomeStack HomeOf(CheckerColor color) => boardHomesAndBars.GetHome(controller.GetDirectonForColor(color));

        protected void SendTo(GameChecker checker, int point)
        {
            checkerMover.PlaceCheckerTo(checker, point, CheckerMover.PlaceCheckerAnimation.UNDO, 0, checker.View.StopTrail);
            checker.View.StartTrail();
        }

        protected void SendTo(GameChecker checker, IGameCheckerStack stack)
        {
            checkerMover.PlaceCheckerToStack(checker, stack, CheckerMover.PlaceCheckerAnimation.UNDO, 0, checker.View.StopTrail);
            checker.View.StartTrail();
        }

        /// <summary>The checker that was hit last comes back to where it stood.</summary>
        protected void ReturnHitChecker(int hitPoint)
        {
            var victim = BarOf(Checker.Color.Opposite()).Pop() ?? throw new InvalidOperationException("The checker that was hit is not on its bar.");
            SendTo(victim, hitPoint);
        }
    }

    public sealed class BoardMoveStep(GameChecker checker, bool didHit, BoardMove move) : CheckerUndoStep(checker, move)
    {
        public bool DidHit { get; } = didHit;

        protected override void MakeUndo()
        {
            int hitPoint = Checker.LastStableBoardPosition!.PointIndex;
            SendTo(Checker, Move.Source);
            if (DidHit) ReturnHitChecker(hitPoint);
        }
    }

    public sealed class BarExitStep(GameChecker checker, bool didHit, BoardMove move) : CheckerUndoStep(checker, move)
    {
        public bool DidHit { get; } = didHit;

        protected override void MakeUndo()
        {
            int hitPoint = Checker.LastStableBoardPosition!.PointIndex;
            SendTo(Checker, BarOf(Checker.Color));
            if (DidHit) ReturnHitChecker(hitPoint);
        }
    }

    public sealed class BearOffStep(GameChecker checker, BoardMove move) : CheckerUndoStep(checker, move)
    {
        protected override void MakeUndo()
        {
            HomeOf(Checker.Color).Pop();
            SendTo(Checker, Move.Source);
        }
    }
}
