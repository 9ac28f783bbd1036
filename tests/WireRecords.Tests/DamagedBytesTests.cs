/*
 * Feeds broken compact and JSON messages to the records' Read and checks three things: the only
 * error is TProtocolException, the reader's Depth is back at zero, and little memory is taken.
 * Memory is measured as the bytes allocated by the current thread, so tests on other threads don't
 * count. One test damages a real message at random, and the others use bytes made by hand to
 * promise more than they hold.
 */
extern alias peer;
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.BoardsForWins;
using peer::WireRecords.Peer;

namespace WireRecords.Tests;

/// <summary>Damaged bytes are refused with the protocol's own error, at no great cost.</summary>
public class DamagedBytesTests
{
    /// <summary>
    /// What a refusal may allocate in all, with the exception and the reader counted in.
    /// </summary>
    private const int BytesOfAnException = 60_000;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Ten_thousand_damaged_messages_are_refused_or_read(bool asJson)
    {
        using TProtocol protocol = asJson ? new TJsonProtocol() : new TCompactProtocol();
        // At most two items in a list or map keep the message short, as it is read 10,000 times.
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
            // Holds after a refusal too: the levels entered before the error must have been left
            // again.
            Assert.Equal(0, reader.Depth);
            costliest = Math.Max(costliest, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        // Some damage still makes a readable message, but with fewer than 1,000 refusals the test
        // would prove little.
        Assert.InRange(refused, 1000, 10_000);
        Assert.InRange(costliest, 0, 12 * intact.Length + BytesOfAnException);
    }

    /// <summary>
    /// The first byte holds the field's id and type: 18 is a text in field 1, and 05 then promises
    /// five bytes where one follows. In 19 F5 the F says that the count comes apart, and FF FF FF
    /// FF 07 is 2,147,483,647.
    /// </summary>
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
        // A map of 400,000 records, which the bytes could hold, and whose first is damaged.
        var message = new byte[1_000_000];
        // 80 B5 18 is the count in groups of seven bits, lowest first: 53 * 128 + 24 * 16,384 =
        // 400,000. 5C gives i32 keys and record values, 00 is the first key, and 1F is a field of
        // a type that doesn't exist.
        Hex.Bytes("1B 80 B5 18 5C 00 1F").CopyTo(message, 0);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<TProtocolException>(() => new ProgressInGroup().Read(new TCompactProtocol(message)));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, BytesOfAnException);
    }

    [Theory]
    [InlineData("1C", "00")]
    [InlineData("19", "00")]
    public void Nothing_nests_deeper_than_64(string opening, string closing)
    {
        // The record being read is the first level.
        Read(63);
        // With the record itself, 64 more levels make 65. The much deeper message must fail in the
        // same way, and not by running out of stack.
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
        // One in four is cut short, to nothing at all or up to one byte less than the whole.
        if (random.Next(4) == 0)
            return intact[..random.Next(intact.Length)];
        var damaged = intact.ToArray();
        for (var left = random.Next(1, 5); left > 0; left--)
            damaged[random.Next(damaged.Length)] = random.Next(3) == 0 ? (byte)0xFF : (byte)random.Next();
        return damaged;
    }
}
