using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// Shows currency changing hands: it flies into its counter or out of it, and the counter, paused since before the server was
/// asked, follows when it is hit. The counter of a kind that was enabled last is the current one. To pause one, prefer
/// <see cref="Hold"/>, which can't be forgotten.
/// </summary>
public sealed partial class EarningAnimatorManager(
    Container container, IFrameRateControl frameRateControl, HapticFeedbackUniversal hapticFeedbackUniversal)
{
    private const float FlightSeconds = 2, ClimbSeconds = 0.75f;

    private readonly List<IEarningTarget> knownTargets = [];
    private readonly List<EarningDefaultTarget> defaultTargets = [];
    private readonly Dictionary<EarningKind, Template> defaultAnimations = [];

    public void AddTarget(IEarningTarget target) => knownTargets.Add(target);

    public void RemoveTarget(IEarningTarget target) => knownTargets.Remove(target);

    public void AddDefaultTarget(EarningDefaultTarget target) => defaultTargets.Add(target);

    public void RemoveDefaultTarget(EarningDefaultTarget target) => defaultTargets.Remove(target);

    public void AddDefaultAnimation(EarningKind kind, Template animation) => defaultAnimations[kind] = animation;

    /// <summary>Flies a sum into its counter. Without a counter nothing flies, and both callbacks run at once.</summary>
    /// <param name="earningKind">What flies.</param>
    /// <param name="count">What was credited. It decides how far the counter climbs, never how many pieces fly.</param>
    /// <param name="sourceScreenPosition">From where.</param>
    /// <param name="onDone">The counter has climbed; at the first hit when it was not paused.</param>
    /// <param name="animationToUse">In place of the kind's usual flight.</param>
    /// <param name="unpauseAfterAnim">False leaves the counter paused on its new sum.</param>
    /// <param name="totalEarnedCount">What was earned before the limit cut it: then pieces bounce off the full counter.</param>
    /// <param name="onLastParticleHit">All pieces have arrived.</param>
    /// <param name="bezierCurve">Screen points that bend the way.</param>
    /// <param name="playSounds">False for a silent flight.</param>
    /// <param name="forceTarget">In place of the current counter.</param>
    public void PlayEarning(
        EarningKind earningKind, long count, Vector2 sourceScreenPosition, Action? onDone = null, Template? animationToUse = null,
        bool unpauseAfterAnim = true, int totalEarnedCount = 0, Action? onLastParticleHit = null,
        IReadOnlyList<Vector3>? bezierCurve = null, bool playSounds = true, IEarningTarget? forceTarget = null)
    {
        if (TemplateFor(earningKind, animationToUse) is not { } template) return;
        if ((forceTarget ?? GetCurrentTargetForEarning(earningKind)) is not { } target)
        {
            if (unpauseAfterAnim) ResumeAll(earningKind);
            onDone?.Invoke();
            onLastParticleHit?.Invoke();
            return;
        }
        var flight = Launch(template, target, count, unpauseAfterAnim, playSounds, onDone);
        flight.OnLastParticleHit += onLastParticleHit;
        flight.OnParticleHit += () =>
        {
            bool accepted = !earningKind.HasLimit || target.VisibleCurrency < earningKind.Limit || count >= totalEarnedCount;
            if (!accepted) flight.PositionWiggle();
            else if (earningKind.HasLimit) flight.ScalePulse();
            target.OnParticleHit(accepted, playSounds);
            if (accepted && playSounds && earningKind.HapticFeedbackUponParticleHit)
                hapticFeedbackUniversal.Vibrate(ImpactFeedbackStyle.Light);
        };
        flight.Set(sourceScreenPosition, PlaceOf(target), target.ScaleTarget, bezierCurve);
    }

    /// <summary>Flies a sum out of its counter, to a screen point. All else is as in <see cref="PlayEarning"/>.</summary>
    public void PlaySpending(
        EarningKind earningKind, long count, Vector2 targetScreenPosition, Action? onDone = null, Template? animationToUse = null,
        bool unpauseAfterAnim = true, IReadOnlyList<Vector3>? bezierCurve = null, bool playSounds = true,
        IEarningTarget? forceSource = null)
    {
        if (TemplateFor(earningKind, animationToUse) is not { } template) return;
        if ((forceSource ?? GetCurrentTargetForEarning(earningKind)) is not { } source)
        {
            if (unpauseAfterAnim) ResumeAll(earningKind);
            onDone?.Invoke();
            return;
        }
        var flight = Launch(template, source, -count, unpauseAfterAnim, playSounds, onDone);
        flight.OnParticleHit += () => source.OnParticleHit(accepted: true, playSounds);
        flight.Set(PlaceOf(source), targetScreenPosition, scaleOnHit: null, bezierCurve);
    }

    /// <summary>Brings the scene's spare counter of a kind into view, where it becomes the current one, or takes it away.</summary>
    public void ToggleDefaultTarget(EarningKind earningKind, bool shown, Action? completed = null)
    {
        if (DefaultTargetFor(earningKind) is not { } spare)
        {
            EngineLog.Error($"Default target requested but not found for {earningKind.Name}!");
            completed?.Invoke();
        }
        else if (shown)
        {
            spare.Show(completed);
        }
        else
        {
            spare.Hide(completed);
        }
    }

    public IEarningTarget? GetCurrentTargetForEarning(EarningKind kind) => knownTargets.FindLast(target => target.EarningKind == kind);

    internal Template? TemplateFor(EarningKind kind, Template? chosen)
    {
        if (chosen is null && !defaultAnimations.TryGetValue(kind, out chosen))
            EngineLog.Error($"No animation provided or default animation specified for EarningKind {kind.Name}!");
        return chosen;
    }

    private static Vector2 PlaceOf(IEarningTarget target) => RectTransformUtils.GetRectAnchorScreenPosition(target.AnimationTarget);

    private EarningDefaultTarget? DefaultTargetFor(EarningKind kind) => defaultTargets.Find(spare => spare.Target.EarningKind == kind);

    private IEarningAnimation Launch(Template template, IEarningTarget counter, long change, bool unpause, bool playSounds, Action? onDone)
    {
        var tree = container.CreateTree(template);
        var flight = tree.GetComponent<IEarningAnimation>() ?? throw new ArgumentException($"{tree.Name} is no flight.", nameof(template));
        flight.OnParticleSpawned += () => counter.OnParticleSpawned(playSounds);
        flight.OnTargetScaled += () => counter.OnTargetScaled(playSounds);
        flight.OnLastParticleHit += () => counter.OnLastParticleHit(playSounds);
        flight.OnFirstParticleHit += () =>
        {
            if (counter.Paused) Climb(counter, change, Land);
            else Land();
            counter.OnFirstParticleHit(playSounds);
        };
        frameRateControl.BurstToHighFPS(FlightSeconds);
        counter.OnAnimationStart(playSounds);
        return flight;

        void Land()
        {
            if (unpause) Resume(counter);
            onDone?.Invoke();
        }
    }

    /// <summary>Adds step by step, so that climbs which overlap add up. One resumed meanwhile shows the truth already.</summary>
    private void Climb(IEarningTarget counter, long change, Action onDone)
    {
        long added = 0;
        frameRateControl.BurstToHighFPS(ClimbSeconds);
        Tweens.Value(0f, 1f, ClimbSeconds, share => AddUpTo(share < 1 ? (long)Math.Round(change * (double)share) : change))
            .Ease(Ease.OutSine).For(container.Home!).OnComplete(onDone);

        void AddUpTo(long part)
        {
            if (counter.Paused) counter.VisibleCurrency += part - added;
            added = part;
        }
    }
}
