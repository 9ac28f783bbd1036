/*
 * Writes a field as header, value and end, with the type code fixed by the overload that the
 * compiler picks. Zero, false and empty values are written like others; only null leaves the field
 * out, so a reader never meets its id.
 */
namespace WireRecords;

/// <summary>Whole fields in one call, so that generated records stay short. An absent value writes nothing.</summary>
public abstract partial class TProtocol
{
    public void WriteField(short id, bool value)
    {
        WriteFieldBegin(TType.Bool, id);
        WriteBool(value);
        WriteFieldEnd();
    }

    public void WriteField(short id, sbyte value)
    {
        WriteFieldBegin(TType.Byte, id);
        WriteByte(value);
        WriteFieldEnd();
    }

    public void WriteField(short id, short value)
    {
        WriteFieldBegin(TType.I16, id);
        WriteI16(value);
        WriteFieldEnd();
    }

    public void WriteField(short id, int value)
    {
        WriteFieldBegin(TType.I32, id);
        WriteI32(value);
        WriteFieldEnd();
    }

    public void WriteField(short id, long value)
    {
        WriteFieldBegin(TType.I64, id);
        WriteI64(value);
        WriteFieldEnd();
    }

    public void WriteField(short id, double value)
    {
        WriteFieldBegin(TType.Double, id);
        WriteDouble(value);
        WriteFieldEnd();
    }

    public void WriteField(short id, string? value)
    {
        // Checked before the header, since a header without a value would leave the field
        // unfinished.
        if (value is null)
            return;
        WriteFieldBegin(TType.String, id);
        WriteString(value);
        WriteFieldEnd();
    }

    public void WriteField(short id, byte[]? value)
    {
        if (value is null)
            return;
        // The same code as for text: a reader can't tell the two apart by the header.
        WriteFieldBegin(TType.String, id);
        WriteBinary(value);
        WriteFieldEnd();
    }

    public void WriteField(short id, TBase? value)
    {
        if (value is null)
            return;
        WriteFieldBegin(TType.Struct, id);
        // The nested record writes itself into this same protocol, between the header and the end
        // of the field.
        value.Write(this);
        WriteFieldEnd();
    }
}
