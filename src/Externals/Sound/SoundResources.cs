using Engine;

namespace Externals;

/// <summary>The sounds that the library's widgets ask for by path.</summary>
public static class SoundResources
{
    public const string PageSound = "PageSound";

    public static void Register()
    {
        Resources.Register("ButtonSound", static () => Varied(Click));
        Resources.Register(PageSound, static () => Varied(Page));
    }

    private static AudioUnit Varied(Func<int, AudioClip> record) => new()
    {
        Units = [.. Enumerable.Range(1, 3).Select(seed => new AudioUnit.Clip(record(seed)) { PitchMin = 0.97f, PitchMax = 1.03f })],
        VolumeMin = 0.85f,
    };

    /// <summary>A leaf of thick paper is turned, and lies down.</summary>
    private static AudioClip Page(int seed) => new Synthesizer(0.35f, seed)
        .Breathe(0, 0.18f, 900, 2400, swell: 0.6f)
        .Strike(Body.Leather, 320, at: 0.16f, level: 0.2f)
        .Room(0.1f)
        .ToClip("Page", Loudness.Soft);

    /// <summary>A pebble is set down on wood.</summary>
    private static AudioClip Click(int seed) => new Synthesizer(0.28f, seed)
        .Strike(Body.Pebble, 1450, level: 0.8f)
        .Strike(Body.Table, 250, level: 0.7f)
        .Room(0.1f)
        .ToClip("Click", Loudness.Soft);
}
