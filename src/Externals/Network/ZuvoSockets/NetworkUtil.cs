using Engine;
using WireRecords;

namespace Zuvo.NetworkRpc;

/// <summary>Turns records into the bytes that travel and are stored, and back.</summary>
public static class NetworkUtil
{
    public static byte[] SerializeThrift(TBase record)
    {
        using var protocol = new TCompactProtocol();
        record.Write(protocol);
        return protocol.Written.ToArray();
    }

    /// <summary>Fills the record; fields that the bytes don't carry keep their values, and bytes behind the record are not looked at.</summary>
    public static void DeserializeThrift(byte[] data, TBase record) => TCompactProtocol.Read(data, record);

    public static T DeserializeThrift<T>(byte[] data) where T : TBase, new()
    {
        var record = new T();
        DeserializeThrift(data, record);
        return record;
    }

    /// <summary>The same for bytes that may be damaged: null then, and the failure in the log.</summary>
    public static T? TryDeserializeThrift<T>(byte[] data) where T : class, TBase, new()
    {
        try
        {
            return DeserializeThrift<T>(data);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
            return null;
        }
    }
}
