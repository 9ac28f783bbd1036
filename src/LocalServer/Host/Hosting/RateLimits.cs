using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;

namespace LocalServer;

/// <summary>How many connections an address may hold, and how fast messages are taken from each client.</summary>
internal sealed class RateLimits : IDisposable
{
    private readonly PartitionedRateLimiter<string> connections;
    private readonly PartitionedRateLimiter<(Limit Limit, string Client)> messages;

    /// <param name="sharesAddress">All clients come from the same address: that of a proxy.</param>
    public RateLimits(bool sharesAddress)
    {
        int most = Math.Min(Limits.Connections, OpenFilesAllowed() / 2);
        int ofAddress = sharesAddress ? most : Math.Min(Limits.ConnectionsOfAddress, most);
        connections = PartitionedRateLimiter.CreateChained(
            PartitionedRateLimiter.Create<string, string>(address => RateLimitPartition.GetConcurrencyLimiter(address, _ => new() { PermitLimit = ofAddress })),
            PartitionedRateLimiter.Create<string, string>(_ => RateLimitPartition.GetConcurrencyLimiter("", _ => new() { PermitLimit = most })));
        messages = PartitionedRateLimiter.Create(((Limit Limit, string Client) key) => RateLimitPartition.GetTokenBucketLimiter(key, static key => new()
        {
            TokenLimit = (int)key.Limit.InARow,
            TokensPerPeriod = 1,
            ReplenishmentPeriod = key.Limit.Pause,
            // No message is refused: it waits, and the client's next one isn't read meanwhile.
            QueueLimit = int.MaxValue,
        }));
    }

    /// <summary>The address by which a client is counted. An IPv6 client has a whole network of them, of which this is the first.</summary>
    public static string AddressOf(EndPoint? client) => client is IPEndPoint { Address: var address } ? AddressOf(address) : "unknown";

    /// <inheritdoc cref="AddressOf(EndPoint?)"/>
    public static string AddressOf(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6) address = address.MapToIPv4();
        if (address.AddressFamily != AddressFamily.InterNetworkV6) return address.ToString();
        byte[] network = address.GetAddressBytes();
        Array.Clear(network, 8, 8);
        return new IPAddress(network).ToString();
    }

    /// <summary>Asks for one more connection. If the lease isn't acquired, there are too many; else dispose of it when the connection ends.</summary>
    public RateLimitLease Connect(string address) => connections.AttemptAcquire(address);

    /// <summary>Waits until this client may send another message.</summary>
    /// <param name="client">The account or the address, as the limit says.</param>
    public async ValueTask WaitForTurn(Limit limit, string client)
    {
        using var lease = await messages.AcquireAsync((limit, client));
    }

    public void Dispose()
    {
        connections.Dispose();
        messages.Dispose();
    }

    /// <summary>How many files and connections the system lets this process open.</summary>
    private static int OpenFilesAllowed()
    {
        const string limits = "/proc/self/limits", line = "Max open files";
        string? found = File.Exists(limits) ? File.ReadLines(limits).FirstOrDefault(one => one.StartsWith(line, StringComparison.Ordinal)) : null;
        return int.TryParse(found?[line.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries)[0], out int most) ? most : int.MaxValue;
    }
}
