using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>Something that the table does by itself, one after the other.</summary>
public abstract class QueueTaskBase
{
    public bool IsDone { get; set; }

    /// <param name="forceInstantFinish">There is no time left to show it.</param>
    public abstract void Start(bool forceInstantFinish);

    public virtual void Tick() { }
}

/// <summary>Whatever takes its time: the action, or what it starts, sets <see cref="QueueTaskBase.IsDone"/> itself.</summary>
public sealed class QueueTask : QueueTaskBase
{
    public delegate void TaskDelegate(bool forceInstantFinish);

    public TaskDelegate? RunAction { get; set; }

    public override void Start(bool forceInstantFinish) => RunAction!(forceInstantFinish);
}

/// <summary>Moves a checker, and is done when it has landed. No hand leads the eye here, but a trail does.</summary>
/// <param name="runAction">Sets the checker off: told whether time is short and what to call when it lands, it answers which one it is.</param>
/// <param name="onDone">It has landed.</param>
public sealed class CheckerMoveTask(Func<bool, Action, GameChecker> runAction, Action onDone) : QueueTaskBase
{
    private GameChecker? checker;

    public override void Start(bool forceInstantFinish)
    {
        checker = runAction(forceInstantFinish, Land);
        if (!IsDone) checker.View.StartTrail();
    }

    public override void Tick()
    {
        // A flight that was cut short never reports, and the queue would wait for ever.
        if (checker != null && !Tweens.IsMoving(checker.Transform)) Land();
    }

    private void Land()
    {
        if (IsDone) return;
        IsDone = true;
        checker?.View.StopTrail();
        onDone();
    }
}

public sealed class InstantTask(Action runAction) : QueueTaskBase
{
    public override void Start(bool forceInstantFinish)
    {
        runAction();
        IsDone = true;
    }
}

/// <summary>Counts from when it is queued: behind a long move it may be over before it begins.</summary>
public sealed class WaitForSecondsTask(FrameClock time, float seconds) : QueueTaskBase
{
    private readonly double endTime = time.Now + seconds;

    public override void Start(bool forceInstantFinish) => IsDone = forceInstantFinish;

    public override void Tick() => IsDone |= time.Now >= endTime;
}

/// <summary>Plays the moves that no hand makes, so that they never overlap: the opponent's, and the player's forced ones.</summary>
public sealed class AutoMoveQueue : Component
{
    private readonly Queue<QueueTaskBase> tasks = new(10);
    [Inject] private readonly CheckerMover checkerMover = null!;
    [Inject] private readonly IInGameAudioPlayer inGameAudioPlayer = null!;
    [Inject] private readonly GameBoard gameBoard = null!;
    private QueueTaskBase? activeTask;
    private bool forceInstantFinish;

    public void Append(QueueTaskBase task) => tasks.Enqueue(task);

    public void AppendCallback(Action callback) => Append(new InstantTask(callback));

    /// <summary>When the check fails, all that waits behind it is dropped.</summary>
    public void AppendCheck(Func<bool> holds, Action onFailed) => AppendCallback(() =>
    {
        if (holds()) return;
        tasks.Clear();
        onFailed();
    });

    public void AppendDelay(float seconds) => Append(new WaitForSecondsTask(World.Time, seconds));

    /// <param name="sourcePosition">The point whose top checker moves.</param>
    /// <param name="targetPosition">Where to.</param>
    /// <param name="onDone">It has landed; true when it hit.</param>
    public void AppendPlaceCheckerTo(int sourcePosition, int targetPosition, Action<bool>? onDone) => AppendMove(
        () => gameBoard.GetCheckerOnTop(sourcePosition), targetPosition, CheckerMover.PlaceCheckerAnimation.CHECKER_MOVE,
        CheckerMover.PlaceCheckerAnimation.CHECKER_MOVE_AND_HIT, onDone);

    /// <inheritdoc cref="AppendPlaceCheckerTo"/>
    public void AppendExitBar(int targetPosition, CheckerBarStack barStack, Action<bool>? onDone) => AppendMove(
        barStack.Pop, targetPosition, CheckerMover.PlaceCheckerAnimation.CHECKER_EXIT_BAR_MOVE,
        CheckerMover.PlaceCheckerAnimation.CHECKER_EXIT_BAR_MOVE, onDone);

    public void AppendBearOff(int sourcePosition, CheckerHomeStack homeStack, Action? onDone) => Append(new CheckerMoveTask((force, land) =>
    {
        var checker = gameBoard.PopCheckerOnTop(sourcePosition);
        inGameAudioPlayer.CheckerPicked(checker.Transform.Position);
        checkerMover.PlaceCheckerToStack(checker, homeStack, Unless(force, CheckerMover.PlaceCheckerAnimation.CHECKER_BEAROFF_TO_HOME), 0, land);
        return checker;
    }, () => onDone?.Invoke()));

    /// <summary>When more tasks than this wait, all that are queued end at once.</summary>
    public void FinishInstantlyIfQueueTooLong(int queueCountThreshold) => forceInstantFinish |= tasks.Count > queueCountThreshold;

    protected override void OnUpdated()
    {
        if (activeTask != null) Advance(activeTask, isNew: false);
        while (activeTask == null && tasks.TryDequeue(out var next))
        {
            activeTask = next;
            Advance(next, isNew: true);
        }
        if (activeTask == null) forceInstantFinish = false;
    }

    /// <summary>A task that fails is dropped: it must not hold up the game.</summary>
    private void Advance(QueueTaskBase task, bool isNew)
    {
        try
        {
            if (isNew) task.Start(forceInstantFinish);
            task.Tick();
            if (!task.IsDone) return;
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception);
        }
        activeTask = null;
    }

    private void AppendMove(
        Func<GameChecker?> take, int targetPosition, CheckerMover.PlaceCheckerAnimation move, CheckerMover.PlaceCheckerAnimation moveAndHit, Action<bool>? onDone)
    {
        bool hits = false;
        Append(new CheckerMoveTask((force, land) =>
        {
            var checker = take() ?? throw new InvalidOperationException($"There is no checker to be moved to {targetPosition}.");
            inGameAudioPlayer.CheckerPicked(checker.Transform.Position);
            hits = gameBoard.HasCheckerOfColor(targetPosition, checker.Color.Opposite());
            if (hits)
            {
                var hit = Unless(force, CheckerMover.PlaceCheckerAnimation.CHECKER_HIT);
                checkerMover.HitAndPlaceCheckerTo(checker, targetPosition, Unless(force, moveAndHit), hit, 0, land);
            }
            else
            {
                checkerMover.PlaceCheckerTo(checker, targetPosition, Unless(force, move), 0, land);
            }
            return checker;
        }, () => onDone?.Invoke(hits)));
    }

    private static CheckerMover.PlaceCheckerAnimation Unless(bool force, CheckerMover.PlaceCheckerAnimation animation) =>
        force ? CheckerMover.PlaceCheckerAnimation.INSTANT : animation;
}
