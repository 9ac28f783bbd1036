/*
 * Writes records into a growing buffer and reads them back from a slice of bytes, in a form that
 * saves space. Field headers hold the distance from the last id, whole numbers above a byte are
 * varints with the sign in the lowest bit, and a bool field lives in its header alone. Every write
 * method reserves its room before it touches the buffer; every read goes through TakeByte or Take,
 * which stop at the end of the slice. The state shared between calls is the position, the last
 * field id and a pending bool, so an instance serves one thread and one message at a time.
 */
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace WireRecords;

/// <summary>The Thrift compact protocol: what travels between the game and its servers.</summary>
public sealed class TCompactProtocol : TProtocol
{
    private const byte BoolTrue = 1;
    private const byte BoolFalse = 2;
    /// <summary>
    /// A UTF-16 unit takes at most 3 bytes in UTF-8, so 42 of them take at most 126, and a length
    /// up to 127 fits one varint byte.
    /// </summary>
    private const int MaxShortText = 127 / 3;

    // Compact type codes by TType, and back. 0 marks what has none.
    private static ReadOnlySpan<byte> CompactTypes => [0, 0, 1, 3, 7, 0, 4, 0, 5, 0, 6, 8, 12, 11, 10, 9];
    /// <summary>
    /// Both bool codes lead to the same type here; which of them came is settled in ReadFieldBegin.
    /// </summary>
    private static ReadOnlySpan<byte> Types => [0, 2, 2, 3, 6, 8, 10, 4, 11, 15, 14, 13, 12, 0, 0, 0];

    // Small events come all the time: each thread keeps its last reader for the next one.
    [ThreadStatic] private static TCompactProtocol? idleReader;

    private short boolFieldId;
    private bool boolFieldPending;
    private bool boolFieldValue;

    /// <summary>Writes into a buffer of its own.</summary>
    public TCompactProtocol(int capacity = 256) : base(capacity)
    {
    }

    /// <summary>Reads these bytes.</summary>
    public TCompactProtocol(ArraySegment<byte> data) : base(data)
    {
    }

    /// <summary>Fills a record from these bytes.</summary>
    public static void Read(ArraySegment<byte> data, TBase record)
    {
        // The reader is taken out of its place while it works, so a record that calls Read while
        // it is being filled gets another one instead of overwriting this one's position. If the
        // record throws, the reader isn't put back, and the next call makes a new one.
        var reader = idleReader ?? new TCompactProtocol(data);
        idleReader = null;
        reader.BeginReading(data);
        // A bool field whose value was never fetched would otherwise answer the first ReadBool of
        // the next message.
        reader.boolFieldPending = false;
        record.Read(reader);
        // The idle reader must not keep the message's bytes in memory.
        reader.BeginReading(ArraySegment<byte>.Empty);
        idleReader = reader;
    }

    public override short WriteStructBegin() => EnterStruct();

    public override void WriteFieldStop()
    {
        Reserve(1);
        buffer[position++] = 0;
    }

    public override void WriteFieldBegin(TType type, short id)
    {
        if (type == TType.Bool)
        {
            // The value stands in the header, so the header waits for it.
            boolFieldId = id;
            // Nothing is in the buffer yet: WriteBool must follow before any other write.
            boolFieldPending = true;
            return;
        }
        WriteFieldHeader(CompactTypes[(int)type], id);
    }

    public override void WriteFieldEnd()
    {
    }

    public override void WriteListBegin(TType elementType, int count)
    {
        // One byte for the header and up to five for a 32-bit count.
        Reserve(6);
        // Counts up to 14 share the byte with the type: 3 elements of compact type 5 give 0x35. 15
        // in the upper half says that the count follows.
        if (count < 15)
        {
            buffer[position++] = (byte)(count << 4 | CompactTypes[(int)elementType]);
            return;
        }
        buffer[position++] = (byte)(0xF0 | CompactTypes[(int)elementType]);
        WriteVarint((uint)count);
    }

    public override void WriteListEnd()
    {
    }

    public override void WriteMapBegin(TType keyType, TType valueType, int count)
    {
        Reserve(6);
        WriteVarint((uint)count);
        // An empty map is a single zero byte without types, and ReadMapBegin expects none after a
        // zero.
        if (count > 0)
            buffer[position++] = (byte)(CompactTypes[(int)keyType] << 4 | CompactTypes[(int)valueType]);
    }

    public override void WriteMapEnd()
    {
    }

    public override void WriteBool(bool value)
    {
        var code = value ? BoolTrue : BoolFalse;
        // As a field the value is the type code in the header; in a list or map it takes a byte of
        // its own.
        if (boolFieldPending)
        {
            boolFieldPending = false;
            WriteFieldHeader(code, boolFieldId);
            return;
        }
        Reserve(1);
        buffer[position++] = code;
    }

    public override void WriteByte(sbyte value)
    {
        Reserve(1);
        buffer[position++] = (byte)value;
    }

    public override void WriteI16(short value) => WriteI32(value);

    public override void WriteI32(int value)
    {
        Reserve(5);
        // Moves the sign to the lowest bit, so that small negative numbers stay short too: 0, -1,
        // 1, -2 become 0, 1, 2, 3. Without it -1 would take five bytes.
        WriteVarint((uint)(value << 1 ^ value >> 31));
    }

    public override void WriteI64(long value)
    {
        Reserve(10);
        WriteVarint((ulong)(value << 1 ^ value >> 63));
    }

    public override void WriteDouble(double value)
    {
        Reserve(8);
        BinaryPrimitives.WriteDoubleLittleEndian(buffer.AsSpan(position), value);
        position += 8;
    }

    public override void WriteString(string value)
    {
        if (value.Length <= MaxShortText)
        {
            // The length takes one byte whatever the letters are, so it can be filled in afterwards.
            Reserve(1 + value.Length * 3);
            var written = Encoding.UTF8.GetBytes(value, buffer.AsSpan(position + 1));
            buffer[position] = (byte)written;
            position += 1 + written;
            return;
        }
        // The size of a longer text's prefix depends on its byte count, so the bytes are counted
        // before they are written.
        var length = Encoding.UTF8.GetByteCount(value);
        Reserve(length + 5);
        WriteVarint((uint)length);
        position += Encoding.UTF8.GetBytes(value, buffer.AsSpan(position));
    }

    public override void WriteBinary(byte[] value)
    {
        Reserve(value.Length + 5);
        WriteVarint((uint)value.Length);
        value.CopyTo(buffer, position);
        position += value.Length;
    }

    public override short ReadStructBegin() => EnterStruct();

    /// <summary>
    /// The lower half of the header is the type, the upper half the distance from the last id:
    /// after field 3, 0x25 is field 5 of compact type 5. Distance 0 means that the full id follows.
    /// A zero type ends the record and returns false.
    /// </summary>
    public override bool ReadFieldBegin(out TType type, out short id)
    {
        var header = TakeByte();
        var compactType = header & 0x0F;
        type = (TType)Types[compactType];
        if (compactType == 0)
        {
            id = 0;
            return false;
        }
        if (type == TType.Stop)
            throw new TProtocolException($"Unknown type {compactType} in a field's header");

        var distance = header >> 4;
        id = lastId = distance == 0 ? ReadI16() : (short)(lastId + distance);
        if (type == TType.Bool)
        {
            // The value is known already and waits for ReadBool, which then takes no byte. Whoever
            // passes over the field must fetch it too.
            boolFieldPending = true;
            boolFieldValue = compactType == BoolTrue;
        }
        return true;
    }

    public override int ReadListBegin(out TType elementType)
    {
        var header = TakeByte();
        elementType = ElementType(header & 0x0F);
        long count = header >> 4;
        // Five varint bytes can hold more than an int, so the count stays a long until
        // CheckedCount has seen it. The second argument there is the least number of bytes an
        // element takes.
        if (count == 15)
            count = (long)TakeVarint(35);
        return CheckedCount(count, elementType == TType.Double ? 8 : 1);
    }

    public override void ReadListEnd()
    {
    }

    public override int ReadMapBegin(out TType keyType, out TType valueType)
    {
        var count = (long)TakeVarint(35);
        var types = count == 0 ? 0 : TakeByte();
        keyType = count == 0 ? TType.Stop : ElementType(types >> 4);
        valueType = count == 0 ? TType.Stop : ElementType(types & 0x0F);
        // A key and a value take at least one byte each.
        return CheckedCount(count, 2);
    }

    public override void ReadMapEnd()
    {
    }

    public override bool ReadBool()
    {
        if (boolFieldPending)
        {
            boolFieldPending = false;
            return boolFieldValue;
        }
        return TakeByte() == BoolTrue;
    }

    public override sbyte ReadByte() => (sbyte)TakeByte();

    public override short ReadI16() => (short)ReadI32();

    public override int ReadI32()
    {
        var bits = (uint)TakeVarint(35);
        // Undoes the step in WriteI32: 3 is 1 with the sign bit set, and 1 ^ -1 is -2.
        return (int)(bits >> 1) ^ -(int)(bits & 1);
    }

    public override long ReadI64()
    {
        var bits = TakeVarint(70);
        return (long)(bits >> 1) ^ -(long)(bits & 1);
    }

    public override double ReadDouble()
    {
        var start = Take(8);
        return BinaryPrimitives.ReadDoubleLittleEndian(buffer.AsSpan(start));
    }

    public override string ReadString()
    {
        var length = TakeLength();
        return Encoding.UTF8.GetString(buffer, Take(length), length);
    }

    public override byte[] ReadBinary()
    {
        var length = TakeLength();
        // A copy, so the result neither shares nor holds the message's buffer.
        return buffer.AsSpan(Take(length), length).ToArray();
    }

    /// <summary>
    /// Passes over the bytes without decoding them.
    /// </summary>
    private protected override void SkipString() => Take(TakeLength());

    /// <summary>Empty lists may leave the type out.</summary>
    private static TType ElementType(int compactType) =>
        compactType <= 12 ? (TType)Types[compactType] : throw new TProtocolException($"Unknown element type {compactType}");

    private void WriteFieldHeader(byte compactType, short id)
    {
        // One byte for the type and up to three for a 16-bit id.
        Reserve(4);
        var distance = id - lastId;
        lastId = id;
        // Only 1 to 15 fit the upper half, and 0 there marks the long form. From field 1 to 20 the
        // distance is 19, so the type stands alone and the id follows as 40. Ids that go backwards
        // take this way too.
        if (distance is > 0 and < 16)
        {
            buffer[position++] = (byte)(distance << 4 | compactType);
            return;
        }
        buffer[position++] = compactType;
        WriteVarint((uint)(id << 1 ^ id >> 31));
    }

    // Whoever calls the next two has reserved the room.
    private void WriteVarint(uint value)
    {
        // Seven bits a byte, the lowest first; the top bit says that more follow. 300 becomes 0xAC
        // 0x02.
        while (value >= 0x80)
        {
            buffer[position++] = (byte)(value | 0x80);
            value >>= 7;
        }
        buffer[position++] = (byte)value;
    }

    private void WriteVarint(ulong value)
    {
        while (value >= 0x80)
        {
            buffer[position++] = (byte)(value | 0x80);
            value >>= 7;
        }
        buffer[position++] = (byte)value;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private byte TakeByte()
    {
        if (position >= end)
            ThrowCutShort();
        return buffer[position++];
    }

    private int Take(int count)
    {
        // Compared by what is left, since position + count could overflow. The count must not be
        // negative.
        if (count > end - position)
            ThrowCutShort();
        var start = position;
        position += count;
        return start;
    }

    private int TakeLength()
    {
        var length = TakeVarint(35);
        // Checked before the cast, as a length beyond int would come out cut or negative.
        if (length > (ulong)BytesLeft)
            ThrowCutShort();
        return (int)length;
    }

    /// <summary>
    /// Takes at most five bytes for 35 bits and ten for 70; if the last of them still announces
    /// another, the number is refused.
    /// </summary>
    private ulong TakeVarint(int maxBits)
    {
        ulong value = 0;
        for (var shift = 0; shift < maxBits; shift += 7)
        {
            var next = TakeByte();
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }
        throw new TProtocolException("A number is longer than its type allows");
    }
}
