using System.Numerics;

namespace Externals.Tests;

public sealed class SoundTests : LibraryTest
{
    private readonly List<float> heard = [];

    public SoundTests() => AudioOutput.Current.Listener = samples => heard.AddRange(samples);

    private static AudioClip Level(float level, float seconds = 0.35f) =>
        new("level", Enumerable.Repeat(level, (int)(seconds * 48_000)).ToArray(), 1, 48_000);

    /// <summary>What both sides hear after the last frame.</summary>
    private (float Left, float Right) Now => (MathF.Round(heard[^2], 3), MathF.Round(heard[^1], 3));

    private IEnumerable<AudioSource> SourcesOf(string holder) =>
        World.KeptRoot.Find($"SoundManager2D/{holder}")!.GetComponents<AudioSource>();

    [Fact]
    public void Sources_are_used_again_and_more_are_made_only_when_all_play()
    {
        SoundManager2D.playOneShotSoundPitch(Level(0.001f), pitch: 1, volume: 1, stereoPan: 0);
        Assert.DoesNotContain(SourcesOf("One Shot SFX Pitch Object"), source => source.IsPlaying);
        for (int i = 0; i < 32; i++) SoundManager2D.playOneShotSoundPitch(Level(0.001f), 1.0001f, 1, 0);
        Assert.Empty(Log);
        SoundManager2D.playOneShotSoundPitch(Level(0.001f), 1.0001f, 1, 0);
        Assert.Equal("Expanding one shot pitch sources from 0 to 4", Assert.Single(Log));
        var sources = SourcesOf("One Shot SFX Pitch Object").ToArray();
        Assert.Equal((33, 36), (sources.Count(source => source.IsPlaying), sources.Length));
        Frames(6);
        for (int i = 0; i < 36; i++) SoundManager2D.playOneShotSoundPitch(Level(0.001f), 2, 1, 0);
        Assert.Single(Log);
    }

    [Fact]
    public void Loops_are_kept_apart_by_id()
    {
        var first = SoundManager2D.playLoopingSound(Level(0.5f), "dice", priority: 200, volume: 1);
        Frames(10);
        Assert.Equal(0.5f, Now.Left);
        Assert.Same(first, SoundManager2D.playLoopingSound(Level(0.1f), "dice", 200, 1));
        Frames(1);
        Assert.Equal(0.1f, Now.Left);

        for (int i = 1; i < 32; i++) SoundManager2D.playLoopingSound(Level(0), $"{i}", 1, 1);
        Assert.Equal("All looping Audio Sources are in use.",
            Assert.Throws<InvalidOperationException>(() => SoundManager2D.playLoopingSound(Level(0), "more", 1, 1)).Message);
        var refusal = Assert.Throws<ArgumentOutOfRangeException>(() => SoundManager2D.playLoopingSound(Level(0), "1", 0, 1));
        Assert.StartsWith("Looping Audio Source priority should be in the range 1-255", refusal.Message);

        SoundManager2D.stopLoopingSound("dice", throwIfNotPlaying: true);
        SoundManager2D.stopLoopingSound("dice");
        Assert.Equal("Tried to stop looping sound \"dice\" while it was not playing.",
            Assert.Throws<InvalidOperationException>(() => SoundManager2D.stopLoopingSound("dice", throwIfNotPlaying: true)).Message);
        Assert.True(SoundManager2D.isLoopingSoundPlaying("7"));
        SoundManager2D.stopAllLoopingSounds();
        Assert.False(SoundManager2D.isLoopingSoundPlaying("7"));
        Assert.Same(first, SoundManager2D.playLoopingSound(Level(0), "dice", 1, 1));
    }

    [Fact]
    public void All_sounds_follow_their_group_unless_they_have_their_own()
    {
        var (game, other) = (new MixerGroup("Game") { Decibels = -20 }, new MixerGroup("Other"));
        var unit = new AudioUnit { Units = [new(Level(0.5f))] };
        unit.Play(pan: 1);
        SoundManager2D.SetMixerGroup(game);
        Frames(1);
        Assert.Equal((0, 0.05f), Now);
        unit.Play(other);
        Frames(1);
        Assert.Equal((0.5f, 0.55f), Now);
        SoundManager2D.stopAllOneShotSounds();
        Frames(1);
        Assert.Equal((0, 0), Now);
    }

    public static TheoryData<AudioUnit, float> Units => new()
    {
        { new AudioUnit { Units = [new(Level(0.5f)) { Weight = 0 }, new(Level(0.1f)) { Weight = 0 }] }, 0.5f },
        { new AudioUnit { Units = [new(Level(0.5f)) { Weight = 0 }, new(Level(0.1f))] }, 0.1f },
        { new AudioUnit { Units = [new(Level(0.8f)) { VolumeMin = 0.5f, VolumeMax = 0.5f }], VolumeMin = 0.5f, VolumeMax = 0.5f }, 0.2f },
        {
            new AudioUnit
            {
                Units = [new(Level(0.8f)) { VolumeMin = 0, VolumeMax = 0 }],
                VolumeMin = -6, VolumeMax = -6, VolumeType = VolumeMultiplierType.DECIBELS,
            },
            0.401f
        },
    };

    [Theory]
    [MemberData(nameof(Units))]
    public void A_unit_chooses_its_clip_and_volume(AudioUnit unit, float level)
    {
        unit.Play();
        Frames(1);
        Assert.Equal(level, Now.Left, 0.0011);
    }

    [Fact]
    public void A_delayed_sound_is_lost_with_its_host_and_waits_in_real_time_without_one()
    {
        World.Time.Scale = 0;
        var host = Put(new RoutineContext());
        new AudioUnit { Units = [new(Level(0.5f))] }.PlayWithDelay(host, 0.2f);
        new AudioUnit { Units = [new(Level(0.1f))] }.PlayWithDelay(host: null, 0.2f);
        Frames(1);
        Assert.Equal(0, Now.Left);
        host.SceneObject.Destroy();
        Frames(2);
        Assert.Equal(0.1f, Now.Left);
    }

    [Fact]
    public void A_sound_from_a_place_follows_what_makes_it()
    {
        Put(new SceneObject("Camera") { Tag = Camera.MainTag, Components = [new Camera()] });
        var bird = Put(new SceneObject("Bird"));
        var manager = SoundManager3D.Instance!;
        var source = manager.PlaySound(Level(0.8f), new Vector3(0, 0, 2), volume: 1, spatialBlend: 1, follow: bird.Transform);
        bird.Transform.Position = new Vector3(0, 0, 4);
        Frames(2);
        Assert.Equal((0.2f, 0.2f), Now);
        Frames(2);
        Assert.False(source.SceneObject.Active);

        new AudioUnit { Units = [new(Level(0.8f))], SpatialBlend = 1, MinDistance = 2 }.Play3D(new Vector3(0, 0, 4), volumeMultiplier: 7);
        Frames(1);
        Assert.Equal((0.4f, 0.4f), Now);
        for (int i = 0; i < 128; i++) manager.PlaySound(Level(0), default, 1, 0);
        Assert.Equal(132, manager.SceneObject.Children.Count());
        manager.StopAllSounds();
        Frames(1);
        Assert.Equal((0, 0), Now);
    }

    [Fact]
    public void Objects_can_come_with_a_sound()
    {
        Put(new AudioClipRandomizer
        {
            AvailableClips = [Level(0.5f)],
            StartDelaySeconds = 0.2f,
            Volume = 0.5f,
            DefaultMixerGroup = new MixerGroup("Game"),
        });
        Frames(1);
        Assert.Equal(0, Now.Left);
        Frames(2);
        Assert.Equal((0.25f, 0), (Now.Left, Log.Count()));
        Put(new AudioClipRandomizer());
        Assert.Contains("There is no clip assigned for AudioClipRandomizer. Wont play anything.", Assert.Single(Log));
    }

    [Fact]
    public void A_thing_can_sound_when_it_comes_and_a_button_when_it_is_clicked()
    {
        Put(new PlayAudioUnitOnAwake { Unit = new AudioUnit { Units = [new(Level(0.5f))] } });
        Frames(1);
        Assert.Equal(0.5f, Now.Left);
        Frames(6);
        var button = new Button();
        Put(new ScreenObject("Bell") { Components = [button, new PlayCustomSoundOnClick { CustomSound = Level(0.25f) }] });
        Assert.Equal(0, Now.Left);
        button.Click();
        Frames(1);
        Assert.Equal(0.25f, Now.Left);
    }

    [Fact]
    public void The_program_is_silent_during_an_advert()
    {
        var limiter = new AudioAndOrientationLimiter(new RunTillSuccess_Routines());
        limiter.LimitUntilScreenTouched(10);
        foreach (var (seconds, volume) in new[] { (5, 0f), (6, 1f) })
        {
            Clock.Now += TimeSpan.FromSeconds(seconds);
            World.Input.Post(InputEvent.Pressed(default));
            Frames(1);
            limiter.Tick();
            Assert.Equal(volume, AudioOutput.Current.Volume);
        }
        limiter.LimitUntilScreenTouched(10);
        limiter.RemoveLimitationsAsap();
        Assert.Equal(1, AudioOutput.Current.Volume);
        ClearLog();
        World.Input.Post(InputEvent.Pressed(default));
        Frames(1);
        limiter.Tick();
        Assert.Empty(Log);
    }
}
