/*
 * Pins down how chat content is written and read: records behind a marker, previews, generated
 * club messages, picture sizes and voice clips. Most tests call static helpers with plain values
 * and compare the results. The stage is there for the clip player, whose answer comes through a
 * callback and has to be awaited. Unreadable records and clips that are too short are expected to
 * give null and no exception.
 */
using DataMainServer.ClubService;
using DataMainServer.PrivateChat;
using Game;

namespace Tests.Stage;

public sealed class ChatFormatTests : IDisposable
{
    /// <summary>
    /// Has to stand at the very beginning of a text for the rest to be read as a record; a single
    /// space before it makes the text an ordinary message.
    /// </summary>
    private const string Marker = "%!Z@U#V$O%";

    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// An unknown type such as 7 is still passed on as its number. Without a type the record is
    /// rejected as a whole, address included, and so are an array and a bare marker.
    /// </summary>
    [Theory]
    [InlineData(Marker + """{"url":"a","size":3,"type":2}""", 2, "a")]
    [InlineData(Marker + """{"type":7}""", 7, null)]
    [InlineData(Marker + """{"type":1,"url":null}""", 1, null)]
    [InlineData(Marker + """{"url":"a"}""", null, null)]
    [InlineData(Marker + "[1]", null, null)]
    [InlineData(Marker, null, null)]
    [InlineData(" " + Marker + """{"type":1,"url":"a"}""", null, null)]
    public void Readers_take_what_they_know_and_never_throw(string text, int? kind, string? address)
    {
        Assert.Equal((kind, address), ((int?)ChatMessageJson.FromText(text)?.Type, ChatMessageJsonWithUrl.FromText(text)?.Url));
        // None of the rows carries data for an emote, so the typed reader must answer null for
        // them, also where the plain reader succeeds.
        Assert.Null(ChatMessageJson<AnimatedEmoteData>.FromText(text));
    }

    [Fact]
    public void A_record_travels_as_its_compact_bytes()
    {
        const string Kiss = Marker + """{"type":4,"dataRaw":"CAEFS2lzczEA"}""";
        var emote = new ChatMessageJson<AnimatedEmoteData> { Type = CustomJsonType.ANIMATED_EMOTE, DataT = new() { EmoteName = "Kiss1" } };
        Assert.Equal(Kiss, emote.ToMessage());
        Assert.Equal("Kiss1", ChatMessageJson<AnimatedEmoteData>.FromText(Kiss)!.DataT.EmoteName);
        // Data that breaks off early gives null as well, although the type is right.
        Assert.Null(ChatMessageJson<AnimatedEmoteData>.FromText(Marker + """{"type":4,"dataRaw":"CAE="}"""));
    }

    /// <summary>
    /// Braces in a player's text must not be taken for format placeholders. Twenty characters fit;
    /// 19 and a die are 21 UTF-16 units, and the cut falls before the die so as not to split its
    /// pair. The Replace calls remove the invisible marks that isolate text direction.
    /// </summary>
    [Theory]
    [InlineData(":-{ {0} {7}", null, "Ann: :-{ {0} {7}")]
    [InlineData("12345678901234567890", null, "Ann: 12345678901234567890")]
    [InlineData("1234567890123456789🎲", null, "Ann: 1234567890123456789...")]
    [InlineData(null, Marker + """{"type":0}""", "Ann sent a picture")]
    [InlineData(null, "broken", "Ann sent you something")]
    public void A_preview_is_short_and_a_players_braces_are_braces(string? text, string? attachment, string expected) => Assert.Equal(
        expected, new MessageData { Type = MessageType.NORMAL, Text = text, MediaAttachmentsJson = [attachment!] }.GetPreview("Ann")
            .Replace("\u2068", "").Replace("\u2069", ""));

    [Fact]
    public void Made_up_club_messages_follow_their_weights()
    {
        // With all the weight on the first kind the text is two sentences of 2 to 4 words, each
        // followed by a space. With it on the third, there is a picture and no text.
        Assert.Matches(@"^\w+( \w+){1,3}\. (\w+( \w+){1,3}\. )$", RandomClubMessageGenerator.Generate(1, 0, 0, "a").Text);
        var picture = RandomClubMessageGenerator.Generate(0, 0, 1, "a");
        Assert.Equal((null, "a"), (picture.Text, ChatMessageJsonWithUrl.FromText(picture.MediaAttachmentsJson!.Single())!.Url));
    }

    /// <summary>
    /// The longer side is brought down to at most 900 and may end at 899. For 1920 by 1080 the
    /// height is 1080 * 900 / 1920 = 506.25, cut to 506. For 2000 by 1 it would be 0.45, and is
    /// kept at 1 so that the picture doesn't vanish.
    /// </summary>
    [Theory]
    [InlineData(900, 900, 900, 900)]
    [InlineData(901, 901, 899, 899)]
    [InlineData(1920, 1080, 900, 506)]
    [InlineData(600, 2000, 269, 899)]
    [InlineData(2000, 1, 899, 1)]
    public void Pictures_are_sent_no_larger_than_900(int width, int height, int sentWidth, int sentHeight) =>
        Assert.Equal((sentWidth, sentHeight), UploadDataHelper.SizeToSend(width, height));

    [Fact]
    public void A_voice_keeps_its_pitch_and_level_also_with_an_empty_slot()
    {
        byte[] clip = AudioEncodingUtils.EncodeSamples([.. Enumerable.Range(0, 24_019).Select(Hum.At)]);
        Assert.Equal((24_000, 1), (clip.Length, AudioEncodingUtils.EstimateTimeSeconds(clip)));
        // Blanks 20 bytes near the start of the clip; the decoder has to get past them and still
        // deliver what follows.
        Array.Clear(clip, 400, 20);

        float[] heard = AudioEncodingUtils.DecodeOpusInlinedFramesToSamples(clip);
        Assert.Equal(23_980, heard.Length);
        // The second half lies well behind the blanked bytes, so the measurements below see
        // undisturbed sound.
        float[] half = heard[^12_000..];
        // Counts the rises through zero, one for each wave. 12,000 samples are half a second, so
        // twice the count is the pitch in waves per second.
        Assert.InRange(2 * half.Zip(half.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0), Hum.Pitch - 6, Hum.Pitch + 6);
        // The root of twice the mean square is the peak of a sine wave. Coding loses some
        // precision, hence the 15 percent either way.
        Assert.InRange(MathF.Sqrt(2 * half.Average(sample => sample * sample)), Hum.Level * 0.85f, Hum.Level * 1.15f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(33)]
    public void Decoding_a_tiny_clip_ends_the_wait(int length)
    {
        // Null means that no answer has come yet, which keeps a missing callback apart from one
        // that delivers a clip.
        bool? isRefused = null;
        new AudioClipPlayer().Decode(new byte[length], clip => isRefused = clip is null);
        stage.Await(() => isRefused is not null);
        Assert.True(isRefused);
    }
}
