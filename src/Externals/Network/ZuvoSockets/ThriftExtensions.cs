/*
 * Lets callers serialise or deep-copy a record by a call on the record itself; ThriftUtils does
 * the work, and copying null gives null.
 */
using System.Diagnostics.CodeAnalysis;
using WireRecords;

namespace Zuvo.NetworkRpc;

public static class ThriftExtensions
{
    public static ReadOnlyMemory<byte> Serialize(this TBase record, int memoryStreamBufferSizeBytes = 100) =>
        ThriftUtils.Serialize(record, memoryStreamBufferSizeBytes);

    [return: NotNullIfNotNull(nameof(record))]
    public static T? DeepCopy<T>(this T? record) where T : class, TBase, new() => ThriftUtils.DeepCopy(record);
}
