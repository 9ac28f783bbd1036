using DataMainServer;
using DataMainServer.Auth;

namespace WireRecords.Tests;

/// <summary>Records within a record, as the parts of the login snapshot are.</summary>
public class NestedRecordTests
{
    [Fact]
    public void A_part_comes_out_as_it_went_in()
    {
        var read = Read(Write(Snapshot()));

        Assert.Equal("Marina", read.UserRep?.Name);
        Assert.Null(read.UserXPInfo);
        Assert.Equal(Write(Snapshot()), Write(read));
    }

    [Fact]
    public void Damage_within_a_part_is_found_when_the_message_is_read()
    {
        var data = Write(Snapshot());
        int name = data.AsSpan().IndexOf("Marina"u8);
        data[name - 1] = 200; // letters that the message doesn't hold

        Assert.Throws<TProtocolException>(() => Read(data));
        // The reader that failed is not used again.
        Assert.Equal("Marina", Read(Write(Snapshot())).UserRep?.Name);
    }

    private static byte[] Write(TBase record)
    {
        using var protocol = new TCompactProtocol();
        record.Write(protocol);
        return protocol.Written.ToArray();
    }

    private static AuthenticateRes Read(byte[] data)
    {
        var record = new AuthenticateRes();
        TCompactProtocol.Read(data, record);
        return record;
    }

    private static AuthenticateRes Snapshot() => new() { UserRep = new UserRep { Name = "Marina", Level = 27 }, PiggyCoinLimit = 5 };
}
