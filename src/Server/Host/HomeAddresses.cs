using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Quorvane.Server;

/// <summary>Addresses at which other computers find this one.</summary>
internal static class HomeAddresses
{
    /// <summary>
    /// All addresses, first the one that leads outside: the others on a home network are behind the same router.
    /// </summary>
    public static IReadOnlyList<IPAddress> All() =>
    [
        .. NetworkInterface.GetAllNetworkInterfaces()
            .Where(static network => network is { OperationalStatus: OperationalStatus.Up,
                NetworkInterfaceType: not NetworkInterfaceType.Loopback })
            .Select(static network => network.GetIPProperties())
            .OrderByDescending(static network => network.GatewayAddresses.Any(static gateway =>
                gateway.Address is { AddressFamily: AddressFamily.InterNetwork } address
                && !address.Equals(IPAddress.Any)))
            .SelectMany(static network => network.UnicastAddresses).Select(static unicast => unicast.Address)
            .Where(static address => address.AddressFamily == AddressFamily.InterNetwork && !IsLinkLocal(address)),
    ];

    /// <summary>Whether a machine has given itself the address because no router has answered.</summary>
    private static bool IsLinkLocal(IPAddress address) => address.GetAddressBytes() is [169, 254, ..];
}
