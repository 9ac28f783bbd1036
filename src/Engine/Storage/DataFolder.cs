namespace Engine;

/// <summary>The folder in which this program, and no other, keeps what shall survive its end. Only the player can read it.</summary>
public static class DataFolder
{
    private static string? folder;

    /// <summary>The folder's name among those of other programs. Set it before the first use.</summary>
    public static string Name { get; set; } = AppDomain.CurrentDomain.FriendlyName;

    /// <summary>By default below the platform's place for such data: XDG_DATA_HOME, or ~/.local/share, on Linux.</summary>
    public static string Path
    {
        get => folder ??= System.IO.Path.Combine(Home, Name);
        set => folder = value;
    }

    private static string Home =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify)
            is { Length: > 0 } home ? home : AppContext.BaseDirectory;

    /// <summary>The full path of a file in the folder. Folders on the way are made.</summary>
    public static string PathOf(string relativePath)
    {
        string path = System.IO.Path.Combine(Path, relativePath), parent = System.IO.Path.GetDirectoryName(path)!;
        try
        {
            if (parent != Path && File.Exists(parent)) SafeFile.SetAside(parent);
            SafeFile.MakeFolder(parent);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // There is nothing to read, then. Whoever writes meets the same obstacle, and tells what is lost.
        }
        return path;
    }
}
