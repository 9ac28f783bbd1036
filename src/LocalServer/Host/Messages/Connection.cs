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

    /// <summary>From where it comes, for the <see cref="Quotas"/>; null for the server's own.</summary>
    public string? Address { get; internal init; }

    internal IWire? Wire => wire;

    /// <summary>Null while it hasn't said whose it is. Also read beside the loop, where it may be a moment old.</summary>
    internal abstract string? Account { get; }

    /// <summary>It holds a seat, whose clock may run.</summary>
    internal virtual bool IsPlaying => false;

    /// <summary>Gets the pushes of a connection without a wire.</summary>
    internal Action<TBase>? Hears { get; init; }

    /// <summary>Leaves after the answer.</summary>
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
    public string UserId => SignedInAs ?? throw new Refusal("Nobody is signed in");

    public string? SignedInAs { get; internal set; }

    /// <summary>
    /// On staging, who works on the game may ask to be believed from here on: what he reports counts, though it never happened. Everybody
    /// else's deeds count there as in the players' world, or a mistake would show only to players.
    /// </summary>
    internal bool IsBelieved { get; set; }

    /// <summary>It has tried to sign in with tokens of which none opens an account.</summary>
    internal bool HasUnknownTokens { get; set; }

    internal override string? Account => SignedInAs;
}

/// <summary>A socket of the tables. It is nobody's until it has joined one.</summary>
public sealed class TableSocket(Outbox outbox, IWire wire) : Connection(outbox, wire)
{
    /// <summary>Null while it is at no table.</summary>
    internal int? Seat { get; set; }

    internal string? UserId { get; set; }

    internal override string? Account => UserId;

    internal override bool IsPlaying => Seat >= 0;
}
