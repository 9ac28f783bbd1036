using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace LocalServer;

/// <summary>This computer as others in its network see it.</summary>
public static class LocalNetwork
{
    /// <summary>
    /// Its addresses, the likeliest for a friend at home first: one behind which there is a router, on a cable or by radio, comes before those of
    /// tunnels and virtual machines, and last what a network adapter gives itself when nobody else does.
    /// </summary>
    public static IReadOnlyList<IPAddress> FindAddresses() =>
    [
        .. NetworkInterface.GetAllNetworkInterfaces()
            .Where(static one => one.OperationalStatus != OperationalStatus.Down && one.NetworkInterfaceType != NetworkInterfaceType.Loopback)
            .SelectMany(static one => one.GetIPProperties() is var known
                ? known.UnicastAddresses.Select(each => (each.Address, Type: one.NetworkInterfaceType, HasRouter: known.GatewayAddresses.Count > 0)) : [])
            .Where(static one => one.Address.AddressFamily == AddressFamily.InterNetwork)
            .OrderBy(static one => one.Address.GetAddressBytes() is [169, 254, ..])
            .ThenByDescending(static one => one.HasRouter)
            .ThenByDescending(static one => one.Type is NetworkInterfaceType.Ethernet or NetworkInterfaceType.Wireless80211)
            .Select(static one => one.Address),
    ];
}
