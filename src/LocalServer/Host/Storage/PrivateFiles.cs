namespace LocalServer;

/// <summary>Files and folders that only the user who runs the server can read: players' messages are in them.</summary>
internal static class PrivateFiles
{
    private const UnixFileMode File = UnixFileMode.UserRead | UnixFileMode.UserWrite, Folder = File | UnixFileMode.UserExecute;

    /// <summary>One that exists is left as it is: it may hold other things than the server's.</summary>
    public static void CreateFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, Folder);
    }

    /// <summary>Empty, unless it exists. SQLite gives the files that it puts beside a database the same rights.</summary>
    public static void Create(string path)
    {
        if (OperatingSystem.IsWindows()) return;
        new FileStream(path, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, UnixCreateMode = File }).Dispose();
        Close(path);
    }

    /// <summary>Nothing when there is none.</summary>
    public static byte[] Read(string path) => System.IO.File.Exists(path) ? System.IO.File.ReadAllBytes(path) : [];

    /// <summary>Less when it is shorter.</summary>
    public static byte[] ReadStart(string path, int length)
    {
        if (!System.IO.File.Exists(path)) return [];
        using var file = System.IO.File.OpenRead(path);
        byte[] start = new byte[length];
        return start[..file.ReadAtLeast(start, length, throwOnEndOfStream: false)];
    }

    /// <summary>A folder in a file's place is set aside, and a file that nobody may write is opened again.</summary>
    public static void ClearWay(string path)
    {
        if (Directory.Exists(path)) SetAside(path);
        else if (System.IO.File.Exists(path))
        {
            if (OperatingSystem.IsWindows()) System.IO.File.SetAttributes(path, FileAttributes.Normal);
            else Close(path);
        }
    }

    /// <summary>A file or a folder that is in the way is kept under another name.</summary>
    public static void SetAside(string path)
    {
        string kept = path + ".damaged";
        for (int i = 2; Path.Exists(kept); i++) kept = $"{path}.damaged{i}";
        Directory.Move(path, kept);
    }

    public static void Close(string path)
    {
        if (!OperatingSystem.IsWindows() && System.IO.File.Exists(path)) System.IO.File.SetUnixFileMode(path, File);
    }
}
