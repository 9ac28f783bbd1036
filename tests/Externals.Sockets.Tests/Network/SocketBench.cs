/*
 * Lets a test talk to a WebSocketClient as if it were single-threaded. The client posts its
 * callbacks to a queue, and RunUntil takes them out and runs them on the calling thread until the
 * awaited entry is there. Heard and Messages are plain lists and need no lock as long as they
 * change only in this way.
 */
using System.Collections.Concurrent;
using System.Security.Cryptography.X509Certificates;
using Zuvo.NetworkRpc;

namespace Externals.Sockets.Tests;

/// <summary>A client whose callbacks run on the test's thread, and only while the test waits for something.</summary>
internal sealed class SocketBench
{
    private readonly BlockingCollection<Action> calls = [];

    public SocketBench(string address, X509ChainPolicy? trust = null, double timeout = 60, double? timeoutOfRequest = null)
    {
        Client = new WebSocketClient(new Uri(address), calls.Add)
        {
            ConnectTimeout = TimeSpan.FromSeconds(timeout),
            RequestTimeout = TimeSpan.FromSeconds(timeoutOfRequest ?? timeout),
            CertificatePolicy = trust,
            OnOpen = () => Heard.Add("open"),
            OnClosed = (code, reason) => Heard.Add($"closed {code} {reason}"),
            OnError = reason => Heard.Add("error " + reason),
            OnBinary = Messages.Add,
            OnPong = () => Heard.Add("pong"),
        };
        // Opened last, so that the handlers are in place before anything can happen.
        Client.Open();
    }

    public WebSocketClient Client { get; }

    public List<string> Heard { get; } = [];

    public List<byte[]> Messages { get; } = [];

    /// <summary>Waits for the next callback that isn't a message.</summary>
    public string Listen()
    {
        // The count is taken before waiting, so entries that were heard during an earlier
        // NextMessage are not returned here; they stay in Heard.
        var count = Heard.Count;
        RunUntil(() => Heard.Count > count);
        return Heard[count];
    }

    public byte[] NextMessage()
    {
        var count = Messages.Count;
        RunUntil(() => Messages.Count > count);
        return Messages[count];
    }

    private void RunUntil(Func<bool> isDone)
    {
        while (!isDone())
        {
            // The minute applies to a single callback, not to the whole wait, and starts anew
            // after each one.
            if (!calls.TryTake(out var call, TimeSpan.FromMinutes(1)))
                throw new TimeoutException("Nothing came. Heard: " + string.Join(", ", Heard));
            call();
        }
    }
}
