using Engine;
using Externals;

namespace Game;

/// <summary>Fetches the pictures and clips of messages. Their addresses are a peer's word, and are not believed.</summary>
public sealed class ChatMediaLoader
{
    private const string MediaPath = "/media";
    private const int MostBytes = 1_080_000, MostPixels = 2048 * 2048, LongestSide = 900;
    private const float TimeoutSeconds = 15;

    [Inject("ChatMessagesContentLoaderDiskWebOffers")] private readonly IWebContentLoaderDisk disk = null!;
    [Inject] private readonly ServerAddress server = null!;

    /// <summary>Always answers, with null if need be.</summary>
    public void LoadBytes(string address, Action<byte[]?> onDone)
    {
        // Only the key is taken, and only our own server is asked for it: which may have moved to another port since.
        if (Uri.TryCreate(address, UriKind.Absolute, out var named) && named.AbsolutePath == MediaPath
            && server.Web(MediaPath + named.Query) is { } ours)
            disk.LoadContent(ours, content => onDone(content is { Length: > 0 and <= MostBytes } ? content : null), TimeoutSeconds);
        else onDone(null);
    }

    /// <summary>The picture is the caller's to dispose of.</summary>
    public void LoadPicture(string address, Action<Picture?> onDone) => LoadBytes(address, content =>
    {
        if (content is null) onDone(null);
        else Worker.Do("Reading a picture of a chat", () => content.ToPicture(MostPixels, LongestSide), onDone);
    });
}
