/*
 * Answers a good move with a sound and a burst of particles. OnUpdated remembers where the pointer
 * was last held down, and SpawnRewardParticles uses that place later. The sound is a separate call
 * with its own state, the rising pitch.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Rewards a good move where the player last touched the table, each time with a slightly higher sound.</summary>
public sealed class TutorialRewardParticleSpawner : Component
{
    private const float PitchStep = 0.07f, Nearer = 0.7f, SecondsToLive = 10;

    [Inject] private readonly Container container = null!;
    /// <summary>
    /// Stays at the screen's origin until the first press.
    /// </summary>
    private Vector2 lastMousePos;

    public required Camera MainCamera { get; init; }

    public required Template ParticleTemplate { get; init; }

    public required AudioUnit TutorialRewardChips { get; init; }

    /// <summary>
    /// Goes 1, 1.07, 1.14 and so on: each play uses the current value and then raises it. Nothing
    /// in this class lowers it again.
    /// </summary>
    public float RewardPitch { get; private set; } = 1;

    public void PlaySoundEffect()
    {
        TutorialRewardChips.Play(pitch: RewardPitch);
        RewardPitch += PitchStep;
    }

    public void SpawnRewardParticles()
    {
        var particles = container.CreateTree(ParticleTemplate);
        // The depth is this object's distance from the camera times 0.7, which puts the burst in
        // front of the table and under the pointer.
        particles.Transform.Position = MainCamera.ScreenToWorld(new Vector3(lastMousePos, MainCamera.WorldToScreen(Transform.Position).Z * Nearer));
        // Inactive children are included, so parts that switch on later are on the right layer
        // too.
        foreach (var part in particles.GetComponentsInChildren<Transform>(includeInactive: true)) part.SceneObject.Layer = LayerNames.Index(Layers.RaisedTiles);
        // The effect may be gone before the ten seconds are over, hence OrNull.
        Run.After(SecondsToLive, () => particles.OrNull()?.Destroy());
    }

    protected override void OnUpdated()
    {
        if (ZuvoInput.GetMouseButton(0)) lastMousePos = ZuvoInput.mousePosition.AsVector2();
    }
}
