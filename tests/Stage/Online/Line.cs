using Engine;
using LocalServer;
using LocalServer.Tests;
using WireRecords;
using Zuvo.NetworkRpc;

namespace Tests.Stage;

/// <summary>
/// The network of an <see cref="OnlineStage"/>: the game's sockets and web requests, carried once a frame, and their mishaps.
/// </summary>
public sealed class Line : ZuvoRpcSocketConnectionFactory
{
    private const int MostRedirects = 5;

    private readonly TestServer server;
    private readonly List<LineSocket> sockets = [];
    private readonly Queue<(HttpRequest Request, TaskCompletionSource<HttpResponse> Answer)> requests = [];
    private readonly List<(bool IsOfTables, byte[] Frame)> sent = [];
    private readonly List<(Messages.Message Message, Mishap Mishap)> mishaps = [];
    private readonly List<(Messages.Message Message, TBase Answer)> forged = [];
    private double left = Limits.Messages.InARow;
    private DateTime lastSent;

    public Line(TestServer server)
    {
        this.server = server;
        server.Killed += () => sockets.ForEach(socket => socket.Orphan());
    }

    internal enum Mishap { None, Fails, AnswerIsLost, CutBeforeAnswer }

    public bool IsCut { get; private set; }

    /// <summary>While this holds, nothing travels and nothing is lost.</summary>
    public bool IsStalled { get; set; }

    /// <summary>The fewest messages that the game could have sent at any moment without having to wait.</summary>
    public double FewestLeft { get; private set; } = Limits.Messages.InARow;

    /// <summary>Every web request of the game, in order.</summary>
    public List<HttpRequest> WebRequests { get; } = [];

    /// <summary>The next web request that the server handles gets no answer.</summary>
    public bool LosesNextWebAnswer { get; set; }

    /// <summary>The next call, whichever it is, is handled and gets no answer.</summary>
    public bool LosesNextAnswer { get; set; }

    /// <summary>All sockets end, what is on its way is lost, and nothing connects until <see cref="Mend"/>.</summary>
    public void Cut() => IsCut = true;

    public void Mend() => IsCut = false;

    /// <summary>The next such call gets an error answer, and never reaches the server.</summary>
    public void FailNext<TRequest>() => mishaps.Add((Messages.Of(typeof(TRequest)), Mishap.Fails));

    /// <summary>The next such call gets this answer, and never reaches the server.</summary>
    public void AnswerNext<TRequest>(TBase answer) => forged.Add((Messages.Of(typeof(TRequest)), answer));

    /// <summary>The next such call is handled, and its pushes come; the game waits for the answer until it gives up.</summary>
    public void LoseAnswerTo<TRequest>() => mishaps.Add((Messages.Of(typeof(TRequest)), Mishap.AnswerIsLost));

    /// <summary>The next such message is handled, and the line is cut before anything comes back.</summary>
    public void CutAfter<TRequest>() => mishaps.Add((Messages.Of(typeof(TRequest)), Mishap.CutBeforeAnswer));

    /// <summary>All of this kind that the game has sent.</summary>
    public List<TRequest> Sent<TRequest>() where TRequest : TBase, new()
    {
        var message = Messages.Of(typeof(TRequest));
        int header = Messages.IdLength + (message.IsCall ? Messages.CallHeaderLength : 0);
        return [.. sent.Where(one => Is(message, one.IsOfTables, one.Frame)).Select(one => Records.Read<TRequest>(one.Frame[header..]))];
    }

    public override IZuvoRpcSocketConnection CreateSocketConnection(RpcCallManager callManager)
    {
        var socket = new LineSocket(this, server, callManager);
        sockets.Add(socket);
        return socket;
    }

    internal Task<HttpResponse> Send(HttpRequest request)
    {
        var answer = new TaskCompletionSource<HttpResponse>();
        lock (requests) requests.Enqueue((request, answer));
        return answer.Task;
    }

    /// <summary>What befalls a frame that the game has sent.</summary>
    internal Mishap Carry(bool isOfTables, byte[] frame)
    {
        sent.Add((isOfTables, frame));
        left = Math.Min(Limits.Messages.InARow, left + ((server.Now - lastSent) / Limits.Messages.Pause)) - 1;
        (lastSent, FewestLeft) = (server.Now, Math.Min(FewestLeft, left));
        if (LosesNextAnswer && !isOfTables)
        {
            LosesNextAnswer = false;
            return Mishap.AnswerIsLost;
        }
        int place = mishaps.FindIndex(planned => Is(planned.Message, isOfTables, frame));
        if (place < 0) return Mishap.None;
        var mishap = mishaps[place].Mishap;
        mishaps.RemoveAt(place);
        return mishap;
    }

    /// <summary>What a frame is answered in the server's place; as a rule nothing.</summary>
    internal TBase? TakeForgedAnswer(bool isOfTables, byte[] frame)
    {
        var planned = forged.Find(planned => Is(planned.Message, isOfTables, frame));
        forged.Remove(planned);
        return planned.Answer;
    }

    internal void Exchange()
    {
        if (IsStalled && !IsCut) return;
        for (int i = 0; i < sockets.Count; i++) sockets[i].Exchange();
        sockets.RemoveAll(static socket => socket.IsDisposed);
        while (NextRequest() is var (request, answer))
        {
            WebRequests.Add(request);
            if (Fetch(request, new Uri(request.Address), MostRedirects) is { } response) answer.SetResult(response);
            else answer.SetException(new IOException("The server was not reached."));
        }
    }

    internal bool Reaches(Uri address) => !IsCut && server.IsRunning && address.Authority == TestServer.Address.Authority;

    private static bool Is(Messages.Message message, bool isOfTables, byte[] frame) =>
        (message.IsOfTables, message.Id) == (isOfTables, Messages.IdOf(frame));

    private (HttpRequest, TaskCompletionSource<HttpResponse>)? NextRequest()
    {
        lock (requests) return requests.TryDequeue(out var next) ? next : null;
    }

    private HttpResponse? Fetch(HttpRequest request, Uri address, int redirectsLeft)
    {
        if (!Reaches(address)) return null;
        var answer = server.Web(address.AbsoluteUri, request.Method.Method, request.Body);
        if (answer.Location is { } further && redirectsLeft > 0) return Fetch(request, new Uri(address, further), redirectsLeft - 1);
        bool isLost = LosesNextWebAnswer || answer.Body.Length > request.MaxBytes;
        LosesNextWebAnswer = false;
        return isLost ? null : new HttpResponse(answer.Status, request.Method == HttpMethod.Head ? [] : answer.Body, address);
    }
}
