using Engine;
using Externals;

namespace Game;

/// <summary>The sea below the terrace is heard while the player likes it.</summary>
public sealed class GameAmbientSoundPlayer : Component
{
    [Inject] private readonly SettingsService settingsService = null!;
    [Inject] private readonly GameAudioMixerGroupsData groupsData = null!;

    /// <summary>Holds what is heard.</summary>
    public required AudioSource Source { get; init; }

    protected override void OnStarted()
    {
        Source.Group = groupsData.GroupGame;
        settingsService.OnSettingsChanged += Follow;
        Follow();
    }

    protected override void OnDestroyed() => settingsService.OnSettingsChanged -= Follow;

    private void Follow()
    {
        if (!settingsService.GameAmbienceSoundEnabled) Source.Stop();
        else if (!Source.IsPlaying) Source.Play();
    }
}
