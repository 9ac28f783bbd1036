/*
 * Serves the socket tests as the smallest record that can cross the wire, both as an empty request
 * and as an answer with a text in field 1.
 */
using WireRecords;

namespace Externals.Sockets.Tests;

/// <summary>A record with one text.</summary>
internal sealed class Note : TBase
{
    public Note()
    {
    }

    public Note(string text) => Text = text;

    public string? Text { get; private set; }

    public void Read(TProtocol protocol)
    {
        protocol.ReadStructBegin();
        try
        {
            while (protocol.ReadFieldBegin(out var type, out var id))
            {
                // Anything else must still be consumed, or the next field would be read from the
                // wrong place.
                if (id == 1 && type == TType.String) Text = protocol.ReadString();
                else protocol.Skip(type);
            }
        }
        finally
        {
            // Leaves the struct even when reading throws, keeping the protocol's nesting balanced.
            protocol.LeaveStruct();
        }
    }

    public void Write(TProtocol protocol)
    {
        protocol.WriteStructBegin();
        try
        {
            protocol.WriteField(1, Text);
            protocol.WriteFieldStop();
        }
        finally
        {
            protocol.LeaveStruct();
        }
    }

    public override string ToString() => $"Note({Text})";
}
