using Engine;

namespace Externals;

/// <summary>
/// The mixing desk of the program: which sounds are made louder and softer together, and the moods between which screens
/// switch. Groups lie within each other:
/// <code>
/// GroupMaster ─ everything but recordings ┬ all music ┬ GroupMusic (the track of the screen)
///             │                           │           └ Arena, Tournament, Giftbox, SpinTheWheel, ScratchCard, ClubClash, Page
///             │                           └ all effects ─ GroupGame, GroupUI
///             └ AudioRecording
/// </code>
/// </summary>
public sealed class GameAudioMixerGroupsData
{
    /// <summary>Names of the snapshots.</summary>
    public const string Default = "Default", Normal = "Normal", AudioRecordingSnapshot = "AudioRecording",
        ArenaMusic = "ArenaMusic", TournamentMusic = "TournamentMusic", GiftboxMusic = "GiftboxMusic",
        SpinTheWheelMusic = "SpinTheWheelMusic", ScratchCardMusic = "ScratchCardMusic", ClubClashMusic = "ClubClashMusic", PageMusic = "PageMusic";

    /// <summary>Levels that can be set, in decibels: of the music mixer, and of the master mixer.</summary>
    public const string MasterVolume = "masterVol",
        MusicVolume = "MusicVolume", EffectsVolume = "SFXVolume", AllWithoutAudioRecordingVolume = "AllWithoutAudioRecordingVolume";

    /// <summary>Enough to be heard by the player, and not by the microphone.</summary>
    private const float DuckedDecibels = -30;

    public GameAudioMixerGroupsData()
    {
        GroupMaster = new MixerGroup("Master");
        var others = new MixerGroup("All but recordings", GroupMaster);
        var music = new MixerGroup("All music", others);
        var effects = new MixerGroup("All effects", others);
        GroupMusic = new MixerGroup("Music", music);
        GroupGame = new MixerGroup("Game", effects);
        GroupUI = new MixerGroup("UI", effects);
        AudioRecording = new MixerGroup("Recordings", GroupMaster);
        Arena = new MixerGroup("Arena", music);
        Tournament = new MixerGroup("Tournament", music);
        Giftbox = new MixerGroup("Giftbox", music);
        SpinTheWheel = new MixerGroup("Spin the wheel", music);
        ScratchCard = new MixerGroup("Scratch card", music);
        ClubClash = new MixerGroup("Club clash", music);
        Page = new MixerGroup("Page", music);

        SnapshotDefault = Only(Default, GroupMusic);
        SnapshotTutorialLowMusic = Only("TutorialLowMusic", GroupMusic, decibels: -12);
        SnapshotTutorialNoMusic = Only("TutorialNoMusic", GroupMusic, decibels: MixerGroup.Silence);
        MasterMixer = new AudioMixer("Master")
        {
            Snapshots = [new(Normal), new(AudioRecordingSnapshot, (others, DuckedDecibels))],
            Parameters = new Dictionary<string, MixerGroup>
            {
                [MusicVolume] = music,
                [EffectsVolume] = effects,
                [AllWithoutAudioRecordingVolume] = others,
            },
        };
        MusicMixer = new AudioMixer("Music")
        {
            Snapshots =
            [
                SnapshotDefault, SnapshotTutorialLowMusic, SnapshotTutorialNoMusic,
                Only(ArenaMusic, Arena), Only(TournamentMusic, Tournament), Only(GiftboxMusic, Giftbox),
                Only(SpinTheWheelMusic, SpinTheWheel), Only(ScratchCardMusic, ScratchCard), Only(ClubClashMusic, ClubClash),
                Only(PageMusic, Page),
            ],
            Parameters = new Dictionary<string, MixerGroup> { [MasterVolume] = GroupMusic },
        };
        SFXMixer = new AudioMixer("Effects");
    }

    public MixerGroup GroupMaster { get; }
    public MixerGroup GroupMusic { get; }
    public MixerGroup GroupGame { get; }
    public MixerGroup GroupUI { get; }
    public MixerGroup AudioRecording { get; }
    public MixerGroup Arena { get; }
    public MixerGroup Tournament { get; }
    public MixerGroup Giftbox { get; }
    public MixerGroup SpinTheWheel { get; }
    public MixerGroup ScratchCard { get; }
    public MixerGroup ClubClash { get; }

    /// <summary>Of any dialog that has a piece of its own.</summary>
    public MixerGroup Page { get; }

    public MixerSnapshot SnapshotDefault { get; }
    public MixerSnapshot SnapshotTutorialLowMusic { get; }
    public MixerSnapshot SnapshotTutorialNoMusic { get; }

    public AudioMixer MasterMixer { get; }
    public AudioMixer MusicMixer { get; }
    public AudioMixer SFXMixer { get; }

    /// <summary>In seconds, for who has no other wish.</summary>
    public float DefaultTransitionTime { get; init; } = 1;

    /// <summary>The latest that was asked for, by whomever.</summary>
    public MixerSnapshot? LastTransitionSnapshot { get; private set; }

    /// <summary>Takes every mixer to its snapshot of the same name. One that has none stays as it is.</summary>
    public void Transition(MixerSnapshot snapshot, float seconds)
    {
        Transition(MasterMixer, snapshot, seconds);
        Transition(MusicMixer, snapshot, seconds);
        Transition(SFXMixer, snapshot, seconds);
        LastTransitionSnapshot = snapshot;
    }

    private static void Transition(AudioMixer mixer, MixerSnapshot snapshot, float seconds)
    {
        if (mixer.FindSnapshot(snapshot.Name) is { } own) mixer.TransitionTo(own, seconds);
    }

    /// <summary>Of all music, one group is heard.</summary>
    private MixerSnapshot Only(string name, MixerGroup heard, float decibels = 0)
    {
        MixerGroup[] all = [GroupMusic, Arena, Tournament, Giftbox, SpinTheWheel, ScratchCard, ClubClash, Page];
        return new MixerSnapshot(name, [.. all.Select(group => (group, group == heard ? decibels : MixerGroup.Silence))]);
    }
}
