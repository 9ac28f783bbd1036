/*
 * Picks a random clip, pitch and volume and plays them through SoundManager2D, started by its own
 * creation. The start delay is drawn in OnCreated, the sound itself only when Play runs, and
 * calling Play again draws afresh.
 */
using Engine;

namespace Externals;

/// <summary>Plays one of several clips when its object comes into being, at once or a little later.</summary>
public sealed class AudioClipRandomizer : ZuvoBehaviour
{
    public FloatRange Volume { get; init; } = 1;

    public FloatRange Pitch { get; init; } = 1;

    public FloatRange StartDelaySeconds { get; init; }

    public IReadOnlyList<AudioClip> AvailableClips { get; init; } = [];

    public MixerGroup? DefaultMixerGroup { get; init; }

    public void Play()
    {
        float pitch = Pitch.Pick(), volume = Volume.Pick();
        // Without clips there is nothing to index, so it warns and stays silent.
        if (AvailableClips.Count == 0)
        {
            LogUtil.LogWarning($"There is no clip assigned for {Name}. Wont play anything.");
            return;
        }
        var clip = AvailableClips[SharedRandom.Range(0, AvailableClips.Count)];
        // A missing group only costs a warning; the sound still plays. Otherwise the variant that
        // returns the source is needed to set the group on it.
        if (DefaultMixerGroup is null)
        {
            LogUtil.LogWarning($"Audio group not assigned for {Name}!");
            SoundManager2D.playOneShotSoundPitch(clip, pitch, volume, 0);
        }
        else
        {
            SoundManager2D.playOneShotSoundPitch_GetSource(clip, pitch, volume, 0).Group = DefaultMixerGroup;
        }
    }

    protected override void OnCreated()
    {
        float delay = StartDelaySeconds.Pick();
        // A drawn delay of 0 or less plays within OnCreated.
        if (delay > 0) RunAfter(delay, Play);
        else Play();
    }
}
