namespace Externals;

/// <summary>Where remote values come from. Its tasks may end on any thread.</summary>
public interface IRemoteConfigService
{
    /// <summary>The keys that have a value at present, or are at least known.</summary>
    IReadOnlyCollection<string> Keys { get; }

    /// <summary>Gets ready and makes the values of an earlier run available; false when the service can't be used.</summary>
    Task<bool> CheckAndFixDependenciesAsync();

    Task FetchAndActivateAsync();

    /// <summary>The text of a value; null when the key is unknown or has no value of its own.</summary>
    string? GetRemoteValue(string key);

    /// <summary>For the keys that come with the program: their values hold before the service is ready.</summary>
    bool TryGetAtOnce(string key, out string? text)
    {
        text = null;
        return false;
    }
}
