/*
 * Turns records into JSON text and back, token by token, on the buffer that the base class holds.
 * A record whose field 1 is an i32 of 5 becomes {"1":{"i32":5}}, while lists and maps become
 * arrays that begin with their types and count. A stack of levels mirrors the brackets open at the
 * current position, and each level counts its values, which tells whether a comma, a colon or
 * nothing comes next. The writer puts that sign and the reader demands it, so values must be read
 * in the nesting and order in which they were written.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace WireRecords;

/// <summary>The Thrift JSON protocol: how the records that stay on the device are stored as text.</summary>
public sealed class TJsonProtocol : TProtocol
{
    // By TType; the numbers between are no types.
    private static readonly string?[] typeNames =
        [null, null, "tf", "i8", "dbl", null, "i16", null, "i32", null, "i64", "str", "rec", "map", "set", "lst"];

    private readonly Stack<Level> levels = new();

    /// <summary>Writes into a buffer of its own.</summary>
    public TJsonProtocol() : base(1024)
    {
    }

    /// <summary>Reads this UTF-8 text.</summary>
    public TJsonProtocol(ArraySegment<byte> data) : base(data)
    {
    }

    public override short WriteStructBegin()
    {
        // Comes first because it throws at the depth limit, before a brace is written or a level
        // pushed.
        var outerId = EnterStruct();
        Open(LevelKind.Record);
        return outerId;
    }

    /// <summary>
    /// Ends the braces only; LeaveStruct restores the depth and the last id, but doesn't touch the
    /// levels.
    /// </summary>
    public override void WriteFieldStop() => Close();

    public override void WriteFieldBegin(TType type, short id)
    {
        // The id is a key of the record and so comes out quoted: id 3 gives "3":{"i32" here, and
        // the value adds :5 behind it.
        WriteI16(id);
        Open(LevelKind.Field);
        WriteString(NameOf(type));
    }

    public override void WriteFieldEnd() => Close();

    public override void WriteListBegin(TType elementType, int count)
    {
        // Three numbers give ["i32",3,7,8,9]: the elements follow in the same row as the header.
        Open(LevelKind.Row);
        WriteString(NameOf(elementType));
        WriteI32(count);
    }

    public override void WriteListEnd() => Close();

    public override void WriteMapBegin(TType keyType, TType valueType, int count)
    {
        // Two levels open, as in ["str","i32",1,{"a":5}], so the end of a map has to close two. An
        // empty map still gets its {}.
        Open(LevelKind.Row);
        WriteString(NameOf(keyType));
        WriteString(NameOf(valueType));
        WriteI32(count);
        Open(LevelKind.Map);
    }

    public override void WriteMapEnd()
    {
        Close();
        Close();
    }

    public override void WriteBool(bool value) => WriteI64(value ? 1 : 0);

    public override void WriteByte(sbyte value) => WriteI64(value);

    public override void WriteI16(short value) => WriteI64(value);

    public override void WriteI32(int value) => WriteI64(value);

    public override void WriteI64(long value) => WriteNumber(value.ToString(CultureInfo.InvariantCulture), isJsonNumber: true);

    // All 17 digits, as other Thrift libraries write them: the same record then gives the same text everywhere.
    public override void WriteDouble(double value) =>
        WriteNumber(value.ToString("G17", CultureInfo.InvariantCulture), isJsonNumber: double.IsFinite(value));

    public override void WriteString(string value)
    {
        WriteSeparator();
        Put('"');
        // In UTF-8 the bytes of a character beyond ASCII are all 0x80 or higher, so they match no
        // escape and go out unchanged.
        foreach (var part in Encoding.UTF8.GetBytes(value))
            PutEscaped(part);
        Put('"');
    }

    public override void WriteBinary(byte[] value) => WriteString(Convert.ToBase64String(value).TrimEnd('='));

    public override short ReadStructBegin()
    {
        Enter(LevelKind.Record);
        return EnterStruct();
    }

    public override bool ReadFieldBegin(out TType type, out short id)
    {
        // Reading has no call that ends a field, so the brace of the field before is taken here.
        // Right after ReadStructBegin the record itself is on top, and nothing is taken.
        if (levels.Peek().Kind == LevelKind.Field)
            Leave();
        // Looks without taking: a brace ends the record, while a comma before the next id is left
        // for ReadI16.
        if (PeekSign() == '}')
        {
            Leave();
            (type, id) = (TType.Stop, 0);
            return false;
        }
        id = ReadI16();
        Enter(LevelKind.Field);
        type = ReadType();
        return true;
    }

    public override int ReadListBegin(out TType elementType)
    {
        Enter(LevelKind.Row);
        elementType = ReadType();
        // Read as a long, so that a count beyond int still reaches the check. An element takes at
        // least one byte, a map's pair at least two.
        return CheckedCount(ReadI64(), 1);
    }

    public override void ReadListEnd() => Leave();

    public override int ReadMapBegin(out TType keyType, out TType valueType)
    {
        Enter(LevelKind.Row);
        keyType = ReadType();
        valueType = ReadType();
        var count = CheckedCount(ReadI64(), 2);
        Enter(LevelKind.Map);
        return count;
    }

    public override void ReadMapEnd()
    {
        Leave();
        Leave();
    }

    public override bool ReadBool() => ReadInteger(0, 1) == 1;

    public override sbyte ReadByte() => (sbyte)ReadInteger(sbyte.MinValue, sbyte.MaxValue);

    public override short ReadI16() => (short)ReadInteger(short.MinValue, short.MaxValue);

    public override int ReadI32() => (int)ReadInteger(int.MinValue, int.MaxValue);

    public override long ReadI64() => ReadInteger(long.MinValue, long.MaxValue);

    public override double ReadDouble()
    {
        var text = ReadScalar();
        return double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : throw Unexpected(text);
    }

    public override string ReadString() => ReadScalar();

    public override byte[] ReadBinary()
    {
        // Stored without the padding that .NET insists on.
        var text = ReadScalar().TrimEnd('=');
        // Four characters hold 3 bytes, so a rest of 2 gives 1 byte and a rest of 3 gives 2. A
        // rest of 1 would need three padding signs, which the conversion refuses.
        var content = new byte[text.Length * 3 / 4];
        return Convert.TryFromBase64String(text.PadRight((text.Length + 3) / 4 * 4, '='), content, out _) ? content : throw Unexpected(text);
    }

    /// <summary>
    /// Text and binary share one type code, so the content is passed over without being taken for
    /// Base64.
    /// </summary>
    private protected override void SkipString() => ReadScalar();

    private static string NameOf(TType type) => typeNames[(int)type] ?? throw new TProtocolException($"Type {type} has no name");

    private void Open(LevelKind kind)
    {
        // The bracket is itself a value of the level around it, so it is counted there before the
        // new level is pushed.
        WriteSeparator();
        levels.Push(new Level(kind));
        Put(levels.Peek().Opening);
    }

    private void Close() => Put(levels.Pop().Closing);

    private void WriteSeparator()
    {
        if (levels.TryPeek(out var level) && level.PassValue() is { } separator)
            Put(separator);
    }

    /// <summary>
    /// NaN and the infinities have no JSON number, so they are quoted; ReadDouble parses them from
    /// the text again.
    /// </summary>
    private void WriteNumber(string digits, bool isJsonNumber)
    {
        // An object's keys are texts, whatever they stand for.
        var isQuoted = !isJsonNumber || levels.TryPeek(out var level) && level.IsAtKey;
        // Has to follow the key test, because it counts the value: with 2 passed a key is due, but
        // with 3 the test would say no.
        WriteSeparator();
        if (isQuoted)
            Put('"');
        foreach (var digit in digits)
            Put(digit);
        if (isQuoted)
            Put('"');
    }

    private void PutEscaped(byte part)
    {
        var escape = (char)part switch
        {
            '"' => "\\\"",
            '\\' => @"\\",
            '\b' => "\\b",
            '\f' => "\\f",
            '\n' => "\\n",
            '\r' => "\\r",
            '\t' => "\\t",
            < ' ' => $"\\u{part:x4}",
            _ => null,
        };
        if (escape is null)
            Put((char)part);
        else
            foreach (var sign in escape)
                Put(sign);
    }

    private void Put(char sign)
    {
        Reserve(1);
        buffer[position++] = (byte)sign;
    }

    private void Enter(LevelKind kind)
    {
        ReadSeparator();
        var level = new Level(kind);
        // Taken before the push, so that a wrong bracket adds no level.
        TakeSign(level.Opening);
        levels.Push(level);
    }

    private void Leave() => TakeSign(levels.Pop().Closing);

    private void ReadSeparator()
    {
        if (levels.TryPeek(out var level) && level.PassValue() is { } separator)
            TakeSign(separator);
    }

    private TType ReadType()
    {
        var name = ReadScalar();
        // The index is the type code: "i32" stands at 8. A name read is never null, so the gaps
        // can't match, and an unknown name gives -1.
        var type = Array.IndexOf(typeNames, name);
        return type >= 0 ? (TType)type : throw Unexpected(name);
    }

    private long ReadInteger(long smallest, long largest)
    {
        // Fractions and exponents are refused along with values out of range: 1.5 and 1e3 throw,
        // as does 300 for an sbyte.
        var text = ReadScalar();
        return long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) && value >= smallest && value <= largest
            ? value
            : throw Unexpected(text);
    }

    /// <summary>The next text or number, as text.</summary>
    private string ReadScalar()
    {
        ReadSeparator();
        // A new reader takes the rest for a text of its own. Only one token is read, so the comma
        // or bracket behind it does no harm.
        var reader = new Utf8JsonReader(buffer.AsSpan(position, BytesLeft));
        try
        {
            reader.Read();
            // Quoted and bare numbers come back alike, which lets the integer methods read map
            // keys and field ids too.
            var text = reader.TokenType switch
            {
                JsonTokenType.String => reader.GetString()!,
                JsonTokenType.Number => Encoding.UTF8.GetString(reader.ValueSpan),
                _ => throw Unexpected(reader.TokenType.ToString()),
            };
            position += (int)reader.BytesConsumed;
            return text;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            // GetString throws an InvalidOperationException where the bytes are no valid UTF-8;
            // callers get one exception type for both.
            throw new TProtocolException($"The text is damaged at byte {position}: {e.Message}");
        }
    }

    /// <summary>
    /// Moves past white space but not past the sign, so a second call gives the same sign.
    /// </summary>
    private char PeekSign()
    {
        while (position < end && buffer[position] is (byte)' ' or (byte)'\n' or (byte)'\r' or (byte)'\t')
            position++;
        if (position >= end)
            ThrowCutShort();
        return (char)buffer[position];
    }

    private void TakeSign(char expected)
    {
        if (PeekSign() != expected)
            throw Unexpected(PeekSign().ToString());
        position++;
    }

    private TProtocolException Unexpected(string found) => new($"'{found}' can't stand at byte {position}");

    private enum LevelKind
    {
        /// <summary>Field ids, each with its field.</summary>
        Record,

        /// <summary>The name of one type, with the value.</summary>
        Field,

        Map,

        /// <summary>Types, a count, then the elements of a list or the object that holds a map.</summary>
        Row,
    }

    private sealed class Level(LevelKind kind)
    {
        /// <summary>
        /// Counts keys and values alike, so outside a row an even number means that a key is next.
        /// </summary>
        private int passed;

        public LevelKind Kind => kind;
        public char Opening => kind == LevelKind.Row ? '[' : '{';
        public char Closing => kind == LevelKind.Row ? ']' : '}';
        public bool IsAtKey => kind != LevelKind.Row && passed % 2 == 0;

        /// <summary>Counts the next value and gives the sign that stands before it.</summary>
        public char? PassValue()
        {
            // In a map the first four values get nothing, a colon, a comma and a colon; in a row,
            // all after the first get a comma.
            var separator = passed == 0 ? (char?)null : IsAtKey || kind == LevelKind.Row ? ',' : ':';
            passed++;
            return separator;
        }
    }
}
