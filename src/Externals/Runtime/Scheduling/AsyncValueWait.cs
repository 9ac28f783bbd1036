namespace Externals;

/// <summary>Lets all who ask for a value while it is being fetched share that one fetch. Nothing is kept afterwards.</summary>
/// <param name="getValueHandler">Fetches the value and calls one of the two: with the value, or with what went wrong.</param>
public sealed class AsyncValueWait<T>(Action<Action<T>, Action<Exception>> getValueHandler)
{
    private readonly Lock lockObject = new();
    private List<Action<T>?> onValueListeners = new(1);
    private List<Action<Exception>?> onErrorListeners = new(1);

    public void GetValue(Action<T>? onValue, Action<Exception>? onError)
    {
        bool isFirst;
        lock (lockObject)
        {
            onValueListeners.Add(onValue);
            onErrorListeners.Add(onError);
            isFirst = onValueListeners.Count == 1;
        }
        if (!isFirst) return;
        try
        {
            getValueHandler(OnValue, exception => OnError(exception));
        }
        catch (Exception exception)
        {
            // A fetch that fails to start answers everybody who waits; otherwise the failure is a listener's own.
            if (!OnError(exception)) throw;
        }
    }

    private void OnValue(T value)
    {
        foreach (var listener in TakeListeners().OnValue) listener?.Invoke(value);
    }

    private bool OnError(Exception exception)
    {
        var waiting = TakeListeners().OnError;
        foreach (var listener in waiting) listener?.Invoke(exception);
        return waiting.Count > 0;
    }

    private (List<Action<T>?> OnValue, List<Action<Exception>?> OnError) TakeListeners()
    {
        lock (lockObject)
        {
            var taken = (onValueListeners, onErrorListeners);
            (onValueListeners, onErrorListeners) = (new(1), new(1));
            return taken;
        }
    }
}
