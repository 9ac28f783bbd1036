namespace Engine;

/// <summary>
/// Writes files that are either the old ones or the new ones, whatever happens meanwhile, and that only the player can
/// read.
/// </summary>
public static class SafeFile
{
    /// <summary>A second in all: a scanner takes less.</summary>
    private const int MostAttempts = 20, MillisecondsBetween = 50;

    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>For data that can't be had again: writes the file and a second copy, for <see cref="ReadEither"/>.</summary>
    public static void WriteTwice(string path, ReadOnlySpan<byte> content)
    {
        Write(path, content);
        Write(CopyOf(path), content);
    }

    /// <summary>Reads the first of the two copies that is sound. One that is damaged is set aside, and the log tells of it.</summary>
    /// <param name="read">Throws at whatever makes no sense.</param>
    /// <returns>Null when there is neither.</returns>
    /// <exception cref="IOException">The file can't be read at present, or a damaged one can't be moved out of the way.</exception>
    public static T? ReadEither<T>(string path, Func<byte[], T> read) where T : class
    {
        Exception? obstacle = null;
        foreach (string one in (string[])[path, CopyOf(path)])
        {
            try
            {
                return read(File.ReadAllBytes(one));
            }
            catch (Exception missing) when (missing is FileNotFoundException or DirectoryNotFoundException && !IsBarred(one))
            {
            }
            catch (Exception closed) when (closed is IOException or UnauthorizedAccessException && !Directory.Exists(one))
            {
                obstacle = closed;
            }
            catch (Exception damage) when (damage is not OutOfMemoryException)
            {
                // Only the type is logged: the message may quote the file.
                EngineLog.Error($"{one} can't be read ({damage.GetType().Name}). It is kept as {SetAside(one)}.");
            }
        }
        return obstacle is null ? null : throw new IOException(obstacle.Message, obstacle);
    }

    /// <summary>The file can't be read at present: rights are missing, or the disk fails. There may be one all the same.</summary>
    public static bool IsClosed(string path)
    {
        try
        {
            ReadEither(path, static content => content);
            return false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    /// <summary>Folders on the way are made.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        MakeFolder(Path.GetDirectoryName(path)!);
        string aside = path + ".new";
        foreach (string inTheWay in (string[])[path, aside])
        {
            if (Directory.Exists(inTheWay)) SetAside(inTheWay);
        }
        // Rights are given at creation only, so a file left over from a crash must not be written over.
        File.Delete(aside);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerOnly;
        using (var stream = new FileStream(aside, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                File.Move(aside, path, overwrite: true);
                return;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException && OperatingSystem.IsWindows() && attempt < MostAttempts)
            {
                // A virus scanner or a backup is reading one of the two, and Windows lets nobody move it meanwhile.
                Thread.Sleep(MillisecondsBetween);
            }
        }
    }

    /// <summary>Makes a folder that only the player can enter; one that exists is left as it is.</summary>
    public static void MakeFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, OwnerOnly | UnixFileMode.UserExecute);
    }

    /// <summary>Renames a damaged file, or a folder in its place, so that it is kept and out of the way; answers its new path.</summary>
    public static string SetAside(string path)
    {
        string kept = path + ".damaged";
        for (int i = 2; Path.Exists(kept); i++) kept = $"{path}.damaged{i}";
        Directory.Move(path, kept);
        return kept;
    }

    /// <summary>The path holds a broken link, or a file in the place of a folder.</summary>
    private static bool IsBarred(string? path) =>
        path is not null && !Directory.Exists(path) && (File.Exists(path) || IsBarred(Path.GetDirectoryName(path)));

    private static string CopyOf(string path) => path + ".copy";
}
