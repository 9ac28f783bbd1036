/*
 * Turns a trophy's id into a translated name, and reads the season out of the ids of clash
 * trophies. GetTrophyName tries the club places first, then the clash seasons, then a text key
 * made from the id itself, and ends with a question mark. Ids are compared without regard to case.
 */
using System.Text.RegularExpressions;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What trophies are called.</summary>
public static partial class TrophyUtil
{
    private const string Unnamed = "?", SeasonPrefix = "club_clash_season_";
    private const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    /// <summary>
    /// The order counts: the index plus one is the place put into the name.
    /// </summary>
    private static readonly string[] ClubPlaces = ["CLUBTROPHY_1STPLACE", "CLUBTROPHY_2NDPLACE", "CLUBTROPHY_3RDPLACE"];
    private static readonly (string Word, string Key)[] SeasonTiers =
    [
        ("diamond", LocKey.TROPHY_NAME_CLUB_SEASON_CLASH_DIAMOND),
        ("platinum", LocKey.TROPHY_NAME_CLUB_SEASON_CLASH_PLATINUM),
        ("gold", LocKey.TROPHY_NAME_CLUB_SEASON_CLASH_GOLD),
    ];

    public static string GetTrophyName(string? trophyId)
    {
        if (trophyId is null) return Unnamed;
        int place = Array.FindIndex(ClubPlaces, id => id.Equals(trophyId, AnyCase));
        if (place >= 0) return Translator.T(LocKey.CLUBTROPHY_X_PLACE, place + 1);
        if (TryGetClashSeasonNumber(trophyId, out int season))
        {
            foreach (var (word, tierKey) in SeasonTiers)
            {
                if (trophyId.Contains(word, AnyCase)) return Translator.T(tierKey, season);
            }
        }
        // A season's id with none of the tier words also ends up here.
        string key = "TROPHY_NAME_" + trophyId.ToUpperInvariant();
        return Translator.Instance.HasKey(key) ? Translator.T(key) : Unnamed;
    }

    /// <summary>-1 when the id holds none.</summary>
    public static int ExtractSeasonNumber(string text)
    {
        // The digits need an underscore after them: "club_clash_season_12_gold" gives 12, but
        // "club_clash_season_12" gives -1, as does a number too large for an int.
        if (int.TryParse(SeasonNumber().Match(text).Groups[1].ValueSpan, out int season)) return season;
        LogUtil.LogError("Invalid format. Could not extract season number.");
        return -1;
    }

    /// <summary>
    /// True says only that the prefix fits; the number may still be -1. Testing the prefix first
    /// keeps other ids from logging an error.
    /// </summary>
    public static bool TryGetClashSeasonNumber(string trophyId, out int seasonNumber)
    {
        bool isOfSeason = trophyId.StartsWith(SeasonPrefix, AnyCase);
        seasonNumber = isOfSeason ? ExtractSeasonNumber(trophyId) : -1;
        return isOfSeason;
    }

    [GeneratedRegex(SeasonPrefix + @"(\d+)_", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex SeasonNumber();
}
