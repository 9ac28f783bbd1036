namespace Engine;

/// <summary>A named moment within an <see cref="AnimationState"/>, told to whoever listens to the animator.</summary>
public readonly record struct AnimationEvent(double Time, string Name);

/// <summary>
/// One thing an <see cref="Animator"/> can be doing. Its motion is a short time line of tweens, built each time the state
/// begins, so that it sets out from wherever things are; without one the state just lasts.
/// <code>new("Open") { On = "Open", Play = line => line.Append(lid.TurnTo(open, 0.6f)).Call(Creak), Then = "Rest" }</code>
/// </summary>
public sealed class AnimationState(string name)
{
    public string Name { get; } = name;

    /// <summary>States of different layers run side by side; within a layer there is always one.</summary>
    public int Layer { get; init; }

    public Action<Sequence>? Play { get; init; }

    public bool Loops { get; init; }

    /// <summary>What follows when the motion has ended; without it the state stays.</summary>
    public string? Then { get; init; }

    /// <summary>The trigger, or the flag switched on, that brings the state about.</summary>
    public string? On { get; init; }

    /// <summary>The flag that brings the state about when it is switched off.</summary>
    public string? Off { get; init; }

    /// <summary>Triggers bring it about only from these states; without any, from all.</summary>
    public IReadOnlyList<string> From { get; init; } = [];

    public IReadOnlyList<AnimationEvent> Events { get; init; } = [];

    /// <summary>When this event first comes; null when the state has none of that name.</summary>
    public double? TimeOf(string eventName)
    {
        double? first = null;
        foreach (var found in Events)
        {
            if (found.Name == eventName && !(first <= found.Time)) first = found.Time;
        }
        return first;
    }
}
