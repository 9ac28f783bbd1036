using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Tells whose program has taken a connection on this machine. Once a server has ended, any other user can listen on its port, and without
/// encryption nothing else tells the two apart. Only Linux says whose a port is.
/// </summary>
public static class PortOwner
{
    private const string Root = "0", Listening = "0A", MappedIPv4 = "0000000000000000FFFF0000";

    /// <summary>
    /// Whether a user may hear what is meant for an address. He comes as the number that the system has for him, and then the player's own.
    /// Called from any thread.
    /// </summary>
    public static Func<Uri, string, string?, bool>? IsTrusted { get; set; }

    /// <summary>For a connection that has just been made, before anything is said. It fails as if nobody listened there.</summary>
    public static void Check(Uri address, Socket socket)
    {
        if (IsTrusted is not { } isTrusted || !address.IsLoopback || address.Scheme is "https" or "wss" || !OperatingSystem.IsLinux()) return;
        string? owner, player;
        try
        {
            var table = new[] { "/proc/net/tcp", "/proc/net/tcp6" }.Where(File.Exists).SelectMany(File.ReadLines);
            (owner, player) = Find(table, (IPEndPoint)socket.RemoteEndPoint!, (IPEndPoint)socket.LocalEndPoint!);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return;
        }
        if (owner is not null && !isTrusted(address, owner, player))
            throw new SocketException((int)SocketError.ConnectionRefused, $"Port {address.Port} is in the hands of another user, number {owner}.");
    }

    /// <returns>No owner where the connection leads away from this machine after all.</returns>
    public static (string? Owner, string? Player) Find(IEnumerable<string> table, IPEndPoint server, IPEndPoint client)
    {
        string there = NameOf(server.Address, server.Port), here = NameOf(client.Address, client.Port);
        string port = there[there.IndexOf(':')..];
        // A busy machine has ten thousands of them.
        var rows = table.Where(line => line.Contains(port, StringComparison.Ordinal))
            .Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Where(static cells => cells.Length > 7 && cells[0].EndsWith(':'))
            .Select(static cells => (Local: Whole(cells[1]), Remote: Whole(cells[2]), State: cells[3], User: cells[7])).ToList();
        // In the order in which the system looks for one.
        string[] names = [there, NameOf(IPAddress.Any, server.Port), NameOf(IPAddress.IPv6Any, server.Port)];
        string? listener = names.Select(name => rows.Find(row => row.State == Listening && row.Local == name).User)
            .FirstOrDefault(static user => user is not null);
        // Whoever took it may have left the port to the server meanwhile. What nobody has taken yet may count as root's.
        string? taker = rows.Find(row => row.Local == there && row.Remote == here).User;
        return (listener == Root || taker is null or Root ? listener : taker, rows.Find(row => row.Local == here && row.Remote == there).User);
    }

    private static string Whole(string name) => name.Length == "0100007F:138A".Length ? MappedIPv4 + name : name;

    /// <summary>The table has an address in four numbers, each as it lies in memory.</summary>
    private static string NameOf(IPAddress address, int port)
    {
        var parts = MemoryMarshal.Cast<byte, int>(address.MapToIPv6().GetAddressBytes());
        return $"{parts[0]:X8}{parts[1]:X8}{parts[2]:X8}{parts[3]:X8}:{port:X4}";
    }
}
