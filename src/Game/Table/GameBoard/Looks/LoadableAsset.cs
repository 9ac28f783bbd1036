using Externals;

namespace Game;

public enum AssetLoadingResult
{
    SUCCESS,
    FAIL,
}

/// <summary>An asset that may have to fetch something before it can be used.</summary>
public abstract class LoadableAsset
{
    private readonly List<Action<AssetLoadingResult>> loadedCallbacks = [];

    public bool Loading { get; private set; }

    public bool Loaded { get; private set; }

    public abstract bool NeedsPreload { get; }

    /// <summary>Calls back at once when there is nothing to fetch. Whoever asks while it is fetching gets the same answer.</summary>
    public void Preload(Action<AssetLoadingResult>? onLoaded)
    {
        if (!NeedsPreload)
        {
            onLoaded?.Invoke(AssetLoadingResult.SUCCESS);
            return;
        }
        if (onLoaded is not null) loadedCallbacks.Add(onLoaded);
        if (Loading) return;
        Loading = true;
        PerformAsyncPreload(Complete);
    }

    protected abstract void PerformAsyncPreload(Action<AssetLoadingResult> onComplete);

    private void Complete(AssetLoadingResult result)
    {
        Loading = false;
        Loaded |= result == AssetLoadingResult.SUCCESS;
        var callbacks = loadedCallbacks.ToArray();
        loadedCallbacks.Clear();
        foreach (var callback in callbacks) ZuvoRun.TryRun("LoadableAsset.Preload", () => callback(result));
    }
}
