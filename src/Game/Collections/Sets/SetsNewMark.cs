using System.Text.Json;
using Engine;
using Externals;

namespace Game;

/// <summary>A set is marked while the player owns more of it than when he last saw it.</summary>
public interface ISetsNewMark
{
    /// <summary>A mark has gone.</summary>
    event Action? OnModified;

    bool HasNewItems(string collectionId, int setId);

    void MarkAsKnown(string collectionId, int setId);
}

/// <inheritdoc/>
public sealed class SetsNewMark(Container container) : ISetsNewMark
{
    public const string Key = "SetsNewMark";

    private readonly GetSetWrapperWithPrefsAndTimeouting<PrefsState> prefsState = new(
        TimeSpan.FromDays(3650), Key, uniquenessString: null,
        static state => JsonSerializer.Serialize(state, StoredJson.Format),
        static json => JsonSerializer.Deserialize<PrefsState>(json, StoredJson.Format)!);

    public event Action? OnModified;

    public bool HasNewItems(string collectionId, int setId) => prefsState.Get()?.LastKnownItemCountInSet is not { } known
        || (setId != CollectionSets.FakeSetId
            && known.GetValueOrDefault(KeyOf(collectionId, setId)) < container.CountSet(collectionId, setId).Owned);

    public void MarkAsKnown(string collectionId, int setId)
    {
        if (setId == CollectionSets.FakeSetId) return;
        bool wasNew = HasNewItems(collectionId, setId);
        prefsState.Set(new PrefsState(new(prefsState.Get()?.LastKnownItemCountInSet ?? [])
        {
            [KeyOf(collectionId, setId)] = container.CountSet(collectionId, setId).Owned,
        }));
        if (!wasNew) return;
        ZuvoPlayerPrefs.Save();
        OnModified?.Invoke();
    }

    private static string KeyOf(string collectionId, int setId) => $"{collectionId}_{setId}";

    [StoredAs("KnownSets")]
    private sealed record PrefsState(Dictionary<string, int>? LastKnownItemCountInSet);
}
