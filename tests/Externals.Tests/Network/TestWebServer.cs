/*
 * Serves the published pages through an HttpListener on a free local port. The constructor starts
 * Serve, which accepts requests until the listener closes and passes each to Answer without
 * waiting for it. Tests fill Pages and read the noted requests, which the gate guards because
 * answers run beside the test.
 */
using System.Net;
using System.Net.Sockets;

namespace Externals.Tests;

/// <summary>A web server on this machine. It answers with what was published, and notes each request.</summary>
internal sealed class TestWebServer : IDisposable
{
    private readonly HttpListener listener = new();
    private readonly Lock gate = new();
    private readonly List<string> requests = [];
    /// <summary>
    /// Null while requests needn't wait. Volatile, as the test sets it and the answering code may
    /// read it on another thread.
    /// </summary>
    private volatile TaskCompletionSource? hold;

    public TestWebServer()
    {
        // Port 0 lets the system choose a free port, as the listener's prefix needs a definite
        // number. The probe must be closed before the listener can take that port.
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}";
        }
        listener.Prefixes.Add(Address + "/");
        listener.Start();
        _ = Serve();
    }

    public string Address { get; }

    /// <summary>By path; anything else is not found.</summary>
    public Dictionary<string, byte[]> Pages { get; } = [];

    /// <summary>Path and query of what was asked for since the last look.</summary>
    public string[] TakeRequests()
    {
        lock (gate)
        {
            string[] taken = [.. requests];
            requests.Clear();
            return taken;
        }
    }

    public int RequestCount
    {
        get
        {
            lock (gate) return requests.Count;
        }
    }

    /// <summary>Lets all requests wait until released.</summary>
    public void Hold() => hold = new TaskCompletionSource();

    public void Release() => hold?.TrySetResult();

    public void Dispose()
    {
        // Requests still on hold would otherwise wait forever for their release.
        Release();
        listener.Close();
    }

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            HttpListenerContext context;
            try
            {
                context = await listener.GetContextAsync();
            }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
            {
                // Closing the listener ends the pending wait with one of these exceptions, which
                // is the normal way out.
                return;
            }
            _ = Answer(context);
        }
    }

    private async Task Answer(HttpListenerContext context)
    {
        // Noted before any waiting, so a test can see a request that is still on hold.
        lock (gate) requests.Add(context.Request.RawUrl!);
        if (hold is { } held) await held.Task;
        byte[]? page = Pages.GetValueOrDefault(context.Request.Url!.AbsolutePath);
        context.Response.StatusCode = page == null ? 404 : 200;
        context.Response.Close(page ?? [], willBlock: false);
    }
}
