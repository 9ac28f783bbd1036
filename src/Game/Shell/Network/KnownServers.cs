using Engine;
using Externals;

namespace Game;

/// <summary>
/// The keys of the servers to which the player was invited. Such a key stands behind the "#" of the address that he was given, and is remembered
/// when the server has proved it: from then on the address alone is enough.
/// </summary>
public static class KnownServers
{
    /// <summary>A line for each: its host and port, and the fingerprint of its key.</summary>
    private static string File => DataFolder.PathOf("known-servers");

    /// <summary>
    /// To be called before anything is sent there: while this program runs, only the server with the given key is trusted at its address, or else with
    /// the remembered one.
    /// </summary>
    /// <returns>The address with the server's key, if one is known.</returns>
    public static Uri Recognize(Uri address)
    {
        if ((KeyIn(address) ?? Read().GetValueOrDefault(address.Authority)) is not { } key) return address;
        ServerKeys.Trust(address, key);
        return new UriBuilder(address) { Fragment = key }.Uri;
    }

    /// <summary>To be called when the server there has proved the address's key: until then it may be mistyped.</summary>
    public static void Remember(Uri address)
    {
        if (KeyIn(address) is not { } key || Read() is var keys && keys.GetValueOrDefault(address.Authority) == key) return;
        keys[address.Authority] = key;
        Write(keys);
    }

    /// <summary>Null for a server that is known by a certificate for its name, and for one on this computer.</summary>
    public static string? KeyIn(Uri address) => address.Fragment is ['#', .. { Length: > 0 } key] ? key : null;

    private static Dictionary<string, string> Read()
    {
        try
        {
            return System.IO.File.ReadLines(File).Select(static line => line.Split(' ')).Where(static words => words.Length == 2)
                .DistinctBy(static words => words[0]).ToDictionary(static words => words[0], static words => words[1]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }

    private static void Write(Dictionary<string, string> keys)
    {
        try
        {
            SafeFile.Write(File, System.Text.Encoding.UTF8.GetBytes(string.Concat(keys.Select(static known => $"{known.Key} {known.Value}\n"))));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            LogUtil.LogExceptionAsError(exception, "The server's key can't be remembered.");
        }
    }
}
