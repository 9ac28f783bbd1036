using Engine;

namespace Externals;

/// <summary>
/// A stored text that is fetched anew when it is too old. At most one fetch runs at a time; whoever asks meanwhile and
/// can't be served from the store waits for its report.
/// </summary>
public sealed class StringPlayerPrefsCache(string key, int version, TimeSpan expiryTimeSpan)
{
    private readonly PlayerPrefsCache prefsCache = new(key, version);
    private readonly Lock lockObject = new();
    private List<Action<string>?> onDoneListeners = new(2);
    private List<Action?> onErrorListeners = new(2);
    private GenerateHandler? handler;
    private bool handlerExecuting;

    /// <summary>Makes the text and calls one of the two, once, on the main thread.</summary>
    public delegate void GenerateHandler(Action<string> onDone, Action<Exception> onError);

    /// <summary>A new text has been stored.</summary>
    public event Action? OnUpdated;

    public void SetGenerator(GenerateHandler generator)
    {
        lock (lockObject)
        {
            if (handler != null) throw new InvalidOperationException("StringPlayerPrefsCache: Already has a generator handler set.");
            handler = generator;
        }
    }

    public bool HasCache() => prefsCache.HasData();

    public string? GetCache() => prefsCache.GetData();

    public void ClearCache() => prefsCache.Clear();

    /// <summary>Answers with what is stored, however old, and refreshes that in the background.</summary>
    public void Get(Action<string>? onDone, Action? onError = null)
    {
        if (GetCache() is not { } text)
        {
            WaitForUpdate(onDone, onError);
            return;
        }
        onDone?.Invoke(text);
        UpdateIfExpiredOrEmpty();
    }

    /// <summary>Answers with what is stored only while it is fresh.</summary>
    public void GetFresh(Action<string>? onDone, Action? onError = null)
    {
        if (GetCache() is { } text && !prefsCache.IsExpired(expiryTimeSpan)) onDone?.Invoke(text);
        else WaitForUpdate(onDone, onError);
    }

    public void UpdateIfExpiredOrEmpty()
    {
        if (!HasCache() || prefsCache.IsExpired(expiryTimeSpan)) ForceUpdate();
    }

    public void ForceUpdate()
    {
        GenerateHandler? generator;
        lock (lockObject)
        {
            if (handlerExecuting) return;
            handlerExecuting = true;
            generator = handler;
        }
        try
        {
            if (generator == null) throw new InvalidOperationException($"Nothing fetches the stored text \"{key}\".");
            generator(Done, Fail);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
            Fail(exception);
        }
    }

    private void WaitForUpdate(Action<string>? onDone, Action? onError)
    {
        lock (lockObject)
        {
            onDoneListeners.Add(onDone);
            onErrorListeners.Add(onError);
        }
        ForceUpdate();
    }

    private void Done(string text)
    {
        prefsCache.SetData(text);
        foreach (var listener in EndUpdate().OnDone) Guard(() => listener?.Invoke(text));
        Guard(() => OnUpdated?.Invoke());
    }

    private void Fail(Exception reason)
    {
        foreach (var listener in EndUpdate().OnError) Guard(() => listener?.Invoke());
    }

    private (List<Action<string>?> OnDone, List<Action?> OnError) EndUpdate()
    {
        lock (lockObject)
        {
            var waiting = (onDoneListeners, onErrorListeners);
            (onDoneListeners, onErrorListeners) = (new(2), new(2));
            handlerExecuting = false;
            return waiting;
        }
    }

    private static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }
}
