using WireRecords;

namespace LocalServer;

/// <summary>Holds the messages that a handler sends until its work is stored.</summary>
public sealed class Outbox
{
    private readonly List<(Connection To, byte[] Frame)> ahead = [], behind = [];
    private readonly List<Connection> closing = [];
    private bool isAhead;

    /// <summary>Whatever is pushed in here leaves before the answer: <c>outbox.Ahead(() => ledger.Give(…))</c>.</summary>
    public void Ahead(Action pushes) => Ahead(() =>
    {
        pushes();
        return 0;
    });

    /// <inheritdoc cref="Ahead(Action)"/>
    public T Ahead<T>(Func<T> pushes)
    {
        bool wasAhead = isAhead;
        isAhead = true;
        try
        {
            return pushes();
        }
        finally
        {
            isAhead = wasAhead;
        }
    }

    internal void Add(Connection to, int messageId, TBase e) => (isAhead ? ahead : behind).Add((to, Frame(messageId, e.ToBytes())));

    internal void AddAnswer(Connection to, int messageId, byte[] payload) => ahead.Add((to, Frame(messageId, payload)));

    internal void Close(Connection connection) => closing.Add(connection);

    internal void Discard() => DiscardFrom((0, 0, 0));

    /// <summary>How much it holds, to <see cref="DiscardFrom"/> there what comes after.</summary>
    internal (int Ahead, int Behind, int Closing) Mark() => (ahead.Count, behind.Count, closing.Count);

    internal void DiscardFrom((int Ahead, int Behind, int Closing) mark)
    {
        ahead.RemoveRange(mark.Ahead, ahead.Count - mark.Ahead);
        behind.RemoveRange(mark.Behind, behind.Count - mark.Behind);
        closing.RemoveRange(mark.Closing, closing.Count - mark.Closing);
    }

    /// <returns>The connections that are to be closed now.</returns>
    internal Connection[] Send()
    {
        foreach (var (to, frame) in ahead.Concat(behind))
        {
            if (to.IsOpen) to.Wire?.Send(frame);
        }
        Connection[] toClose = [.. closing];
        Discard();
        return toClose;
    }

    private static byte[] Frame(int messageId, byte[] payload) => [(byte)messageId, (byte)(messageId >> 8), .. payload];
}
