using System.Diagnostics;

namespace Externals;

/// <summary>Hands an address to the system: the browser or the mail program opens.</summary>
public static class ZuvoUrlOpener
{
    /// <summary>Opens an address that was found to be harmless; tests may replace it.</summary>
    public static Action<Uri> Opener { get; set; } =
        static address => Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();

    /// <summary>False when the system was not asked, or refused.</summary>
    public static bool Open(string url)
    {
        if (MonkeyTester.MonkeyTesterActive) return false;
        // The system would start programs and open files by the same call, and addresses also come from outside.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("https" or "http" or "mailto"))
        {
            LogUtil.LogWarning("An address of this kind is not opened: {0}", args: [address?.Scheme ?? "none"]);
            return false;
        }
        try
        {
            Opener(address);
            return true;
        }
        catch (Exception exception)
        {
            LogUtil.LogExceptionAsError(exception, "The system can't open an address.");
            return false;
        }
    }
}
