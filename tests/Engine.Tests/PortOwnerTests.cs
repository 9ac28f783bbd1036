using System.Net;

namespace Engine.Tests;

public sealed class PortOwnerTests
{
    private const string Own = "0100007F:D431 0100007F:138A 01 1000", Accepted = "0100007F:138A 0100007F:D431 01",
        OnAll = "00000000000000000000000000000000:138A 00000000000000000000000000000000:0000 0A";

    [Theory]
    [InlineData("1001", "0100007F:138A 00000000:0000 0A 1001", Own, Accepted + " 0")]
    [InlineData("1001", "0200007F:138A 00000000:0000 0A 7", "0100007F:138B 00000000:0000 0A 7", OnAll + " 1001", Own)]
    [InlineData("1001", OnAll + " 7", "00000000:138A 00000000:0000 0A 1001", Own)]
    [InlineData("1001", "0000000000000000FFFF00000100007F:138A 00000000000000000000000000000000:0000 0A 1001", Own)]
    // He has left the port to the server, or to nobody.
    [InlineData("7", "0100007F:138A 00000000:0000 0A 1001", Own, Accepted + " 7")]
    [InlineData("7", Own, Accepted + " 7")]
    // A service of the system, which hands its work to a user with fewer rights.
    [InlineData("0", "0100007F:138A 00000000:0000 0A 0", Own, Accepted + " 33")]
    [InlineData(null, Own, "0100007F:138A 0100007F:D432 01 7")]
    public void It_is_known_whose_program_a_connection_has_reached(string? owner, params string[] rows)
    {
        string[] table =
        [
            "  sl  local_address rem_address   st tx_queue rx_queue tr tm->when retrnsmt   uid  timeout inode",
            .. rows.Select(row => row.Split(' ')).Select(static (cells, index) =>
                $"{index,4}: {cells[0]} {cells[1]} {cells[2]} 00000000:00000000 00:00000000 00000000 {cells[3],5}        0 1436 1"),
        ];
        // As a socket for both kinds of address names them.
        var there = new IPEndPoint(IPAddress.Loopback.MapToIPv6(), 5002);
        Assert.Equal((owner, "1000"), PortOwner.Find(table, there, new(IPAddress.Loopback.MapToIPv6(), 0xD431)));
    }
}
