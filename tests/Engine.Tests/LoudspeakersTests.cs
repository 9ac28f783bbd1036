using System.Runtime.InteropServices;
using SDL;

namespace Engine.Tests;

/// <summary>The loudspeakers of these tests write into a file what they play, at the speed of a real device.</summary>
public sealed class LoudspeakersTests : IDisposable
{
    /// <summary>Half a second is mixed ahead: sooner than this, also on a busy machine.</summary>
    private const int Soon = Frequency * 2 / 5;
    private const int Frequency = 48_000;
    private readonly string file = Path.GetTempFileName();
    private readonly TestWorld test = new();
    private readonly AudioSource source;

    public LoudspeakersTests()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "disk");
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        source = test.Put(new SceneObject("Speaker")).AddComponent<AudioSource>();
        source.Clip = Level(0.25f, 60);
        Assert.True(AudioOutput.Current.Open());
    }

    public void Dispose()
    {
        test.Dispose();
        SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
        File.Delete(file);
    }

    private long Played => new FileInfo(file).Length / (2 * sizeof(float));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_begins_or_stops_is_heard_at_once_in_what_was_mixed_ahead(bool isMinimised)
    {
        test.World.Pause(isMinimised);
        source.Play();
        WaitFor(() => Played > Frequency / 2);
        long begun = Played;
        source.PlayOnce(Level(0.25f, 0.1f));
        long hasBegun = Played;
        test.World.Pause(false);
        Assert.True(source.IsPlaying);
        WaitFor(() => Played > begun + (Frequency / 2));
        long told = Played;
        float time = source.Time;
        long stopped = Played;
        source.Stop();
        long hasStopped = Played;
        WaitFor(() => Played > stopped + (Frequency / 2));
        float[] heard = Close();

        // Music, a click on top of it, and music again, without a hole or a sample too many.
        int first = Array.FindIndex(heard, sample => sample != 0);
        int click = Array.FindIndex(heard, sample => sample > 0.4f), end = Array.FindIndex(heard, click, sample => sample < 0.4f);
        int silence = Array.FindIndex(heard, end, sample => sample == 0);
        Assert.All(heard[first..click].Concat(heard[end..(silence - 240)]), static sample => Assert.Equal(0.25f, sample, 0.001f));
        Assert.Equal(Frequency / 10, end - click);
        Assert.InRange(click, begun, hasBegun + Soon);
        Assert.InRange(silence, stopped, hasStopped + Soon);
        Assert.InRange(first + (time * Frequency), told - Soon, stopped);
        Assert.All(heard[silence..], static sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void A_sound_ends_when_it_has_been_heard_and_not_when_it_was_mixed()
    {
        long begun = Played;
        source.PlayOnce(Level(0.25f, 0.3f));
        WaitFor(() => !source.IsPlaying);
        Assert.True(Played - begun > Frequency / 4);
    }

    [Fact]
    public void A_click_is_heard_whole_also_when_the_device_takes_its_next_sound_just_then()
    {
        const int clicks = 22;
        AudioClip click = Level(0.25f, 0.03f), silence = Level(0, 60);
        var clicker = test.Put(new SceneObject("Clicker")).AddComponent<AudioSource>();
        // With much to mix, that happens often.
        for (int i = 0; i < 40; i++) source.PlayOnce(silence);
        for (int i = 0; i < clicks; i++)
        {
            clicker.PlayOnce(click);
            WaitFor(() => !clicker.IsPlaying);
            // Some silence between two.
            long heard = Played;
            WaitFor(() => Played > heard);
            // The device comes every 43 ms, and finds the click each time at another moment.
            Thread.Sleep(2 * i);
        }
        string all = string.Concat(Close().Select(static sample => sample == 0 ? ' ' : '|'));
        Assert.Equal(Enumerable.Repeat(click.Count, clicks), all.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static one => one.Length));
    }

    private static AudioClip Level(float level, float seconds) =>
        new("level", Enumerable.Repeat(level, (int)(seconds * Frequency)).ToArray(), 1, Frequency);

    private void WaitFor(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(
        () =>
        {
            test.Frames(1, 0.001);
            Thread.Sleep(1);
            return condition();
        },
        TimeSpan.FromMinutes(1)));

    /// <summary>Gives what was heard from the left.</summary>
    private float[] Close()
    {
        test.World.Dispose();
        return [.. MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file)).ToArray().Where(static (_, i) => i % 2 == 0)];
    }
}
