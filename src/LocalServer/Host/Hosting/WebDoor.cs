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

    private readonly ServerLoop loop;
    private readonly WebApplication app;

    /// <exception cref="IOException">The port is taken.</exception>
    public WebDoor(ServerLoop loop, IPEndPoint endPoint, X509Certificate2? certificate)
    {
        this.loop = loop;
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddSingleton<IHostLifetime, NoSignals>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = WebRoutes.MostBytes;
            kestrel.Listen(endPoint, listener =>
            {
                if (certificate is not null) listener.UseHttps(certificate);
            });
        });
        if (certificate is not null) builder.WebHost.UseKestrelHttpsConfiguration();
        app = builder.Build();
        app.UseWebSockets(new WebSocketOptions { KeepAliveInterval = Ping, KeepAliveTimeout = Ping });
        app.Run(context => context.WebSockets.IsWebSocketRequest ? ServeSocket(context) : ServeWeb(context));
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

    private async Task ServeSocket(HttpContext context)
    {
        string path = context.Request.Path.Value ?? "";
        if (!Server.HasSocketAt(path))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        await new SocketWire(socket).Serve(loop, path);
    }

    private async Task ServeWeb(HttpContext context)
    {
        var (request, response) = (context.Request, context.Response);
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        var (method, target, content) =
            (request.Method, request.Path.ToUriComponent() + request.QueryString.ToUriComponent(), body.ToArray());
        var answer = await loop.Do(server => server.Answer(method, target, content));

        (response.StatusCode, response.ContentType, response.ContentLength) = (answer.Status, answer.ContentType, answer.Body.Length);
        response.Headers.Location = answer.Location;
        // Some of what is served, players have uploaded.
        response.Headers.XContentTypeOptions = "nosniff";
        if (!HttpMethods.IsHead(method)) await response.Body.WriteAsync(answer.Body);
    }

    /// <summary>Ctrl+C is the business of the program around the server.</summary>
    private sealed class NoSignals : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
