/*
 * Measures the game's recordings and checks how they are played. The tests of recordings pass each
 * clip through Listen, which waits until it is ready and returns its samples with the channels in
 * turns; Loudness, TruePeak and Examine then judge those numbers. The other tests start a table
 * and read the position or pan of a playing source, or the last values of the mixed output. Each
 * test makes its own stage before it loads or plays a sound.
 */
using System.Numerics;
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class SoundTests
{
    /// <summary>Decibels under its peak at which a sound may end without seeming cut off.</summary>
    private const float Gone = -50;

    /// <summary>These go round for ever.</summary>
    private static readonly string[] Loops = ["Clock", "Horn"];

    /// <summary>Nobody can listen to each new sound in each test run; these numbers tell when one hurts.</summary>
    [Fact]
    public void Sounds_are_as_loud_as_their_kind_and_begin_and_end_without_a_crack()
    {
        using var stage = new Stage(GameProgram.StartAtTable);
        var game = Resources.Load<InGameAudioPlayer>("InGameAudioPlayer")!.Sounds;
        var earning = Resources.Load<EarningSounds>(nameof(EarningSounds));
        AudioUnit[] units =
        [
            Resources.Load<AudioUnit>("ButtonSound")!, Resources.Load<AudioUnit>(SoundResources.PageSound)!,
            .. Resources.LoadAll<AudioUnit>("Sounds"),
            .. typeof(InGameSounds).GetProperties().Select(sound => sound.GetValue(game)).OfType<AudioUnit>(),
            .. typeof(EarningSounds).GetProperties().Select(sound => sound.GetValue(earning)).OfType<AudioUnit>(),
        ];
        Assert.All(units, unit => Assert.True(unit.Units.Count is >= 2 and <= 10, $"{unit.Units[0].Sound} has {unit.Units.Count} recordings"));
        // Clips of 20 seconds or more are left out, since all in this list must have the loudness
        // of a short sound. A clip that is both in a unit and in the folder is examined twice,
        // which at worst names its fault twice.
        AudioClip[] sounds =
        [
            .. units.SelectMany(unit => unit.Units).Select(clip => clip.Sound!),
            .. Resources.LoadAll<AudioClip>("Sounds").Where(sound => sound.Length < 20), game.TileWinByPlayer, game.TileWinByOpponent,
        ];
        // The faults of all sounds are gathered before the assertion, so that one run names each
        // of them and not just the first.
        var faults = sounds.SelectMany(sound => Examine(sound, Listen(sound))).ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Music_and_terrace_stay_behind_all_else_and_go_round_without_a_seam()
    {
        using var stage = new Stage(GameProgram.StartAtTable);
        string[] paths = [.. Resources.RegisteredBelow("Music/"), "Sounds/Terrace"];
        foreach (string path in paths)
        {
            var track = Resources.Borrow<AudioClip>(path)!;
            float[] samples = Listen(track);
            // The track is measured twice: this value, with no moment given, must lie within 1.1
            // of the level for its kind, and the one with the default moment may not be lower than
            // it, nor more than 4 above Usual.
            float loudness = Loudness.Measure(samples, track.Channels, track.Frequency, moment: null);
            Assert.Equal(path.StartsWith("Music/") ? Loudness.Background : Loudness.Ambience, loudness, 1.1f);
            Assert.InRange(Loudness.Measure(samples, track.Channels, track.Frequency), loudness, Loudness.Usual + 4);
            Assert.InRange(samples.Max(MathF.Abs), 0.02f, 0.75f);
            // With two channels in turns, the next sample of the same channel is two places on, so
            // this is the biggest step the track takes anywhere within itself.
            float steepest = samples.Zip(samples.Skip(2), (a, b) => MathF.Abs(b - a)).Max();
            // The step from the last left sample to the first left one is what is heard when the
            // track goes round. If the steepest step within is 0.1, this one may be 0.05 at most.
            Assert.InRange(MathF.Abs(samples[0] - samples[^2]), 0, steepest / 2);
            // Its end still sounds in its beginning, and nothing is missing in between.
            for (int second = 0; second + 8 <= track.Length; second += 4)
            {
                // Eight seconds of two channels are 16 times the frequency. The windows start four
                // seconds apart and so overlap by half: a track of 20 seconds is measured from 0,
                // 4, 8 and 12.
                var part = samples.AsSpan(second * 2 * track.Frequency, 16 * track.Frequency);
                Assert.InRange(Loudness.Measure(part, track.Channels, track.Frequency, moment: null), -48, Loudness.Strong);
            }
        }
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// Looks at the source twice a second for a minute. A position lower than the one before means
    /// that another play has begun, so the position remembered from the last look tells how far the
    /// former one came.
    /// </summary>
    [Fact]
    public void What_passes_the_terrace_is_heard_to_its_end()
    {
        const float look = 0.5f;
        using var stage = new Stage(GameProgram.StartAtTable);
        var cicadas = stage.World.FindAll<PassingSound>().First(static sound => sound.Recordings[0].Name == "Terrace/Cicada").Source;
        int songs = 0;
        for (float seconds = 0, heard = 0, length = 0; seconds < 60; seconds += look)
        {
            stage.Run(look);
            if (cicadas.Time < heard)
            {
                // The end falls somewhere between two looks, hence the tolerance of one second: a
                // song of 10 seconds must have been seen at 9 or later. The length is the one
                // remembered too, as the source may hold another clip by now.
                Assert.InRange(heard, length - (2 * look), length);
                songs++;
            }
            (heard, length) = (cicadas.Time, cicadas.Clip?.Length ?? 0);
        }
        Assert.InRange(songs, 2, 5);
    }

    [Theory]
    [InlineData(-50, -0.65)]
    [InlineData(0, 0)]
    [InlineData(50, 0.65)]
    public void Checkers_are_heard_from_where_they_are(float x, double pan)
    {
        using var stage = new Stage(GameProgram.StartAtTable);
        new SceneObject("Camera") { Tag = Camera.MainTag, Components = [new Camera()] }.Transform.SetParent(stage.World.Root.Transform);
        Resources.Load<InGameAudioPlayer>("InGameAudioPlayer")!.CheckerPlaced(new Vector3(x, 0, 10));
        // Just one source may be playing a sound that doesn't loop, or Single fails; its pan is
        // compared to two decimals.
        Assert.Equal(pan, Assert.Single(stage.World.FindAll<AudioSource>(), source => source is { IsPlaying: true, Loops: false }).Pan, 2);
    }

    /// <summary>
    /// Yields a line for each rule that the sound breaks, so a good sound yields nothing. Sounds in
    /// Loops leave before the last two rules, which are about beginnings and endings.
    /// </summary>
    private static IEnumerable<string> Examine(AudioClip sound, float[] samples)
    {
        float loudness = Loudness.Measure(samples, sound.Channels, sound.Frequency), peak = TruePeak(samples);
        if (!((float[])[Loudness.Soft, Loudness.Usual, Loudness.Strong]).Any(kind => MathF.Abs(loudness - kind) < 1))
            yield return $"{sound}: {loudness:0.0} is the loudness of no kind";
        if (peak is < 0.05f or > 0.89f) yield return $"{sound}: rises to {peak:0.00}";
        // The average of a wave that swings evenly about zero is close to zero; an offset would
        // make the speaker jump when the sound starts and stops.
        if (MathF.Abs(samples.Average()) > 0.002f) yield return $"{sound}: swings beside its middle, by {samples.Average():0.0000}";
        if (Loops.Contains(sound.Name)) yield break;
        if (MathF.Abs(samples[0]) + MathF.Abs(samples[^1]) > 0.002f) yield return $"{sound}: begins or ends with a crack";
        // A fiftieth of the frequency is 960 values at 48,000. The stretch looked at is the last
        // but one of that size, as the very end may be faded to nothing even where a sound is cut
        // off.
        int last = sound.Frequency / 50;
        // Decibels relative to the peak: with a peak of 0.5, a tail of 0.001 gives about -54 and
        // passes, while 0.005 gives -40 and is reported. A silent tail gives minus infinity, which
        // passes.
        float end = 20 * MathF.Log10(samples[^(2 * last)..^last].Max(MathF.Abs) / peak);
        if (end > Gone) yield return $"{sound}: is cut off at {end:0} dB";
    }

    /// <summary>Also between two samples, where a loudspeaker has to go as well.</summary>
    private static float TruePeak(float[] samples)
    {
        // Samples taken on each side of a place between two. The outer loop keeps this distance
        // from both ends, so that i + k, from i - 7 to i + 8, stays within the array.
        const int near = 8;
        float most = samples.Max(MathF.Abs);
        for (int i = near; i < samples.Length - near; i++)
        {
            // Only beside a high sample can there be a higher place.
            if (MathF.Abs(samples[i]) < most * 0.7f) continue;
            // Tries the places at a quarter, a half and three quarters of the way to the next
            // sample.
            for (float between = 0.25f; between < 1; between += 0.25f)
            {
                float sum = 0;
                for (int k = 1 - near; k <= near; k++)
                {
                    // Never zero, because between is a fraction and k a whole number, so the
                    // division below is sound. Each sample weighs sin(x)/x, faded out towards
                    // eight samples away. Halfway between two samples of 0.8 among zeros, each
                    // weighs about 0.63, which makes a peak of about 1.01.
                    float way = MathF.PI * (between - k);
                    sum += samples[i + k] * MathF.Sin(way) / way * (0.5f + (0.5f * MathF.Cos(way / near)));
                }
                most = MathF.Max(most, MathF.Abs(sum));
            }
        }
        return most;
    }

    /// <summary>With a folder in the environment it can be listened to as well.</summary>
    private static float[] Listen(AudioClip sound)
    {
        sound.Prepare();
        // Reading has to wait for the clip to be ready; after a minute the test fails instead of
        // hanging.
        Assert.True(SpinWait.SpinUntil(() => sound.IsReady, 60_000));
        var samples = new float[sound.Count * sound.Channels];
        sound.Read(samples);
        if (Environment.GetEnvironmentVariable("STAGE_SOUNDS") is { } folder) WaveFile.Save(folder, sound.Name, samples, sound.Channels, sound.Frequency);
        return samples;
    }

    /// <summary>
    /// Plays music on the left channel only and an effect on the right only, so that one look at
    /// the mix tells which of them got through.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void What_the_player_switched_off_is_silent_from_the_start(bool music, bool effects)
    {
        using var stage = new Stage(world =>
        {
            // The settings are stored before the game starts, as the test is about silence from
            // the start and not about a switch thrown later. Entry 3 carries the music and 7 the
            // effects.
            PreferenceStore.Own.SetInt(StoredServerKind.Key, (int)ServerKind.PRODUCTION);
            PreferenceStore.Own.SetString("Settings", $$$"""{"3":{"tf":{{{(music ? 1 : 0)}}}},"7":{"tf":{{{(effects ? 1 : 0)}}}},"9":{"tf":0}}""");
            GameProgram.StartAtTable(world);
        });
        var heard = (Left: 0f, Right: 0f);
        // The last two values of a block are its last left and right sample. Each block overwrites
        // the one before, so what remains after the frames is the latest.
        AudioOutput.Current.Listener = samples => heard = (MathF.Round(samples[^2], 3), MathF.Round(samples[^1], 3));
        MusicManager.Instance!.PlayMusic(Tone(0.25f, 0), loop: true);
        SoundManager2D.playOneShotSound(Tone(0, 0.5f));
        stage.Frames(5);
        // With effects the board can be heard opening, too.
        float others = effects ? 0.05f : 0;
        Assert.Equal(music ? 0.25f : 0, heard.Left, others);
        Assert.Equal(effects ? 0.5f : 0, heard.Right, others);

        // The level is constant, so it doesn't matter at which moment the output is read. 96,000
        // values in two channels at 48,000 make one second.
        static AudioClip Tone(float left, float right) =>
            new("tone", [.. Enumerable.Range(0, 96_000).Select(i => i % 2 == 0 ? left : right)], 2, 48_000);
    }
}
