using WireRecords;

namespace LocalServer;

/// <summary>Brings what clients send to the service that handles it, and makes the answer.</summary>
/// <typeparam name="TClient">What the handlers need to know of the client that sent the message.</typeparam>
public sealed class MessageRouter<TClient>
{
    // A call's payload begins with its call id and its kind; so does the answer's.
    private const int CallHeaderLength = 3;
    private const byte AnswerSuccess = 1;
    private const byte AnswerError = 2;

    private readonly Dictionary<int, Func<TClient, ArraySegment<byte>, byte[]?>> routes = [];

    /// <summary>Learns of every message that couldn't be read or handled; the client of a call gets an error answer then.</summary>
    public event Action<int, Exception>? Failed;

    public void AddCall<TRequest, TAnswer>(int messageId, Func<TClient, TRequest, TAnswer> handle)
        where TRequest : TBase, new()
        where TAnswer : TBase =>
        routes.Add(messageId, (client, payload) =>
        {
            try
            {
                return Answer(payload, AnswerSuccess, handle(client, Read<TRequest>(payload[CallHeaderLength..])));
            }
            catch (Exception e) when (payload.Count >= CallHeaderLength)
            {
                Failed?.Invoke(messageId, e);
                return Answer(payload, AnswerError, null);
            }
        });

    public void AddMessage<TMessage>(int messageId, Action<TClient, TMessage> handle)
        where TMessage : TBase, new() =>
        routes.Add(messageId, (client, payload) =>
        {
            handle(client, Read<TMessage>(payload));
            return null;
        });

    /// <summary>Handles one message; gives the payload of the answer, which bears the same message id, or null when there is none.</summary>
    public byte[]? Handle(TClient client, int messageId, ArraySegment<byte> payload)
    {
        try
        {
            return routes.TryGetValue(messageId, out var route)
                ? route(client, payload)
                : throw new KeyNotFoundException($"No service handles message {messageId}");
        }
        catch (Exception e)
        {
            Failed?.Invoke(messageId, e);
            return null;
        }
    }

    private static T Read<T>(ArraySegment<byte> data) where T : TBase, new()
    {
        var record = new T();
        record.Read(new TCompactProtocol(data));
        return record;
    }

    private static byte[] Answer(ArraySegment<byte> request, byte kind, TBase? record)
    {
        using var protocol = new TCompactProtocol();
        record?.Write(protocol);
        var answer = new byte[CallHeaderLength + protocol.Written.Length];
        request.AsSpan(0, sizeof(short)).CopyTo(answer);
        answer[sizeof(short)] = kind;
        protocol.Written.Span.CopyTo(answer.AsSpan(CallHeaderLength));
        return answer;
    }
}
