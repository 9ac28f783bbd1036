/*
 * Checks the JSON form of the records: numbered fields, each holding its value under a type tag
 * such as i32 or tf. Text and Read carry a record to and from that form through TJsonProtocol, and
 * the tests compare the outcome with literal text. The last test leaves the protocol aside and
 * uses System.Text.Json.
 */
using System.Text;
using System.Text.Json;
using DataLocal;
using DataMainServer;

namespace WireRecords.Tests;

/// <summary>Settings and statistics as they are kept on the device.</summary>
public class StoredTextTests
{
    private const string Defaults =
        """{"1":{"i32":8},"2":{"tf":0},"3":{"tf":1},"5":{"tf":1},"7":{"tf":1},"8":{"tf":1},"9":{"tf":1},"10":{"tf":1},"11":{"tf":1},"12":{"tf":1},"13":{"tf":1},"14":{"tf":1},"15":{"tf":1},"16":{"tf":1}}""";

    [Fact]
    public void New_settings_are_stored_so() => Assert.Equal(Defaults, Text(new Settings()));

    /// <summary>
    /// Text that lacks a field leaves its default standing. The second case also holds numbers that
    /// new settings do not write, 4 and 6, and a field 2 of the wrong type; none of them may stop
    /// the reading.
    /// </summary>
    [Theory]
    [InlineData("{}", Defaults)]
    [InlineData("""{"1":{"i32":3},"4":{"tf":1},"6":{"str":"gone"},"2":{"i32":1}}""", """{"1":{"i32":3},""")]
    [InlineData(""" { "2" : { "tf" : 1 } , "13" : { "tf" : 0 } } """, """{"1":{"i32":8},"2":{"tf":1},""")]
    public void Settings_are_read_from_what_is_there(string stored, string expectedStart) =>
        Assert.StartsWith(expectedStart, Text(Read(new Settings(), stored)));

    [Fact]
    public void Statistics_keep_their_games()
    {
        // A list holds its element type, its count and then the elements. The second game has no
        // field 6, so its opponent is null, and neither has field 1, which is written back with
        // its default of 3.
        var text = """{"27":{"lst":["rec",2,{"6":{"str":"u\u00e91 \"\\"}},{"3":{"i64":-5},"4":{"tf":1}}]}}""";
        var stats = Read(new LocalStats(), text);
        Assert.Equal(["ué1 \"\\", null], stats.NetworkGameLogs!.Select(log => log.OpponentUserId));
        Assert.Contains("""["rec",2,{"1":{"i32":3},"6":{"str":"ué1 \"\\"}},{"1":{"i32":3},"3":{"i64":-5},"4":{"tf":1}}]""", Text(stats));
    }

    /// <summary>
    /// The cases from the third on open with a sound field 2 and then break: a cut end, a missing
    /// comma, 7 as a truth value, and counts far beyond the elements that follow.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("""{"2":{"tf":1},"3":{"tf":0},"5":{"tf":""")]
    [InlineData("""{"2":{"tf":1}"3":{"tf":0}}""")]
    [InlineData("""{"2":{"tf":1},"3":{"tf":7}}""")]
    [InlineData("""{"2":{"tf":1},"27":{"lst":["rec",2000000000,{}]}}""")]
    [InlineData("""{"2":{"tf":1},"99":{"map":["i32","i32",9223372036854775807,{}]}}""")]
    public void Damaged_text_is_refused_and_what_stood_before_the_damage_stays(string stored)
    {
        var settings = new Settings();
        Assert.Throws<TProtocolException>(() => Read(settings, stored));
        // Field 2 is LowPowerMode, false by default. It must be true wherever the text got as far
        // as an opening brace, and untouched for the empty text and for null.
        Assert.Equal(stored.StartsWith('{'), settings.LowPowerMode);
    }

    [Fact]
    public void Any_json_writer_finds_the_fields_and_which_of_them_are_there()
    {
        var options = new JsonSerializerOptions { IncludeFields = true };
        var text = JsonSerializer.Serialize(new BasicUserClubInfoRep { Id = "c1" }, options);
        Assert.Contains("""{"Id":"c1","ClubName":null,""", text);
        Assert.Contains(""","__isset":{"Id":true,"ClubName":false,""", text);

        var read = JsonSerializer.Deserialize<BasicUserClubInfoRep>(text, options)!;
        // ClubName stood in the text as null, yet the record read back names only Id.
        Assert.Equal("BasicUserClubInfoRep(Id: c1)", read.ToString());
    }

    private static string Text(TBase record)
    {
        using var protocol = new TJsonProtocol();
        record.Write(protocol);
        return Encoding.UTF8.GetString(protocol.Written.Span);
    }

    /// <summary>
    /// Fills the record it is given, so a caller that catches the exception can still look at what
    /// was read before it.
    /// </summary>
    private static T Read<T>(T record, string text) where T : TBase
    {
        record.Read(new TJsonProtocol(Encoding.UTF8.GetBytes(text)));
        return record;
    }
}
