namespace Externals;

/// <summary>A thing that sounds when it is struck: the tones it has, and how they die away.</summary>
/// <param name="Ring">Seconds after which its lowest tone has all but gone.</param>
/// <param name="Damping">How much sooner its higher tones go: 0 not at all, 1 in proportion to their height.</param>
/// <param name="Contact">Seconds for which the blow lasts. Soft things touch longer, which takes the edge off the sound.</param>
/// <param name="Grit">How much is heard of the blow itself, beside the tones.</param>
/// <param name="Roughness">How much its tones differ from blow to blow.</param>
/// <param name="Tones">Heights as multiples of the lowest one, and their strengths.</param>
public sealed record Body(float Ring, float Damping, float Contact, float Grit, float Roughness, params (float Height, float Level)[] Tones)
{
    /// <summary>A checker, the edge of a board.</summary>
    public static readonly Body Wood = new(0.07f, 0.75f, 0.0006f, 0.35f, 0.012f, (1, 1), (1.83f, 0.75f), (2.76f, 0.6f), (4.1f, 0.38f), (5.4f, 0.2f));

    /// <summary>A table top, or a box: it answers from within.</summary>
    public static readonly Body Board = new(0.14f, 0.6f, 0.0025f, 0.12f, 0.012f, (1, 1), (1.52f, 0.6f), (2.31f, 0.42f), (3.3f, 0.2f));

    /// <summary>Small and hard, worn round by the sea.</summary>
    public static readonly Body Pebble = new(0.035f, 0.5f, 0.0004f, 0.5f, 0.012f, (1, 1), (1.62f, 0.8f), (2.43f, 0.5f), (3.37f, 0.3f));

    /// <summary>A tuned bar of rosewood, played with a soft mallet: for melodies.</summary>
    public static readonly Body Bar = new(0.9f, 0.8f, 0.0006f, 0.3f, 0.0005f, (1, 1), (1.004f, 0.4f), (2.74f, 0.12f), (3.93f, 0.6f), (9.2f, 0.3f));
}
