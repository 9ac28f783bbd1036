using System.Diagnostics;
using System.IO.Pipelines;
using System.Net;
using System.Net.Http.Headers;
using System.Net.Security;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Connections.Features;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace LocalServer;

/// <summary>One port, for sockets and HTTP alike. Whatever comes is handed to the loop.</summary>
internal sealed partial class WebDoor : IDisposable
{
    /// <summary>A peer that has vanished without a word, with a pulled cable say, is noticed within twice this.</summary>
    private static readonly TimeSpan Ping = TimeSpan.FromSeconds(5);

    private static readonly TimeSpan LongestSilence = TimeSpan.FromMinutes(1), LongestHeaders = TimeSpan.FromSeconds(10);

    /// <summary>Of who takes nothing of what was sent. Even when his connection has ended, the kernel would keep it for minutes.</summary>
    private static readonly TimeSpan LongestDeafness = TimeSpan.FromSeconds(30);

    private static readonly TimeSpan LastWords = TimeSpan.FromSeconds(2);

    /// <summary>Of one place. Passwords are slow to check on purpose.</summary>
    private const int MostWaitingBeside = 8;

    /// <summary>At a time. With fewer, a player would wait long while strangers from many places try theirs.</summary>
    private static readonly int MostBeside = Math.Max(2, Environment.ProcessorCount / 2);

    /// <summary>After each handshake the processor is for others, so many times as long as that took. It takes longer where others are busy.</summary>
    private const int RestAfterSignature = 3;

    private static readonly TimeSpan LongestRest = TimeSpan.FromMilliseconds(20);

    /// <summary>In bytes. With a single one of his words it can be 325 long: the rest is padding, of which he chooses how much.</summary>
    internal const int ShortRecord = 512;

    private static readonly TimeSpan BetweenTidying = TimeSpan.FromSeconds(5);

    /// <summary>Together they leave some 70 MB.</summary>
    private const int ManyGone = 500;

    /// <summary>About as long each answer is, even if it only refuses.</summary>
    private const int HeadOfAnswer = 200;

    /// <summary>So much of a body comes before room is made for the rest.</summary>
    private const int BeginningBytes = 16 * 1024;

    /// <summary>For each connection so many are kept, and thousands may send what nobody reads.</summary>
    private const int MostBytesUnread = 16 * 1024;

    /// <summary>
    /// The server takes nothing more from the kernel until it has looked at what it took before. So what comes byte by byte gathers there, at no cost,
    /// while <see cref="PaidFrames"/> wait.
    /// </summary>
    private const int MostBytesUnheeded = 1;

    /// <summary>
    /// Answers are sent piece by piece. Of one who reads slowly there is one here, one that the kernel can't send yet, and about one on its way.
    /// </summary>
    private const int PieceBytes = 64 * 1024, MostBytesOfAnswer = 3 * PieceBytes;

    /// <summary>Whoever sends or reads more slowly is sent away.</summary>
    private static readonly MinDataRate Slowest = new(bytesPerSecond: 10_000, gracePeriod: TimeSpan.FromSeconds(10));

    private readonly ServerLoop loop;
    private readonly string scheme, host;
    private readonly Crowd crowd;
    private readonly Gate gate;
    private readonly Purses purses;
    private readonly SlowWork beside = new(MostBeside);
    private readonly Threshold signing;
    private readonly PartitionedRateLimiter<string> besideOfPlace = PartitionedRateLimiter.Create<string, string>(
        place => RateLimitPartition.GetConcurrencyLimiter(place, _ => new() { PermitLimit = 1, QueueLimit = MostWaitingBeside }));
    private readonly WebApplication app;
    private readonly Timer? tidying;
    private readonly ServerLog log;
    private int gone;
    private string? certificate;
    private volatile SslServerAuthenticationOptions encryption = new();

    /// <param name="certificateFile">Null for no encryption.</param>
    /// <exception cref="IOException">The port is taken.</exception>
    public WebDoor(ServerLoop loop, ServerOptions options, string host, IPEndPoint endPoint, string? certificateFile)
    {
        log = options.Log;
        if (certificateFile is not null) encryption = EncryptionWith(certificate = File.ReadAllText(certificateFile));
        (this.loop, this.host, purses, crowd) = (loop, host, new Purses(options), Crowd.For(options));
        signing = new Threshold(MostBeside, purses.PayHello);
        gate = new Gate(crowd, Listen, new() { MaxReadBufferSize = MostBytesUnheeded });
        scheme = certificateFile is null ? Uri.UriSchemeHttp : Uri.UriSchemeHttps;
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddSingleton<IHostLifetime, NoSignals>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = WebRoutes.MostBytes;
            (kestrel.Limits.MaxRequestBufferSize, kestrel.Limits.MaxRequestHeadersTotalSize) = (MostBytesUnread, MostBytesUnread);
            kestrel.Limits.MaxResponseBufferSize = MostBytesUnread;
            (kestrel.Limits.MinRequestBodyDataRate, kestrel.Limits.MinResponseDataRate) = (Slowest, Slowest);
            (kestrel.Limits.KeepAliveTimeout, kestrel.Limits.RequestHeadersTimeout) = (LongestSilence, LongestHeaders);
            kestrel.Listen(endPoint, listener =>
            {
                listener.Protocols = HttpProtocols.Http1;
                listener.Use(next => connection => Welcome(connection, next));
                if (certificateFile is null) return;
                listener.Use(next => async connection =>
                {
                    if (await HasBegun(connection)) await next(connection);
                });
                listener.Use(next => connection =>
                {
                    var (guest, line) = (connection.Features.Get<Crowd.Guest>()!, connection.Transport);
                    var records = new PaidFrames(line.Input.AsStream(), PaidFrames.LengthOfRecord, count => purses.Pay(guest, (Price)count))
                    {
                        FreeFrom = ShortRecord,
                    };
                    connection.Transport = new Line(PipeReader.Create(records, new(useZeroByteReads: true)), line.Output);
                    return next(connection);
                });
                listener.UseHttps(new TlsHandshakeCallbackOptions { OnConnection = BeforeSigning });
                listener.Use(next => connection =>
                {
                    connection.Features.Get<Crowd.Guest>()!.HasAgreed = true;
                    return next(connection);
                });
            });
        });
        if (certificateFile is not null) builder.WebHost.UseKestrelHttpsConfiguration();
        builder.Services.AddSingleton<IConnectionListenerFactory>(gate);
        app = builder.Build();
        app.Use((context, next) =>
        {
            var guest = context.Features.Get<Crowd.Guest>()!;
            if (context.Features.Get<IHttpUpgradeFeature>() is { } upgrade)
                context.Features.Set<IHttpUpgradeFeature>(new PaidFrames.Upgrade(
                    upgrade, frames => purses.Pay(guest, (Price)frames), bytes => purses.Tell(guest, bytes)));
            return next();
        });
        app.UseWebSockets(new WebSocketOptions { KeepAliveInterval = Ping, KeepAliveTimeout = Ping });
        app.Run(Serve);
        try
        {
            app.Start();
        }
        catch
        {
            ((IDisposable)app).Dispose();
            throw;
        }
        if (certificateFile is null) return;
        tidying = new Timer(
            _ =>
            {
                TidyUp();
                Renew(certificateFile);
            },
            null, BetweenTidying, BetweenTidying);
    }

    public int Port => new Uri(app.Urls.Single()).Port;

    public void Dispose()
    {
        tidying?.Dispose();
        app.StopAsync(LastWords).GetAwaiter().GetResult();
        ((IDisposable)app).Dispose();
        besideOfPlace.Dispose();
        purses.Dispose();
    }

    /// <summary>
    /// Its connections inherit what is set here. By itself the kernel takes megabytes for each that reads slowly, and for each that sends what the
    /// server doesn't read yet. Of what is sent this bounds only what can't leave yet, so a fast line stays fast, however long it is. And who says
    /// nothing isn't handed over for a second: thousands may come and go without a word, and everybody else would stand in line behind them.
    /// </summary>
    private static Socket Listen(EndPoint endPoint)
    {
        const int tcp = 6, silence = 9, userTimeout = 18, mostUnsent = 25;
        var socket = SocketTransportOptions.CreateDefaultBoundListenSocket(endPoint);
        socket.ReceiveBufferSize = PieceBytes;
        if (!OperatingSystem.IsLinux()) return socket;
        try
        {
            socket.SetRawSocketOption(tcp, mostUnsent, BitConverter.GetBytes(PieceBytes));
            socket.SetRawSocketOption(tcp, userTimeout, BitConverter.GetBytes((int)LongestDeafness.TotalMilliseconds));
            socket.SetRawSocketOption(tcp, silence, BitConverter.GetBytes(1));
        }
        catch (SocketException)
        {
            // Some systems only look like Linux.
        }
        return socket;
    }

    /// <summary>A browser says whose page has made it ask. Only pages of this server may; the game is no page.</summary>
    private bool IsForeign(HttpRequest request) => request.Headers.Origin is { Count: > 0 } origin
        && !(Uri.TryCreate(origin.ToString(), UriKind.Absolute, out var page) && page.Scheme == scheme && page.Host == host && page.Port == Port);

    /// <summary>Before anything is read of it, so that who says nothing counts as well.</summary>
    private async Task Welcome(ConnectionContext connection, ConnectionDelegate next)
    {
        string place = Crowd.PlaceOf((connection.RemoteEndPoint as IPEndPoint)?.Address);
        gate.NoteArrival();
        using var guest = crowd.Enter(place, () => connection.Abort());
        connection.Features.Set(guest);
        using var end = connection.ConnectionClosed.Register(guest.HangUp);
        await next(connection);
        // He counts until the last answer has left: he may have asked for many, each on a line of its own, and read none.
        await connection.DisposeAsync();
        if (guest.IsGreeted) Interlocked.Increment(ref gone);
    }

    private static SslServerAuthenticationOptions EncryptionWith(string certificate)
    {
        // Behind the server's own stand those of the authority, without which many can't tell that they trust it.
        X509Certificate2Collection all = [];
        all.ImportFromPem(certificate);
        return new()
        {
            ServerCertificateContext = SslStreamCertificateContext.Create(X509Certificate2.CreateFromPem(certificate, certificate), all),
            // With 1.3 whoever comes chooses how the key is agreed, also by numbers so large that each costs a tenth of a second.
            EnabledSslProtocols = SslProtocols.Tls12,
        };
    }

    /// <summary>It holds for some weeks, and is then written anew. Nobody could come in any more until the server's next start.</summary>
    private void Renew(string certificateFile)
    {
        string? found = null;
        try
        {
            found = File.ReadAllText(certificateFile);
            if (found != certificate) encryption = EncryptionWith(found);
        }
        catch (Exception e)
        {
            // It may be half written. Each is tried and told of once.
            if (found != certificate) log.Fault($"The new certificate can't be used, and the former stays: {e.Message}");
        }
        certificate = found;
    }

    /// <summary>
    /// After a crowd. What encryption takes for each line is partly the C library's, which keeps it in many places; with the next crowds that would
    /// become gigabytes. Linux can be asked for it, place by place, so nobody waits long.
    /// </summary>
    private void TidyUp()
    {
        int many = Volatile.Read(ref gone);
        if (many < ManyGone) return;
        // Again soon, a few times: not all is free at once.
        Interlocked.Add(ref gone, -many / 2);
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            GiveBack(0);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library, with ways of its own.
        }
    }

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int GiveBack(nuint allBut);

    /// <summary>
    /// False for who goes, says nothing for too long, or begins with anything but a short hello. Thousands may do so in a second. Had each its
    /// encryption by then, all would wait while that is cleared away.
    /// </summary>
    private static async Task<bool> HasBegun(ConnectionContext connection)
    {
        using var patience = new CancellationTokenSource(LongestHeaders);
        try
        {
            var first = await connection.Transport.Input.ReadAtLeastAsync(PaidFrames.HeadOfHello, patience.Token);
            bool isShort = PaidFrames.IsShortHello(first.Buffer);
            connection.Transport.Input.AdvanceTo(first.Buffer.Start);
            return isShort;
        }
        catch (Exception e) when (e is IOException or OperationCanceledException)
        {
            return false;
        }
    }

    /// <summary>A hello costs whoever says it nothing, and the server a signature.</summary>
    private async ValueTask<SslServerAuthenticationOptions> BeforeSigning(TlsHandshakeCallbackContext hello)
    {
        var guest = hello.Connection.Features.Get<Crowd.Guest>()!;
        await signing.Begin(guest.Place, guest.Gone);
        var turn = new TaskCompletionSource();
        _ = Answer();
        await turn.Task;
        return encryption;

        async Task Answer()
        {
            // By then the handshake waits for its turn, and so goes on within the next call, until it needs the other side.
            await Task.Delay(1);
            long began = Stopwatch.GetTimestamp();
            guest.IsGreeted = true;
            turn.SetResult();
            var rest = RestAfterSignature * Stopwatch.GetElapsedTime(began);
            await Task.Delay(rest < LongestRest ? rest : LongestRest);
            await signing.End();
        }
    }

    private async Task Serve(HttpContext context)
    {
        var guest = context.Features.Get<Crowd.Guest>()!;
        bool isNew = !guest.HasSpoken;
        guest.Speak();
        if (guest.Expected is null && AuthenticationHeaderValue.TryParse(context.Request.Headers.Authorization, out var name))
            guest.Expected = await loop.Do(guest.Place, Standing.Stranger, server => server.FindExpected(name.Parameter ?? ""));
        if (isNew && guest.Expected is var (account, isRegular)) signing.Know(guest.Place, account, isRegular);
        // Who is expected waits for nobody who isn't.
        await purses.Tell(guest, HeadOfAnswer);
        if (IsForeign(context.Request)) Refuse(StatusCodes.Status403Forbidden);
        else if ((isNew && !await purses.Enter(guest))
            || !await purses.Pay(
                guest, HttpMethods.IsGet(context.Request.Method) ? Price.Usual : Price.Word, isForPage: !context.WebSockets.IsWebSocketRequest))
            Refuse(StatusCodes.Status429TooManyRequests);
        else if (!context.WebSockets.IsWebSocketRequest) await ServeWeb(context, guest);
        else if (!Server.HasSocketAt(context.Request.Path.Value ?? "")) context.Response.StatusCode = StatusCodes.Status404NotFound;
        else if (loop.IsStuck) context.Response.StatusCode = StatusCodes.Status507InsufficientStorage;
        else
        {
            using var socket = await context.WebSockets.AcceptWebSocketAsync();
            await new SocketWire(socket, purses, guest).Serve(loop, context.Request.Path.Value!);
        }

        // Nothing was paid, so he has to go, or he would ask again and again.
        void Refuse(int status) => (context.Response.StatusCode, context.Response.Headers.Connection) = (status, "close");
    }

    private async Task ServeWeb(HttpContext context, Crowd.Guest guest)
    {
        var (request, response) = (context.Request, context.Response);
        var (method, target) = (request.Method, request.Path.ToUriComponent() + request.QueryString.ToUriComponent());
        byte[] content = [];
        var answer = await Expect(method, target, request, guest);
        if (answer.Status == StatusCodes.Status100Continue)
        {
            content = await Read(request, guest, isKnown: answer.Asker is not null);
            answer = await loop.Do(guest.Place, Standing.Stranger, server => server.Begin(method, target, content, guest.Place));
            if (answer.Beside is { } work) answer = await DoBeside(work, guest);
        }
        // Or all that he announced would have to be read before his next request.
        else response.Headers.Connection = "close";
        int held = answer.Held.Length;
        guest.Hold(held - content.Length);
        if (!await purses.Pay(guest, default, content.Length, isForPage: true)) answer = WebAnswer.Text("This is too much.", 429);

        (response.StatusCode, response.ContentType, response.ContentLength) = (answer.Status, answer.ContentType, answer.Length);
        response.Headers.Location = answer.Location;
        // Some of what is served, players have uploaded.
        response.Headers.XContentTypeOptions = "nosniff";
        if (!HttpMethods.IsHead(method)) await Send(answer, context, guest);
        guest.Hold(-held);
    }

    /// <summary>Until he has read it, or is gone: then it is held no longer than his connection.</summary>
    private async Task Send(WebAnswer answer, HttpContext context, Crowd.Guest guest)
    {
        // Hundreds may wait for their turn. Who was sent away for what nobody holds yet would come anew, and throng the door.
        if (answer.Length > 0 && !await purses.MaySend(guest, (int)answer.Length)) return;
        var (body, unread) = (context.Response.BodyWriter, (int)Math.Min(answer.Length, MostBytesOfAnswer));
        guest.Hold(unread);
        long? readBefore = CountRead(context);
        bool hasGone = false;
        for (long sent = 0; sent < answer.Length && !hasGone;)
        {
            int count = answer.Read(sent, body.GetSpan(PieceBytes));
            if (count == 0) throw new EndOfStreamException("A file has become shorter.");
            body.Advance(count);
            sent += count;
            hasGone = (await body.FlushAsync()).IsCompleted;
        }
        // Soon, for his next request waits on this line, and then ever more seldom.
        for (int pause = 1; !hasGone && CountRead(context) - readBefore < answer.Length; pause = Math.Min(2 * pause, 100))
        {
            await Task.Delay(pause);
            hasGone = guest.Gone.IsCancellationRequested;
        }
        if (!hasGone) guest.Hold(-unread);
    }

    /// <summary>
    /// So many bytes have reached him on this line, or null if it has ended: nobody else notices that while he has said what isn't read yet. Only
    /// Linux says so; elsewhere everybody is believed to read at once.
    /// </summary>
    private static long? CountRead(HttpContext context)
    {
        const int tcp = 6, info = 11, acknowledged = 120, closed = 7;
        if (!OperatingSystem.IsLinux() || context.Features.Get<IConnectionSocketFeature>() is not { } connection) return null;
        Span<byte> about = stackalloc byte[acknowledged + sizeof(long)];
        try
        {
            return connection.Socket.GetRawSocketOption(tcp, info, about) == about.Length && about[0] != closed ? BitConverter.ToInt64(about[acknowledged..]) : null;
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // It has ended, or the system only looks like Linux.
            return null;
        }
    }

    /// <summary>Room for much is only for who may send it, or strangers would take it from everybody by announcing what never comes.</summary>
    private async Task<WebAnswer> Expect(string method, string target, HttpRequest request, Crowd.Guest guest) =>
        request.ContentLength is { } length and > WebRoutes.ShortBytes
            ? await loop.Do(guest.Place, Standing.Stranger, server => server.Expect(method, target, length, guest.Place))
            : WebAnswer.Continue;

    private static async Task<byte[]> Read(HttpRequest request, Crowd.Guest guest, bool isKnown)
    {
        if (isKnown || !(request.ContentLength > BeginningBytes)) return await Read(request, guest);
        await guest.LongBodies.Begin(guest.Trace, guest.Gone);
        try
        {
            return await Read(request, guest);
        }
        finally
        {
            guest.LongBodies.End();
        }
    }

    /// <summary>
    /// Memory is taken, and counts, as it fills: who announces much and sends little of it takes no room from those who send, and leaves nothing to be
    /// cleared away.
    /// </summary>
    private static async Task<byte[]> Read(HttpRequest request, Crowd.Guest guest)
    {
        long most = request.ContentLength ?? (request.Headers.TransferEncoding.Count > 0 ? WebRoutes.ShortBytes : 0);
        if (most > WebRoutes.MostBytes) throw TooLong();
        byte[] content = new byte[Math.Min(most, BeginningBytes)];
        int count = await Fill(0);
        if (count == content.Length && count > 0 && request.ContentLength is null) throw TooLong();
        guest.Hold(count);
        while (count < most && count == content.Length)
        {
            Array.Resize(ref content, (int)Math.Min(most, 2L * content.Length));
            guest.Hold(content.Length - count);
            count = await Fill(count);
            guest.Hold(count - content.Length);
        }
        return count == content.Length ? content : content[..count];

        async Task<int> Fill(int from) =>
            from + await request.Body.ReadAtLeastAsync(content.AsMemory(from), content.Length - from, throwOnEndOfStream: false);

        static Microsoft.AspNetCore.Http.BadHttpRequestException TooLong() =>
            new("The request is too long.", StatusCodes.Status413PayloadTooLarge);
    }

    /// <summary>One after the other for each place.</summary>
    private async Task<WebAnswer> DoBeside(Func<Func<WebAnswer>> work, Crowd.Guest guest)
    {
        using var turn = await besideOfPlace.AcquireAsync(guest.Place, cancellationToken: guest.Gone);
        if (!turn.IsAcquired) return WebAnswer.Text("Too many ask at once.", 503);
        var rest = await beside.Do(guest.Place, work, guest.Gone);
        return await loop.Do(guest.Place, Standing.Stranger, server => server.Finish(rest, guest.Place));
    }

    private sealed record Line(PipeReader Input, PipeWriter Output) : IDuplexPipe;

    /// <summary>Ctrl+C is the business of the program around the server.</summary>
    private sealed class NoSignals : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
