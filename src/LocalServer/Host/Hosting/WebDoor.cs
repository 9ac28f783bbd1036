using System.Net;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace LocalServer;

/// <summary>One port, for sockets and HTTP alike. Whatever comes is handed to the loop.</summary>
internal sealed class WebDoor : IDisposable
{
    /// <summary>A peer that has vanished without a word is noticed within twice this.</summary>
    private static readonly TimeSpan Ping = TimeSpan.FromSeconds(15);

    private static readonly TimeSpan LastWords = TimeSpan.FromSeconds(2);

    /// <summary>Passwords are slow to check on purpose. So many at a time, and so many more that wait.</summary>
    private const int MostBeside = 2, MostWaitingBeside = 8;

    /// <summary>So many requests' contents are held at a time.</summary>
    private const int MostBodies = 64;

    private const double SlowestBytesPerSecond = 10_000;

    private readonly ServerLoop loop;
    private readonly Gatekeeper gate;
    private readonly string scheme, host;
    private readonly SemaphoreSlim beside = new(MostBeside), bodies = new(MostBodies);
    private readonly WebApplication app;
    private int besideCount;

    /// <exception cref="IOException">The port is taken.</exception>
    public WebDoor(ServerLoop loop, Gatekeeper gate, string host, IPEndPoint endPoint, X509Certificate2? certificate)
    {
        (this.loop, this.gate, this.host) = (loop, gate, host);
        scheme = certificate is null ? Uri.UriSchemeHttp : Uri.UriSchemeHttps;
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddSingleton<IHostLifetime, NoSignals>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = WebRoutes.MostBytes;
            kestrel.Limits.MinRequestBodyDataRate = new(SlowestBytesPerSecond, gracePeriod: TimeSpan.FromSeconds(10));
            kestrel.Listen(endPoint, listener =>
            {
                if (certificate is not null) listener.UseHttps(certificate);
            });
        });
        if (certificate is not null) builder.WebHost.UseKestrelHttpsConfiguration();
        app = builder.Build();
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
    }

    public int Port => new Uri(app.Urls.Single()).Port;

    public void Dispose()
    {
        app.StopAsync(LastWords).GetAwaiter().GetResult();
        ((IDisposable)app).Dispose();
    }

    /// <summary>A browser says whose page has made it ask. Only pages of this server may; the game is no page.</summary>
    private bool IsForeign(HttpRequest request) => request.Headers.Origin is { Count: > 0 } origin
        && !(Uri.TryCreate(origin.ToString(), UriKind.Absolute, out var page) && page.Scheme == scheme && page.Host == host && page.Port == Port);

    private async Task Serve(HttpContext context)
    {
        string place = Gatekeeper.PlaceOf(context.Connection.RemoteIpAddress);
        if (IsForeign(context.Request)) context.Response.StatusCode = StatusCodes.Status403Forbidden;
        else if (!await gate.LetIn(place)) context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
        else if (context.WebSockets.IsWebSocketRequest) await ServeSocket(context, place);
        else await ServeWeb(context, place);
    }

    private async Task ServeSocket(HttpContext context, string place)
    {
        string path = context.Request.Path.Value ?? "";
        if (!Server.HasSocketAt(path))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        if (loop.IsStuck)
        {
            context.Response.StatusCode = StatusCodes.Status507InsufficientStorage;
            return;
        }
        if (!gate.Sockets.TryEnter(place))
        {
            context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }
        try
        {
            using var socket = await context.WebSockets.AcceptWebSocketAsync();
            await new SocketWire(socket, gate, place).Serve(loop, path);
        }
        finally
        {
            gate.Sockets.Leave(place);
        }
    }

    private async Task ServeWeb(HttpContext context, string place)
    {
        if (HttpMethods.IsGet(context.Request.Method) || HttpMethods.IsHead(context.Request.Method))
        {
            await Answer(context, place, content: []);
            return;
        }
        // Whoever sends slowly, or nothing, would keep all others waiting.
        if (!gate.Bodies.TryEnter(place))
        {
            context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }
        try
        {
            await bodies.WaitAsync(context.RequestAborted);
            try
            {
                using var body = new MemoryStream();
                await context.Request.Body.CopyToAsync(body);
                await Answer(context, place, body.ToArray());
            }
            finally
            {
                bodies.Release();
            }
        }
        finally
        {
            gate.Bodies.Leave(place);
        }
    }

    private async Task Answer(HttpContext context, string place, byte[] content)
    {
        var (request, response) = (context.Request, context.Response);
        var (method, target) = (request.Method, request.Path.ToUriComponent() + request.QueryString.ToUriComponent());
        var answer = await gate.InTurn(() => loop.Do(server => server.Begin(method, target, content, place)));
        if (answer.Beside is { } work) answer = await DoBeside(work);

        (response.StatusCode, response.ContentType, response.ContentLength) = (answer.Status, answer.ContentType, answer.Body.Length);
        response.Headers.Location = answer.Location;
        // Some of what is served, players have uploaded.
        response.Headers.XContentTypeOptions = "nosniff";
        if (!HttpMethods.IsHead(method)) await response.Body.WriteAsync(answer.Body);
    }

    private async Task<WebAnswer> DoBeside(Func<Func<WebAnswer>> work)
    {
        try
        {
            if (Interlocked.Increment(ref besideCount) > MostBeside + MostWaitingBeside) return WebAnswer.Text("Too many ask at once.", 503);
            await beside.WaitAsync();
            try
            {
                var rest = await Task.Run(work);
                return await gate.InTurn(() => loop.Do(server => server.Finish(rest)));
            }
            finally
            {
                beside.Release();
            }
        }
        finally
        {
            Interlocked.Decrement(ref besideCount);
        }
    }

    /// <summary>Ctrl+C is the business of the program around the server.</summary>
    private sealed class NoSignals : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
