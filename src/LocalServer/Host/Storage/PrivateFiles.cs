namespace LocalServer;

/// <summary>Files and folders that only the user who runs the server can read: players' messages are in them.</summary>
internal static class PrivateFiles
{
    private const UnixFileMode File = UnixFileMode.UserRead | UnixFileMode.UserWrite, Folder = File | UnixFileMode.UserExecute;

    /// <summary>Makes a folder. The rights of one that exists are left as they are: it may hold other things than the server's.</summary>
    public static void CreateFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, Folder);
    }

    /// <summary>Makes an empty file, or restricts the one that exists. SQLite gives the files that it puts beside a database the same rights.</summary>
    public static void Create(string path)
    {
        if (OperatingSystem.IsWindows()) return;
        new FileStream(path, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, UnixCreateMode = File }).Dispose();
        // It may have been copied here with other rights.
        System.IO.File.SetUnixFileMode(path, File);
    }
}
