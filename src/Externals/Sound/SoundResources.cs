using Engine;

namespace Externals;

/// <summary>The sounds that the library's widgets ask for by path.</summary>
public static class SoundResources
{
    public static void Register() => Resources.Register("ButtonSound", static () => new AudioUnit
    {
        Units = [.. Enumerable.Range(1, 3).Select(static seed => new AudioUnit.Clip(Click(seed)) { PitchMin = 0.97f, PitchMax = 1.03f })],
        VolumeMin = 0.85f,
    });

    /// <summary>A pebble is set down on wood.</summary>
    private static AudioClip Click(int seed) => new Synthesizer(0.2f, seed)
        .Strike(Body.Pebble, 1450, level: 0.8f)
        .Strike(Body.Table, 250, level: 0.7f)
        .Room(0.1f)
        .ToClip("Click", Loudness.Soft);
}
