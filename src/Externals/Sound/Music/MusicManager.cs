using Engine;

namespace Externals;

/// <summary>Gives the next track, and whether it plays for ever.</summary>
public delegate AudioClip? RequestClip(out bool loop);

/// <summary>
/// Plays the music of the screens and outlasts them: tracks blend into each other. What comes next is for
/// <see cref="OnRequestClip"/> to say; without it a track begins anew at its end.
/// </summary>
public sealed class MusicManager : ZuvoBehaviourSingleton<MusicManager>
{
    private const float defaultSwitchTime = 2;
    private const float defaultStopTime = 1;

    private AudioSource source1 = null!, source2 = null!;
    private AudioSource? currentSource;
    private bool playing, switchingClip, forceClipSwitch;
    private Transition? nextTransition;
    private Routine? internalSwitchRoutine;

    /// <param name="SwitchTime">Seconds in which the tracks blend.</param>
    /// <param name="Clip">The new track.</param>
    /// <param name="InternalCall">Asked for because a track ends, not by the program.</param>
    /// <param name="Loop">Plays for ever.</param>
    private readonly record struct Transition(float SwitchTime, AudioClip Clip, bool InternalCall, bool Loop);

    [Inject] private GameAudioMixerGroupsData? GroupsData { get; set; }

    public RequestClip? OnRequestClip { get; set; }

    public bool IsPlaying => playing;

    public AudioClip? GetCurrentClip() => playing ? nextTransition?.Clip ?? currentSource?.Clip : null;

    /// <param name="clip">Blends in over what plays.</param>
    /// <param name="crossFade">In seconds.</param>
    /// <param name="loop">Plays for ever; otherwise another track follows.</param>
    public void PlayMusic(AudioClip clip, float crossFade, bool loop)
    {
        Play(new Transition(crossFade, clip, InternalCall: false, loop));
        GroupsData?.MusicMixer.LevelTo(GameAudioMixerGroupsData.MasterVolume, 0, defaultSwitchTime);
    }

    /// <inheritdoc cref="PlayMusic(AudioClip, float, bool)"/>
    public void PlayMusic(AudioClip clip, bool loop) => PlayMusic(clip, defaultSwitchTime, loop);

    /// <summary>Fades out. The track runs on unheard, and whatever is played next blends in.</summary>
    public void StopMusic()
    {
        if (currentSource is not null)
        {
            FadeTo(currentSource, 0, defaultStopTime);
            playing = false;
        }
        GroupsData?.MusicMixer.LevelTo(GameAudioMixerGroupsData.MasterVolume, MixerGroup.Silence, defaultSwitchTime);
    }

    protected override void OnCreated()
    {
        source1 = SceneObject.AddComponent(new AudioSource { Group = GroupsData?.GroupMusic });
        source2 = SceneObject.AddComponent(new AudioSource { Group = GroupsData?.GroupMusic, Volume = 0 });
    }

    private void Play(Transition wanted)
    {
        // Stopped music runs on unheard, from track to track: it still counts as stopped then.
        if (!wanted.InternalCall) playing = true;
        if (!switchingClip && currentSource is not { IsPlaying: true })
        {
            // What is left of earlier fades must not keep the new track down.
            Tweens.Kill(source1);
            source1.Volume = 1;
            nextTransition = null;
            Start(source1, wanted, defaultSwitchTime);
            currentSource = source1;
            return;
        }
        nextTransition = wanted;
        if (!switchingClip) Switch(wanted);
        else if (!wanted.InternalCall) forceClipSwitch = true;
    }

    private void Switch(Transition wanted)
    {
        var old = currentSource!;
        var next = old == source1 ? source2 : source1;
        switchingClip = true;
        Start(next, wanted, wanted.SwitchTime);
        FadeTo(old, 0, wanted.SwitchTime);
        FadeTo(next, 1, wanted.SwitchTime).OnComplete(() =>
        {
            switchingClip = false;
            old.Stop();
            currentSource = next;
            if (!forceClipSwitch) return;
            forceClipSwitch = false;
            if (nextTransition is { } waiting) Switch(waiting);
        });
    }

    /// <param name="source">Silent until now.</param>
    /// <param name="wanted">What it plays.</param>
    /// <param name="secondsBeforeEnd">When the following track sets in, so that it has blended in when this one ends.</param>
    private void Start(AudioSource source, Transition wanted, float secondsBeforeEnd)
    {
        (source.Clip, source.Loops) = (wanted.Clip, wanted.Loop);
        source.Play();
        internalSwitchRoutine?.Stop();
        internalSwitchRoutine = wanted.Loop ? null : StartRoutine(FollowUp(source, wanted.Clip.Length - secondsBeforeEnd));
    }

    private IEnumerator<Wait> FollowUp(AudioSource source, float seconds)
    {
        const float unheard = 0.2f;
        // A piece that was still being made when it was called for begins later, and is heard to its end all the same.
        for (float rest = seconds; rest > unheard; rest = source.IsPlaying ? seconds - source.Time : 0) yield return Wait.RealSeconds(rest);
        bool loop = false;
        if (OnRequestClip?.Invoke(out loop) is { } clip) Play(new Transition(defaultSwitchTime, clip, InternalCall: true, loop));
        else currentSource!.Loops = true;
    }

    private static Tween FadeTo(AudioSource source, float volume, float seconds)
    {
        Tweens.Kill(source);
        return source.VolumeTo(volume, seconds).Ease(Ease.Linear).Unscaled();
    }
}
