using System.Diagnostics.CodeAnalysis;

namespace WireRecords;

/// <summary>
/// One encoding of records over one buffer in memory. A protocol either writes into a buffer that grows
/// or reads the bytes it was given; a record drives it field by field and never sees a byte.
/// </summary>
public abstract partial class TProtocol
{
    /// <summary>How deep records may nest; the next level is refused before anything of it is read or written.</summary>
    public const int MaxDepth = 64;

    private protected byte[] buffer;
    private protected int position;
    private protected int end;

    private protected TProtocol(int capacity)
    {
        buffer = new byte[capacity];
        end = capacity;
    }

    private protected TProtocol(ArraySegment<byte> data)
    {
        ArgumentNullException.ThrowIfNull(data.Array, nameof(data));
        buffer = data.Array;
        position = data.Offset;
        end = data.Offset + data.Count;
    }

    /// <summary>The number of records that are being read or written around the current position.</summary>
    public int Depth { get; private protected set; }

    /// <summary>What was written so far, as a view of the buffer: good until the next write.</summary>
    public ReadOnlyMemory<byte> Written => buffer.AsMemory(0, position);

    private protected int BytesLeft => end - position;

    /// <summary>Forgets what was written and keeps the buffer, for the next record.</summary>
    public void Reset()
    {
        position = 0;
        Depth = 0;
    }

    /// <summary>Begins a record. Whoever calls it calls <see cref="LeaveStruct"/> too, also after a failure.</summary>
    public abstract void WriteStructBegin();

    /// <summary>Ends the fields of the record that was begun last.</summary>
    public abstract void WriteFieldStop();

    public abstract void WriteFieldBegin(TType type, short id);

    public abstract void WriteFieldEnd();

    public abstract void WriteListBegin(TType elementType, int count);

    public abstract void WriteListEnd();

    public abstract void WriteMapBegin(TType keyType, TType valueType, int count);

    public abstract void WriteMapEnd();

    public abstract void WriteBool(bool value);

    public abstract void WriteByte(sbyte value);

    public abstract void WriteI16(short value);

    public abstract void WriteI32(int value);

    public abstract void WriteI64(long value);

    public abstract void WriteDouble(double value);

    public abstract void WriteString(string value);

    public abstract void WriteBinary(byte[] value);

    /// <summary>Begins a record. Whoever calls it calls <see cref="LeaveStruct"/> too, also after a failure.</summary>
    public abstract void ReadStructBegin();

    /// <summary>Ends the field before, if there was one, and goes on to the next; false once the record has no more.</summary>
    public abstract bool ReadFieldBegin(out TType type, out short id);

    /// <summary>The count is one that the bytes left can hold.</summary>
    public abstract int ReadListBegin(out TType elementType);

    public abstract void ReadListEnd();

    /// <summary>The count is one that the bytes left can hold.</summary>
    public abstract int ReadMapBegin(out TType keyType, out TType valueType);

    public abstract void ReadMapEnd();

    public abstract bool ReadBool();

    public abstract sbyte ReadByte();

    public abstract short ReadI16();

    public abstract int ReadI32();

    public abstract long ReadI64();

    public abstract double ReadDouble();

    public abstract string ReadString();

    public abstract byte[] ReadBinary();

    public void LeaveStruct() => Depth--;

    /// <summary>Passes over one value of any type, whatever it holds.</summary>
    public void Skip(TType type)
    {
        switch (type)
        {
            case TType.Bool: ReadBool(); break;
            case TType.Byte: ReadByte(); break;
            case TType.I16: ReadI16(); break;
            case TType.I32: ReadI32(); break;
            case TType.I64: ReadI64(); break;
            case TType.Double: ReadDouble(); break;
            case TType.String: SkipString(); break;
            case TType.Struct: SkipStruct(); break;
            case TType.List or TType.Set: SkipList(); break;
            case TType.Map: SkipMap(); break;
            default: throw new TProtocolException($"Type {type} can't be skipped");
        }
    }

    private protected abstract void SkipString();

    private protected void EnterStruct()
    {
        if (Depth >= MaxDepth)
            throw new TProtocolException("Depth limit exceeded");
        Depth++;
    }

    private protected int CheckedCount(long count, int smallestElement)
    {
        if (count < 0 || count * smallestElement > BytesLeft)
            throw new TProtocolException($"{count} elements can't stand in the {BytesLeft} bytes left");
        return (int)count;
    }

    /// <summary>Makes room for so many bytes behind the position, in a new buffer if need be.</summary>
    private protected void Reserve(int count)
    {
        if (count > end - position)
            Grow(count);
    }

    [DoesNotReturn]
    private protected static void ThrowCutShort() => throw new TProtocolException("The bytes end before the record does");

    private void Grow(int count)
    {
        Array.Resize(ref buffer, Math.Max(position + count, buffer.Length * 2));
        end = buffer.Length;
    }

    private void SkipStruct()
    {
        ReadStructBegin();
        try
        {
            while (ReadFieldBegin(out var type, out _))
                Skip(type);
        }
        finally
        {
            LeaveStruct();
        }
    }

    private void SkipList()
    {
        EnterStruct();
        try
        {
            for (var left = ReadListBegin(out var type); left > 0; left--)
                Skip(type);
            ReadListEnd();
        }
        finally
        {
            LeaveStruct();
        }
    }

    private void SkipMap()
    {
        EnterStruct();
        try
        {
            for (var left = ReadMapBegin(out var keyType, out var valueType); left > 0; left--)
            {
                Skip(keyType);
                Skip(valueType);
            }
            ReadMapEnd();
        }
        finally
        {
            LeaveStruct();
        }
    }
}
