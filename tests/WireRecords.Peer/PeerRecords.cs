/*
 * Turns records of the ordinary Thrift library into bytes and back, in compact or JSON form, by
 * blocking on its asynchronous calls. TwinOf looks a type up by its full name, so both makings
 * must use the same namespaces and names.
 */
using System;
using System.IO;
using System.Reflection;
using System.Threading;
using Thrift.Protocol;
using Thrift.Transport.Client;

namespace WireRecords.Peer;

/// <summary>The records that the ordinary Thrift compiler made, behind calls that wait for their answer.</summary>
public static class PeerRecords
{
    /// <summary>The peer's twin of one of our records.</summary>
    public static Type TwinOf(Type record) => typeof(PeerRecords).Assembly.GetType(record.FullName!)
        ?? throw new InvalidOperationException($"The ordinary compiler made no {record.FullName}");

    public static byte[] Write(object record, bool asJson = false)
    {
        using var transport = new TMemoryBufferTransport(null);
        using TProtocol protocol = asJson ? new TJsonProtocol(transport) : new TCompactProtocol(transport);
        ((TBase)record).WriteAsync(protocol, CancellationToken.None).GetAwaiter().GetResult();
        // Only the first Length bytes of the buffer are the message, and the copy outlives the
        // transport.
        return transport.GetBuffer().AsSpan(0, (int)transport.Length).ToArray();
    }

    public static object Read(Type type, byte[] data, bool asJson = false)
    {
        using var transport = new TMemoryBufferTransport(data, null);
        using TProtocol protocol = asJson ? new TJsonProtocol(transport) : new TCompactProtocol(transport);
        // The type must be the peer's own, as TwinOf gives it, or the cast fails.
        var record = (TBase)Activator.CreateInstance(type)!;
        record.ReadAsync(protocol, CancellationToken.None).GetAwaiter().GetResult();
        return record;
    }
}
