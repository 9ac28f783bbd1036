using System.Text.Json;
using Engine;

namespace Game;

/// <summary>Names for made-up players: first names by country, and nicknames for all other countries.</summary>
public static class FakeUserName
{
    private static readonly Lazy<Tables> Names = new(static () =>
        JsonSerializer.Deserialize<Tables>(Resources.Load<string>("MadeUpNames")!, JsonSerializerOptions.Web)!);

    public static IReadOnlyList<string> CountriesWeHaveDataFor => [.. Names.Value.Male.Keys.Union(Names.Value.Female.Keys)];

    public static string RandomMale(string? countryCode, Random? random = null) => Pick(Names.Value.Male, countryCode, null, random);

    public static string RandomFemale(string? countryCode, Random? random = null) => Pick(Names.Value.Female, countryCode, null, random);

    /// <summary>The index goes round the list, as does the next.</summary>
    public static string Male(string? countryCode, int index, Random? random = null) => Pick(Names.Value.Male, countryCode, index, random);

    public static string Female(string? countryCode, int index, Random? random = null) =>
        Pick(Names.Value.Female, countryCode, index, random);

    private static string Pick(Dictionary<string, string[]> byCountry, string? countryCode, int? index, Random? random)
    {
        random ??= new Random(SharedRandom.Range(0, int.MaxValue));
        if (byCountry.GetValueOrDefault(countryCode?.ToLowerInvariant() ?? "") is not [_, ..] names)
            return random.OneOf(Names.Value.Nicknames);
        return index is { } place ? names[place % names.Length] : random.OneOf(names);
    }

    private sealed record Tables(string[] Nicknames, Dictionary<string, string[]> Male, Dictionary<string, string[]> Female);
}
