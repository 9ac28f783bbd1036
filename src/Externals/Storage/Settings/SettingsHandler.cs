namespace Externals;

/// <summary>Makes the settings heard and felt: what is switched off falls silent, and low power means fewer frames.</summary>
public sealed class SettingsHandler
{
    private const float FadeTime = 0.3f;

    /// <summary>The first sounds must find the levels set, but no crack may be heard either.</summary>
    private const float FadeTimeAtStart = 0.02f;

    private readonly SettingsService settings;
    private readonly GameAudioMixerGroupsData audio;
    private readonly IFrameRateControl frameRate;

    public SettingsHandler(SettingsService settings, GameAudioMixerGroupsData audio, IFrameRateControl frameRate)
    {
        (this.settings, this.audio, this.frameRate) = (settings, audio, frameRate);
        settings.OnSettingsChanged += () => HandleChanges(FadeTime);
        HandleChanges(FadeTimeAtStart);
    }

    private void HandleChanges(float fadeTime)
    {
        var (music, effects) = (settings.MenuMusicEnabled, settings.SoundFXEnabled);
        Fade(GameAudioMixerGroupsData.MusicVolume, music);
        Fade(GameAudioMixerGroupsData.EffectsVolume, effects);
        Fade(GameAudioMixerGroupsData.AllWithoutAudioRecordingVolume, music || effects);
        if (settings.LowPowerModeEnabled) frameRate.SetConfig(lowFPS: 15, highFPS: 30);
        else frameRate.SetConfig(lowFPS: 30, highFPS: 60);

        void Fade(string volume, bool isOn) => audio.MasterMixer.LevelTo(volume, isOn ? 0 : Engine.MixerGroup.Silence, fadeTime);
    }
}
