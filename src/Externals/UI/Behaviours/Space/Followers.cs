using System.Numerics;
using Engine;

namespace Externals;

// These act late in each frame, when all else has moved.

/// <summary>Whatever moves its object, it is put back where it was created.</summary>
public sealed class FreezeInitialPosition : Component
{
    private Vector3 initialPos;

    protected override void OnCreated() => initialPos = Transform.LocalPosition;

    protected override void OnLateUpdated()
    {
        if (Transform.LocalPosition != initialPos) Transform.LocalPosition = initialPos;
    }
}

/// <summary>However its parents turn, its object doesn't.</summary>
public sealed class LockObjectGlobalRotation : Component
{
    /// <summary>In degrees.</summary>
    public Vector3 TargetRotation { get; set; }

    protected override void OnLateUpdated() => Transform.Rotation = Angles.FromEuler(TargetRotation);
}

/// <summary>Keeps its rectangle over an object in space.</summary>
public sealed class SetScreenSpacePositionToRectTransform : Component
{
    public Camera? CameraTarget { get; set; }

    public Transform? ObjectToTrack { get; set; }

    protected override void OnLateUpdated()
    {
        if (!CameraTarget.Exists() || !ObjectToTrack.Exists() || Transform.Parent is not RectTransform parent) return;
        var place = new Vector3(parent.FromScreen(CameraTarget.WorldToScreen(ObjectToTrack.Position).AsVector2()), 0);
        if (Vector3.DistanceSquared(place, Transform.LocalPosition) > 1e-4f) Transform.LocalPosition = place;
    }
}
