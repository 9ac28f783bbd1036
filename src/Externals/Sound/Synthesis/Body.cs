namespace Externals;

/// <summary>A thing that sounds when it is struck: the tones it has, and how they die away.</summary>
public sealed record Body
{
    /// <summary>The wooden table, hollow underneath, when a checker comes down on it: a clack, and a little of the table within.</summary>
    public static readonly Body Table = new()
    {
        Ring = 0.13f,
        Damping = 0.7f,
        Contact = 0.00035f,
        Grit = 0.5f,
        Tones =
        [
            (1, 0.16f), (1.47f, -0.14f), (2.09f, 0.2f), (2.93f, -0.24f), (3.87f, 0.3f), (5.11f, 0.45f), (6.7f, -0.55f),
            (8.53f, 0.65f), (11.2f, -0.7f), (14.3f, 0.75f), (18.9f, -0.7f), (24.7f, 0.5f),
        ],
    };

    /// <summary>Small and wooden, held in the air or in the hand: a checker that meets another one.</summary>
    public static readonly Body Wood = new()
    {
        Ring = 0.05f,
        Damping = 0.7f,
        Contact = 0.00025f,
        Grit = 0.5f,
        Tones = [(1, 0.8f), (1.72f, -0.8f), (2.51f, 0.8f), (3.63f, -0.7f), (4.94f, 0.5f)],
    };

    /// <summary>A heavy box or lid: it answers from within.</summary>
    public static readonly Body Box = new()
    {
        Ring = 0.2f,
        Damping = 0.75f,
        Contact = 0.001f,
        Grit = 0.3f,
        Tones = [(1, 0.8f), (1.52f, -0.8f), (2.31f, 0.8f), (3.3f, -0.7f), (4.75f, 0.7f), (7.2f, -0.6f), (10.4f, 0.5f)],
    };

    /// <summary>A die of bone on wood: too light to wake the table.</summary>
    public static readonly Body Die = new()
    {
        Ring = 0.05f,
        Damping = 0.75f,
        Contact = 0.00012f,
        Grit = 0.35f,
        Roughness = 0.5f,
        Tones = [(1, 0.2f), (1.63f, -0.3f), (2.44f, 0.5f), (3.71f, -0.8f), (5.3f, 1), (7.9f, -0.9f), (11.6f, 0.6f)],
    };

    /// <summary>A cup of thick leather, struck from within.</summary>
    public static readonly Body Leather = new()
    {
        Ring = 0.045f,
        Damping = 0.6f,
        Contact = 0.0012f,
        Grit = 0.5f,
        Roughness = 0.5f,
        Tones = [(1, 0.9f), (1.59f, -0.8f), (2.14f, 0.7f), (2.65f, -0.6f), (3.5f, 0.5f)],
    };

    /// <summary>A thick old coin. Its tones lie in pairs, for no coin is quite round.</summary>
    public static readonly Body Coin = new()
    {
        Ring = 0.42f,
        Damping = 0.7f,
        Contact = 0.00009f,
        Grit = 0.12f,
        Roughness = 0.2f,
        Tones = [(1, 0.6f), (1.006f, 0.4f), (1.71f, 0.5f), (2.32f, 0.5f), (2.335f, 0.35f), (3.85f, 0.25f), (4.09f, 0.2f)],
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

    /// <summary>A tuned bar of rosewood, played with a mallet: for whatever calls the player.</summary>
    public static readonly Body Bar = new()
    {
        Ring = 0.9f,
        Damping = 0.6f,
        Contact = 0.0003f,
        Grit = 0.6f,
        Roughness = 0.03f,
        Tones = [(1, 1), (1.003f, 0.35f), (2.01f, 0.07f), (3.98f, 0.7f), (9.2f, 0.5f)],
    };

    /// <summary>A small bell, as goats wear them, and tuned all the same: for what is won and given.</summary>
    public static readonly Body Bell = new()
    {
        Ring = 1.1f,
        Damping = 0.55f,
        Contact = 0.00015f,
        Grit = 0.12f,
        Roughness = 0.03f,
        Tones = [(1, 1), (1.004f, 0.4f), (2.01f, 0.16f), (3.01f, 0.45f), (5.4f, 0.2f), (8.1f, 0.1f)],
    };

    /// <summary>A thin cup on its saucer.</summary>
    public static readonly Body Cup = new()
    {
        Ring = 0.16f,
        Damping = 0.6f,
        Contact = 0.0001f,
        Grit = 0.25f,
        Roughness = 0.2f,
        Tones = [(1, 1), (1.03f, 0.5f), (1.86f, 0.7f), (2.91f, 0.5f), (4.2f, 0.3f)],
    };

    /// <summary>Heights as multiples of the lowest one, and their strengths: below 0 they begin with the opposite swing.</summary>
    public required IReadOnlyList<(float Height, float Level)> Tones { get; init; }

    /// <summary>Seconds after which its lowest tone has all but gone.</summary>
    public required float Ring { get; init; }

    /// <summary>How much sooner its higher tones go: 0 not at all, 1 in proportion to their height.</summary>
    public required float Damping { get; init; }

    /// <summary>Seconds for which the blow lasts. Soft things touch longer, which takes the edge off the sound.</summary>
    public required float Contact { get; init; }

    /// <summary>How much is heard of the blow itself, beside the tones.</summary>
    public required float Grit { get; init; }

    /// <summary>How much its tones differ from blow to blow: it is never struck in quite the same place.</summary>
    public float Roughness { get; init; } = 0.35f;
}
