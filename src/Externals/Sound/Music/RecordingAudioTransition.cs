using Engine;

namespace Externals;

/// <summary>Keeps everything else down while a voice is recorded or played. Each who needs that holds a lock on it.</summary>
public sealed class RecordingAudioTransition : ZuvoBehaviour
{
    private const float TransitionTime = 0.3f;

    private readonly List<Guid> locks = [];
    [Inject] private GameAudioMixerGroupsData groupsData = null!;
    private bool isTransitionedToAudioRecordingSnapshot;

    /// <param name="maxSeconds">After these the lock is released, even if its owner forgot it.</param>
    /// <returns>The lock, for <see cref="TransitionBackToNormalSnapshot"/>.</returns>
    public Guid TransitionToAudioRecordingSnapshot(float maxSeconds)
    {
        var ownLock = Guid.NewGuid();
        locks.Add(ownLock);
        isTransitionedToAudioRecordingSnapshot = true;
        GoTo(GameAudioMixerGroupsData.AudioRecordingSnapshot);
        RunAfter(maxSeconds, () => TransitionBackToNormalSnapshot(ownLock));
        return ownLock;
    }

    /// <summary>Releases a lock. With the last one everything is as loud as before.</summary>
    public void TransitionBackToNormalSnapshot(Guid ownLock)
    {
        locks.Remove(ownLock);
        if (locks.Count > 0 || !isTransitionedToAudioRecordingSnapshot) return;
        isTransitionedToAudioRecordingSnapshot = false;
        GoTo(GameAudioMixerGroupsData.Normal);
    }

    public void TransitionBackToNormalSnapshot_Force()
    {
        locks.Clear();
        TransitionBackToNormalSnapshot(Guid.Empty);
    }

    protected override void OnDestroyed() => TransitionBackToNormalSnapshot_Force();

    private void GoTo(string snapshot)
    {
        if (groupsData.MasterMixer.FindSnapshot(snapshot) is { } found) groupsData.Transition(found, TransitionTime);
    }
}
