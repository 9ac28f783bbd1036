namespace Engine;

/// <summary>Takes one value to another.</summary>
public abstract class Tween<T>(Blend<T> blend, T goal) : Tween
{
    private T start = default!;
    private T end = goal;
    private bool startIsGiven, isRelative;

    internal Ease Curve { get; set; } = Engine.Ease.OutQuad;

    /// <summary>Units of the value in a second, instead of a fixed time; 0 for a fixed time.</summary>
    internal double Speed { get; set; }

    /// <summary>Starts from this value instead of the present one, and shows it at once.</summary>
    public Tween<T> From(T value)
    {
        MustNotHaveBegun();
        start = value;
        startIsGiven = true;
        Write(value);
        return this;
    }

    /// <summary>The goal is a distance from the start.</summary>
    public Tween<T> Relative()
    {
        MustNotHaveBegun();
        isRelative = true;
        return this;
    }

    protected abstract T Read();

    protected abstract void Write(T value);

    protected sealed override void Begin()
    {
        if (!startIsGiven) start = Read();
        if (isRelative) end = blend.Sum(start, end);
        Measure(start, end);
    }

    protected sealed override void Measure()
    {
        var now = startIsGiven ? start : Read();
        Measure(now, isRelative ? blend.Sum(now, end) : end);
        Speed = 0;
    }

    protected sealed override void Show(double share) => Write(blend.Between(start, end, Curve.At((float)share)));

    protected sealed override void Restart() => Write(blend.Between(start, end, Curve.At(0)));

    private void Measure(T from, T to)
    {
        if (Speed > 0) Seconds = blend.Distance(from, to) / Speed;
    }
}

/// <summary>Takes a property of a target to a value; getter and setter are static, so that a tween is a single object.</summary>
internal sealed class PropertyTween<TTarget, T>(TTarget target, Func<TTarget, T> read, Action<TTarget, T> write, Blend<T> blend, T goal)
    : Tween<T>(blend, goal) where TTarget : class
{
    protected override T Read() => read(target);

    protected override void Write(T value) => write(target, value);
}
