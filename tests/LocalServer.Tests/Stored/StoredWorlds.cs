namespace LocalServer.Tests;

/// <summary>What earlier builds have written lies among the sources, and every later build must understand it.</summary>
internal static class StoredWorlds
{
    public const string Command = "tools/keep-world", FormatPath = "tests/worlds/format.txt";

    /// <summary>Somebody has run the <see cref="Command"/>.</summary>
    public static bool IsKeeping => Environment.GetEnvironmentVariable("KEEP_WORLD") is not null;

    public static string PathOf(string path)
    {
        string root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Backgammon.slnx"))) root = Path.GetDirectoryName(root)!;
        return Path.Combine(root, path);
    }
}
