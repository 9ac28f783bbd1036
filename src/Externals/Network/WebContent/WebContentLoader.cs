using Engine;

namespace Externals;

/// <summary>
/// Downloads pictures, videos and other content for the whole program. All who ask for one address share its download, a
/// crowd of requests is spread over frames, and what came lately is answered from memory. Who gets null decides himself
/// whether to ask again.
/// </summary>
public sealed class WebContentLoader : ZuvoBehaviour
{
    public const float DEFAULT_TIMEOUT_SECS = 15;

    /// <summary>A longer answer counts as a failed download, unless the caller expects one.</summary>
    public const int DefaultMaxBytes = 10_000_000;

    private const int CONCURRENT_QUERY_LIMIT = 10;
    private const int MAX_QUERY_START_PER_FRAME = 1;
    private const int MAX_QUEUED_TASK_COUNT = 200;
    private const long MAX_CACHED_TOTAL_BYTES = 1_000_000;

    private readonly Queue<WebContentTask> queuedTasks = new(100);
    private readonly List<WebContentTask> activeTasks = new(20);
    private readonly Dictionary<string, WebContentTask> urlToTasks = new(100);

    /// <summary>What was used last stands last.</summary>
    private readonly List<CachedData> cachedDatas = [];
    private readonly List<CachedData> cachedDatasPermanent = [];

    /// <summary>Answers with the content of a web address, or with null.</summary>
    /// <param name="URL">Only "http" and "https": other players' addresses must not reach into this machine.</param>
    /// <param name="onComplete">Gets the one copy that all share: it is for reading.</param>
    /// <param name="timeoutSecs">For the whole download. It is the first caller's that holds, as with what follows.</param>
    /// <param name="cacheResultsInMemory">Whether the content may be answered from memory later.</param>
    /// <param name="delayOneFrame">False answers within this call when the content is in memory.</param>
    /// <param name="maxBytes">A longer answer counts as a failed download.</param>
    public void LoadContent(
        string URL,
        Action<byte[]?> onComplete,
        float timeoutSecs = DEFAULT_TIMEOUT_SECS,
        bool cacheResultsInMemory = true,
        bool delayOneFrame = true,
        int maxBytes = DefaultMaxBytes)
    {
        URL = FixURL(URL);
        if (FindCached(URL) is { } data)
        {
            if (delayOneFrame) RunNextFrame(() => onComplete(data));
            else onComplete(data);
            return;
        }
        if (urlToTasks.TryGetValue(URL, out var running))
        {
            running.OnCompleteListeners.Add(onComplete);
            return;
        }
        var task = new WebContentTask(URL, TimeSpan.FromSeconds(timeoutSecs), cacheResultsInMemory, maxBytes);
        task.OnCompleteListeners.Add(onComplete);
        urlToTasks.Add(URL, task);
        queuedTasks.Enqueue(task);
        if (queuedTasks.Count > MAX_QUEUED_TASK_COUNT) CompleteTask(queuedTasks.Dequeue(), null);
        World.Wake();
    }

    /// <summary>Fetches content before it is needed; pinned, it stays in memory for good.</summary>
    public void CacheContent(string URL, bool permanentCache)
    {
        URL = FixURL(URL);
        LoadContent(URL, data =>
        {
            if (!permanentCache || data == null || cachedDatasPermanent.Exists(cached => cached.URL == URL)) return;
            cachedDatasPermanent.Add(new CachedData(URL, data));
        });
    }

    /// <summary>Forgets the content of an address, in whatever case it is written, where the condition holds for it.</summary>
    public void DeleteCacheOfUrl(string URL, Predicate<byte[]> deleteIfTrue)
    {
        cachedDatas.RemoveAll(IsMeant);
        cachedDatasPermanent.RemoveAll(IsMeant);

        bool IsMeant(CachedData cached) => cached.URL.Equals(URL, StringComparison.OrdinalIgnoreCase) && deleteIfTrue(cached.Data);
    }

    /// <summary>Whether the address, in whatever case it is written, is being downloaded or waits for that.</summary>
    public bool IsLoading(string URL) => urlToTasks.Keys.Any(loading => loading.Equals(URL, StringComparison.OrdinalIgnoreCase));

    public static string FixURL(string URL) => URL.Trim();

    /// <summary>An address for the log: what follows the "?" may be a key to private content.</summary>
    internal static string WithoutQuery(string URL) => URL.IndexOf('?') is >= 0 and var end ? URL[..end] : URL;

    protected override void OnLateUpdated()
    {
        for (int i = 0; i < MAX_QUERY_START_PER_FRAME; i++)
        {
            if (queuedTasks.Count == 0 || activeTasks.Count >= CONCURRENT_QUERY_LIMIT) return;
            var task = queuedTasks.Dequeue();
            activeTasks.Add(task);
            StartRoutine(DataLoadRoutine(task));
        }
        if (queuedTasks.Count > 0) World.Wake();
    }

    private byte[]? FindCached(string URL)
    {
        int pinned = cachedDatasPermanent.FindIndex(cached => cached.URL == URL);
        if (pinned >= 0) return cachedDatasPermanent[pinned].Data;
        int recent = cachedDatas.FindLastIndex(cached => cached.URL == URL);
        if (recent < 0) return null;
        var found = cachedDatas[recent];
        cachedDatas.RemoveAt(recent);
        cachedDatas.Add(found);
        return found.Data;
    }

    private IEnumerator<Wait> DataLoadRoutine(WebContentTask task)
    {
        var download = Download(task);
        yield return download.AsWait();
        var response = download.IsCompletedSuccessfully ? download.Result : null;
        if (response is not { IsSuccess: true })
        {
            LogUtil.LogWarning(
                "Failed loading URL: {0} - StatusCode: {1} - ExceptionMessage: {2}",
                args: [WithoutQuery(task.URL), response?.Status, download.Exception?.GetBaseException().Message]);
            response = null;
        }
        CompleteTask(task, response?.Body);
    }

    private static Task<HttpResponse> Download(WebContentTask task)
    {
        if (!Uri.TryCreate(task.URL, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return Task.FromException<HttpResponse>(new IOException("This is no web address."));
        return HttpFetcher.Send(new HttpRequest(task.URL)
        {
            ConnectTimeout = task.Timeout / 2, Timeout = task.Timeout, KeepAlive = false, MaxBytes = task.MaxBytes,
        });
    }

    private void CompleteTask(WebContentTask task, byte[]? loadedData)
    {
        activeTasks.Remove(task);
        urlToTasks.Remove(task.URL);
        OutsideMemory.Take(loadedData?.Length ?? 0);
        // Before anybody hears of it, so that a listener can ask for the content again, or delete it.
        if (task.CacheResultsInMemory && loadedData is { LongLength: <= MAX_CACHED_TOTAL_BYTES })
        {
            cachedDatas.Add(new CachedData(task.URL, loadedData));
            MaintainCaches();
        }
        foreach (var listener in task.OnCompleteListeners)
        {
            try
            {
                listener(loadedData);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }
    }

    private void MaintainCaches()
    {
        long total = cachedDatas.Sum(cached => cached.Data.LongLength);
        int surplus = 0;
        while (total > MAX_CACHED_TOTAL_BYTES) total -= cachedDatas[surplus++].Data.LongLength;
        cachedDatas.RemoveRange(0, surplus);
    }

    private sealed record WebContentTask(string URL, TimeSpan Timeout, bool CacheResultsInMemory, int MaxBytes)
    {
        public List<Action<byte[]?>> OnCompleteListeners { get; } = [];
    }

    private readonly record struct CachedData(string URL, byte[] Data);
}
