/*
 * Every write ends up in TryWriteAllBytes, which does the locking and turns exceptions into false;
 * text is first encoded as UTF-8 without a byte order mark, and the Retry methods call it in a
 * loop.
 */
using System.Text;
using Engine;

namespace Externals;

/// <summary>
/// Writes whole files from any thread. Writes to one path wait for each other; failures are logged and answered with
/// false.
/// </summary>
public static class FileUtils
{
    public static bool TryWriteAllText(string path, string text) => TryWriteAllBytes(path, Encoding.UTF8.GetBytes(text));

    public static bool TryWriteAllBytes(string path, byte[] bytes)
    {
        try
        {
            lock (UniqueLockObjectProviderForStringValue.Get(path)) File.WriteAllBytes(path, bytes);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(exception.ToString());
            return false;
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
            return false;
        }
    }

    public static bool RetryWriteAllText(string path, string text, int attempts) =>
        RetryWriteAllBytes(path, Encoding.UTF8.GetBytes(text), attempts);

    /// <summary>
    /// Tries again at once, without a pause. Each failure is logged, so 3 failed attempts leave
    /// four errors; with 0 attempts nothing is written and the answer is false.
    /// </summary>
    public static bool RetryWriteAllBytes(string path, byte[] bytes, int attempts)
    {
        for (var i = 0; i < attempts; i++)
        {
            if (TryWriteAllBytes(path, bytes)) return true;
        }
        EngineLog.Error($"Failed to save to {path} after {attempts} attempts");
        return false;
    }
}
