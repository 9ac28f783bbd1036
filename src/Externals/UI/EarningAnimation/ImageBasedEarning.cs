/*
 * Flies one picture between two screen points and sets off a burst where it lands. Set passes its
 * points to Show, which runs a single sequence: Move applies the three config curves, Arrive
 * reports the hit and starts the burst, and End reports the last hit and destroys the object.
 * Listeners must subscribe before Set, since the spawn event is raised during that call.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>How a single picture flies. Each curve runs over the flight's time, from 0 to 1.</summary>
public sealed class ImageBasedEarningConfig
{
    /// <summary>The share of the way.</summary>
    public Curve PositionByTime { get; set; } = Curve.Smooth((0, 0), (0.4f, 0), (0.75f, 0.25f), (1, 1));

    /// <summary>
    /// A factor on the picture's own scale, not a scale in itself.
    /// </summary>
    public Curve ScaleByTime { get; set; } = Curve.Smooth((0, 0.4f), (0.2f, 1.5f), (0.55f, 1.4f), (1, 0.4f));

    /// <summary>
    /// In a flight of 2 seconds it fades in over the first 0.2 and out over the last 0.08.
    /// </summary>
    public Curve AlphaByTime { get; set; } = Curve.Straight((0, 0), (0.1f, 1), (0.96f, 1), (1, 0));
}

/// <summary>The flight of a single picture, which ends in a small burst.</summary>
public sealed class ImageBasedEarning : ZuvoBehaviour, IEarningAnimation
{
    /// <summary>
    /// In seconds from the start, and not halved by Fast: a quarter of the way through a normal
    /// flight, but halfway through a fast one.
    /// </summary>
    private const float GlitterDelay = 0.5f;

    [Inject] private readonly IFrameRateControl frameRateControl = null!;
    [Inject] private readonly ImageBasedEarningConfig config = null!;

    public event Action? OnFirstParticleHit;

    public event Action? OnLastParticleHit;

    public event Action? OnParticleHit;

    public event Action? OnParticleSpawned;

    /// <summary>
    /// Drops its subscribers, because this flight never scales its target.
    /// </summary>
    event Action? IEarningAnimation.OnTargetScaled { add { } remove { } }

    /// <summary>What moves: a child of this object, with the picture on it.</summary>
    public required GroupAlpha CanvasGroup { get; init; }

    public required Image Image { get; init; }

    public required ParticleEmitter HitParticleSystem { get; init; }

    public AudioUnit? FadeInClip { get; init; }

    public AudioUnit? FadeInGlitterClip { get; init; }

    public AudioUnit? FadeOutClip { get; init; }

    /// <summary>Takes half the time.</summary>
    public bool Fast { get; init; }

    public void SetImgSprite(Picture? sprite) => Image.Picture = sprite;

    /// <param name="source">A screen point.</param>
    /// <param name="target">Another one.</param>
    /// <param name="onHit">The picture has arrived.</param>
    /// <param name="onDone">The burst is over too.</param>
    public void Show(Vector2 source, Vector2 target, Action? onHit = null, Action? onDone = null)
    {
        float seconds = Fast ? 1 : 2;
        var picture = CanvasGroup.Transform;
        // The scale is read before Move first overwrites it, so that each step multiplies the
        // built scale and the factors don't pile up.
        Vector3 from = new(Rect.FromScreen(source), 0), to = new(Rect.FromScreen(target), 0), scale = picture.LocalScale;
        FadeInClip?.Play();
        RunAfter(GlitterDelay, () => FadeInGlitterClip?.Play());
        Tweens.Sequence().For(this)
            .Append(Tweens.Value(0f, 1f, seconds, Move).Ease(Ease.Linear))
            .Call(Arrive)
            .Interval(HitParticleSystem.Duration)
            .OnComplete(End);
        OnParticleSpawned?.Invoke();
        // Covers the flight and as long again for the burst: 4 seconds, or 2 when fast.
        frameRateControl.BurstToHighFPS(2 * seconds);

        void Move(float time)
        {
            CanvasGroup.Alpha = config.AlphaByTime.At(time);
            picture.LocalPosition = Vector3.Lerp(from, to, config.PositionByTime.At(time));
            picture.LocalScale = scale * config.ScaleByTime.At(time);
        }

        void Arrive()
        {
            OnFirstParticleHit?.Invoke();
            OnParticleHit?.Invoke();
            FadeOutClip?.Play();
            // Placed before it is switched on, so that the burst starts where the picture ended.
            HitParticleSystem.Transform.Position = picture.Position;
            HitParticleSystem.SceneObject.Active = true;
            onHit?.Invoke();
        }

        void End()
        {
            OnLastParticleHit?.Invoke();
            // The one picture reports a second hit here, which keeps the interface's order: the
            // last-hit event comes before the final particle hit.
            OnParticleHit?.Invoke();
            onDone?.Invoke();
            SceneObject.Destroy();
        }
    }

    void IEarningAnimation.Set(Vector2 source, Vector2 target, Transform? scaleOnHit, IReadOnlyList<Vector3>? bezierCurvePointsList) =>
        Show(source, target);

    void IEarningAnimation.PositionWiggle() { }

    void IEarningAnimation.ScalePulse() { }

    protected override void OnCreated()
    {
        CanvasGroup.Alpha = 0;
        HitParticleSystem.SceneObject.Active = false;
    }
}
