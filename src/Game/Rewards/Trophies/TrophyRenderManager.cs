using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace Game;

/// <summary>Knows all trophies, and which of the live views is the one that turns.</summary>
public sealed class TrophyRenderManager
{
    public const string DEFAULT_RING = "ring_default";

    private static readonly JsonSerializerOptions Format =
        new(JsonSerializerDefaults.Web) { Converters = { new JsonStringEnumConverter() } };

    private readonly Trophy[] trophies = JsonSerializer.Deserialize<Trophy[]>(Resources.Load<string>("trophies")!, Format)!;

    /// <summary>In the order in which they were enabled.</summary>
    internal List<TrophyRenderUI> ActiveRenderers { get; } = [];

    /// <summary>The ids of all that a player can win by himself.</summary>
    public IReadOnlyList<string> GetAllTrophies() =>
        [.. trophies.Select(static trophy => trophy.Id).Where(static id => id != DEFAULT_RING && !id.Contains("clubtrophy"))];

    public bool IsKnown(string? trophyId) => Find(trophyId) is not null;

    /// <summary>A plain ring stands in for what this program doesn't know.</summary>
    public Trophy Get(string? trophyId) => Find(trophyId) ?? Find(DEFAULT_RING)!;

    private Trophy? Find(string? trophyId) =>
        Array.Find(trophies, trophy => trophy.Id.Equals(trophyId, StringComparison.OrdinalIgnoreCase));
}
