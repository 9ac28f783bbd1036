/*
 * Checks the audio engine from end to end: a source plays clips with simple, known samples,
 * test.Frames lets 0.1 seconds pass at a time, and a listener on the output gathers the mixed
 * samples. These come in pairs of left and right at 48,000 a second, so expected values can be
 * worked out by hand. Most clips hold one constant level, which makes the volume readable from the
 * last pair. Other tests load files and record from a made-up microphone that hands out numbered
 * samples.
 */
namespace Engine.Tests;

public sealed class SoundTests : IDisposable
{
    private const int Frequency = 48_000;
    private readonly TestWorld test = new();
    private readonly AudioSource source;
    /// <summary>
    /// Everything mixed since the start of the test, left and right in turn; it grows with each
    /// frame and isn't cleared.
    /// </summary>
    private readonly List<float> heard = [];

    public SoundTests()
    {
        source = test.Put(new SceneObject("Speaker")).AddComponent<AudioSource>();
        AudioOutput.Current.Listener = samples => heard.AddRange(samples);
    }

    public void Dispose() => test.Dispose();

    /// <summary>
    /// A constant level has no wave that could hide a change of volume: any sample shows the volume
    /// directly.
    /// </summary>
    private static AudioClip Level(float level, float seconds = 1, int frequency = Frequency) =>
        new("level", Enumerable.Repeat(level, (int)(seconds * frequency)).ToArray(), 1, frequency);

    /// <summary>What both sides hear after the last frame.</summary>
    private (float Left, float Right) Now => (MathF.Round(heard[^2], 3), MathF.Round(heard[^1], 3));

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Sounds_end_when_they_would_end_also_unheard(bool isHeard)
    {
        // Without a listener nobody takes the samples, and the sounds must keep the same time all
        // the same.
        if (!isHeard) AudioOutput.Current.Listener = null;
        source.Clip = Level(0.5f);
        source.Play(delay: 0.5f);
        test.Frames(14);
        Assert.True(source.IsPlaying);
        // 14 frames are 1.4 seconds, less the delay of 0.5. After two more the clip of one second
        // is over, at 1.5.
        Assert.Equal(0.9f, source.Time, 2);
        test.Frames(2);
        Assert.False(source.IsPlaying);

        source.Pitch = 2;
        source.Play();
        // Half a second of the clip is left, which lasts 0.25 seconds at double pitch. Two frames
        // leave 0.05, which the pause must preserve through ten frames, so that one more frame
        // after Resume ends the sound.
        source.Time = 0.5f;
        test.Frames(2);
        Assert.True(source.IsPlaying);
        source.Pause();
        test.Frames(10);
        Assert.False(source.IsPlaying);
        source.Resume();
        Assert.True(source.IsPlaying);
        test.Frames(1);
        Assert.False(source.IsPlaying);

        source.Loops = true;
        source.Play();
        // The single sound ends within the 50 frames, while the looping clip goes on until Stop.
        source.PlayOnce(Level(0.1f, 0.4f));
        test.Frames(50);
        // A machine that has slept for years wakes at once; mixed piece by piece, that would take hours.
        if (!isHeard) test.Frames(1, seconds: 1e9);
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Volume_pan_groups_and_moods_are_heard()
    {
        var all = new MixerGroup("all");
        var music = new MixerGroup("music", all);
        var mixer = new AudioMixer("main")
        {
            Snapshots = [new("Normal"), new("Recording", (music, -80))],
            Parameters = new Dictionary<string, MixerGroup> { ["MusicVolume"] = music },
        };
        source.Clip = Level(0.5f, 0.1f);
        source.Loops = true;
        source.Play();
        test.Frames(1);
        Assert.Equal((0.5f, 0.5f), Now);

        source.Volume = 0.5f;
        source.Pan = 0.5f;
        test.Frames(1);
        // The volume halves 0.5 to 0.25; a pan of 0.5 to the right halves the left side again and
        // leaves the right as it is.
        Assert.Equal((0.125f, 0.25f), Now);

        (source.Pan, source.Volume, source.Group) = (0, 1, music);
        // The sound belongs to the inner group, so this shows that the outer one counts too: -20
        // decibels are a factor of 0.1.
        all.Decibels = -20;
        test.Frames(1);
        Assert.Equal((0.05f, 0.05f), Now);

        mixer.TransitionTo(mixer.FindSnapshot("Recording")!, 0.4f);
        test.Frames(2);
        // Halfway through the 0.4 seconds the level is half of 0.05. The fade therefore runs
        // evenly in loudness factors; evenly in decibels it would be at -40 by now, and nearly
        // silent.
        Assert.Equal(0.025f, Now.Left);
        test.Frames(3);
        // -80 decibels are a factor of 0.0001, which rounds to 0 here.
        Assert.Equal(0, Now.Left);

        mixer.TransitionTo(mixer.FindSnapshot("Normal")!, 0);
        // -6.0206 decibels are a factor of one half. It is set after the change of snapshot and
        // must hold against it. With the outer group back at 0 decibels, 0.5 becomes 0.25.
        mixer.SetLevel("MusicVolume", -6.0206f);
        all.LevelTo(0, 0.1f);
        test.Frames(3);
        Assert.Equal((0.25f, -6.0206f), (Now.Left, mixer.GetLevel("MusicVolume")!.Value));
        Assert.Null(mixer.GetLevel("Other"));
        AudioOutput.Current.Volume = 0;
        test.Frames(1);
        Assert.Equal(0, Now.Left);
    }

    [Fact]
    public void A_sound_can_come_from_where_its_object_is()
    {
        // The camera stands at the origin and is the ear from which distance and side are
        // measured.
        test.Put(new SceneObject("Camera") { Tag = Camera.MainTag, Components = [new Camera()] });
        (source.Clip, source.Loops, source.SpatialBlend) = (Level(0.8f), true, 1);
        source.Transform.Position = new(0, 0, 4);
        source.Play();
        test.Frames(2);
        // The level falls with distance: 0.8 / 4 = 0.2, the same on both sides for a sound
        // straight ahead.
        Assert.Equal((0.2f, 0.2f), Now);
        source.Transform.Position = new(2, 0, 0);
        test.Frames(2);
        // Two units to the right give 0.8 / 2 = 0.4 on that side and nothing on the left.
        Assert.Equal((0, 0.4f), Now);
        (source.Rolloff, source.MaxDistance) = (AudioRolloff.Linear, 3);
        source.Transform.Position = new(0, 0, -2);
        test.Frames(2);
        // The linear fall reaches zero at 3. A distance of 2 is halfway there from 1, so half of
        // 0.8 remains; a sound from behind is as loud on both sides.
        Assert.Equal((0.4f, 0.4f), Now);
        // With a blend of 0 the place no longer matters and the clip is heard at its full level.
        source.SpatialBlend = 0;
        test.Frames(2);
        Assert.Equal((0.8f, 0.8f), Now);
    }

    [Fact]
    public void Sounds_add_up_without_clicks_or_cuts()
    {
        source.Clip = Level(0.6f);
        source.Play();
        // Nine sounds of 0.6 would add up to 5.4, so the output has to hold them below its limit.
        for (int i = 0; i < 8; i++) source.PlayOnce(Level(0.6f), delay: 0.1f);
        test.Frames(2);
        Assert.InRange(Now.Left, 0.8f, 0.89f);
        source.Stop();
        test.Frames(1);
        Assert.Equal(0, Now.Left);
        // Compares each sample with the next one of the same side, two places on, and keeps the
        // largest fall. A sudden stop would fall by more than 0.8 in one step; the limit of 0.05
        // demands a short fade.
        float steepest = heard.Zip(heard.Skip(2), (a, b) => b < a ? a - b : 0).Max();
        Assert.InRange(steepest, 0, 0.05f);
    }

    /// <summary>A tone that is cut off at the top is nearly as strong as its peaks; a whole one isn't.</summary>
    [Fact]
    public void Too_many_sounds_are_turned_down_and_keep_their_shape()
    {
        var tone = new AudioClip("tone", [.. Enumerable.Range(0, Frequency).Select(i => 0.5f * MathF.Sin(i * MathF.Tau * 200 / Frequency))], 1, Frequency);
        // Ten tones with peaks of 0.5 would reach 5, far above what the output lets through.
        for (int i = 0; i < 10; i++) source.PlayOnce(tone);
        test.Frames(5);
        Assert.InRange(heard.Max(), 0.8f, 0.89f);
        // The root mean square of a whole sine is its peak divided by √2, about 0.57 to 0.63 for
        // these peaks. The first 0.1 seconds are left out of the average.
        Assert.InRange(MathF.Sqrt(heard.Skip(Frequency / 5).Average(sample => sample * sample)), 0.52f, 0.63f);
        source.Stop();
        source.PlayOnce(Level(0.5f));
        test.Frames(9);
        // The volume must come back once the crowd is gone, within the 0.9 seconds that have
        // passed.
        Assert.Equal(0.5f, Now.Left, 0.01f);
    }

    [Theory]
    [InlineData(0, 0.33f)] // All at once: 0.1 × (1 + 1/2 + 1/3 …)
    [InlineData(0.07f, 0.25f)] // Each while the last ones still sound
    [InlineData(0.3f, 0.1f)] // One after the other
    public void Fifteen_of_a_kind_are_not_fifteen_times_as_loud(float apart, float loudest)
    {
        test.Frames(1);
        // Clips of the same kind are weakened when they sound together; plain adding would give 15
        // × 0.1 = 1.5. The samples are made apart from this call, so the test has to wait until
        // the clip is ready.
        var knock = AudioClip.Make("knock", Frequency / 4, 1, Frequency, static () => [.. Enumerable.Repeat(0.1f, Frequency / 4)], kind: "knock");
        Assert.True(SpinWait.SpinUntil(() => knock.IsReady, 60_000));
        for (int i = 0; i < 15; i++) source.PlayOnce(knock, delay: i * apart);
        // Five seconds are enough for the slowest case, whose last knock starts at 4.2 and lasts
        // 0.25.
        test.Frames(50);
        Assert.Equal(loudest, heard.Max(), 0.02f);
    }

    [Fact]
    public void Only_the_most_important_of_too_many_sounds_are_heard_and_all_end()
    {
        // A lower number is more important, so the 100 faint sounds rank behind the single loud
        // one.
        source.Priority = 200;
        for (int i = 0; i < 100; i++) source.PlayOnce(Level(0.001f));
        source.Priority = 0;
        source.PlayOnce(Level(0.5f), 0.5f);
        test.Frames(2);
        // The loud sound gives 0.5 × 0.5 = 0.25 and the faint ones 0.001 each, so 47 of them are
        // heard beside it, 48 sounds in all.
        Assert.Equal(0.25f + 0.047f, Now.Left, 3);
        test.Frames(9);
        // After 1.1 seconds the clips of one second are over, including those that were left out
        // of the mix.
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_tone_keeps_its_pitch_in_any_frequency()
    {
        var tone = new float[11_025];
        // The clip has 25 samples to a wave, and the output needs many more, so the values between
        // them must be worked out.
        for (int i = 0; i < tone.Length; i++) tone[i] = 0.5f * MathF.Sin(i * MathF.Tau * 441 / 11_025);
        source.PlayOnce(new AudioClip("tone", tone, 1, 11_025));
        test.Frames(5);
        float[] left = [.. heard.Where((_, i) => i % 2 == 0)];
        // Compares the left side with the same sine computed directly at the output's frequency.
        // As the positions are compared too, a wrong pitch or a shifted start would show as a
        // large difference. The first ten samples are not judged.
        float worst = left.Select((v, i) => i < 10 ? 0 : Math.Abs(v - (0.5f * MathF.Sin(i * MathF.Tau * 441 / Frequency)))).Max();
        Assert.InRange(worst, 0, 0.002f);
    }

    [Fact]
    public void A_deactivated_source_is_silent_and_says_so()
    {
        source.Clip = Level(0.5f);
        source.PlaysWhenEnabled = true;
        source.Play();
        source.SceneObject.Active = false;
        Assert.False(source.IsPlaying);
        // Playing in an inactive object is refused with one line in the log, not with an
        // exception.
        source.Play();
        Assert.False(source.IsPlaying);
        Assert.Contains("not active", Assert.Single(test.Log).Text);
        // PlaysWhenEnabled starts the clip again, without another call of Play.
        source.SceneObject.Active = true;
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void Files_are_read_and_damaged_ones_are_told_and_silent()
    {
        // The folder is static and shared with other tests, so it is put back in the finally block
        // even when a check fails.
        string former = Resources.Folder, folder = Directory.CreateTempSubdirectory("sounds").FullName;
        try
        {
            Resources.Folder = folder;
            File.WriteAllBytes(Path.Combine(folder, "beep.wav"), Wave([0, 16_384, -16_384, 0]));
            var beep = Resources.Load<AudioClip>("beep")!;
            // Four numbers in two channels make a Count of 2: it counts moments in time, while
            // Read below fills in all four numbers.
            Assert.Equal((2, 2, 8000), (beep.Count, beep.Channels, beep.Frequency));
            var samples = new float[4];
            Assert.Equal(4, beep.Read(samples));
            // 16,384 is half of the 32,768 that stands for full level in 16 bits.
            Assert.Equal(0.5f, samples[1], 3);

            File.WriteAllText(Path.Combine(folder, "noise.wav"), "This is no sound.");
            Assert.Null(Resources.Load<AudioClip>("noise"));
            Assert.Single(test.Log, line => line.Text.Contains("\"noise\""));
            // The failed load gives null. Playing that, or a source without a clip, must do
            // nothing and not throw.
            source.PlayOnce(Resources.Load<AudioClip>("noise"));
            source.Play();
            Assert.False(source.IsPlaying);
        }
        finally
        {
            Resources.Folder = former;
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void A_recording_goes_round_and_ends_with_its_object()
    {
        var voice = new Voice();
        var microphone = new Microphone { Input = voice };
        var owner = test.Put(new SceneObject("Recorder") { Components = [microphone] });
        var clip = microphone.Record(seconds: 1, frequency: 100)!;
        voice.Speak(130);
        test.Frames(1);
        // The clip holds 1 × 100 samples. Of the 130 spoken, the last 30 go round to the start, so
        // the next one belongs at 30.
        Assert.Equal((true, 30), (microphone.IsRecording, microphone.Position));
        var samples = new float[100];
        clip.Read(samples);
        // Places 0 to 29 hold the newer samples 100 to 129, and from 30 on the older ones remain.
        Assert.Equal([0.1, 0.129, 0.03, 0.099], new[] { 0, 29, 30, 99 }.Select(i => Math.Round(samples[i], 3)));

        owner.Active = false;
        Assert.Equal((false, false), (microphone.IsRecording, voice.IsOpen));

        owner.Active = true;
        // Without going round, the recording ends by itself when the clip is full, closes the
        // input and stays at 100.
        microphone.Record(1, 100, goesRound: false);
        voice.Speak(130);
        test.Frames(1);
        Assert.Equal((false, false, 100), (microphone.IsRecording, voice.IsOpen, microphone.Position));
    }

    /// <summary>Samples that count: 0.000, 0.001, 0.002 ...</summary>
    private sealed class Voice : IAudioInput
    {
        private int spoken, taken;

        public bool IsOpen { get; private set; }

        public void Speak(int samples) => spoken += samples;

        /// <summary>
        /// Starts counting anew, so each recording begins with sample 0.
        /// </summary>
        public bool Open(string? device, int frequency)
        {
            (spoken, taken) = (0, 0);
            return IsOpen = true;
        }

        /// <summary>
        /// Hands out no more than has been spoken and not yet taken, and returns 0 when nothing is
        /// waiting.
        /// </summary>
        public int Read(Span<float> samples)
        {
            int count = Math.Min(samples.Length, spoken - taken);
            for (int i = 0; i < count; i++) samples[i] = taken++ / 1000f;
            return count;
        }

        public void Close() => IsOpen = false;
    }

    /// <summary>
    /// Builds a small WAV file in memory: uncompressed 16-bit sound with two channels at 8000 a
    /// second. The samples alternate between left and right, so their number should be even.
    /// </summary>
    private static byte[] Wave(short[] samples)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        int bytes = samples.Length * 2;
        // Written as bytes, because BinaryWriter puts a length in front of a string, which would
        // spoil the header.
        writer.Write("RIFF"u8);
        // The size of all that follows this number: 36 bytes of header and the samples.
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write([1, 0, 2, 0]);
        writer.Write(8000);
        // Bytes for each second: 8000 × 2 channels × 2 bytes.
        writer.Write(32_000);
        writer.Write([4, 0, 16, 0]);
        writer.Write("data"u8);
        writer.Write(bytes);
        foreach (short sample in samples) writer.Write(sample);
        return file.ToArray();
    }
}
