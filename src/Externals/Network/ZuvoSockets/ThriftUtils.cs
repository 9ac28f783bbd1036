using System.Diagnostics.CodeAnalysis;
using WireRecords;

namespace Zuvo.NetworkRpc;

public static class ThriftUtils
{
    /// <summary>The record's bytes as a view of the buffer that they were written to: nothing is copied.</summary>
    public static ReadOnlyMemory<byte> Serialize(TBase record, int memoryStreamBufferSizeBytes = 100)
    {
        var protocol = new TCompactProtocol(memoryStreamBufferSizeBytes);
        record.Write(protocol);
        return protocol.Written;
    }

    public static T Deserialize<T>(byte[] data) where T : TBase, new() => NetworkUtil.DeserializeThrift<T>(data);

    /// <summary>A copy that shares nothing with the record.</summary>
    [return: NotNullIfNotNull(nameof(record))]
    public static T? DeepCopy<T>(T? record) where T : class, TBase, new() =>
        record is null ? null : Deserialize<T>(NetworkUtil.SerializeThrift(record));
}
