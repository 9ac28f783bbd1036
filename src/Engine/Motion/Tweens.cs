namespace Engine;

/// <summary>
/// Creates tweens, and finds, kills or completes those that run. Ready-made ones for transforms and graphics hang on these
/// themselves.
/// </summary>
public static class Tweens
{
    private static TweenRunner? runner;

    /// <summary>Takes a property of an object to a value. Getter and setter should be static lambdas.</summary>
    public static Tween<T> To<TTarget, T>(TTarget target, Func<TTarget, T> read, Action<TTarget, T> write, T goal, float seconds)
        where TTarget : class => To(target, read, write, Blend<T>.Usual, goal, seconds);

    /// <summary>The same on a way of its own, such as a path or a shake.</summary>
    public static Tween<T> To<TTarget, T>(
        TTarget target, Func<TTarget, T> read, Action<TTarget, T> write, Blend<T> way, T goal, float seconds) where TTarget : class
    {
        return Runner.Add(new PropertyTween<TTarget, T>(target, read, write, way, goal)
        {
            Target = target, Seconds = seconds, Born = Runner.Frame,
        });
    }

    /// <summary>Hands every value from one to another to a setter. Say with <see cref="TweenChoices"/>' For what it belongs to.</summary>
    public static Tween<T> Value<T>(T from, T to, float seconds, Action<T> write)
    {
        var tween = To(write, _ => from, static (write, value) => write(value), to, seconds);
        tween.Target = null;
        return tween;
    }

    /// <summary>An empty sequence, to be filled at once.</summary>
    public static Sequence Sequence() => Runner.Add(new Sequence { Born = Runner.Frame });

    /// <summary>
    /// Stops all that answers to a target or an id, without its completion callbacks. A scene object stands for all its
    /// components.
    /// </summary>
    /// <returns>How many tweens it were.</returns>
    public static int Kill(object targetOrId) => Runner.End(targetOrId, complete: false);

    /// <summary>Brings all that answers to a target or an id to its end, with all callbacks that are left.</summary>
    /// <returns>How many tweens it were.</returns>
    public static int Complete(object targetOrId) => Runner.End(targetOrId, complete: true);

    public static bool IsMoving(object targetOrId) => Runner.Find(targetOrId) is not null;

    /// <summary>The oldest running tween that answers to a target or an id.</summary>
    public static Tween? Find(object targetOrId) => Runner.Find(targetOrId);

    /// <summary>What is seen to move and will end by itself, the oldest first. One that pauses for longer than a beat is left out.</summary>
    public static IEnumerable<Tween> Passing(double beat) => Runner.Passing(beat);

    /// <summary>How long the screen will stay as it is, as far as tweens go: how long an idle program may sleep.</summary>
    public static double UntilNextStep() => Runner.UntilNextStep();

    internal static bool AnswersTo(Tween tween, object key) =>
        ReferenceEquals(tween.Target, key)
        || (tween.Id is { } id && id.Equals(key))
        || (key is SceneObject owner && tween.Target is Component { HasOwner: true } component && component.SceneObject == owner)
        || (tween is Sequence sequence && sequence.AllPartsAnswerTo(key));

    internal static int End(Tween tween, object key, bool complete)
    {
        if (tween.HasEnded) return 0;
        if (!AnswersTo(tween, key)) return tween is Sequence sequence ? sequence.EndParts(key, complete) : 0;
        if (complete) tween.Complete();
        else tween.Kill();
        return 1;
    }

    private static TweenRunner Runner => runner?.World == World.Current ? runner : runner = new TweenRunner(World.Current);
}
