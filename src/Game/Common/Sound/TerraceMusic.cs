using Engine;
using Externals;

namespace Game;

/// <summary>The pieces that are played wherever nothing else is: from the first screen on, and in the menu.</summary>
public static class TerraceMusic
{
    public const string Noon = "Music/Noon", Harbour = "Music/Harbour", Lanterns = "Music/Lanterns";

    private static int next;

    /// <summary>The piece that one hears already goes on. Who comes back from a game hears another than the last time.</summary>
    public static MusicManagerDJBasic Playlist()
    {
        AudioClip[] pieces = [.. ((string[])[Noon, Harbour, Lanterns]).Select(static path => Resources.Borrow<AudioClip>(path)!)];
        int playing = Array.IndexOf(pieces, MusicManager.Instance?.GetCurrentClip());
        int first = playing >= 0 ? playing : next++ % pieces.Length;
        return new MusicManagerDJBasic { Musics = [.. pieces[first..], .. pieces[..first]] };
    }
}
