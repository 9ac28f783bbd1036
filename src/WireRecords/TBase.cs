namespace WireRecords;

/// <summary>A record that writes itself to a protocol and fills itself from one.</summary>
public interface TBase
{
    void Read(TProtocol protocol);

    void Write(TProtocol protocol);
}
