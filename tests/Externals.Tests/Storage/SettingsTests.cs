/*
 * Checks that settings and statistics outlive a restart and that settings reach the sound mixer
 * and the frame rate. Both services keep a record as JSON in ZuvoPlayerPrefs and write it on each
 * change, so the tests change something, call Restart and build a new service to see what was
 * really saved. SettingsHandler is tested by its effect: a steady tone is played through a mixer
 * group and the output is measured.
 */
using DataLocal;

namespace Externals.Tests;

public sealed class SettingsTests : LibraryTest
{
    /// <summary>
    /// The saved record by field number; "tf" holds a boolean as 0 or 1.
    /// </summary>
    private const string Defaults =
        """{"1":{"i32":8},"2":{"tf":0},"3":{"tf":1},"5":{"tf":1},"7":{"tf":1},"8":{"tf":1},"9":{"tf":1},"10":{"tf":1},"11":{"tf":1},"12":{"tf":1},"13":{"tf":1},"14":{"tf":1},"15":{"tf":1},"16":{"tf":1}}""";

    public SettingsTests() => Restart();

    /// <summary>What only stood in memory is gone; what was saved is there.</summary>
    private static void Restart()
    {
        // Both layers must be replaced: a new store reads the file again, and a new engine has no
        // cached values that would hide an unsaved one.
        PreferenceStore.Own = new PreferenceStore(DataFolder.PathOf("preferences.json"));
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());
    }

    [Fact]
    public void Every_choice_is_saved_at_once_and_told()
    {
        var settings = new SettingsService();
        Assert.False(ZuvoPlayerPrefs.HasKey("Settings"));
        int told = 0;
        settings.OnSettingsChanged += () => told++;

        // Already true by default, yet the assignment still saves and raises the event.
        settings.SoundFXEnabled = true;
        Assert.Equal((1, Defaults), (told, ZuvoPlayerPrefs.GetString("Settings")));
        // The chained assignment runs two setters, so with the one above and Modify below the
        // event is raised 1 + 2 + 1 = 4 times.
        settings.SoundFXEnabled = settings.CheckerColor = false;
        settings.Modify(static settings => settings.HourlyBonusNotificationsEnabled = false);
        Assert.Equal(4, told);
        Restart();
        var again = new SettingsService();
        Assert.Equal((false, false, false), (again.SoundFXEnabled, again.CheckerColor, again.Settings.HourlyBonusNotificationsEnabled));
        Assert.True(again.MenuMusicEnabled && again.HapticFeedbackEnabled && !again.LowPowerModeEnabled);

        settings.ResetDataCAUTION();
        // A reset saves the defaults at once but raises no event, so the count stays 4.
        Assert.Equal((4, true), (told, settings.SoundFXEnabled));
        Restart();
        Assert.Equal(Defaults, ZuvoPlayerPrefs.GetString("Settings"));
    }

    [Theory]
    [InlineData("", 1, 0)]
    [InlineData("""{"1":{"i32":1},"2":{"i32":30},"17":{"i32":9}}""", 1, 0)]
    [InlineData("""{"1":{"i32":2},"2":{"i32":30},"17":{"i32":9}}""", 31, 9)]
    [InlineData("""{"1":{"i32":4},"2":{"i32":30},"17":{"i3""", 31, 0)]
    public void Statistics_survive_restarts_and_damage(string stored, int starts, int wins)
    {
        ZuvoPlayerPrefs.SetString("LocalStats", stored);
        Assert.Equal((starts, wins), Counts(new LocalStatsService()));
        Assert.Equal(stored.Length == 0 || stored.EndsWith('}') ? 0 : 1, Log.Count());
        Restart();
        Assert.StartsWith("""{"1":{"i32":4},"2":{"i32":""", ZuvoPlayerPrefs.GetString("LocalStats"));
        var stats = new LocalStatsService();
        stats.Modify(static stats => stats.TotalWinCount++);
        stats.Modify(static stats => (stats.NetworkGameLogs ??= []).Add(new NetworkGameLog { Won = true, OpponentUserId = "u1" }));
        Restart();
        stats = new LocalStatsService();
        // Each new service counts a start, and two were made since the first count.
        Assert.Equal((starts + 2, wins + 1), Counts(stats));
        Assert.Equal("u1", Assert.Single(stats.Stats.NetworkGameLogs!).OpponentUserId);
        stats.ResetDataCAUTION();
        Assert.Equal((0, 0), Counts(stats));

        static (int, int) Counts(LocalStatsService stats) => (stats.AppStartCount, stats.Stats.TotalWinCount);
    }

    [Fact]
    public void What_is_switched_off_falls_silent_and_stays_so()
    {
        // Saved before the restart, so the handler must apply it when it is built, without any
        // change event.
        var settings = new SettingsService { SoundFXEnabled = false };
        Restart();
        settings = new SettingsService();
        var (audio, frameRate) = (new GameAudioMixerGroupsData(), new FrameRateControl());
        _ = new SettingsHandler(settings, audio, frameRate);
        float heard = 0;
        AudioOutput.Current.Listener = samples => heard = MathF.Round(samples[^1], 3);
        Assert.Equal((0.5f, 0, 0.5f), (Hear(audio.GroupMusic), Hear(audio.GroupGame), Hear(audio.AudioRecording)));

        settings.MenuMusicEnabled = false;
        Assert.Equal((0, 0, 0.5f), (Hear(audio.GroupMusic), Hear(audio.GroupUI), Hear(audio.AudioRecording)));
        // With music and effects both off a shared level is silenced too, while the recording
        // group stays audible.
        Assert.Equal(MixerGroup.Silence, audio.MasterMixer.GetLevel("AllWithoutAudioRecordingVolume"));
        settings.SoundFXEnabled = true;
        Assert.Equal((0, 0.5f), (Hear(audio.GroupMusic), Hear(audio.GroupGame)));

        settings.LowPowerModeEnabled = true;
        Assert.Equal((15, 30), (frameRate.ConfigLowFPS, frameRate.ConfigHighFPS));
        settings.LowPowerModeEnabled = false;
        Assert.Equal((30, 60), (frameRate.ConfigLowFPS, frameRate.ConfigHighFPS));

        float Hear(MixerGroup group)
        {
            // A constant level makes the last sample show the gain of the group directly: 0.5 when
            // open, 0 when silent.
            var clip = new AudioClip("level", Enumerable.Repeat(0.5f, 48_000).ToArray(), 1, 48_000);
            var source = Put(new AudioSource { Clip = clip, Group = group });
            source.Play();
            Frames(5);
            // Otherwise this tone would be mixed into the next measurement.
            source.SceneObject.Destroy();
            return heard;
        }
    }
}
