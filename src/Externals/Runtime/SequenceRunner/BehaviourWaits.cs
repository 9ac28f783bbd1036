using Engine;

namespace Externals;

/// <summary>Lets seconds of game time pass. The frame in which it begins counts.</summary>
public sealed class BehaviourDelay(float delayTime) : BehaviourTask, IBehaviourTaskAllowMenuClicks
{
    private float acc;

    public Func<bool> MayUseMenu { get; init; } = static () => false;

    public bool AllowMenuClicks => MayUseMenu();

    public override void Begin() => acc = 0;

    public override Result Tick(float deltaTime) => (acc += deltaTime) >= delayTime ? Result.SUCCESS : Result.RUNNING;
}

public sealed class BehaviourDelayFrames(int frames) : BehaviourTask
{
    private long target;

    public override void Begin() => target = World.Current.Time.FrameCount + frames;

    public override Result Tick(float deltaTime) => World.Current.Time.FrameCount >= target ? Result.SUCCESS : Result.RUNNING;
}

/// <summary>For pauses whose length is known only when their turn has come; ten seconds at most.</summary>
public sealed class DelayDynamic(Func<float> getSeconds) : BehaviourTask
{
    private const float Longest = 10;

    private float remaining;

    public override void Begin() => remaining = Math.Clamp(getSeconds(), 0, Longest);

    public override Result Tick(float deltaTime)
    {
        if (remaining < 0) return Result.SUCCESS;
        remaining -= deltaTime;
        return Result.RUNNING;
    }
}

/// <summary>Asks every frame whether something has come about.</summary>
/// <param name="isComplete">Gets the scene's services.</param>
/// <param name="timeout">Goes on after this time in any case.</param>
public sealed class WaitFor(WaitFor.IsCompleteDelegate isComplete, TimeSpan? timeout = null) : BehaviourTask
{
    [Inject] private readonly Container container = null!;
    private DateTimeOffset? started;

    public delegate bool IsCompleteDelegate(Container container);

    public override Result Tick(float deltaTime)
    {
        if (isComplete(container)) return Result.SUCCESS;
        started ??= TimeGetter.Source.GetUtcNow();
        if (timeout is not { } longest || TimeGetter.Source.GetUtcNow() - started <= longest) return Result.RUNNING;
        LogUtil.LogWarning("Returning SUCCESS but only because of timeout!");
        return Result.SUCCESS;
    }
}

/// <summary>Starts something that calls back when it is done.</summary>
public sealed class WaitForBehaviour(WaitForBehaviour.WaitForAction action) : BehaviourTask
{
    private bool isComplete;

    public delegate void WaitForAction(Action onComplete);

    /// <summary>An action that fails here is dropped by the runner, for its call might never come.</summary>
    public override void Begin() => action(() => isComplete = true);

    public override Result Tick(float deltaTime) => isComplete ? Result.SUCCESS : Result.RUNNING;
}
