using Engine;
using Externals;

namespace Game;

/// <summary>Something on the terrace that is heard now and then, each time from elsewhere, so that no minute is like another.</summary>
public sealed class PassingSound : ZuvoBehaviour
{
    private static readonly Random Chance = new();

    [Inject] private readonly SettingsService settingsService = null!;
    [Inject] private readonly GameAudioMixerGroupsData groupsData = null!;

    public required AudioSource Source { get; init; }

    public required IReadOnlyList<AudioClip> Recordings { get; init; }

    /// <summary>Seconds of silence between two of them: the least and the most.</summary>
    public required (float Least, float Most) Pause { get; init; }

    protected override void OnStarted()
    {
        Source.Group = groupsData.GroupGame;
        settingsService.OnSettingsChanged += Hush;
        RunAfter(Between(0, Pause.Most), Pass);
    }

    protected override void OnDestroyed() => settingsService.OnSettingsChanged -= Hush;

    private void Hush()
    {
        if (!settingsService.GameAmbienceSoundEnabled) Source.Stop();
    }

    private static float Between(float least, float most) => least + ((most - least) * Chance.NextSingle());

    private void Pass()
    {
        float pause = Between(Pause.Least, Pause.Most);
        if (settingsService.GameAmbienceSoundEnabled)
        {
            var recording = Recordings[Chance.Next(Recordings.Count)];
            (Source.Clip, Source.Pan, Source.Pitch, Source.Volume) = (recording, Between(-0.8f, 0.8f), Between(0.93f, 1.07f), Between(0.5f, 1));
            Source.Play();
            pause += recording.Length / Source.Pitch;
        }
        RunAfter(pause, Pass);
    }
}
