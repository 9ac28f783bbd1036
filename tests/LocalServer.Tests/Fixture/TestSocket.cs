using WireRecords;

namespace LocalServer.Tests;

/// <summary>A bare connection. Everything travels as its real bytes, and has arrived when the call returns.</summary>
public class TestSocket : IWire
{
    private readonly TestServer server;
    private readonly string path;
    private readonly string? address;
    private readonly Queue<byte[]> answers = [];
    private Connection? connection;

    /// <param name="address">From where it comes; see <see cref="Quotas"/>.</param>
    public TestSocket(TestServer server, string path = ServerUrls.MainPath, string? address = null)
    {
        (this.server, this.path, this.address) = (server, path, address);
        Connect();
    }

    /// <summary>Raised in the middle of the server's sending: note things here, and send later.</summary>
    public event Action<TBase>? Pushed;

    public bool IsOpen => connection is { IsOpen: true };

    /// <summary>All that was pushed and not yet taken, in order.</summary>
    public List<TBase> Pushes { get; } = [];

    /// <summary>How many of the <see cref="Pushes"/> had come when the latest answer did.</summary>
    public int PushesBeforeAnswer { get; private set; }

    /// <summary>Fails the test at an error answer.</summary>
    /// <param name="id">Only where several calls share the request's record.</param>
    public TAnswer Call<TAnswer>(TBase request, int? id = null) where TAnswer : TBase, new() =>
        Records.Read<TAnswer>(Ask(request, id) ?? throw Failure(request));

    /// <summary>Null at an error answer.</summary>
    public TAnswer? TryCall<TAnswer>(TBase request) where TAnswer : class, TBase, new() =>
        Ask(request, id: null) is { } answer ? Records.Read<TAnswer>(answer) : null;

    /// <summary>A message without an answer, or a call whose answer is of no interest; an error answer fails the test.</summary>
    public void Send(TBase message, int? id = null)
    {
        if (id is null && Messages.Of(message.GetType()) is { IsCall: false } oneWay)
            SendFrame(Messages.Frame(oneWay.Id, message.ToBytes()));
        else if (Ask(message, id) is null) throw Failure(message);
    }

    /// <summary>Sends it, and tells whether an error answer came.</summary>
    public bool IsRefused(TBase request, int? id = null) => Ask(request, id) is null;

    public void SendFrame(byte[] frame)
    {
        Assert.True(IsOpen, "The socket is closed.");
        server.Running.Receive(connection!, frame);
        server.Running.RunDueTimers();
    }

    /// <summary>The pushes of this kind that have come since it was last asked.</summary>
    public List<T> Take<T>() where T : TBase
    {
        List<T> taken = [.. Pushes.OfType<T>()];
        Pushes.RemoveAll(push => push is T);
        return taken;
    }

    /// <summary>Lets time pass until such a push has come, and takes the first.</summary>
    public T WaitFor<T>(double seconds = 30) where T : TBase
    {
        server.RunUntil(() => Pushes.Exists(push => push is T), typeof(T).Name, seconds);
        var first = Pushes.OfType<T>().First();
        Pushes.Remove(first);
        return first;
    }

    /// <summary>The line is cut.</summary>
    public void Disconnect()
    {
        if (!IsOpen) return;
        server.Running.Disconnected(connection!);
        server.Running.RunDueTimers();
    }

    /// <summary>A new socket in place of the present one.</summary>
    public void Connect()
    {
        Disconnect();
        answers.Clear();
        connection = server.Running.Connect(path, this, address);
        server.Killed += Drop;
    }

    void IWire.Send(byte[] frame)
    {
        if (Messages.ReadPush(frame, path == ServerUrls.TablesPath) is { } push)
        {
            Pushes.Add(push);
            Pushed?.Invoke(push);
            return;
        }
        answers.Enqueue(frame);
        PushesBeforeAnswer = Pushes.Count;
    }

    void IWire.Close() => Drop();

    private void Drop()
    {
        connection = null;
        server.Killed -= Drop;
    }

    private byte[]? Ask(TBase request, int? id)
    {
        answers.Clear();
        SendFrame(Messages.Frame(id ?? Messages.Of(request.GetType()).Id, [0, 0, 0, .. request.ToBytes()]));
        byte[] answer = Assert.Single(answers);
        const int Header = Messages.IdLength + Messages.CallHeaderLength;
        return answer[Header - 1] == Messages.Success ? answer[Header..] : null;
    }

    private InvalidOperationException Failure(TBase request) =>
        new($"{request.GetType().Name} got an error answer. {server.Faults.LastOrDefault() ?? server.Notes.LastOrDefault()}");
}
