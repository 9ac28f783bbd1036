using System.Net.Sockets;

namespace Engine;

/// <summary>
/// Sends requests without ever holding up the frame. <see cref="ServerKeys"/> says which servers are trusted. Nothing is
/// cached, and no cookies are kept.
/// </summary>
public static class HttpFetcher
{
    /// <summary>Memory is set aside for a promised length up to here; beyond, only for what has come.</summary>
    private const int TrustedLength = 4_000_000;

    private static readonly HttpRequestOptionsKey<TimeSpan> ConnectTimeoutKey = new(nameof(HttpRequest.ConnectTimeout));

    private static readonly Lazy<HttpClient> Client = new(() => new HttpClient(new SocketsHttpHandler
    {
        ConnectCallback = Connect,
        MaxConnectionsPerServer = ConnectionsPerServer,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        UseCookies = false,
        // Sockets connect without a proxy, too, and a player's server is mostly in his own network.
        UseProxy = false,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    });

    /// <summary>At the same time; further requests wait. Set it before the first request.</summary>
    public static int ConnectionsPerServer { get; set; } = 10;

    /// <summary>Takes the place of the network, for tests that have none. Files are still read.</summary>
    public static Func<HttpRequest, Task<HttpResponse>>? Network { get; set; }

    /// <summary>
    /// Ends on some other thread: with the server's answer, whatever its status, or with an exception whose message tells
    /// why there is none.
    /// </summary>
    public static Task<HttpResponse> Send(HttpRequest request) =>
        Network is { } other && request.Address.StartsWith(Uri.UriSchemeHttp, StringComparison.Ordinal) ? other(request) : Fetch(request);

    private static Task<HttpResponse> Fetch(HttpRequest request) => Task.Run(async () =>
    {
        using var limit = new CancellationTokenSource(request.Timeout);
        try
        {
            if (!Uri.TryCreate(request.Address, UriKind.Absolute, out var address)) throw new IOException("This is no address.");
            return address.IsFile ? await ReadFile(request, address, limit.Token) : await Exchange(request, address, limit.Token);
        }
        catch (OperationCanceledException) when (limit.IsCancellationRequested)
        {
            throw new TimeoutException($"No complete answer came within {request.Timeout.TotalSeconds:0.#} s.");
        }
    });

    private static async Task<HttpResponse> Exchange(HttpRequest request, Uri address, CancellationToken limit)
    {
        using var message = new HttpRequestMessage(request.Method, address);
        message.Options.Set(ConnectTimeoutKey, request.ConnectTimeout);
        message.Headers.ConnectionClose = !request.KeepAlive;
        if (request.Body is not null) message.Content = new ByteArrayContent(request.Body);
        using var answer = await Client.Value.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, limit);
        await using var stream = await answer.Content.ReadAsStreamAsync(limit);
        long announced = request.Method == HttpMethod.Head ? 0 : answer.Content.Headers.ContentLength ?? 0;
        var body = await ReadAll(stream, announced, request.MaxBytes, limit);
        return new HttpResponse((int)answer.StatusCode, body, answer.RequestMessage?.RequestUri ?? address);
    }

    private static async Task<HttpResponse> ReadFile(HttpRequest request, Uri address, CancellationToken limit)
    {
        // A share on another machine would get the player's name and more.
        if (address.IsUnc || request.Method != HttpMethod.Get) throw new IOException("Only files of this machine can be read.");
        await using var stream = File.OpenRead(address.LocalPath);
        return new HttpResponse(200, await ReadAll(stream, stream.Length, request.MaxBytes, limit), address);
    }

    /// <param name="announced">The length that was promised, or 0; what really comes counts.</param>
    private static async Task<byte[]> ReadAll(Stream stream, long announced, int most, CancellationToken limit)
    {
        if (announced > most) throw TooLong(most);
        using var all = new MemoryStream((int)Math.Min(announced, TrustedLength));
        var buffer = new byte[81920];
        for (int count; (count = await stream.ReadAsync(buffer, limit)) > 0;)
        {
            if (all.Length + count > most) throw TooLong(most);
            all.Write(buffer, 0, count);
        }
        return all.Length == all.Capacity ? all.GetBuffer() : all.ToArray();
    }

    private static IOException TooLong(int most) => new($"The answer is longer than {most} bytes.");

    private static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken cancelled)
    {
        context.InitialRequestMessage.Options.TryGetValue(ConnectTimeoutKey, out var timeout);
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancelled);
        limit.CancelAfter(timeout);
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, limit.Token);
            var stream = new NetworkStream(socket, ownsSocket: true);
            if (context.InitialRequestMessage.RequestUri!.Scheme != Uri.UriSchemeHttps) return stream;
            return await ServerKeys.Encrypt(stream, context.DnsEndPoint.Host, context.DnsEndPoint.Port, limit.Token);
        }
        catch (Exception exception)
        {
            socket.Dispose();
            if (exception is OperationCanceledException && !cancelled.IsCancellationRequested)
                throw new TimeoutException($"{context.DnsEndPoint.Host} was not reached within {timeout.TotalSeconds:0.#} s.");
            throw;
        }
    }
}
