/*
 * Saving turns the values into bytes on the caller's thread, numbers them, and leaves it to Write
 * to scramble them and swap them in as the new file. Loading goes the other way through TryRead,
 * and moves the backup into the file's place when that fails. The constructor loads at once, so a
 * new store already holds what was saved. Values have a lock of their own, while fileLock lets
 * only one Write at a time move files.
 */
using Engine;

namespace Externals;

/// <summary>
/// Keeps its values in one scrambled file, and the file saved before as a backup beside it. A store always opens: with the
/// backup when the file can't be read, and empty when neither can.
/// </summary>
public sealed class PersistentFileStore : IDataStore
{
    private const int WriteAttempts = 5;

    private readonly string filePath;
    private readonly string filePathBackup;
    private readonly XOR encryption;
    private readonly DataStoreValues values = new();
    private readonly Lock fileLock = new();
    /// <summary>
    /// The first counts saves as they are asked for, the second is the number of the newest one on
    /// the disk and changes only under fileLock. If save 2 is written before save 1, lastWritten is
    /// 2, and save 1 returns true without writing.
    /// </summary>
    private int lastRequested, lastWritten;

    /// <param name="codeword">Scrambles the file; the same one is needed to read it.</param>
    public PersistentFileStore(string filePath, string codeword)
    {
        this.filePath = filePath;
        filePathBackup = filePath + ".old";
        encryption = new XOR(codeword);
        Load();
    }

    public bool Save() => values.Serialize() is { } bytes && Write(bytes, Interlocked.Increment(ref lastRequested));

    public Task<bool> SaveAsync()
    {
        // Done before the task starts, so that values set afterwards don't slip into this save.
        if (values.Serialize() is not { } bytes) return Task.FromResult(false);
        var number = Interlocked.Increment(ref lastRequested);
        return Task.Run(() => Write(bytes, number));
    }

    public void Load()
    {
        if (!File.Exists(filePath) && !File.Exists(filePathBackup))
        {
            values.Clear();
            return;
        }
        // Also fails when only the backup exists, as after a stop between the two moves in Write;
        // the backup is then restored below.
        if (TryRead() is not { } failure) return;
        values.Clear();
        if (!File.Exists(filePathBackup))
        {
            EngineLog.Error($"Couldn't load {filePath} and got no backup: {failure.Message}");
            return;
        }
        try
        {
            EngineLog.Warning($"Renaming the backup file to be the default file. {filePathBackup} {filePath}");
            // This uses the backup up: there is none again until a later save replaces the file.
            File.Move(filePathBackup, filePath, overwrite: true);
            EngineLog.Warning($"Couldn't load the main file, restored backup: {failure.Message}");
            if (TryRead() is not { } second) return;
            failure = second;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            failure = exception;
        }
        values.Clear();
        EngineLog.Error($"Couldn't load {filePath} after backup restore: {failure.Message}");
    }

    public void SetValue(string key, object? value) => values[key] = value;

    public void RemoveValue(string key) => values.Remove(key);

    public bool HasValue(string key) => values.Has(key);

    public object? GetValue(string key) => values[key];

    public void Clear() => values.Clear();

    /// <summary>Why the file can't be read; null when it could.</summary>
    private Exception? TryRead()
    {
        try
        {
            values.Deserialize(encryption.Decrypt(File.ReadAllBytes(filePath)));
            return null;
        }
        catch (Exception exception)
        {
            return exception;
        }
    }

    private bool Write(byte[] bytes, int number)
    {
        lock (fileLock)
        {
            // A background save may be overtaken by a later one.
            if (number < lastWritten) return true;
            var filePathNew = filePath + ".new";
            // Written in full under another name first, so a failure here leaves the file and its
            // backup untouched.
            if (!FileUtils.RetryWriteAllBytes(filePathNew, encryption.Encrypt(bytes), WriteAttempts)) return false;
            try
            {
                // The first save has nothing to set aside. Later ones must free the place, since
                // the next move doesn't overwrite.
                if (File.Exists(filePath)) File.Move(filePath, filePathBackup, overwrite: true);
                File.Move(filePathNew, filePath);
                lastWritten = number;
                return true;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                EngineLog.Error($"Couldn't put {filePathNew} in its place: {exception.Message}");
                return false;
            }
        }
    }
}
