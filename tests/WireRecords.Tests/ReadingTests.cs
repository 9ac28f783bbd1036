/*
 * Writes messages field by field, as no record of ours would, and reads them into real records.
 * The private Read opens the struct, lets the test write its fields, adds the stop and reads the
 * bytes back in the same encoding.
 */
extern alias peer;
using DataGameServer;
using DataMainServer;
using peer::WireRecords.Peer;

namespace WireRecords.Tests;

/// <summary>What a record makes of fields that don't fit its own idea of itself, in either encoding.</summary>
public class ReadingTests
{
    /// <summary>
    /// UserRep knows field 6 as its Level, a number, and has no field 99.
    /// </summary>
    public static TheoryData<string, Action<TProtocol>> Misfits => new()
    {
        { "a known id of another type", protocol => protocol.WriteField(6, "seven") },
        { "an unknown scalar", protocol => protocol.WriteField(99, 7) },
        { "an unknown flag", protocol => protocol.WriteField(99, true) },
        { "an unknown record with lists and maps", protocol => protocol.WriteField(99, new RecordFiller(1).Fill(new GameState())) },
    };

    /// <summary>
    /// The cases hold delegates, which can't be serialized when tests are discovered, so they are
    /// listed only when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Misfits), DisableDiscoveryEnumeration = true)]
    public void A_field_that_doesnt_fit_is_passed_over(string what, Action<TProtocol> writeMisfit)
    {
        foreach (var asJson in (bool[])[false, true])
        {
            var record = Read<UserRep>(asJson, protocol =>
            {
                protocol.WriteField(1, "u1");
                writeMisfit(protocol);
                // Comes after the misfit on purpose: it is read rightly only if the misfit was
                // skipped to its last byte. In compact form an id lower than the one before also
                // needs the long header, which gives the id in full.
                protocol.WriteField(8, 3);
            });
            // The misfit must neither change Level nor mark it as set.
            Assert.True(record is { UserId: "u1", Level: 0, ActiveDiceId: 3, __isset.Level: false }, what);
        }
    }

    [Fact]
    public void Absent_fields_keep_their_defaults()
    {
        var record = Read<GameWonEvt>(asJson: false, _ => { });
        // A default counts as set although no field came, so it would be written out again.
        Assert.True(record is { GameWinType: GameWinType.NORMAL, GameWinReason: GameWinReason.BEAROFF_ALL_CHECKERS, __isset.GameWinType: true });
    }

    [Fact]
    public void A_field_that_comes_twice_keeps_the_later_value()
    {
        var record = Read<UserRep>(asJson: false, protocol =>
        {
            protocol.WriteField(6, 1);
            protocol.WriteField(6, 2);
        });
        Assert.Equal(2, record.Level);
    }

    [Fact]
    public void What_a_list_says_of_its_elements_doesnt_count()
    {
        var record = Read<StartGameRoll>(asJson: false, protocol =>
        {
            protocol.WriteFieldBegin(TType.List, 1);
            // Compact integers are zigzag varints whatever their width, so 5 is 0A as i32 and as
            // i64, and the record can read them by its own type.
            protocol.WriteListBegin(TType.I64, 2);
            protocol.WriteI64(5);
            protocol.WriteI64(6);
        });
        Assert.Equal([5, 6], record.Dice!);
    }

    private static T Read<T>(bool asJson, Action<TProtocol> writeFields) where T : TBase, new()
    {
        using TProtocol protocol = asJson ? new TJsonProtocol() : new TCompactProtocol();
        protocol.WriteStructBegin();
        writeFields(protocol);
        protocol.WriteFieldStop();

        var data = protocol.Written.ToArray();
        var record = new T();
        record.Read(asJson ? new TJsonProtocol(data) : new TCompactProtocol(data));
        return record;
    }
}
