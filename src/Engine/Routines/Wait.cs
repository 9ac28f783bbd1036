namespace Engine;

/// <summary>What a routine waits for before its next step.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frames, Seconds, RealSeconds, FrameEnd, Routine, Steps, Condition }

    internal Kind What { get; private init; }
    internal double Amount { get; private init; }
    internal object? On { get; private init; }

    /// <summary>Until the next frame.</summary>
    public static Wait Frame => Frames(1);

    /// <summary>Until the present frame has been painted.</summary>
    public static Wait FrameEnd => new() { What = Kind.FrameEnd };

    public static Wait Frames(int count) => new() { What = Kind.Frames, Amount = count };

    /// <summary>Game time, which can be slowed down and stopped.</summary>
    public static Wait Seconds(float seconds) => new() { What = Kind.Seconds, Amount = seconds };

    public static Wait RealSeconds(float seconds) => new() { What = Kind.RealSeconds, Amount = seconds };

    /// <summary>Until another routine has ended, whichever way.</summary>
    public static Wait For(Routine routine) => new() { What = Kind.Routine, On = routine };

    /// <summary>Runs other steps first, as part of this routine: they end when it is stopped.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new() { What = Kind.Steps, On = steps };

    /// <summary>Until the condition holds; asked at once, then once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new() { What = Kind.Condition, On = condition };
}
