using System.Buffers;
using System.Diagnostics.CodeAnalysis;

namespace WireRecords;

/// <summary>
/// One encoding of records over one buffer in memory. A protocol either writes into a buffer that grows
/// or reads the bytes it was given; a record drives it field by field and never sees a byte.
/// </summary>
public abstract partial class TProtocol : IDisposable
{
    /// <summary>How deep records may nest; the next level is refused before anything of it is read or written.</summary>
    public const int MaxDepth = 64;

    private protected byte[] buffer;
    private protected int position;
    private protected int end;

    /// <summary>The field read or written last in the record at hand: headers tell the distance from it.</summary>
    private protected short lastId;

    private bool isWriting;

    private protected TProtocol(int capacity)
    {
        buffer = ArrayPool<byte>.Shared.Rent(capacity);
        end = buffer.Length;
        isWriting = true;
    }

    private protected TProtocol(ArraySegment<byte> data) => BeginReading(data);

    /// <summary>The number of records that are being read or written around the current position.</summary>
    public int Depth { get; private protected set; }

    /// <summary>What was written so far, as a view of the buffer: good until the next write or the disposal.</summary>
    public ReadOnlyMemory<byte> Written => buffer.AsMemory(0, position);

    private protected int BytesLeft => end - position;

    /// <summary>Gives the buffer back for others to write into. Whoever keeps a view of it doesn't dispose.</summary>
    public void Dispose()
    {
        if (!isWriting)
            return;
        isWriting = false;
        ArrayPool<byte>.Shared.Return(buffer);
        buffer = [];
        position = end = 0;
    }

    /// <summary>Begins a record. The answer goes to <see cref="LeaveStruct"/>, also after a failure.</summary>
    public abstract short WriteStructBegin();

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

    /// <summary>Begins a record. The answer goes to <see cref="LeaveStruct"/>, also after a failure.</summary>
    public abstract short ReadStructBegin();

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

    /// <summary>The room to make before so many elements are read. Of a large count, which may be damage, the rest is believed as it comes.</summary>
    public static int RoomFor(int count) => Math.Min(count, 256);

    /// <summary>Goes back to the record around the one that was begun last.</summary>
    public void LeaveStruct(short outerId)
    {
        lastId = outerId;
        Depth--;
    }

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

    private protected short EnterStruct()
    {
        if (Depth >= MaxDepth)
            throw new TProtocolException("Depth limit exceeded");
        Depth++;
        var outerId = lastId;
        lastId = 0;
        return outerId;
    }

    [MemberNotNull(nameof(buffer))]
    private protected void BeginReading(ArraySegment<byte> data)
    {
        ArgumentNullException.ThrowIfNull(data.Array, nameof(data));
        buffer = data.Array;
        position = data.Offset;
        end = data.Offset + data.Count;
        Depth = lastId = 0;
    }

    private protected int CheckedCount(long count, int smallestElement)
    {
        if (count < 0 || count > BytesLeft / smallestElement)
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
        var larger = ArrayPool<byte>.Shared.Rent(Math.Max(position + count, buffer.Length * 2));
        buffer.AsSpan(0, position).CopyTo(larger);
        ArrayPool<byte>.Shared.Return(buffer);
        buffer = larger;
        end = larger.Length;
    }

    private void SkipStruct()
    {
        var outerId = ReadStructBegin();
        try
        {
            while (ReadFieldBegin(out var type, out _))
                Skip(type);
        }
        finally
        {
            LeaveStruct(outerId);
        }
    }

    private void SkipList()
    {
        var outerId = EnterStruct();
        try
        {
            for (var left = ReadListBegin(out var type); left > 0; left--)
                Skip(type);
            ReadListEnd();
        }
        finally
        {
            LeaveStruct(outerId);
        }
    }

    private void SkipMap()
    {
        var outerId = EnterStruct();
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
            LeaveStruct(outerId);
        }
    }
}
