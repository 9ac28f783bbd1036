/*
 * Registers the sounds of the terrace: one sea, and four occasional sounds that come as several
 * recordings each. The sea is a single clip, while Add makes an array of clips for each of the
 * others, so the two kinds have to be loaded differently. Takes are numbered from 1, and a recipe
 * uses that number to make each recording differ from its neighbours.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>What is heard of the terrace while nobody speaks: the sea below, and now and then something else.</summary>
internal static class TerraceSounds
{
    public const string Sea = "Sounds/Terrace", Cicada = "Terrace/Cicada", Gull = "Terrace/Gull", Halyard = "Terrace/Halyard", Cup = "Terrace/Cup";

    public static void Register()
    {
        Resources.Register(Sea, static () => new Ensemble(61).Sea(waves: 8, level: 0.5f).ToClip("Terrace", Loudness.Ambience - 1));
        Add(Cicada, recordings: 3, static (sound, take) => sound.Chirr(0, 11 + take, 4300 + (350 * take), 9 + (2.5f * take)), seconds: 14, Loudness.Ambience + 1);
        Add(Gull, recordings: 3, static (sound, take) =>
        {
            // Gives one cry more than the take's number: two for take 1, four for take 3. Each
            // starts 0.62 seconds after the last and is 0.2 weaker, so the fourth starts at 1.91
            // with level 0.4.
            for (int cry = 0; cry <= take; cry++)
            {
                float at = 0.05f + (0.62f * cry), level = 1 - (0.2f * cry);
                sound.Sing(at, 0.13f, 780, 1180, 0.8f * level, quaver: 27).Sing(at + 0.12f, 0.36f, 1180, 720 - (30 * take), level, quaver: 24);
            }
            return sound.Room(0.5f, lasting: 1.2f);
        }, seconds: 3.6f, Loudness.Ambience + 3);
        Add(Halyard, recordings: 3, static (sound, take) =>
        {
            // Take 3 falls to the last arm; a fourth recording would repeat its rhythm.
            float[] gusts = take switch { 1 => [0, 0.52f, 0.9f], 2 => [0, 0.38f, 1.22f, 1.5f], _ => [0, 0.7f] };
            foreach (float at in gusts) sound.Strike(Body.Bell, 1330, at, 0.5f).Strike(Body.Wood, 700, at + 0.01f, 0.6f);
            return sound.Room(0.4f, lasting: 1);
        }, seconds: 3, Loudness.Ambience + 2);
        Add(Cup, recordings: 3, static (sound, take) => sound
            .Fall(Body.Cup, 1900 + (140 * take), flight: 0.05f, spring: 0.45f).Strike(Body.Table, 260, level: 0.25f)
            .Strike(Body.Cup, 3100, at: 0.35f + (0.1f * take), level: 0.3f).Room(0.25f, lasting: 0.6f), seconds: 1.4f, Loudness.Ambience + 3);
    }

    /// <summary>
    /// The factory composes all takes in one go, because ToArray runs the query at once. The path
    /// also serves as the name of every clip.
    /// </summary>
    private static void Add(string path, int recordings, Func<Synthesizer, int, Synthesizer> play, float seconds, float loudness) =>
        Resources.Register(path, () => Enumerable.Range(1, recordings)
            .Select(take => play(new Synthesizer(seconds, take), take).ToClip(path, loudness, waits: true)).ToArray());
}
