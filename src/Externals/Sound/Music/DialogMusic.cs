using Engine;

namespace Externals;

/// <summary>A track of its own for as long as a dialog is open; then the music is as it was before.</summary>
public abstract class DialogMusic : ZuvoBehaviour
{
    private const float TransitionTime = 0.3f;

    private MixerSnapshot? ownSnapshot, lastSnapshot;
    private AudioSource audioSource = null!;
    private Routine? pauseRoutine;

    public AudioClip? Music { get; init; }

    [Inject] protected GameAudioMixerGroupsData GroupsData { get; private set; } = null!;

    /// <summary>It is heard, also while it fades out.</summary>
    protected bool Sounds => audioSource.Exists() && audioSource.IsPlaying;

    protected bool IsStopping => pauseRoutine is not null;

    protected abstract string SnapshotName { get; }

    protected abstract MixerGroup Group { get; }

    public virtual void Play()
    {
        pauseRoutine?.Stop();
        pauseRoutine = null;
        audioSource.Play();
        // What the music is in, not what was asked of all mixers last: a voice recording says nothing about music.
        if (GroupsData.MusicMixer.Current != ownSnapshot) lastSnapshot = GroupsData.MusicMixer.Current;
        if (ownSnapshot is not null) GroupsData.Transition(ownSnapshot, TransitionTime);
    }

    public virtual void Stop()
    {
        GoBack();
        pauseRoutine?.Stop();
        pauseRoutine = RunAfter(TransitionTime, () =>
        {
            pauseRoutine = null;
            audioSource.Stop();
        });
    }

    protected void GoBack()
    {
        if (lastSnapshot is not null) GroupsData.Transition(lastSnapshot, TransitionTime);
    }

    protected override void OnCreated()
    {
        ownSnapshot = GroupsData.MusicMixer.FindSnapshot(SnapshotName);
        if (ownSnapshot is null) LogUtil.LogError($"Tried to find snapshot by name({SnapshotName}), it is null.");
        audioSource = SceneObject.AddComponent(new AudioSource { Clip = Music, Group = Group, Loops = true });
    }
}

public sealed class SpinTheWheelMusic : DialogMusic
{
    protected override string SnapshotName => GameAudioMixerGroupsData.SpinTheWheelMusic;

    protected override MixerGroup Group => GroupsData.SpinTheWheel;
}
