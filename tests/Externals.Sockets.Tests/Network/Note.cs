/*
 * Carries one nullable text as field 1 of a wire record, which gives the tests something small to
 * send and compare.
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
        var outerId = protocol.ReadStructBegin();
        try
        {
            while (protocol.ReadFieldBegin(out var type, out var id))
            {
                // Id and type must both match. A field that fails either test is skipped by its
                // type, so that the next ReadFieldBegin starts at a field and not inside a value.
                if (id == 1 && type == TType.String) Text = protocol.ReadString();
                else protocol.Skip(type);
            }
        }
        finally
        {
            protocol.LeaveStruct(outerId);
        }
    }

    public void Write(TProtocol protocol)
    {
        var outerId = protocol.WriteStructBegin();
        try
        {
            protocol.WriteField(1, Text);
            protocol.WriteFieldStop();
        }
        finally
        {
            protocol.LeaveStruct(outerId);
        }
    }

    public override string ToString() => $"Note({Text})";
}
