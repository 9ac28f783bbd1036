/*
 * Runs a real Kestrel server inside the test process, with a talk function that plays the server's
 * side of the conversation. The constructor starts it and publishes Address, so a client can
 * connect as soon as the object exists. Echo and Listen are ready-made talks, and both rely on
 * ReadMessage to join fragments and to notice the farewell. Dispose ends talks that are still
 * running before it stops the server.
 */
using System.Net;
using System.Net.WebSockets;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;

namespace Externals.Sockets.Tests;

/// <summary>The framework's own WebSocket server on a free port of this machine; a test says what it does with each socket.</summary>
internal sealed class SocketServer : IDisposable
{
    private readonly WebApplication app;
    /// <summary>
    /// Completed by Dispose to release requests whose talk would otherwise go on waiting.
    /// </summary>
    private readonly TaskCompletionSource end = new();

    public SocketServer(Func<WebSocket, Task> talk, X509Certificate2? certificate = null, WebSocketAcceptContext? terms = null)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        // The slim builder leaves out HTTPS support, and UseHttps below needs it.
        builder.WebHost.UseKestrelHttpsConfiguration();
        builder.WebHost.ConfigureKestrel(options => options.Listen(IPAddress.Loopback, 0, listener =>
        {
            if (certificate is not null) listener.UseHttps(certificate);
        }));
        app = builder.Build();
        app.UseWebSockets();
        app.Run(async context =>
        {
            // This path declines the WebSocket, for tests of a refused handshake.
            if (context.Request.Path == "/closed")
            {
                context.Response.StatusCode = StatusCodes.Status403Forbidden;
                return;
            }
            using var socket = await context.WebSockets.AcceptWebSocketAsync(terms ?? new WebSocketAcceptContext());
            // The request ends with whichever comes first, and the socket is disposed with it.
            await Task.WhenAny(talk(socket), end.Task);
        });
        app.StartAsync().Wait();
        // Port 0 lets the system choose, so the real port is known only after the start.
        var address = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.Single();
        // The replacement suits both schemes: "http" becomes "ws", and "https" becomes "wss"
        // because its last letter stays.
        Address = address.Replace("http", "ws") + "/socket";
    }

    public string Address { get; }

    /// <summary>Sends every message back in three fragments.</summary>
    public static async Task Echo(WebSocket socket)
    {
        var buffer = new byte[4096];
        while (await ReadMessage(socket, buffer) is { } message)
        {
            // The division rounds down and the last fragment takes the rest: 5000 bytes go as
            // 1666, 1666 and 1668, and a single byte as 0, 0 and 1.
            var third = message.Length / 3;
            await socket.SendAsync(message[..third], WebSocketMessageType.Binary, endOfMessage: false, default);
            await socket.SendAsync(message[third..(2 * third)], WebSocketMessageType.Binary, endOfMessage: false, default);
            await socket.SendAsync(message[(2 * third)..], WebSocketMessageType.Binary, endOfMessage: true, default);
        }
        // ReadMessage returns null only after a close frame, so CloseStatus is set here. The
        // client gets its own code and reason back.
        await socket.CloseOutputAsync(socket.CloseStatus!.Value, socket.CloseStatusDescription, default);
    }

    /// <summary>Answers nothing but the farewell.</summary>
    public static async Task Listen(WebSocket socket)
    {
        while (await ReadMessage(socket, new byte[100]) is not null) { }
        await socket.CloseOutputAsync(socket.CloseStatus!.Value, socket.CloseStatusDescription, default);
    }

    public static async Task<byte[]?> ReadMessage(WebSocket socket, byte[] buffer)
    {
        var message = new MemoryStream();
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer, default);
            if (part.MessageType == WebSocketMessageType.Close) return null;
            // Copied out at once, because the next part overwrites the same buffer. A message may
            // therefore be longer than the buffer.
            message.Write(buffer, 0, part.Count);
            if (part.EndOfMessage) return message.ToArray();
        }
    }

    public void Dispose()
    {
        // Has to come before StopAsync, which waits for running requests.
        end.SetResult();
        app.StopAsync().Wait();
        ((IDisposable)app).Dispose();
    }
}
