using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Externals;

/// <summary>
/// A folder of files before the downloads: one for each address, named by its digest, holding just the content. The folder
/// keeps a number of files, and 200 MB at most; those not used for longest make room for new ones.
/// </summary>
public sealed class WebContentLoaderDisk : IWebContentLoaderDisk
{
    private const long MostBytes = 200_000_000;

    /// <summary>For all loaders: one may still be writing the file that its successor in the same folder wants to write.</summary>
    private static readonly Lock Saving = new();

    /// <summary>The server from which the files come. At the same address another may have stood before, with other files.</summary>
    public static string Source { private get; set; } = "";

    private readonly WebContentLoader webContentLoader;
    private readonly ConstructorOptions constructorOptions;
    private readonly string targetPath;

    /// <summary>What is being written at present, by path.</summary>
    private readonly Dictionary<string, Task> saves = [];

    private volatile string? reserved;

    public WebContentLoaderDisk(WebContentLoader webContentLoader, ConstructorOptions constructorOptions)
    {
        this.webContentLoader = webContentLoader;
        this.constructorOptions = constructorOptions;
        targetPath = Path.Combine(DataFolder.Path, constructorOptions.RelativeTargetPath);
    }

    /// <summary>The file of this address makes room for no other; null for none.</summary>
    public void Reserve(string? URL) => reserved = URL is null ? null : GetFilePath(FixURL(URL));

    public void PreloadContent(string URL)
    {
        URL = FixURL(URL);
        if (File.Exists(GetFilePath(URL)))
        {
            LogUtil.Log_OnlyDebugBuilds("PreloadContent Content exists. Path: " + Shown(URL));
            return;
        }
        LogUtil.Log_OnlyDebugBuilds("PreloadContent URL: " + Shown(URL));
        LoadContent(URL, static _ => { });
    }

    public void LoadContent(
        string URL, Action<byte[]?> onComplete, float timeoutSecs = WebContentLoader.DEFAULT_TIMEOUT_SECS, bool delayOneFrame = true)
    {
        URL = FixURL(URL);
        LogUtil.Log_OnlyDebugBuilds("LoadContent URL: " + Shown(URL));
        string path = GetFilePath(URL);
        if (saves.TryGetValue(path, out var save) && !save.IsCompleted)
        {
            Run.Routine(LoadAfter(save, () => LoadContent(URL, onComplete, timeoutSecs, delayOneFrame)));
            return;
        }
        if (File.Exists(path))
        {
            if (delayOneFrame) Run.Routine(AnswerFromDisk(URL, path, onComplete));
            else onComplete(ReadFile(URL, path));
            return;
        }
        webContentLoader.LoadContent(
            URL,
            content =>
            {
                if (content != null && IsSavable(path, content)) Run.Routine(SaveAndAnswer(path, content, onComplete));
                else onComplete(content);
            },
            timeoutSecs,
            constructorOptions.CacheResultsInMemory,
            delayOneFrame,
            (int)Math.Clamp(constructorOptions.MaxSingleFileByteSizeSavableOnDisk, WebContentLoader.DefaultMaxBytes, int.MaxValue));
    }

    public void DeleteCacheOfUrl(string URL, Predicate<byte[]> deleteIfTrue)
    {
        URL = FixURL(URL);
        string path = GetFilePath(URL);
        try
        {
            if (File.Exists(path) && deleteIfTrue(File.ReadAllBytes(path)))
            {
                LogUtil.Log_OnlyDebugBuilds($"Deleting {Shown(URL)} from cache.");
                File.Delete(path);
            }
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception, "Exception occured");
        }
        webContentLoader.DeleteCacheOfUrl(URL, deleteIfTrue);
    }

    public bool IsLoading(string URL) => webContentLoader.IsLoading(URL);

    /// <summary>The file that the content of an address has, or would have; for players that read files themselves.</summary>
    /// <returns>Whether the file is there.</returns>
    public bool TryGetFilePath(string URL, out string path)
    {
        path = GetFilePath(FixURL(URL));
        return File.Exists(path);
    }

    private static string FixURL(string URL) => WebContentLoader.FixURL(URL);

    private static string Shown(string URL) => WebContentLoader.WithoutQuery(URL);

    /// <summary>Videos keep their ending, because players go by it.</summary>
    private string GetFilePath(string URL)
    {
        string name = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Source + URL)));
        return Path.Combine(targetPath, name + (Path.GetExtension(URL) is (".mp4" or ".mov") and var ending ? ending : ""));
    }

    private static IEnumerator<Wait> LoadAfter(Task save, Action load)
    {
        yield return save.AsWait();
        load();
    }

    private static IEnumerator<Wait> AnswerFromDisk(string URL, string path, Action<byte[]?> onComplete)
    {
        var reading = Task.Run(() => ReadFile(URL, path));
        yield return Wait.Frame;
        yield return reading.AsWait();
        LogUtil.Log_OnlyDebugBuilds("LoadContent URL from disk cache: " + Shown(URL));
        onComplete(reading.Result);
    }

    /// <summary>The caller may go on to use the file, so it is written first.</summary>
    private IEnumerator<Wait> SaveAndAnswer(string path, byte[] content, Action<byte[]?> onComplete)
    {
        if (!saves.TryGetValue(path, out var save)) saves[path] = save = Task.Run(() => SaveContentOnDisk(path, content));
        yield return save.AsWait();
        saves.Remove(path);
        onComplete(content);
    }

    /// <summary>Null for a file that can't be read; it is deleted, and the next request downloads its content again.</summary>
    private static byte[]? ReadFile(string URL, string path)
    {
        byte[] content;
        try
        {
            content = File.ReadAllBytes(path);
            LogUtil.Log($"File {Shown(URL)} already existed at path {path}");
        }
        catch (Exception exception)
        {
            EngineLog.Error("WebContentLoaderDisk File.ReadAllBytes: " + exception.Message);
            try
            {
                File.Delete(path);
            }
            catch (Exception obstacle)
            {
                EngineLog.Error($"WebContentLoaderDisk faulty file could not be removed. This should never happen: {obstacle}");
            }
            return null;
        }
        try
        {
            // By this time the folder knows what was not used for longest.
            File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception, "WebContentLoaderDisk File.SetLastWriteTime.");
        }
        return content;
    }

    private bool IsSavable(string path, byte[] content)
    {
        if (content.Length <= constructorOptions.MaxSingleFileByteSizeSavableOnDisk) return true;
        LogUtil.Log_OnlyDebugBuilds(
            "Tried to save a file {0} of size {1} to disk. File will not be saved because it's bigger than {2}.",
            args: [path, content.Length, constructorOptions.MaxSingleFileByteSizeSavableOnDisk]);
        return false;
    }

    private void SaveContentOnDisk(string path, byte[] content)
    {
        lock (Saving)
        {
            try
            {
                int count = MakeRoom(content.Length);
                if (count >= 2 * constructorOptions.Capacity)
                    throw new IOException($"WebContentLoaderDisk Refusing to save, cache is full. Count: {count}");
                LogUtil.Log_OnlyDebugBuilds("WebContentLoaderDisk SaveContentOnDisk Path: " + path);
                SafeFile.Write(path, content);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(new IOException("WebContentLoaderDisk Failed save file. " + exception.Message, exception));
            }
        }
    }

    /// <summary>Deletes what was not used for longest, until one more file of so many bytes fits; answers how many files are left.</summary>
    private int MakeRoom(long newBytes)
    {
        FileInfo[] files = Directory.Exists(targetPath) ? new DirectoryInfo(targetPath).GetFiles() : [];
        int left = files.Length;
        long bytes = files.Sum(LengthOf);
        LogUtil.Log_OnlyDebugBuilds($"SaveContentOnDisk, files in cache before saving: {left}/{constructorOptions.Capacity}");
        foreach (var file in files.OrderBy(file => file.LastWriteTimeUtc))
        {
            if (left < constructorOptions.Capacity && bytes + newBytes <= MostBytes) break;
            if (file.FullName == reserved) continue;
            LogUtil.Log_OnlyDebugBuilds("SaveContentOnDisk, removing file from cache: " + file.Name);
            try
            {
                long length = LengthOf(file);
                file.Delete();
                left--;
                bytes -= length;
            }
            catch (Exception exception)
            {
                EngineLog.Exception(new IOException("WebContentLoaderDisk Failed to remove file. " + exception.Message, exception));
            }
        }
        return left;
    }

    /// <summary>Somebody may just have deleted it.</summary>
    private static long LengthOf(FileInfo file) => file.Exists ? file.Length : 0;

    public sealed record ConstructorOptions
    {
        /// <summary>The folder, within the program's data folder.</summary>
        public required string RelativeTargetPath { get; init; }

        /// <summary>The number of files that the folder keeps.</summary>
        public required int Capacity { get; init; }

        /// <summary>Longer content is answered, but not saved.</summary>
        public required long MaxSingleFileByteSizeSavableOnDisk { get; init; }

        /// <summary>Whether what is downloaded stays in memory for a while as well.</summary>
        public bool CacheResultsInMemory { get; init; }
    }
}
