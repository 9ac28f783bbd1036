using WireRecords;

namespace LocalServer;

internal static class ChatPage
{
    /// <summary>For a hundred messages of eight hundred each.</summary>
    private const int MostBytes = 80_000;

    /// <summary>Of the newest first, however long people write. Whoever scrolls on gets the rest.</summary>
    public static List<T> Of<T>(List<T> messages) where T : TBase
    {
        int bytes = 0;
        return [.. messages.TakeWhile((message, i) => (bytes += message.ToBytes().Length) <= MostBytes || i == 0)];
    }
}
