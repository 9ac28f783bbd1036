/*
 * Flies a checker to a point before the main camera, turns it there and sets it down on its
 * target. Animate reads the camera once, builds a backdrop behind that point and queues the whole
 * flight as one sequence bound to the checker's transform. Show adds particles at the camera and
 * on the table, which clean up after themselves. The backdrop goes when the sequence ends,
 * finished or not.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>A proud flight: up to the player's eyes, a slow turn before a backdrop, and down to its place. It never waits for a delay.</summary>
public sealed class GameTileAnimationWinByPlayer : IGameTileAnimation
{
    private const float SoundDelay = 0.07f, ParticlesBehind = 2, ParticlesSeconds = 5;

    public float MoveToCamTime { get; init; } = 0.45f;

    public float RotateInFrontOfCamTime { get; init; } = 0.95f;

    public float MoveCloserToCamTime { get; init; } = 0.177f;

    public float MoveToTableTime { get; init; } = 0.15f;

    /// <summary>When it arrives before the camera, in degrees.</summary>
    public Vector3 Rotation1 { get; init; } = new(-1.995f, -12.227f, 21.651f);

    /// <summary>When it leaves from there.</summary>
    public Vector3 Rotation2 { get; init; } = new(11.548f, 39.71f, 0.966f);

    /// <summary>
    /// Keep it below DistanceFromCamBehindTile, or the backdrop would stand in front of the
    /// checker; the defaults leave 0.2 units between them.
    /// </summary>
    public float DistanceFromCam { get; init; } = 2.29838f;

    /// <summary>Of the backdrop.</summary>
    public float DistanceFromCamBehindTile { get; init; } = 2.49838f;

    public required Template<SpacePicture> BackgroundFadeTemplate { get; init; }

    public required Template CloseToCamParticlesTemplate { get; init; }

    public required Template PlaceToTableParticlesTemplate { get; init; }

    public AudioClip? CloseToCamSound { get; init; }

    private float Seconds => MoveToCamTime + RotateInFrontOfCamTime + MoveCloserToCamTime + MoveToTableTime;

    /// <summary>
    /// The same for a near and a far target, as each stage has a fixed time.
    /// </summary>
    public float GetAnimTime(GameChecker gameTile, Vector3 targetPos) => Seconds;

    public float Animate(GameChecker gameTile, Vector3 targetPos, Quaternion worldRot, float animDelay, Action? onDone)
    {
        var checker = gameTile.Transform;
        var camera = (Camera.Main ?? throw new InvalidOperationException("There is no camera to fly to.")).Transform;
        var forward = Vector3.Transform(Vector3.UnitZ, camera.Rotation);
        var close = camera.Position + (forward * DistanceFromCam);
        var backdrop = BackgroundFadeTemplate.Create(checker.Parent!);
        (backdrop.Transform.Position, backdrop.Transform.Rotation) = (camera.Position + (forward * DistanceFromCamBehindTile), camera.Rotation);
        // The template's own alpha is the strength to fade to, so it must be read before it is set
        // to 0.
        float strength = backdrop.Alpha;
        backdrop.Alpha = 0;

        // By default the checker reaches the camera at 0.45 s, turns until 1.4, stays while the
        // backdrop fades until 1.577 and lands at 1.727.
        var flight = Tweens.Sequence().For(checker)
            .Append(checker.MoveTo(close, MoveToCamTime)).Join(checker.TurnWorldTo(Angles.FromEuler(Rotation1), MoveToCamTime))
            .Join(backdrop.FadeTo(strength, MoveToCamTime))
            .Call(() => Show(CloseToCamParticlesTemplate, checker.Parent, close + (forward * ParticlesBehind)))
            .Append(checker.TurnWorldTo(Angles.FromEuler(Rotation2), RotateInFrontOfCamTime))
            .Append(checker.MoveTo(close, MoveCloserToCamTime)).Join(backdrop.FadeTo(0, MoveCloserToCamTime))
            .Append(checker.MoveTo(targetPos, MoveToTableTime)).Join(checker.TurnWorldTo(worldRot, MoveToTableTime))
            .Call(() => Show(PlaceToTableParticlesTemplate, checker.Parent, targetPos));
        // Placed by time from the start of the sequence: 0.52 s by default, just after the
        // arrival.
        if (CloseToCamSound is { } sound) flight.CallAt(MoveToCamTime + SoundDelay, () => SoundManager2D.playOneShotSound(sound));
        // A flight that is cut short must not leave the table behind its backdrop.
        flight.OnComplete(() => onDone?.Invoke()).Finally(backdrop.SceneObject.Destroy);
        return Seconds;
    }

    private static void Show(Template particles, Transform? table, Vector3 place)
    {
        var shown = particles.Build();
        shown.Transform.SetParent(table, keepWorldPlace: false);
        // Set after the parent, since joining the table without keeping the world place would
        // shift it.
        shown.Transform.Position = place;
        // Bound to the particles and not to the checker, so killing the flight doesn't cancel
        // their removal.
        Tweens.Sequence().For(shown.Transform).Interval(ParticlesSeconds).Call(shown.Destroy);
    }
}
