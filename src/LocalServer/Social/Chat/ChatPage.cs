using WireRecords;

namespace LocalServer;

internal static class ChatPage
{
    /// <summary>For a hundred long letters.</summary>
    private const int MostBytes = 120_000;

    /// <summary>Of the newest first, however long people write.</summary>
    public static List<T> Of<T>(List<T> messages) where T : TBase
    {
        int bytes = 0;
        return [.. messages.TakeWhile((message, i) => (bytes += message.ToBytes().Length) <= MostBytes || i == 0)];
    }
}
