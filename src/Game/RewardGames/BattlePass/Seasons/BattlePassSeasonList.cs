/*
 * Holds the table of island looks and spreads it over a long list of seasons by repeating it in
 * order. The list is built once for each instance, and its entries are the shared objects of the
 * table.
 */
using DataMainServer.CollectablesService;
using static Game.Paints;

namespace Game;

/// <summary>The look of every season, the first at 0. Twelve islands take turns, for a hundred years.</summary>
public sealed class BattlePassSeasonList
{
    public const string Path = "BattlePass/BattlePassSeasonList";

    /// <summary>
    /// A hundred years of 13 seasons make 1300 entries.
    /// </summary>
    private const int SeasonsInAYear = 13;

    /// <summary>
    /// Order matters: the entry at index 0 has look 1, and so on up to look 12.
    /// </summary>
    public static readonly IReadOnlyList<BattlePassSeasonData> Islands =
    [
        new(1, Blue, Emblems.Windmill, Sky: (0x2F8FD8, 0xD8F1F7), Sea: 0x1FA6C4, Petal: White),
        new(2, Purple, Emblems.Lantern, Sky: (0x3B2F7E, 0xF5A97A), Sea: 0x4A4A9A, Petal: Yellow),
        new(3, Tan, Emblems.Temple, Sky: (0x5FB0DE, 0xFFEBC0), Sea: 0x1B8FB0, Petal: Lime),
        new(4, Teal, Emblems.Palm, Sky: (0x2BB5E0, 0xE6FBF4), Sea: 0x1FC7BC, Petal: Pink),
        new(5, Clay, Emblems.Fire, Sky: (0x7A2444, 0xFFB35C), Sea: 0x8A3E58, Petal: Orange),
        new(6, Pink, Emblems.Rose, Sky: (0xC58CD6, 0xFFE3DA), Sea: 0x6FA4CF, Petal: Magenta),
        new(7, Navy, Emblems.Helm, Sky: (0x4E7499, 0xD6E4EA), Sea: 0x23657F, Petal: Ice),
        new(8, Wine, Emblems.Grapes, Sky: (0x58A6D6, 0xFFE9B8), Sea: 0x2A8C9C, Petal: Gold),
        new(9, Magenta, Emblems.Masks, Sky: (0x5A2380, 0xFF93A8), Sea: 0x5B3A96, Petal: Mint),
        new(10, Pine, Emblems.Fir, Sky: (0x7FB2D9, 0xF2F8FC), Sea: 0x3B83A3, Petal: White),
        new(11, Gold, Emblems.Hive, Sky: (0xF0A648, 0xFFF3C9), Sea: 0x2FA39E, Petal: Yellow),
        new(12, Coal, Emblems.Planet, Sky: (0x0E1B47, 0x4467A8), Sea: 0x16336E, Petal: Cream),
    ];

    /// <summary>
    /// The divisor must not exceed the table's 12 entries, or the index would run past its end.
    /// With 12, season index 14 gets Islands[2].
    /// </summary>
    public IReadOnlyList<BattlePassSeasonData> Seasons { get; } =
        [.. Enumerable.Range(0, 100 * SeasonsInAYear).Select(static index => Islands[index % ItemCatalogue.SeasonLooks])];
}
