/*
 * Starts a server, or reads single data files, with assets that were changed on purpose, and
 * checks that each mistake ends in a StartFailure whose message leads to the spot. The changes go
 * through ChangedAssets, whose Use is handed over as the step that alters the server's options.
 * Two tests work on the usual files instead: one adds a faulty entry in memory, the other compares
 * two ways of reading the same JSON.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace LocalServer.Tests;

public sealed class DataFileTests : IDisposable
{
    /// <summary>
    /// The test framework makes a new instance for each case, so a change made by one row is not
    /// seen by the next.
    /// </summary>
    private readonly ChangedAssets assets = new();

    public void Dispose() => assets.Dispose();

    [Theory]
    [InlineData("rooms.json", "\"MinLevel\": 8", "\"MinLevel\": 5", "rooms.json, the minimum level 5: it stands more than once")]
    [InlineData("rooms.json", "\"Group\": 1, \"BetId\": 2", "\"Group\": 1, \"BetId\": 3", "room5: here belongs bet 2 of group 1")]
    [InlineData("rooms.json", "\"Stake\": 100,", "\"Steak\": 100,", "rooms.json, line 5, $.BetRooms[1].Steak")]
    [InlineData("accounts.json", "\"StartCoins\": 1000,", "", "'StartCoins'")]
    [InlineData("gift-codes.json", "KALIMERA", "Kalimera", "gift-codes.json, Codes[0].Code: a code is written in capitals")]
    [InlineData("calendar/rooms.json", "ALL_ROOMS_UNLOCKED_WEEKEND", "ALL_ROOMS", "calendar/rooms.json, line 3, $[0].Event")]
    [InlineData("calendar/rooms.json", "\"Day\": 26", "\"Day\": 26, \"Extra\": [1]", "[0].ALL_ROOMS_UNLOCKED_WEEKEND: its extra data")]
    [InlineData("calendar/rooms.json", "\"Day\": 26", "\"Feast\": \"02-30\"", "[0].ALL_ROOMS_UNLOCKED_WEEKEND: a feast is")]
    public void A_mistake_stops_the_start_and_is_named_with_file_and_entry(string file, string right, string wrong, string told)
    {
        assets.Replace(file, right, wrong);
        Assert.Contains(told, Assert.Throws<StartFailure>(() => new TestServer(options: assets.Use)).Message);
    }

    [Fact]
    public void What_the_opponents_have_learned_is_checked_too()
    {
        assets.Write("judge.weights", "nothing");
        Assert.Contains("judge.weights", Assert.Throws<StartFailure>(() => new TestServer(options: assets.Use)).Message);
    }

    [Fact]
    public void A_kind_of_quest_whose_steps_count_nowhere_stops_the_start()
    {
        // These are the usual files, read without a change. The faulty kind is made with a cast
        // and put into a copy of the rules, and Check is called directly on that copy.
        var files = new DataFiles(new ServerOptions());
        var rules = files.Read<QuestRules>("quests.json");
        var unknown = rules.Kinds[0] with { Type = (DataMainServer.Quests.QuestType)99 };
        var failure = Assert.Throws<StartFailure>(
            () => (rules with { Kinds = [.. rules.Kinds, unknown] }).Check(new DataCheck(files, "quests.json")));
        Assert.Contains("99: its steps count nowhere", failure.Message);
    }

    /// <summary>
    /// A null in the second column means that the prize must pass. Three cards of tier 0 pass
    /// beside one of tier 2, while two of tier 2 are refused.
    /// </summary>
    [Theory]
    [InlineData("""{ "Trophy": "ring_default", "ScratchCards": { "0": 3, "2": 1 } }""", null)]
    [InlineData("""{ "Trophy": "ring_of_nobody" }""", "Tiers[first][0].Trophy: assets/trophies.json has no")]
    [InlineData("""{ "ScratchCards": { "2": 2 } }""", "only one of a tier")]
    [InlineData("""{ "Giftboxes": { "0": 1 } }""", "their tiers are 1 to 3")]
    [InlineData("""{ "Coins": -1 }""", "below zero")]
    public void A_prize_is_checked_wherever_it_stands(string prize, string? told)
    {
        assets.Write("prizes.json", $$"""{ "Tiers": { "first": [ {{prize}} ] } }""");
        // Record.Exception gives null when nothing is thrown, so one line serves the good prize
        // and the bad ones.
        var failure = Record.Exception(() => new DataFiles(assets.Use(new ServerOptions())).Read<Prizes>("prizes.json"));
        if (told is null) Assert.Null(failure);
        else Assert.Contains(told, Assert.IsType<StartFailure>(failure).Message);
    }

    [Fact]
    public void The_shapes_that_the_compiler_worked_out_lose_nothing()
    {
        // A copy of the strict options that differs only in finding the properties by reflection.
        // It is the measure for the type information that Strict itself uses.
        var plain = new JsonSerializerOptions(DataFiles.Strict) { TypeInfoResolver = new DefaultJsonTypeInfoResolver() };
        var options = new ServerOptions();
        // The calendar's type is added by hand, because an array type is not among an assembly's
        // types and carries no attribute with a path.
        foreach (var type in typeof(DataFiles).Assembly.GetTypes().Append(typeof(CalendarRule[])))
        {
            string? path = type == typeof(CalendarRule[]) ? "calendar/rooms.json" : type.GetCustomAttribute<DataFileAttribute>()?.Path;
            if (path is null) continue;
            byte[] file = File.ReadAllBytes(Path.Combine(options.Assets, "server", path));
            // Only the reading differs between the two ways. Both results are written with the
            // plain options, so a property that Strict's reading lost shows as a difference in the
            // text.
            string Read(JsonSerializerOptions way) => JsonSerializer.Serialize(JsonSerializer.Deserialize(file, type, way), type, plain);
            Assert.Equal(Read(plain), Read(DataFiles.Strict));
        }
    }

    /// <summary>
    /// Puts prizes inside arrays inside a dictionary, so the check has to go down to them and name
    /// the way, as in Tiers[first][0].
    /// </summary>
    private sealed record Prizes(Dictionary<string, Prize[]> Tiers);
}
