using System.Numerics;
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class SoundTests
{
    /// <summary>Nobody can listen to each new sound in each test run; these numbers tell when one hurts.</summary>
    [Fact]
    public void Sounds_are_soft_and_begin_and_end_without_a_crack()
    {
        using var stage = new Stage(GameProgram.Start);
        var game = Resources.Load<InGameAudioPlayer>("InGameAudioPlayer")!.Sounds;
        var units = Resources.LoadAll<AudioUnit>("").Concat(
            typeof(InGameSounds).GetProperties().Select(sound => sound.GetValue(game)).OfType<AudioUnit>());
        AudioClip[] sounds =
            [.. units.SelectMany(unit => unit.Units).Select(clip => clip.Sound!), game.TileWinByPlayer, game.TileWinByOpponent];
        Assert.InRange(sounds.Length, 20, 1000);
        Assert.All(sounds, sound =>
        {
            Assert.True(SpinWait.SpinUntil(() => sound.IsReady, 10_000));
            var samples = new float[sound.Count];
            sound.Read(samples);
            Assert.InRange(samples.Max(MathF.Abs), 0.05f, 0.5f);
            Assert.InRange(MathF.Abs(samples[0]) + MathF.Abs(samples[^1]), 0, 0.002f);
            Assert.InRange(MathF.Abs(samples.Average()), 0, 0.002f);
        });
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData("Music/Menu")]
    [InlineData("Music/Table")]
    public void Music_goes_round_without_a_seam(string path)
    {
        using var stage = new Stage(GameProgram.Start);
        var track = Resources.Load<AudioClip>(path)!;
        Assert.True(SpinWait.SpinUntil(() => track.IsReady, 30_000));
        var samples = new float[track.Count * 2];
        track.Read(samples);
        Assert.InRange(samples.Max(MathF.Abs), 0.1f, 0.4f);
        float steepest = samples.Zip(samples.Skip(2), (a, b) => MathF.Abs(b - a)).Max();
        Assert.InRange(MathF.Abs(samples[0] - samples[^2]), 0, steepest / 2);
        // Its end still sounds in its beginning, and nothing is missing in between.
        for (int second = 0; second < track.Length; second += 4)
        {
            var part = samples.AsSpan(second * 2 * track.Frequency, Math.Min(8 * track.Frequency, samples.Length - (second * 2 * track.Frequency)));
            Assert.InRange(MathF.Sqrt(part.ToArray().Average(sample => sample * sample)), 0.0005f, 0.2f);
        }
    }

    [Theory]
    [InlineData(-50, -0.65)]
    [InlineData(0, 0)]
    [InlineData(50, 0.65)]
    public void Checkers_are_heard_from_where_they_are(float x, double pan)
    {
        using var stage = new Stage(GameProgram.Start);
        new SceneObject("Camera") { Tag = Camera.MainTag, Components = [new Camera()] }.Transform.SetParent(stage.World.Root.Transform);
        Resources.Load<InGameAudioPlayer>("InGameAudioPlayer")!.CheckerPlaced(new Vector3(x, 0, 10));
        Assert.Equal(pan, Assert.Single(stage.World.FindAll<AudioSource>(), source => source.IsPlaying).Pan, 2);
    }
}
