namespace Engine;

/// <summary>
/// Writes files that are either the old ones or the new ones, whatever happens meanwhile, and that only the player can
/// read.
/// </summary>
public static class SafeFile
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>Folders on the way are made.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        MakeFolder(Path.GetDirectoryName(path)!);
        string aside = path + ".new";
        // Rights are given at creation only, so a file left over from a crash must not be written over.
        File.Delete(aside);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerOnly;
        using (var stream = new FileStream(aside, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        File.Move(aside, path, overwrite: true);
    }

    /// <summary>Makes a folder that only the player can enter; one that exists is left as it is.</summary>
    public static void MakeFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, OwnerOnly | UnixFileMode.UserExecute);
    }

    /// <summary>Renames a damaged file so that it is kept and out of the way; answers its new path.</summary>
    public static string SetAside(string path)
    {
        string kept = path + ".damaged";
        for (int i = 2; File.Exists(kept); i++) kept = $"{path}.damaged{i}";
        File.Move(path, kept);
        return kept;
    }
}
