using Engine;

namespace Externals;

/// <summary>A playlist: its tracks follow each other, round and round.</summary>
public sealed class MusicManagerDJBasic
{
    public IReadOnlyList<AudioClip> Musics { get; init; } = [];

    public bool RandomizeFirstClip { get; init; }

    /// <summary>The index of the track that comes next.</summary>
    public int NextMusic { get; set; }

    /// <summary>Supplies the music from now on, in place of whoever did.</summary>
    /// <param name="playAfterActivate">At once, unless the first track plays already.</param>
    public void Activate(bool playAfterActivate = false)
    {
        if (MusicManager.Instance is not { } manager) return;
        manager.OnRequestClip = RequestClip;
        if (!playAfterActivate) return;
        NextMusic = RandomizeFirstClip ? SharedRandom.Range(0, Musics.Count) : 0;
        if (RequestClip(out bool loop) is { } clip && clip != manager.GetCurrentClip()) manager.PlayMusic(clip, loop);
    }

    public void Deactivate()
    {
        if (MusicManager.HasInstance) MusicManager.Instance!.OnRequestClip = null;
    }

    private AudioClip? RequestClip(out bool loop)
    {
        loop = Musics.Count == 1;
        if (Musics.Count == 0) return null;
        var clip = Musics[NextMusic++ % Musics.Count];
        // Long before its turn comes, and after the one that is to be heard now.
        clip.Prepare();
        Musics[NextMusic % Musics.Count].Prepare();
        return clip;
    }
}

/// <summary>Stands in a scene and brings its music.</summary>
public sealed class MusicPlayerDJ : Component
{
    public required MusicManagerDJBasic MusicDJ { get; init; }

    /// <summary>Otherwise the tracks only follow what plays already.</summary>
    public bool PlayAfterActivate { get; init; } = true;

    protected override void OnCreated() => MusicDJ.Activate(PlayAfterActivate);

    protected override void OnDestroyed() => MusicDJ.Deactivate();
}
