/*
 * Sends randomly filled records between our code and the ordinary Thrift library, in both
 * directions and both encodings. Each message is read by the other side and written again, and the
 * two byte arrays must be equal, which spares comparing objects of unrelated types. The twins have
 * the same full names as our records, so the alias keeps the two assemblies apart.
 */
extern alias peer;
using peer::WireRecords.Peer;

namespace WireRecords.Tests;

/// <summary>What we write the ordinary Thrift library reads, and the other way round, byte for byte.</summary>
public class PeerTests
{
    /// <summary>
    /// Found by reflection, so a new record is tested without being listed here.
    /// </summary>
    public static readonly Type[] Records = [.. typeof(TBase).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(TBase)))];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_record_survives_the_way_through_the_peer(bool asJson)
    {
        // Assert.All passes on an empty list, so finding no records would otherwise look like
        // success.
        Assert.NotEmpty(Records);
        Assert.All(Records, record =>
        {
            for (var seed = 0; seed < 4; seed++)
            {
                // Seed 0 fills every field that the filler can, and the others leave out about two
                // in five.
                var written = Write(new RecordFiller(seed, share: seed == 0 ? 1 : 0.6).Fill(New(record)), asJson);
                Assert.Equal(written, PeerRecords.Write(PeerRecords.Read(PeerRecords.TwinOf(record), written, asJson), asJson));
            }
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_record_of_the_peer_survives_the_way_through_ours(bool asJson)
    {
        Assert.All(Records, record =>
        {
            for (var seed = 0; seed < 4; seed++)
            {
                var twin = Activator.CreateInstance(PeerRecords.TwinOf(record))!;
                var written = PeerRecords.Write(new RecordFiller(seed, share: seed == 0 ? 1 : 0.6).Fill(twin), asJson);
                var read = New(record);
                read.Read(asJson ? new TJsonProtocol(written) : new TCompactProtocol(written));
                Assert.Equal(written, Write(read, asJson));
            }
        });
    }

    private static TBase New(Type record) => (TBase)Activator.CreateInstance(record)!;

    private static byte[] Write(TBase record, bool asJson)
    {
        using TProtocol protocol = asJson ? new TJsonProtocol() : new TCompactProtocol();
        record.Write(protocol);
        return protocol.Written.ToArray();
    }
}
