using LocalServer;
using LocalServer.Tests;
using Zuvo.NetworkRpc;
using static Zuvo.NetworkRpc.ZuvoRpcSocketState;

namespace Tests.Stage;

/// <summary>One socket of the game on a <see cref="Line"/>. The game hears of it in its own update, as it does of a real one.</summary>
internal sealed class LineSocket(Line line, TestServer server, RpcCallManager callManager) : IZuvoRpcSocketConnection, IServiceWriter
{
    /// <summary>Those that the game has left, until the server has learnt of it.</summary>
    private readonly List<Ends> left = [];
    private ZuvoRpcSocketState state;
    private Ends? present;

    public event ZuvoRpcSocket_OnCloseHandler? OnClose;

    public event ZuvoRpcSocket_OnOpenHandler? OnOpen;

    public event ZuvoRpcSocket_OnStateChangedHandler? OnStateChanged;

    public bool IsConnected => state == CONNECTED;

    public bool CanWrite => IsConnected;

    public bool IsDisposed { get; private set; }

    public void Connect(string url)
    {
        var address = new Uri(url);
        if (address.Scheme is not ("ws" or "wss")) throw new ArgumentException("This is no address of a socket.", nameof(url));
        callManager.SetWriter(null);
        Leave();
        present = new Ends(address);
        SetState(CONNECTING);
    }

    public void Disconnect()
    {
        Leave();
        SetState(DISCONNECTED);
        callManager.SetWriter(null);
    }

    public void BeforeLongLoad()
    {
    }

    public void Write(int id, byte[] data) => present?.ToServer.Enqueue(Messages.Frame(id, data));

    public void Update()
    {
        if (present is not { } ends || (line.IsStalled && !line.IsCut)) return;
        if (state == CONNECTING && ends.Connection is not null)
        {
            callManager.SetWriter(this);
            SetState(CONNECTED);
            OnOpen?.Invoke(CONNECTING);
        }
        // The end comes a frame after the last message, so that the game gets to hear that.
        else if (ends.IsOver && ends.ToGame.Count == 0)
        {
            var before = state;
            Disconnect();
            OnClose?.Invoke(before, "The line is gone.", wasClean: true);
        }
        while (present == ends && ends.ToGame.TryDequeue(out byte[]? frame))
            callManager.ProcessMessage(Messages.IdOf(frame), frame[Messages.IdLength..]);
    }

    public void Dispose()
    {
        Leave();
        IsDisposed = true;
    }

    /// <summary>The server's process is gone.</summary>
    public void Orphan()
    {
        left.Clear();
        present?.Close();
    }

    /// <summary>The server's side of a frame.</summary>
    public void Exchange()
    {
        foreach (var ends in left)
        {
            Deliver(ends);
            HangUp(ends);
        }
        left.Clear();
        if (present is not { IsOver: false } open) return;

        if (open.Connection is null && line.Reaches(open.Address) && Server.HasSocketAt(open.Address.AbsolutePath))
            open.Connection = server.Running.Connect(open.Address.AbsolutePath, open);
        Deliver(open);
        if (line.IsCut) open.ToGame.Clear();
        if (line.IsCut || open.Connection is null) HangUp(open);
    }

    private void Deliver(Ends ends)
    {
        while (!ends.IsOver && !line.IsCut && ends.ToServer.TryDequeue(out byte[]? frame))
        {
            var mishap = line.Carry(ends.Connection is TableSocket, frame);
            var forged = line.TakeForgedAnswer(ends.Connection is TableSocket, frame);
            if (mishap == Line.Mishap.Fails || forged is not null)
            {
                byte[] outcome = forged is null ? [Messages.Error] : [Messages.Success, .. forged.ToBytes()];
                ends.Send([.. frame[..(Messages.IdLength + sizeof(short))], .. outcome]);
                continue;
            }
            ends.LosesAnswerTo = mishap == Line.Mishap.AnswerIsLost ? Messages.IdOf(frame) : null;
            server.Running.Receive(ends.Connection!, frame);
            ends.LosesAnswerTo = null;
            if (mishap == Line.Mishap.CutBeforeAnswer) line.Cut();
        }
    }

    private void HangUp(Ends ends)
    {
        if (!ends.IsOver && ends.Connection is { } connection) server.Running.Disconnected(connection);
        ends.Close();
    }

    private void Leave()
    {
        if (present is not null) left.Add(present);
        present = null;
    }

    private void SetState(ZuvoRpcSocketState newState)
    {
        var before = state;
        state = newState;
        if (newState != before) OnStateChanged?.Invoke(newState, before);
    }

    /// <summary>Both ends of one attempt to connect.</summary>
    private sealed class Ends(Uri address) : IWire
    {
        public Uri Address => address;

        public Queue<byte[]> ToServer { get; } = [];

        public Queue<byte[]> ToGame { get; } = [];

        public Connection? Connection { get; set; }

        public int? LosesAnswerTo { get; set; }

        public bool IsOver { get; private set; }

        public void Send(byte[] frame)
        {
            if (Messages.IdOf(frame) != LosesAnswerTo) ToGame.Enqueue(frame);
        }

        public void Close() => IsOver = true;
    }
}
