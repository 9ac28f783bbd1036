using System.Numerics;
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class SoundTests
{
    private static readonly string[] Music = ["Music/Menu", "Music/Table", "Music/Tutorial", "Music/Arena", "Music/Tournament"];

    /// <summary>Nobody can listen to each new sound in each test run; these numbers tell when one hurts.</summary>
    [Fact]
    public void Sounds_are_equally_loud_and_begin_and_end_without_a_crack()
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
        var sea = Resources.Load<AudioClip>("Sounds/Terrace")!;
        AudioClip[] sounds =
        [
            .. units.SelectMany(unit => unit.Units).Select(clip => clip.Sound!), .. Resources.LoadAll<AudioClip>("Sounds").Where(sound => sound != sea),
            game.TileWinByPlayer, game.TileWinByOpponent,
        ];
        Assert.InRange(Loudness.Measure(Listen(sea), sea.Channels, sea.Frequency), -60, Loudness.Background);
        Assert.All(sounds, sound =>
        {
            float[] samples = Listen(sound);
            Assert.InRange(Loudness.Measure(samples, sound.Channels, sound.Frequency), Loudness.Soft - 0.5f, Loudness.Strong + 0.5f);
            Assert.InRange(samples.Max(MathF.Abs), 0.05f, 0.7f);
            Assert.InRange(MathF.Abs(samples[0]) + MathF.Abs(samples[^1]), 0, 0.002f);
            Assert.InRange(MathF.Abs(samples.Average()), 0, 0.002f);
        });
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Music_stays_behind_all_else_and_goes_round_without_a_seam()
    {
        using var stage = new Stage(GameProgram.StartAtTable);
        foreach (var track in Music.Select(path => Resources.Load<AudioClip>(path)!))
        {
            float[] samples = Listen(track);
            Assert.InRange(Loudness.Measure(samples, track.Channels, track.Frequency, moment: null), Loudness.Background - 5, Loudness.Background + 0.5f);
            Assert.InRange(Loudness.Measure(samples, track.Channels, track.Frequency), Loudness.Background, Loudness.Usual - 3);
            float steepest = samples.Zip(samples.Skip(2), (a, b) => MathF.Abs(b - a)).Max();
            Assert.InRange(MathF.Abs(samples[0] - samples[^2]), 0, steepest / 2);
            // Its end still sounds in its beginning, and nothing is missing in between.
            for (int second = 0; second < track.Length; second += 4)
            {
                var part = samples.AsSpan(second * 2 * track.Frequency, Math.Min(8 * track.Frequency, samples.Length - (second * 2 * track.Frequency)));
                Assert.InRange(Loudness.Measure(part, track.Channels, track.Frequency, moment: null), -60, Loudness.Soft);
            }
        }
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
        Assert.Equal(pan, Assert.Single(stage.World.FindAll<AudioSource>(), source => source is { IsPlaying: true, Loops: false }).Pan, 2);
    }

    /// <summary>With a folder in the environment it can be listened to as well.</summary>
    private static float[] Listen(AudioClip sound)
    {
        Assert.True(SpinWait.SpinUntil(() => sound.IsReady, 30_000));
        var samples = new float[sound.Count * sound.Channels];
        sound.Read(samples);
        if (Environment.GetEnvironmentVariable("STAGE_SOUNDS") is { } folder) WaveFile.Save(folder, sound.Name, samples, sound.Channels, sound.Frequency);
        return samples;
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void What_the_player_switched_off_is_silent_from_the_start(bool music, bool effects)
    {
        using var stage = new Stage(world =>
        {
            PreferenceStore.Own.SetInt(StoredServerKind.Key, (int)ServerKind.PRODUCTION);
            PreferenceStore.Own.SetString("Settings", $$$"""{"3":{"tf":{{{(music ? 1 : 0)}}}},"7":{"tf":{{{(effects ? 1 : 0)}}}},"9":{"tf":0}}""");
            GameProgram.StartAtTable(world);
        });
        var heard = (Left: 0f, Right: 0f);
        AudioOutput.Current.Listener = samples => heard = (MathF.Round(samples[^2], 3), MathF.Round(samples[^1], 3));
        MusicManager.Instance!.PlayMusic(Tone(0.25f, 0), loop: true);
        SoundManager2D.playOneShotSound(Tone(0, 0.5f));
        stage.Frames(5);
        // With effects the board can be heard opening, too.
        float others = effects ? 0.05f : 0;
        Assert.Equal(music ? 0.25f : 0, heard.Left, others);
        Assert.Equal(effects ? 0.5f : 0, heard.Right, others);

        static AudioClip Tone(float left, float right) =>
            new("tone", [.. Enumerable.Range(0, 96_000).Select(i => i % 2 == 0 ? left : right)], 2, 48_000);
    }
}
