using WireRecords;

namespace LocalServer;

/// <summary>The way to one client: a real socket, or a queue in a test. Neither method waits.</summary>
public interface IWire
{
    /// <param name="frame">The message's id in two bytes, then its payload.</param>
    void Send(byte[] frame);

    /// <summary>After what was sent before.</summary>
    void Close();
}

/// <summary>One client's socket, as handlers see it. Nothing leaves before the handler's work is stored.</summary>
public abstract class Connection(Outbox outbox, IWire? wire) : IEventReceiver
{
    public bool IsOpen { get; internal set; } = true;

    /// <summary>The client's network address, for the <see cref="Quotas"/>; null for the server's own residents.</summary>
    public string? Address { get; internal init; }

    internal IWire? Wire => wire;

    /// <summary>The player's id; null before the sign-in.</summary>
    public string? SignedInAs { get; internal set; }

    public string UserId => SignedInAs ?? throw new Refusal("Nobody is signed in");

    /// <summary>Whether the client holds a seat, whose clock may run.</summary>
    internal virtual bool IsPlaying => false;

    /// <summary>Gets the pushes to a player without a socket.</summary>
    internal Action<TBase>? Hears { get; init; }

    /// <summary>Sends an event, after the answer.</summary>
    public void Push(int messageId, TBase e)
    {
        if (wire is null) Hears?.Invoke(e);
        else outbox.Add(this, messageId, e);
    }

    /// <summary>Closes the socket after answer and pushes; the features then learn of it as of any other end.</summary>
    public void Close() => outbox.Close(this);
}

/// <summary>A socket of the main server. Who calls is known from here, never from the request.</summary>
public sealed class Session(Outbox outbox, IWire? wire) : Connection(outbox, wire)
{
    /// <summary>
    /// Whether points that the client reports are added as they are, though nothing was played for them: the developers' console on staging asks for it.
    /// </summary>
    internal bool IsBelieved { get; set; }

    /// <summary>Whether the client has tried to sign in, and none of its tokens opened an account.</summary>
    internal bool HasUnknownTokens { get; set; }
}

/// <summary>A socket of the tables. The client signs in by joining one.</summary>
public sealed class TableSocket(Outbox outbox, IWire wire) : Connection(outbox, wire)
{
    /// <summary>Null while the client is at no table; negative for a watcher.</summary>
    internal int? Seat { get; set; }

    internal override bool IsPlaying => Seat >= 0;
}
