/*
 * Finds the server's messages by reflection, from the methods that carry an id, and offers lookups
 * between record types and ids. Tests use it to build the frames they send and to turn received
 * pushes into records. A frame starts with a two-byte id, low byte first; static methods are taken
 * as pushes, the others as requests.
 */
using System.Buffers.Binary;
using System.Reflection;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>Knows each message by its record, so that tests needn't know ids.</summary>
public static class Messages
{
    public const int IdLength = 2, CallHeaderLength = 3;
    public const byte Success = 1, Error = 2;

    /// <summary>
    /// Must stay above the two lookups: static fields are initialized in the order of the text, and
    /// both are built from this one.
    /// </summary>
    public static readonly Message[] All =
    [
        .. from type in typeof(Server).Assembly.GetExportedTypes()
           from method in type.GetMethods()
           let id = method.GetCustomAttribute<MessageIdAttribute>()
           where id is not null
           let record = method.GetParameters()[1].ParameterType
           select new Message(
               id.Id, record, method.ReturnType != typeof(void), method.IsStatic, record.Namespace == nameof(DataGameServer)),
    ];

    private static readonly ILookup<Type, Message> Sent = All.Where(message => !message.IsPush).ToLookup(message => message.Record);

    /// <summary>
    /// The id alone is no sufficient key, as the tables and the main server may use the same
    /// number. Two pushes with the same key would throw here.
    /// </summary>
    private static readonly Dictionary<(bool, int), Type> Pushed =
        All.Where(message => message.IsPush).ToDictionary(message => (message.IsOfTables, message.Id), message => message.Record);

    /// <summary>
    /// Several requests can share a record, and then the type doesn't tell which is meant.
    /// </summary>
    public static Message Of(Type request) => Sent[request].ToList() is [var only]
        ? only
        : throw new ArgumentException($"{request.Name} is the record of {Sent[request].Count()} messages: name the id.");

    public static int IdOf(byte[] frame) => BinaryPrimitives.ReadInt16LittleEndian(frame);

    public static byte[] Frame(int id, byte[] payload) => [(byte)id, (byte)(id >> 8), .. payload];

    /// <summary>Null for a frame that is an answer.</summary>
    public static TBase? ReadPush(byte[] frame, bool isOfTables)
    {
        if (!Pushed.TryGetValue((isOfTables, IdOf(frame)), out var type)) return null;
        var record = (TBase)Activator.CreateInstance(type)!;
        TCompactProtocol.Read(frame[IdLength..], record);
        return record;
    }

    public sealed record Message(int Id, Type Record, bool IsCall, bool IsPush, bool IsOfTables);
}
