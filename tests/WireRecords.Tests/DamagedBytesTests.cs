extern alias peer;
using System.Diagnostics;
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.BoardsForWins;
using DataMainServer.ClaimableReward;
using DataMainServer.ClubClashService;
using DataMainServer.Matchmaking;
using DataMainServer.ScratchCardService;
using peer::WireRecords.Peer;

namespace WireRecords.Tests;

/// <summary>Damaged bytes are refused with the protocol's own error, at no great cost.</summary>
public class DamagedBytesTests
{
    private const int BytesOfAnException = 60_000;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Ten_thousand_damaged_messages_are_refused_or_read(bool asJson)
    {
        using TProtocol protocol = asJson ? new TJsonProtocol() : new TCompactProtocol();
        new RecordFiller(1, maxItems: 2).Fill(new AuthenticateRes()).Write(protocol);
        var intact = protocol.Written.ToArray();
        var random = new Random(1);
        var refused = 0;
        var costliest = 0L;

        for (var i = 0; i < 10_000; i++)
        {
            var damaged = Damage(intact, random);
            var before = GC.GetAllocatedBytesForCurrentThread();
            var reader = asJson ? (TProtocol)new TJsonProtocol(damaged) : new TCompactProtocol(damaged);
            try
            {
                new AuthenticateRes().Read(reader);
            }
            catch (TProtocolException)
            {
                refused++;
            }
            Assert.Equal(0, reader.Depth);
            costliest = Math.Max(costliest, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        Assert.InRange(refused, 1000, 10_000);
        Assert.InRange(costliest, 0, 12 * intact.Length + BytesOfAnException);
    }

    [Theory]
    [InlineData("", "nothing at all")]
    [InlineData("15", "a header without its value")]
    [InlineData("18 05 61", "a text longer than the bytes")]
    [InlineData("18 FF FF FF FF 0F 61 00", "a text of four thousand million bytes")]
    [InlineData("55 FF FF FF FF FF FF 01 00", "a number that doesn't end")]
    [InlineData("19 F5 FF FF FF FF 07 00", "an unknown list of two thousand million numbers")]
    [InlineData("1B FF FF FF FF 07 55 00", "an unknown map of as many")]
    [InlineData("1F 00", "a type that doesn't exist")]
    public void Bytes_that_promise_too_much_are_refused(string bytes, string what)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<TProtocolException>(() => new UserRep().Read(new TCompactProtocol(Hex.Bytes(bytes))));
        Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < BytesOfAnException, what);
    }

    [Fact]
    public void A_count_takes_no_memory_before_its_elements_come()
    {
        // A map of 80,000 records, which the bytes could hold, and whose first is damaged.
        var message = new byte[1_000_000];
        Hex.Bytes("1B 80 F1 04 5C 00 1F").CopyTo(message, 0);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<TProtocolException>(() => new ProgressInGroup().Read(new TCompactProtocol(message)));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, BytesOfAnException);
    }

    /// <summary>The game stood still for seconds over a message of sixteen thousand compressed bytes.</summary>
    [Fact]
    public void Millions_of_empty_records_are_refused()
    {
        // Four million in a single map, each in two bytes.
        var message = new byte[8_000_010];
        Hex.Bytes("1B 80 92 F4 01 5C").CopyTo(message, 0);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal("There are too many elements", Assert.Throws<TProtocolException>(() => new ProgressInGroup().Read(new TCompactProtocol(message))).Message);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, BytesOfAnException);
    }

    /// <summary>A screen builds a part for each, and the window would stand still meanwhile.</summary>
    [Fact]
    public void Of_what_is_never_long_only_the_first_are_kept()
    {
        const int count = 3000;
        using var protocol = new TCompactProtocol();
        new RoomInfos
        {
            BetRooms = [.. Enumerable.Range(0, count).Select(i => new RoomInfoBet { RoomId = $"{i}" })],
            ArenaRooms = [new() { RoomId = "arena" }],
        }.Write(protocol);
        new RewardInfo { RewardListByDivision = Enumerable.Range(0, 2).ToDictionary(i => i, i => new List<Reward>(Enumerable.Repeat(new Reward(), count))) }
            .Write(protocol);
        new ClashRoomsPointsInfo { EarnablePointsByRoomId = Enumerable.Range(0, count).ToDictionary(i => $"{i}", i => i) }.Write(protocol);
        var reader = new TCompactProtocol(protocol.Written.ToArray());
        var (rooms, rewards, points) = (new RoomInfos(), new RewardInfo(), new ClashRoomsPointsInfo());
        rooms.Read(reader);
        rewards.Read(reader);
        points.Read(reader);
        Assert.Equal(Enumerable.Range(0, TProtocol.Few).Select(i => $"{i}"), rooms.BetRooms!.Select(room => room.RoomId));
        Assert.Equal("arena", Assert.Single(rooms.ArenaRooms!).RoomId);
        Assert.Equal(Enumerable.Range(0, TProtocol.Few), points.EarnablePointsByRoomId!.Values);
        Assert.Equal([TProtocol.Few, TProtocol.Few], rewards.RewardListByDivision!.Values.Select(list => list.Count));
    }

    /// <summary>An ordinary dictionary has them all in one place, and looks for each among all before it.</summary>
    [Fact]
    public void Numbers_chosen_to_fall_together_are_read_as_fast_as_others()
    {
        const int count = 19_000;
        Dictionary<int, int> sized = new(TProtocol.RoomFor(count));
        for (var i = 0; i < count; i++)
            sized.Add(i, 0);
        using var protocol = new TCompactProtocol();
        var numbers = Enumerable.Range(0, count).ToDictionary(i => (int)((uint)i * (uint)sized.Capacity), i => i, Scattered<int>.Keys);
        new UserScratchCardInfo { TiersToTicketCountMap = numbers }.Write(protocol);
        var message = protocol.Written.ToArray();

        var time = Stopwatch.StartNew();
        for (var i = 0; i < 10; i++)
        {
            var read = new UserScratchCardInfo();
            read.Read(new TCompactProtocol(message));
            Assert.Equal(count, read.TiersToTicketCountMap!.Count);
        }
        Assert.InRange(time.Elapsed.TotalSeconds, 0, 1);
    }

    [Theory]
    [InlineData("1C", "00")]
    [InlineData("19", "00")]
    public void Nothing_nests_deeper_than_64(string opening, string closing)
    {
        // The record being read is the first level.
        Read(63);
        var error = Assert.Throws<TProtocolException>(() => Read(64));
        Assert.Equal("Depth limit exceeded", error.Message);
        Assert.Throws<TProtocolException>(() => Read(100_000));

        void Read(int levels)
        {
            var protocol = new TCompactProtocol(Hex.Bytes(string.Concat(Enumerable.Repeat(opening, levels)) + string.Concat(Enumerable.Repeat(closing, levels + 1))));
            try
            {
                new UserRep().Read(protocol);
            }
            finally
            {
                Assert.Equal(0, protocol.Depth);
            }
        }
    }

    private static byte[] Damage(byte[] intact, Random random)
    {
        if (random.Next(4) == 0)
            return intact[..random.Next(intact.Length)];
        var damaged = intact.ToArray();
        for (var left = random.Next(1, 5); left > 0; left--)
            damaged[random.Next(damaged.Length)] = random.Next(3) == 0 ? (byte)0xFF : (byte)random.Next();
        return damaged;
    }
}
