using System.Numerics;
using Engine;

namespace Game;

/// <summary>The checker in the player's hand, and the way back for it.</summary>
/// <param name="checker">It stays where it was picked until it is dropped.</param>
/// <param name="pickupSource">A side stack or the <see cref="GameBoard"/>.</param>
public sealed class CheckerBeingHeld(GameChecker checker, object pickupSource)
{
    private readonly double time = World.Current.Time.Now;

    public GameChecker Checker { get; } = checker;

    public object PickupSource { get; } = pickupSource;

    public Vector3 HoldStartPosition { get; set; }

    /// <summary>Puts it back; false when that can't be done.</summary>
    public required Func<bool> OnRevert { get; init; }

    /// <summary>Takes it from the bar once it is dropped; from a point the mover does.</summary>
    public Action? OnRemoveFromSource { get; init; }

    public float HoldSeconds => (float)(World.Current.Time.Now - time);
}
