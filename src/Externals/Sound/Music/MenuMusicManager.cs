using Engine;

namespace Externals;

/// <summary>The music of the main menu and of the panels that have a track of their own.</summary>
public sealed class MenuMusicManager : ZuvoBehaviour
{
    private const float TransitionTime = 0.3f;

    [Inject] private GameAudioMixerGroupsData groupsData = null!;
    private AudioSource arenaMusicSource = null!, tournamentMusicSource = null!, giftboxMusicSource = null!;
    private Routine? pauseRoutine;

    public AudioClip? ArenaMusic { get; init; }

    public AudioClip? TournamentMusic { get; init; }

    public AudioClip? GiftboxMusic { get; init; }

    public void ChangeToMenuMusic()
    {
        GoTo(GameAudioMixerGroupsData.Default);
        pauseRoutine?.Stop();
        pauseRoutine = RunAfter(TransitionTime, () =>
        {
            pauseRoutine = null;
            arenaMusicSource.Pause();
            tournamentMusicSource.Pause();
            giftboxMusicSource.Pause();
        });
    }

    public void ChangeToArenaMusic() => ChangeTo(arenaMusicSource, GameAudioMixerGroupsData.ArenaMusic);

    public void ChangeToTournamentMusic() => ChangeTo(tournamentMusicSource, GameAudioMixerGroupsData.TournamentMusic);

    public void ChangeToGiftboxMusic() => ChangeTo(giftboxMusicSource, GameAudioMixerGroupsData.GiftboxMusic);

    protected override void OnCreated()
    {
        arenaMusicSource = AddSource(ArenaMusic, groupsData.Arena);
        tournamentMusicSource = AddSource(TournamentMusic, groupsData.Tournament);
        giftboxMusicSource = AddSource(GiftboxMusic, groupsData.Giftbox);
        ChangeToMenuMusic();
    }

    private AudioSource AddSource(AudioClip? clip, MixerGroup group) =>
        SceneObject.AddComponent(new AudioSource { Clip = clip, Group = group, Loops = true });

    private void ChangeTo(AudioSource source, string snapshot)
    {
        pauseRoutine?.Stop();
        pauseRoutine = null;
        source.Resume();
        if (!source.IsPlaying) source.Play();
        GoTo(snapshot);
    }

    private void GoTo(string snapshot)
    {
        if (groupsData.MusicMixer.FindSnapshot(snapshot) is { } found) groupsData.Transition(found, TransitionTime);
    }
}
