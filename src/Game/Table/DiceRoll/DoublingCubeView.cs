/*
 * Turns and moves the doubling cube to match the state of the doubling manager. On start the view
 * notes its resting place, subscribes to changes and takes up the current state without motion;
 * each later change plays a tween. Both ways go through SetDoublingValue, which works out the goal
 * from the resting place and the seat that doubled last.
 */
using System.Numerics;
using Board;
using Engine;

namespace Game;

/// <summary>The turns that bring each face of the doubling cube up, in degrees.</summary>
public sealed class DoublingCubeRotationMap
{
    public Vector3 X2 { get; init; }
    public Vector3 X4 { get; init; }
    public Vector3 X8 { get; init; }
    public Vector3 X16 { get; init; }
    public Vector3 X32 { get; init; }

    /// <summary>Also before the first double.</summary>
    public Vector3 X64AndOthers { get; init; }

    /// <summary>
    /// Unlike the map for dice this one does not throw: 1 or 128 gets the same turn as 64.
    /// </summary>
    public Vector3 GetRotation(int doubling) => doubling switch
    {
        2 => X2,
        4 => X4,
        8 => X8,
        16 => X16,
        32 => X32,
        _ => X64AndOthers,
    };
}

/// <summary>The doubling cube on the table: it shows what the game counts for, and lies with the one who may double next.</summary>
public sealed class DoublingCubeView : Component
{
    [Inject] private readonly IDoublingDiceManager doublingDiceManager = null!;
    [Inject] private readonly GameLaunchSettings launchSettings = null!;
    [Inject] private readonly Container diContainer = null!;
    private Vector3 initialPosition;

    public required DoublingCubeRotationMap RotationMap { get; init; }

    public required Template<ShadowPlane> ShadowPlaneTemplate { get; init; }

    /// <summary>
    /// The goal is reckoned from initialPosition and not from where the cube is now, so repeated
    /// doubles don't add up their offsets.
    /// </summary>
    public void SetDoublingValue(int doubling, int lastDoublingSeatId, bool animate)
    {
        var turn = RotationMap.GetRotation(doubling);
        var place = initialPosition;
        // Without a double, or with a negative seat, the cube stays in its middle place. Otherwise
        // it moves 2 along z, to the positive side for the forward player, and sinks by 0.11.
        if (doubling > 1 && lastDoublingSeatId >= 0)
        {
            bool isForward = launchSettings.GetDirectionBySeatId(lastDoublingSeatId) == ControllerDirection.FORWARD;
            place += new Vector3(0, -0.11f, isForward ? 2 : -2);
        }
        if (!animate)
        {
            Transform.LocalRotation = Angles.FromEuler(turn);
            Transform.Position = place;
            return;
        }
        // After half a second the cube rises, spins in the air, then travels. The descent is
        // joined to the travel but starts 0.25 s late, so both end together, 1.7 s after the call.
        Tweens.Sequence().For(Transform)
            .Interval(0.5f)
            .Append(Transform.MoveYTo(Transform.Position.Y + 1.3f, 0.35f).Ease(Ease.OutSine))
            .Append(Transform.SpinTo(turn, 0.35f).Ease(Ease.InOutSine))
            .Append(Transform.MoveXTo(place.X, 0.5f).Ease(Ease.InOutSine))
            .Join(Transform.MoveZTo(place.Z, 0.5f).Ease(Ease.InOutSine))
            .Join(Transform.MoveYTo(place.Y, 0.25f).Ease(Ease.InSine).Delay(0.25f));
    }

    protected override void OnStarted()
    {
        // Must come before SetDoublingValue, which reads this place and then moves the cube away
        // from it.
        initialPosition = Transform.Position;
        doublingDiceManager.OnDoublingChanged += Change;
        SetDoublingValue(doublingDiceManager.Doubling, doublingDiceManager.LastDoublingSeatId, animate: false);
        diContainer.Create(ShadowPlaneTemplate).Target = Transform;
    }

    protected override void OnDestroyed() => doublingDiceManager.OnDoublingChanged -= Change;

    /// <summary>
    /// Takes value and seat from the manager, not from the argument, so both must be up to date
    /// there when the event is raised.
    /// </summary>
    private void Change(int doubling) => SetDoublingValue(doublingDiceManager.Doubling, doublingDiceManager.LastDoublingSeatId, animate: true);
}
