/*
 * Checks that JSON stored under old member names fills the renamed members and goes back out under
 * the old names. One test sends a record through the serializer with the shared options, the other
 * asks StoredNames.Find directly.
 */
using System.Text.Json;

namespace WireRecords.Tests;

public class StoredNamesTests
{
    private static readonly JsonSerializerOptions Format = new JsonSerializerOptions { IncludeFields = true }.WithStoredNames();

    private enum Colour { Red, [StoredAs("Blue")] Azure }

    [Fact]
    public void What_was_stored_before_a_renaming_is_read_after_it_and_written_as_before()
    {
        // A Colour used as a dictionary key is stored by name, so Blue must lead to Azure; as a
        // plain value it is the number 1, which a renaming does not touch.
        const string stored = """{"Name":"Ann","Count":3,"Field":4,"Colours":{"Red":1,"Blue":2},"Colour":1}""";
        var read = JsonSerializer.Deserialize<Renamed>(stored, Format)!;
        Assert.Equal(("Ann", 3, 4, 2, Colour.Azure), (read.NewName, read.NewCount, read.NewField, read.NewColours[Colour.Azure], read.NewColour));
        // The order of members is not part of the promise, so both texts are split at commas and
        // sorted before they are compared.
        Assert.Equal(
            stored.Trim('{', '}').Split(',').Order(), JsonSerializer.Serialize(read, Format).Trim('{', '}').Split(',').Order());
    }

    [Theory]
    [InlineData("Blue", true)]
    [InlineData("Azure", false)]
    [InlineData(null, false)]
    public void A_member_is_found_by_its_stored_name(string? name, bool isFound) =>
        Assert.Equal(isFound ? Colour.Azure : null, StoredNames.Find<Colour>(name));

    private sealed record Renamed([StoredAs("Name")] string NewName, [property: StoredAs("Count")] int NewCount)
    {
        [StoredAs("Field")]
        public int NewField = 1;

        [StoredAs("Colours")]
        public Dictionary<Colour, int> NewColours { get; set; } = [];

        [StoredAs("Colour")]
        public Colour NewColour { get; set; }
    }
}
