using System.Numerics;
using Engine;

namespace Game;

/// <summary>
/// The shadow of a thing that falls, flies or tumbles above the table. It lies where the light meets the ground, but is
/// shown at the height of its thing, so that it falls on what lies below that, and on nothing else.
/// </summary>
public class ShadowPlane : Component
{
    private static readonly Plane3 Ground = new(Vector3.UnitY, 0);

    [Inject("MainCamera")] private readonly Camera mainCamera = null!;
    [Inject("ShadowPlaneLightDirTransform")] private readonly Transform shadowPlaneLightDirTransform = null!;
    private (Vector3 Place, Quaternion Turn, float Scale, Vector3 Camera, Vector3 Light, bool IsSeen) last;
    private Vector3 startScale;

    /// <summary>What throws the shadow. When it is gone, so is its shadow.</summary>
    public Transform? Target { get; set; }

    /// <summary>By the way that the light still has from the thing to the ground.</summary>
    public required Curve SizeOverDistance { get; init; }

    /// <inheritdoc cref="SizeOverDistance"/>
    public required Curve BlendOverDistance { get; init; }

    public Vector3 OffsetFromTargetTransform { get; init; }

    public required SpaceSheet ShadowRenderer { get; init; }

    /// <summary>Takes the place of the shadow while the thing lies on the ground.</summary>
    public SpaceSheet? MinDistanceReplacement { get; init; }

    protected float GroundToTargetDistance { get; private set; }

    /// <summary>How dark the shadow is, 0 to 1.</summary>
    protected virtual float GetBlendValue() => BlendOverDistance.At(GroundToTargetDistance);

    // One made in the middle of a frame follows its thing before it starts.
    protected override void OnCreated() => startScale = Transform.LocalScale;

    protected override void OnStarted()
    {
        Transform.SetParent(null);
        Follow();
    }

    protected override void OnLateUpdated() => Follow();

    private void Follow()
    {
        if (!Target.Exists())
        {
            SceneObject.Destroy();
            return;
        }
        var now = (Target.Position, Target.Rotation, Target.LossyScale.X,
            mainCamera.Transform.Position, shadowPlaneLightDirTransform.Forward, Target.SceneObject.ActiveInHierarchy);
        if (now == last) return;
        last = now;
        var (place, _, scale, camera, light, isSeen) = now;
        GroundToTargetDistance = 0;
        if (Ground.TryHit(new Ray(place, light), out float distance))
        {
            GroundToTargetDistance = distance;
            var sight = Ray.Towards(camera, new Ray(place, light).At(distance));
            if (new Plane3(Vector3.UnitY, place).TryHit(sight, out float away)) place = sight.At(away);
        }
        Transform.Position = place + OffsetFromTargetTransform;
        // What pops up or shrinks takes its shadow along.
        Transform.LocalScale = startScale * scale * SizeOverDistance.At(GroundToTargetDistance);

        float blend = isSeen ? GetBlendValue() : 0;
        bool lies = GroundToTargetDistance <= 0 && MinDistanceReplacement is not null;
        ShadowRenderer.Alpha = blend;
        ShadowRenderer.Enabled = blend > 0.001f && !lies;
        if (MinDistanceReplacement is not { } replacement) return;
        replacement.Alpha = blend;
        replacement.Enabled = blend > 0.001f && lies;
    }
}

/// <summary>A checker that stands on its edge throws none.</summary>
public sealed class CheckerShadowPlane : ShadowPlane
{
    protected override float GetBlendValue() => base.GetBlendValue() * MathF.Abs(Target!.Up.Y);
}
