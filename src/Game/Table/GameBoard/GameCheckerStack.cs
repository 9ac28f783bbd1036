/*
 * Holds one pile of checkers and decides whether the top one may be taken or another may be
 * dropped on it. Permission has two parts, a switch (AllowPick, AllowDrop) and an optional
 * callback that can still refuse. The stack registers itself with the held-checker controllers
 * when started and leaves them when destroyed. Subclasses can override where and how checkers lie.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <inheritdoc cref="IGameCheckerStack"/>
public abstract class GameCheckerStack : ZuvoBehaviour, IGameCheckerStack
{
    private readonly CheckerStack checkers = new(capacity: 5);
    [Inject] private readonly IGameHeldCheckerControllerStack heldCheckerControllerSlots = null!;
    [Inject] private readonly IGameCheckerFactory checkerFactory = null!;
    [Inject] private readonly CheckerMover checkerMover = null!;

    /// <summary>Someone tries to drop a checker here, allowed or not.</summary>
    public event Action<GameChecker>? OnAttemptDrop;

    public event Action? OnAttemptPick;

    public event Action<GameChecker>? OnCheckerPicked;

    public event Action<GameChecker>? OnCheckerDropped;

    /// <summary>Each frame while a checker is held: where it would be dropped, and which one.</summary>
    public event Action<Vector3, GameChecker>? OnHoveringChecker;

    /// <summary>Answers whether a checker may be dropped here.</summary>
    public Func<GameChecker, bool>? OnAllowDrop { get; set; }

    public Func<bool>? OnAllowPick { get; set; }

    public bool AllowDrop { get; set; }

    public bool AllowPick { get; set; }

    /// <summary>What can be touched, in world axes about the stack's place.</summary>
    public required Box3 Area { get; init; }

    /// <summary>From one checker to the next, along z.</summary>
    public float CheckerOffset { get; init; }

    public int Count => checkers.Count;

    public bool IsEmpty => Count == 0;

    public bool IsNotEmpty => Count > 0;

    public GameChecker? Peek() => checkers.Peek();

    public GameChecker? Pop() => checkers.Pop();

    /// <summary>
    /// Index 0 lies at the stack's own place; with an offset of 0.2, index 3 lies 0.6 further along
    /// z.
    /// </summary>
    public virtual Vector3 GetPosForChecker(int index) => Transform.Position + new Vector3(0, 0, CheckerOffset * index);

    public virtual Quaternion GetRotationForChecker(int index) => Transform.Rotation;

    /// <summary>
    /// Returns the top checker without removing it; RemovedPickedChecker does that. A missing
    /// OnAllowPick gives null, which differs from false, so the switch alone decides.
    /// </summary>
    public GameChecker? GetCheckerToPick(Ray tapRay)
    {
        OnAttemptPick?.Invoke();
        return AllowPick && OnAllowPick?.Invoke() != false ? Peek() : null;
    }

    public void RemovedPickedChecker(GameChecker checker)
    {
        checkers.Pop();
        OnCheckerPicked?.Invoke(checker);
    }

    /// <summary>
    /// A checker that is already in the stack is not added twice, so this can also be called just
    /// to set its place.
    /// </summary>
    public void PlaceChecker(GameChecker checker, bool setPosition)
    {
        if (!checkers.Contains(checker)) checkers.Add(checker);
        if (!setPosition) return;
        checker.Transform.Position = GetPosForChecker(Count - 1);
        checker.Transform.Rotation = GetRotationForChecker(Count - 1);
    }

    public GameHeldCheckerDropResult DropChecker(GameChecker checker, CheckerMover.PlaceCheckerAnimation animation)
    {
        // Raised before the checks, so listeners hear of refused drops too.
        OnAttemptDrop?.Invoke(checker);
        if (!AllowDrop || OnAllowDrop?.Invoke(checker) == false) return GameHeldCheckerDropResult.NOT_ACCEPT;
        checkerMover.PlaceCheckerToStack(checker, this, animation);
        OnCheckerDropped?.Invoke(checker);
        return GameHeldCheckerDropResult.ACCEPT;
    }

    /// <summary>
    /// Area is shifted by the stack's position but not turned with it, and hits more than 100 units
    /// along the ray do not count.
    /// </summary>
    public bool IsHittingArea(Ray tapRay) =>
        new Box3(Transform.Position + Area.Center, Area.Size).TryHit(tapRay, out float distance) && distance <= 100;

    public void PickedChecker(GameChecker checker) { }

    public void HoveringChecker(Vector3 checkerDropWorldPos, GameChecker checker, float holdSeconds, Vector3 holdStartPosition) =>
        OnHoveringChecker?.Invoke(checkerDropWorldPos, checker);

    public void DespawnCheckers()
    {
        // The scene objects go first, because clearing the list drops the references needed to
        // find them.
        checkers.ForEach(checkerFactory.Despawn);
        checkers.Clear();
    }

    protected override void OnStarted() => heldCheckerControllerSlots.AddCheckerStack(0, this);

    protected override void OnDestroyed() => heldCheckerControllerSlots.RemoveCheckerStack(this);
}
