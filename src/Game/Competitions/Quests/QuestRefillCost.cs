/*
 * Prices a refill from the last one that was paid: StoreUsage keeps its time and cost, and
 * GetCostForUsageNow works out the next price from them.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Externals;

namespace Game;

/// <summary>What it costs to fill an empty slot at once: more with each refill, until a day has passed without one.</summary>
public sealed class QuestRefillCost
{
    public const string Key = "QuestRefillCost";

    private const int MinCost = 20, MaxCost = 100, CostIncrement = 20;

    private static readonly TimeSpan ResetAfterTimeSpan = TimeSpan.FromDays(1);

    private readonly GetSetWrapperWithPrefsAndTimeouting<Data> data = new(
        TimeSpan.FromDays(2), Key, uniquenessString: null,
        static data => JsonSerializer.Serialize(data, StoredJson.Format),
        static json => JsonSerializer.Deserialize<Data>(json, StoredJson.Format)!);

    public event Action? OnCostChanged;

    /// <summary>
    /// After a refill at 20 the next costs 40, then 60, 80 and 100, where the clamp holds it. With
    /// no record, or one more than a day old, it is 20.
    /// </summary>
    public int GetCostForUsageNow() => data.Get() is { } last && TimeGetter.UtcNow - last.LastChangeTime <= ResetAfterTimeSpan
        ? Math.Clamp(last.LastCost + CostIncrement, MinCost, MaxCost)
        : MinCost;

    /// <summary>
    /// Takes the price just paid, not the next one. The event comes last, so that a listener who
    /// asks for the price gets the raised one.
    /// </summary>
    public void StoreUsage(int cost)
    {
        data.Set(new(TimeGetter.UtcNow, cost));
        ZuvoPlayerPrefs.Save();
        OnCostChanged?.Invoke();
    }

    [StoredAs("QuestRefillCost")]
    private sealed record Data([property: JsonPropertyName("t")] DateTime LastChangeTime, [property: JsonPropertyName("lc")] int LastCost);
}
