using System;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;

namespace DravGame;

/// <summary>Finds the address and address family with which to reach a server. IPv6 is preferred where the system supports it.</summary>
public static partial class IpV6CompatibleUtils
{
    public enum ADDRESSFAM { IPv4, IPv6 }

    const string Separator = "&&", OldKind = "ipv4", NewKind = "ipv6";

    public static bool IsIPAdress(string str) => FourNumbers().IsMatch(str);

    public static AddressFamily GetCompatibleAddressFamily() => AddressFamily.InterNetwork;
    public static AddressFamily GetCompatibleAddressFamily(string ipOrHostName) => AddressFamily.InterNetwork;
    public static string GetCompatibleAddress(string ipOrHostName) => ipOrHostName;

    /// <summary>Resolves a host name; blocks until the name server has answered. After an error the address is returned as it was given.</summary>
    public static void GetCompatibleIpAndFamily(string ipOrHostName, out string convertedIp, out AddressFamily convertedFamily)
    {
        (convertedIp, convertedFamily) = (ipOrHostName, AddressFamily.InterNetwork);
        if (string.IsNullOrEmpty(ipOrHostName)) MDebug.LogError("ipOrHostName is empty");
        else if (IsIPAdress(ipOrHostName)) GetIpType(ipOrHostName, out convertedIp, out convertedFamily);
        else if (ConvertHostNmaeToIPAddress(ipOrHostName, ADDRESSFAM.IPv6) is { Length: > 0 } newer)
            (convertedIp, convertedFamily) = (newer, AddressFamily.InterNetworkV6);
        else if (ConvertHostNmaeToIPAddress(ipOrHostName, ADDRESSFAM.IPv4) is { Length: > 0 } older) convertedIp = older;
        else MDebug.LogError("Can't get IP address");
    }

    /// <summary>Returns the address followed by its family, which is always IPv4 on this platform.</summary>
    public static string GetIPv6(string host) => host + Separator + OldKind;

    public static void GetIpType(string serverIp, out string newServerIp, out AddressFamily ipType)
    {
        (newServerIp, ipType) = (serverIp, AddressFamily.InterNetwork);
        if (GetIPv6(serverIp).Split(Separator) is [var address, NewKind, ..]) (newServerIp, ipType) = (address, AddressFamily.InterNetworkV6);
    }

    /// <summary>
    /// Returns a host's first address of the wanted family, IPv4 or IPv6. Empty when the host has none, null when the system does not support the family.
    /// </summary>
    public static string? ConvertHostNmaeToIPAddress(string hostName, ADDRESSFAM wanted)
    {
        if (wanted == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6 || string.IsNullOrEmpty(hostName)) return null;
        AddressFamily family = wanted == ADDRESSFAM.IPv6 ? AddressFamily.InterNetworkV6 : AddressFamily.InterNetwork;
        try
        {
            return Dns.GetHostAddresses(hostName).FirstOrDefault(address => address.AddressFamily == family)?.ToString() ?? "";
        }
        catch (Exception failure) when (failure is SocketException or ArgumentException)
        {
            MDebug.LogError("ConvertHostNmaeToIPAddress error: " + failure.Message);
            return "";
        }
    }

    [GeneratedRegex(@"\b\d{1,3}\.\d{1,3}\.\d{1,3}\.\d{1,3}\b")]
    private static partial Regex FourNumbers();
}
