/*
 * Sends one upgrade request with a fresh random key, reads the answer's lines and checks them
 * against that key and the offered extension. Shake takes these steps in order and leaves the
 * stream right behind the empty line, where the first frame begins. An answer that doesn't fit
 * ends in a WebSocketProtocolException, while a connection that ends early fails in the read
 * itself.
 */
using System.Security.Cryptography;
using System.Text;

namespace Zuvo.NetworkRpc;

/// <summary>The HTTP exchange that turns a connection into a WebSocket (RFC 6455, section 4).</summary>
internal static class WebSocketHandshake
{
    /// <summary>
    /// Fixed by RFC 6455 for all clients and servers; with another value, AcceptFor would match no
    /// server's answer.
    /// </summary>
    private const string AcceptSuffix = "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
    /// <summary>
    /// In bytes, line ends included: an answer without an empty line is given up after 16,384.
    /// </summary>
    private const int LongestAnswer = 16 * 1024;

    /// <summary>Answers how messages are to be compressed, or null when the server declined that.</summary>
    public static async Task<DeflateTerms?> Shake(Stream stream, Uri uri, CancellationToken cancellation)
    {
        var key = Convert.ToBase64String(RandomNumberGenerator.GetBytes(16));
        await stream.WriteAsync(Encoding.ASCII.GetBytes(Request(uri, key)), cancellation);
        // The stream is buffered: without the flush, the request could stay here while both sides
        // wait.
        await stream.FlushAsync(cancellation);
        return Check(await ReadAnswer(stream, cancellation), key);
    }

    /// <summary>
    /// Authority names the port only where it differs from the scheme's default. The double line
    /// end closes the request.
    /// </summary>
    private static string Request(Uri uri, string key) =>
        $"GET {uri.PathAndQuery} HTTP/1.1\r\n" +
        $"Host: {uri.Authority}\r\n" +
        "Upgrade: websocket\r\n" +
        "Connection: Upgrade\r\n" +
        $"Sec-WebSocket-Key: {key}\r\n" +
        "Sec-WebSocket-Version: 13\r\n" +
        $"Sec-WebSocket-Extensions: {DeflateTerms.Offer}\r\n\r\n";

    /// <summary>The lines up to the first empty one.</summary>
    private static async Task<List<string>> ReadAnswer(Stream stream, CancellationToken cancellation)
    {
        var lines = new List<string>();
        var line = new StringBuilder();
        var next = new byte[1];
        // Byte by byte, because the first message may follow at once; the stream is buffered.
        for (var length = 0; length < LongestAnswer; length++)
        {
            await stream.ReadExactlyAsync(next, cancellation);
            if (next[0] != '\n')
            {
                line.Append((char)next[0]);
                continue;
            }
            // Lines normally end with \r\n, but a bare \n is accepted as well.
            var text = line.ToString().TrimEnd('\r');
            if (text == "") return lines;
            lines.Add(text);
            line.Clear();
        }
        throw new WebSocketProtocolException("The server's answer to the handshake has no end.");
    }

    private static DeflateTerms? Check(List<string> answer, string key)
    {
        if (answer is not [var statusLine, .. var headerLines] || statusLine.Split(' ') is not ["HTTP/1.0" or "HTTP/1.1", var status, ..])
            throw new WebSocketProtocolException("The server's answer to the handshake is no HTTP.");
        if (status != "101") throw new WebSocketProtocolException($"The server refused the WebSocket with status {status}.");

        // A lookup keeps repeated headers and gives an empty sequence for a missing one, so the
        // checks below need no test for presence. Names are compared without regard to case.
        var headers = headerLines
            .Select(line => line.Split(':', 2, StringSplitOptions.TrimEntries))
            .ToLookup(parts => parts[0], parts => parts.ElementAtOrDefault(1) ?? "", StringComparer.OrdinalIgnoreCase);
        if (!Says("Upgrade", "websocket") || !Says("Connection", "Upgrade"))
            throw new WebSocketProtocolException("The server didn't switch to the WebSocket protocol.");
        // Demands exactly one such header: none or two fail like a wrong value.
        if (!headers["Sec-WebSocket-Accept"].SequenceEqual([AcceptFor(key)]))
            throw new WebSocketProtocolException("The server's answer belongs to another handshake.");
        if (headers.Contains("Sec-WebSocket-Protocol"))
            throw new WebSocketProtocolException("The server chose a sub-protocol that nobody offered.");
        return DeflateTerms.Parse(string.Join(',', headers["Sec-WebSocket-Extensions"]));

        // A header may list several tokens: "Connection: keep-alive, Upgrade" says "upgrade" too.
        bool Says(string header, string token) => headers[header]
            .SelectMany(value => value.Split(',', StringSplitOptions.TrimEntries))
            .Contains(token, StringComparer.OrdinalIgnoreCase);
    }

    private static string AcceptFor(string key) => Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + AcceptSuffix)));
}
