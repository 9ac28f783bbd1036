namespace Externals;

/// <summary>A thing that sounds when it is struck: the tones it has, and how they die away.</summary>
public sealed record Body
{
    /// <summary>A checker, the edge of a board.</summary>
    public static readonly Body Wood = new()
    {
        Ring = 0.07f,
        Damping = 0.75f,
        Contact = 0.0006f,
        Grit = 0.35f,
        Tones = [(1, 1), (1.83f, 0.75f), (2.76f, 0.6f), (4.1f, 0.38f), (5.4f, 0.2f)],
    };

    /// <summary>A table top, or a box: it answers from within.</summary>
    public static readonly Body Board = new()
    {
        Ring = 0.14f,
        Damping = 0.6f,
        Contact = 0.0025f,
        Grit = 0.12f,
        Tones = [(1, 1), (1.52f, 0.6f), (2.31f, 0.42f), (3.3f, 0.2f)],
    };

    /// <summary>Small and hard, worn round by the sea.</summary>
    public static readonly Body Pebble = new()
    {
        Ring = 0.035f,
        Damping = 0.5f,
        Contact = 0.0004f,
        Grit = 0.5f,
        Tones = [(1, 1), (1.62f, 0.8f), (2.43f, 0.5f), (3.37f, 0.3f)],
    };

    /// <summary>A tuned bar of rosewood, played with a mallet: for melodies.</summary>
    public static readonly Body Bar = new()
    {
        Ring = 0.9f,
        Damping = 0.8f,
        Contact = 0.0006f,
        Grit = 0.3f,
        Roughness = 0.0005f,
        Tones = [(1, 1), (1.004f, 0.4f), (2.74f, 0.12f), (3.93f, 0.6f), (9.2f, 0.3f)],
    };

    /// <summary>Heights as multiples of the lowest one, and their strengths.</summary>
    public required IReadOnlyList<(float Height, float Level)> Tones { get; init; }

    /// <summary>Seconds after which its lowest tone has all but gone.</summary>
    public required float Ring { get; init; }

    /// <summary>How much sooner its higher tones go: 0 not at all, 1 in proportion to their height.</summary>
    public required float Damping { get; init; }

    /// <summary>Seconds for which the blow lasts. Soft things touch longer, which takes the edge off the sound.</summary>
    public required float Contact { get; init; }

    /// <summary>How much is heard of the blow itself, beside the tones.</summary>
    public required float Grit { get; init; }

    /// <summary>How much its tones differ from blow to blow.</summary>
    public float Roughness { get; init; } = 0.012f;
}
