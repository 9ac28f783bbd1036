namespace Game;

/// <summary>A die's way through the air between two touches.</summary>
/// <param name="Seconds">How long it flies.</param>
/// <param name="Height">How high it springs above the straight way, in units.</param>
/// <param name="Speed">Over the board, in units a second.</param>
public readonly record struct DieFlight(float Seconds, float Height, float Speed);

/// <summary>
/// A way to throw dice. All such throws touch the board at the same moments, so that one sound fits them; the way, the turns
/// and the place are different each time.
/// </summary>
/// <param name="Name">Of the animator's state, and the trigger that starts it.</param>
/// <param name="Flights">From the hand to the last spring.</param>
public sealed record DieThrowKind(string Name, params DieFlight[] Flights)
{
    /// <summary>After its last spring it stands on an edge, tips over and slides to rest.</summary>
    public const float TipSeconds = 0.11f, SlideSeconds = 0.08f;

    /// <summary>The second die leaves the hand a moment after the first.</summary>
    public const float Late = 0.035f;

    /// <summary>High and slow, or flat and fast.</summary>
    public static readonly IReadOnlyList<DieThrowKind> All =
    [
        new("Tossed", new(0.23f, 0.8f, 17), new(0.20f, 1.5f, 9), new(0.12f, 0.5f, 5.5f)),
        new("Rolled", new(0.19f, 0.2f, 20), new(0.17f, 0.9f, 12), new(0.12f, 0.4f, 7.5f), new(0.08f, 0.15f, 5.5f)),
    ];

    public float Seconds => Flights.Sum(static flight => flight.Seconds) + TipSeconds + SlideSeconds;

    /// <summary>When it touches the board.</summary>
    public IEnumerable<float> Touches
    {
        get
        {
            float time = 0;
            foreach (var flight in Flights) yield return time += flight.Seconds;
            yield return time + TipSeconds;
        }
    }
}
