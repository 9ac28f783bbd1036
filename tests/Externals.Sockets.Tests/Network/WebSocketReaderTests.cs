/*
 * Feeds hand-written frames to WebSocketReader and checks which messages, or which close code,
 * come out. Read turns the hex text into a stream and the result into one string, so a case fits
 * on a line. The deflater serves to build compressed input, and is itself checked against
 * MessageInflater.
 */
using Zuvo.NetworkRpc;

namespace Externals.Sockets.Tests;

public sealed class WebSocketReaderTests
{
    private static readonly DeflateTerms Compressed = new(ClientForgets: false);

    /// <summary>
    /// The spaces are only for the eye. In the second row "Hel" and "lo" are fragments of one
    /// message, and the control frames between them come out first, because the message is complete
    /// only with its last fragment. Later rows do the same with compressed messages.
    /// </summary>
    [Theory]
    [InlineData("8205 48656C6C6F", "Binary Hello")]
    [InlineData("0203 48656C 8900 0000 8A00 8002 6C6F", "Ping , Pong , Binary Hello")]
    [InlineData("8105 48656C6C6F 8802 03E8", "Text Hello, Close \u0003\u00E8")]
    [InlineData("C207 F248CDC9C90700 C205 F200110000 8205 48656C6C6F", "Binary Hello, Binary Hello, Binary Hello")]
    [InlineData("4203 F248CD 8004 C9C90700", "Binary Hello")]
    [InlineData("C208 F348CDC9C9070000 C207 F248CDC9C90700", "Binary Hello, Binary Hello")]
    public async Task Frames_become_messages(string frames, string expected) => Assert.Equal(expected, await Read(frames, Compressed));

    /// <summary>
    /// The rows break one rule each, such as a masked frame from the server, an unknown kind, a
    /// continuation without a beginning, a new message inside an unfinished one, a control frame
    /// that is split, compressed or longer than 125 bytes, and data that doesn't inflate.
    /// </summary>
    [Theory]
    [InlineData("8285 00000000 48656C6C6F")]
    [InlineData("A200")]
    [InlineData("8300")]
    [InlineData("8B00")]
    [InlineData("8000")]
    [InlineData("0200 8200")]
    [InlineData("0200 C000")]
    [InlineData("0900")]
    [InlineData("C900")]
    [InlineData("897E 007E")]
    [InlineData("C204 FFFFFFFF")]
    public async Task Broken_frames_are_refused(string frames) => Assert.Equal("refused 1002", await Read(frames, Compressed));

    /// <summary>
    /// These bytes are a valid "Hello" above; without agreed terms the compression mark alone is an
    /// error.
    /// </summary>
    [Fact]
    public async Task Compression_needs_an_agreement() => Assert.Equal("refused 1002", await Read("C207 F248CDC9C90700", terms: null));

    /// <summary>
    /// The limit is 0x200000 bytes, or 2,097,152. The first row announces one more, the second
    /// would be negative as a signed number, and the third exceeds it only together with the byte
    /// from its first fragment. No payload follows, so the header alone must lead to the refusal.
    /// </summary>
    [Theory]
    [InlineData("827F 0000000000200001")]
    [InlineData("827F FFFFFFFFFFFFFFFF")]
    [InlineData("0201 00 807F 0000000000200000")]
    public async Task Messages_have_a_longest_length(string frames) => Assert.Equal("refused 1009", await Read(frames, terms: null));

    [Fact]
    public async Task A_small_message_can_not_unfold_without_end()
    {
        var bomb = new MessageDeflater(Compressed).Deflate(new byte[WebSocketReader.LongestMessage + 1]);
        // The frame below states its length in two bytes, so the compressed data has to fit in
        // them. It is far below the limit, and only counting the inflated bytes can stop it.
        Assert.InRange(bomb.Length, 1, ushort.MaxValue);
        Assert.Equal("refused 1009", await Read($"C27E {bomb.Length:X4} {Convert.ToHexString(bomb.Span)}", Compressed));
    }

    [Fact]
    public async Task Memory_follows_what_arrives_and_not_what_is_announced()
    {
        var before = GC.GetTotalAllocatedBytes(precise: true);
        // The announced length is just allowed, but a single byte follows. Reserving the full 2
        // MiB at once would exceed the quarter, 524,288 bytes, that the next line permits.
        await Assert.ThrowsAsync<EndOfStreamException>(() => Read("827F 0000000000200000 00", terms: null));
        Assert.InRange(GC.GetTotalAllocatedBytes(precise: true) - before, 0, WebSocketReader.LongestMessage / 4);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_we_compress_can_be_read_again(bool clientForgets)
    {
        using var deflater = new MessageDeflater(new DeflateTerms(clientForgets));
        using var shared = new MessageInflater(WebSocketReader.LongestMessage);
        var message = new byte[1000];
        new Random(1).NextBytes(message);
        var lengths = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            var compressed = deflater.Deflate(message).ToArray();
            lengths.Add(compressed.Length);
            using var fresh = new MessageInflater(WebSocketReader.LongestMessage);
            // A deflater that forgets makes messages that a new inflater can read alone. One that
            // remembers may refer to earlier messages, so the same inflater has to see them in
            // order.
            Assert.Equal(message, (clientForgets ? fresh : shared).Inflate(compressed));
        }
        // Random bytes shrink only for who remembers them.
        Assert.Equal(clientForgets, lengths[2] > 900);
    }

    private static async Task<string> Read(string frames, DeflateTerms? terms)
    {
        var stream = new MemoryStream(Convert.FromHexString(frames.Replace(" ", "")));
        using var reader = new WebSocketReader(stream, terms);
        var messages = new List<string>();
        try
        {
            // This relies on the reader taking no more from the stream than the message needs;
            // reading ahead would end the loop with messages missing.
            while (stream.Position < stream.Length)
            {
                var (kind, data) = await reader.Read(default);
                messages.Add($"{kind} {string.Concat(data.Select(value => (char)value))}");
            }
        }
        catch (WebSocketProtocolException e)
        {
            // Messages read before the error are left out of the result. Other exceptions, such as
            // EndOfStreamException, pass through to the test.
            return $"refused {e.CloseCode}";
        }
        return string.Join(", ", messages);
    }
}
