using WireRecords;

namespace LocalServer;

/// <summary>Brings what clients send to the handler of that message, and makes the answer.</summary>
/// <typeparam name="TClient">What the handlers need to know of the client that sent the message.</typeparam>
public sealed class MessageRouter<TClient>
{
    // A call's payload begins with its call id and its kind; so does the answer's.
    private const int CallHeaderLength = 3;
    private const byte Request = 0, AnswerSuccess = 1, AnswerError = 2;

    private readonly Dictionary<int, (Route Route, Func<TClient, TBase, TBase?> Handle)> routes = [];

    /// <summary>
    /// Raised for every message that couldn't be read or handled, with its id and the name of its handler; the client of a call gets an error answer
    /// then.
    /// </summary>
    public event Action<string, Exception>? Failed;

    /// <summary>The same for messages without an answer, whose client can't learn of it.</summary>
    public event Action<TClient, Exception>? FailedWithoutAnswer;

    /// <summary>Runs each handler, or throws instead.</summary>
    public Func<TClient, Route, Func<TBase?>, TBase?> Around { get; init; } = (_, _, handle) => handle();

    /// <summary>Routes every message of the generated handler interfaces for which this object has a method of its own.</summary>
    public void Add(object handler)
    {
        foreach (var (route, method) in Route.AllOf(handler.GetType(), typeof(TClient)))
            Add(route, (client, request) => (TBase?)method.Invoke(handler, client, request));
    }

    public void AddCall<TRequest, TAnswer>(int messageId, Func<TClient, TRequest, TAnswer> handle)
        where TRequest : TBase, new()
        where TAnswer : TBase =>
        Add(
            new Route(messageId, typeof(TRequest).Name, typeof(TRequest), IsCall: true),
            (client, request) => handle(client, (TRequest)request));

    /// <summary>
    /// Handles one message; gives the payload of the answer, which bears the same message id, or null when there is none.
    /// </summary>
    public byte[]? Handle(TClient client, int messageId, ArraySegment<byte> payload)
    {
        bool isKnown = routes.TryGetValue(messageId, out var known);
        bool isCall = payload.Count >= CallHeaderLength && (isKnown ? known.Route.IsCall : payload[sizeof(short)] == Request);
        try
        {
            if (!isKnown) throw new Refusal("No service handles it");
            if (known.Route.IsCall && !isCall) throw new Refusal("It lacks its call id");
            var request = Read(known.Route, isCall ? payload[CallHeaderLength..] : payload);
            var answer = Around(client, known.Route, () => known.Handle(client, request));
            return isCall ? Answer(payload, AnswerSuccess, answer) : null;
        }
        catch (Exception e)
        {
            Failed?.Invoke(isKnown ? $"{messageId} {known.Route.Name}" : $"{messageId}", e);
            if (isCall) return Answer(payload, AnswerError, null);
            FailedWithoutAnswer?.Invoke(client, e);
            return null;
        }
    }

    private void Add(Route route, Func<TClient, TBase, TBase?> handle)
    {
        if (!routes.TryAdd(route.Id, (route, handle)))
            throw new InvalidOperationException($"Message {route.Id} has two handlers: {routes[route.Id].Route.Name} and {route.Name}.");
    }

    private static TBase Read(Route route, ArraySegment<byte> data)
    {
        var record = (TBase)Activator.CreateInstance(route.Request)!;
        try
        {
            record.Read(new TCompactProtocol(data));
            return record;
        }
        catch (TProtocolException e)
        {
            throw new Refusal($"It can't be read: {e.Message}");
        }
    }

    private static byte[] Answer(ArraySegment<byte> request, byte kind, TBase? record) =>
        [request[0], request[1], kind, .. record?.ToBytes() ?? []];
}
