namespace WireRecords;

/// <summary>
/// A record within another that stays in the message's bytes until someone asks for it. The login snapshot holds a part for
/// each of forty features: so each pays for its own, and not all in the frame in which the answer comes. That the bytes hold
/// together is checked when the message is read.
/// </summary>
public struct LatePart<T> where T : class, TBase, new()
{
    private T? value;
    private ArraySegment<byte> bytes;

    public T? Value
    {
        get
        {
            if (bytes.Array is null)
                return value;
            var record = new T();
            TCompactProtocol.Read(bytes, record);
            Value = record;
            return record;
        }
        set => (this.value, bytes) = (value, default);
    }

    public void Read(TProtocol protocol)
    {
        if (protocol.TryPassStruct(out var passed))
            (value, bytes) = (null, passed);
        else
            (Value = new T()).Read(protocol);
    }
}
