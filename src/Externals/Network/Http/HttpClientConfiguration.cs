using Engine;

namespace Externals;

/// <summary>The program's settings for web requests.</summary>
public static class HttpClientConfiguration
{
    private const string ProblematicDevices = "SM-A015F,Redmi Note 8,CPH2179,M2006C3LG,toco";

    /// <summary>Maker and model, as the platform tells them. Desktops tell none.</summary>
    public static string DeviceModel { get; set; } = "";

    /// <summary>Certificates need no setting: the client accepts only valid ones for the server's name.</summary>
    public static void ConfigureZuvoDefaults() => HttpFetcher.ConnectionsPerServer = 10;

    /// <summary>Whether the device is on the list of those that need the platform's own encryption. "*" stands for all devices.</summary>
    public static bool IsUsingProblematicDevice()
    {
        var list = FirebaseRemote.String(FirebaseRemoteKeys.HttpClientUseNativeSSLDevicesList, ProblematicDevices);
        return list.Trim() == "*" || list.Split(',').Any(piece => DeviceModel.Contains(piece, StringComparison.Ordinal));
    }

    public static bool DetermineUseAlternateSSL()
    {
        if (!IsUsingProblematicDevice()) return true;
        LogUtil.Log($"The device \"{DeviceModel}\" was found in the list of those that use the platform's own encryption.");
        return false;
    }
}
