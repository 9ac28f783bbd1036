using WireRecords;

namespace LocalServer;

internal static class ChatPage
{
    /// <summary>For a hundred long letters, or the forty longest lines that a club's chat shows at once: a shorter page is its end.</summary>
    private const int MostBytes = 160_000;

    /// <summary>Of the newest first, however long people write.</summary>
    public static List<T> Of<T>(List<T> messages) where T : TBase
    {
        int bytes = 0;
        return [.. messages.TakeWhile((message, i) => (bytes += message.ToBytes().Length) <= MostBytes || i == 0)];
    }
}
