/*
 * Common base of the bar and the home tray, which add no members of their own. Callers set the
 * flags and delegates that govern picking and dropping, move checkers through the methods, and
 * follow along through the events. GameCheckerStackCount reads Count each update to label a stack.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <inheritdoc cref="IGameCheckerStack"/>
public abstract class GameCheckerStack : ZuvoBehaviour, IGameCheckerStack
{
    public event Action<GameChecker>? OnAttemptDrop { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action? OnAttemptPick { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<GameChecker>? OnCheckerPicked { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<GameChecker>? OnCheckerDropped { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>Each frame while a checker is held: where it would be dropped, and which one.</summary>
    public event Action<Vector3, GameChecker>? OnHoveringChecker { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>Answers whether a checker may be dropped here.</summary>
    public Func<GameChecker, bool>? OnAllowDrop { get; set; }

    /// <summary>
    /// Takes no checker, unlike OnAllowDrop, so the answer is for the stack as a whole.
    /// </summary>
    public Func<bool>? OnAllowPick { get; set; }

    /// <summary>
    /// False until someone sets it, as is AllowPick.
    /// </summary>
    public bool AllowDrop { get; set; }

    public bool AllowPick { get; set; }

    public int Count => throw new NotImplementedException();

    /// <summary>
    /// Derived from Count at each call, so it can't drift from it.
    /// </summary>
    public bool IsEmpty => Count == 0;

    public bool IsNotEmpty => Count > 0;

    /// <summary>
    /// The answer may be null, so check it before use; the same goes for Pop and GetCheckerToPick.
    /// </summary>
    public GameChecker? Peek() => throw new NotImplementedException();

    public GameChecker? Pop() => throw new NotImplementedException();

    /// <summary>
    /// Virtual together with GetRotationForChecker: a stack that lays its checkers out differently
    /// should override both so that place and tilt agree for the same index.
    /// </summary>
    public virtual Vector3 GetPosForChecker(int index) => throw new NotImplementedException();

    public virtual Quaternion GetRotationForChecker(int index) => throw new NotImplementedException();

    public GameChecker? GetCheckerToPick(Ray tapRay) => throw new NotImplementedException();

    public void RemovedPickedChecker(GameChecker checker) => throw new NotImplementedException();

    public void PlaceChecker(GameChecker checker, bool setPosition) => throw new NotImplementedException();

    public GameHeldCheckerDropResult DropChecker(GameChecker checker, CheckerMover.PlaceCheckerAnimation animation) => throw new NotImplementedException();

    public bool IsHittingArea(Ray tapRay) => throw new NotImplementedException();

    /// <summary>
    /// Does nothing: a call neither changes Count nor raises OnCheckerPicked. It isn't virtual, so
    /// a derived stack can't override it.
    /// </summary>
    public void PickedChecker(GameChecker checker) { }

    public void HoveringChecker(Vector3 checkerDropWorldPos, GameChecker checker, float holdSeconds, Vector3 holdStartPosition) => throw new NotImplementedException();

    public void DespawnCheckers() => throw new NotImplementedException();
}

/// <summary>Where hit checkers wait.</summary>
public sealed class CheckerBarStack : GameCheckerStack;

/// <summary>The tray for checkers that were borne off.</summary>
public sealed class CheckerHomeStack : GameCheckerStack;
