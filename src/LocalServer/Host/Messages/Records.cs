/*
 * Writes records in the compact protocol and fills new ones from such bytes.
 */
using WireRecords;

namespace LocalServer;

/// <summary>Records as the bytes that travel and are stored.</summary>
public static class Records
{
    public static byte[] ToBytes(this TBase record)
    {
        using var protocol = new TCompactProtocol();
        record.Write(protocol);
        // A copy, since the protocol is disposed on return.
        return protocol.Written.ToArray();
    }

    public static T Read<T>(byte[] bytes) where T : TBase, new() => (T)Read(typeof(T), bytes);

    /// <summary>
    /// Unlike above, no constraint ensures that the type is a TBase with a parameterless
    /// constructor.
    /// </summary>
    internal static TBase Read(Type type, byte[] bytes)
    {
        var record = (TBase)Activator.CreateInstance(type)!;
        TCompactProtocol.Read(bytes, record);
        return record;
    }
}
