using System.Text.Json;
using System.Text.Json.Serialization;
using DataMainServer.ClubClashService;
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

    /// <summary>The same, and those of the clash's seasons up to this one.</summary>
    public IReadOnlyList<string> GetAllTrophies(int seasonNow) =>
    [
        .. GetAllTrophies(),
        .. Enumerable.Range(1, Math.Max(0, seasonNow))
            .SelectMany(static season => Enum.GetValues<ClashDivision>().Select(division => ClashRanks.TrophyOf(season, division)))
            .OfType<string>(),
    ];

    public bool IsKnown(string? trophyId) => Find(trophyId) is not null;

    /// <summary>A plain ring stands in for what this program doesn't know.</summary>
    public Trophy Get(string? trophyId) => Find(trophyId) ?? Find(DEFAULT_RING)!;

    private Trophy? Find(string? trophyId) =>
        Array.Find(trophies, trophy => trophy.Id.Equals(trophyId, StringComparison.OrdinalIgnoreCase)) ?? OfSeason(trophyId);

    /// <summary>The clash's trophies stand in no list: there is one for each upper division of any season.</summary>
    private static Trophy? OfSeason(string? trophyId) =>
        trophyId is null || !TrophyUtil.TryGetClashSeasonNumber(trophyId, out int season) || season < 0 ? null
        : trophyId.Split('_')[^1].ToLowerInvariant() switch
        {
            "gold" => new(trophyId, TrophyForm.Chalice, TrophyMetal.Gold, "#C24E29") { Season = season },
            "platinum" => new(trophyId, TrophyForm.Amphora, TrophyMetal.Silver, "#07697C") { Season = season },
            "diamond" => new(trophyId, TrophyForm.Lidded, TrophyMetal.Crystal, "#5B3A8C") { Season = season },
            _ => null,
        };
}
