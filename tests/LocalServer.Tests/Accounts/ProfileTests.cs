/*
 * Checks what a player may set on his own profile (name, country, photo) and whom he may report.
 * xUnit builds the class anew for each test case, so each gets its own server and disposes of it
 * afterwards. The tests send requests as a TestPlayer, then compare the answer with the stored
 * account or with what the server's web side returns for a photo's address. Upload and Jpeg serve
 * the photo tests: the one sends a file and returns the address it got, the other builds a minimal
 * file whose size, content and header bytes can be varied.
 */
using DataMainServer.User;

namespace LocalServer.Tests;

public sealed class ProfileTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Twenty characters pass and twenty-one do not. "Badminton" holds "admin" within a word and
    /// passes, while "the ADMIN7" has it as a word of its own and fails in spite of capitals and a
    /// digit. Invisible characters depend on their neighbours: U+200D passes between two emoji but
    /// not at the end of "Ann", and U+200C passes inside a Persian word, while U+200B between Latin
    /// letters is rejected.
    /// </summary>
    [Theory]
    [InlineData(" Zoë <b> ", true), InlineData("Badminton", true), InlineData("12345678901234567890", true)]
    [InlineData("123456789012345678901", false), InlineData("the ADMIN7", false), InlineData("two\nlines", false),
     InlineData("An\u200Bn", false), InlineData("\u3164\u3164", false), InlineData("nna\u202Eeb", false), InlineData("Ann\u200D", false),
     InlineData("می\u200Cروم", true), InlineData("Ann 👩\u200D🚀", true), InlineData("❤️\u200D🔥", true), InlineData("  ", false), InlineData("\uFE0F\uFE0F", false), InlineData("\U0001D159", false)]
    [InlineData("Zoë Ångström-Łoś", true), InlineData("Nguyễn Thị Ánh", true), InlineData("Марʼяна Їжак", true), InlineData("پرویز گلی", true),
     InlineData("राहुल शर्मा", true), InlineData("น้ำฝน", true), InlineData("山田タロー", true), InlineData("Аня😀Bob 7️⃣ ™️", true), InlineData("𝓐𝓷𝓷𝓪", true)]
    public void A_name_is_stored_as_it_is_or_rejected_and_costs_nothing_here(string name, bool isAllowed)
    {
        var ann = server.NewPlayer(name: "Ann", charges: 30);
        var result = ann.Call<SetDisplayNameRes>(new SetDisplayNameReq { Name = name }).Result;
        // Answer and stored name are compared together, so a rejected name must also leave "Ann"
        // in place, and an accepted one must keep its outer spaces and markup unaltered.
        Assert.Equal(
            isAllowed ? (SetDisplayNameResult.ACCEPTED, name) : (SetDisplayNameResult.REJECTED, "Ann"), (result, ann.Account.Name));
        Assert.Equal(30, ann.Account.Charges);
    }

    [Fact]
    public void What_names_no_country_or_player_is_not_taken()
    {
        var ann = server.NewPlayer(country: "GR");
        // Two letters are required: the cases are empty, too short, too long, and of the right
        // length with characters that are no letters.
        Assert.All(["", "D", "DEU", "1?"], code => Assert.True(ann.IsRefused(new SetCountryCodeReq { CountryCode2Chars = code })));
        Assert.Equal("GR", ann.Account.Country);
        // An unknown id is answered with a result of its own here, whereas a report on an unknown
        // id, or on oneself, is refused as a request.
        Assert.Equal(GetProfileInfoResult.USER_NOT_FOUND, ann.Call<GetProfileInfoRes>(new GetProfileInfoReq { UserId = "nobody" }).Result);
        Assert.All([ann.Id, "nobody"], id => Assert.True(ann.IsRefused(new ReportUserReq { TargetUserId = id })));
    }

    [Fact]
    public void One_report_counts_for_a_reporter_a_target_and_a_day()
    {
        var (ann, bob, cem) = (server.NewPlayer(), server.NewPlayer(), server.NewPlayer());
        // The calls run from left to right. Only the second fails, as it repeats both reporter and
        // target; changing either of them makes a report count again on the same day.
        Assert.Equal([true, false, true, true], new[] { Counts(ann, bob), Counts(ann, bob), Counts(ann, cem), Counts(cem, bob) });
        server.Restart(TimeSpan.FromDays(1));
        ann.SignIn();
        Assert.True(Counts(ann, bob));

        static bool Counts(TestPlayer reporter, TestPlayer target) =>
            reporter.Call<ReportUserRes>(new ReportUserReq { TargetUserId = target.Id }).Result == ReportResult.SUCCESS;
    }

    [Fact]
    public void A_photo_is_served_until_it_is_replaced_or_given_up()
    {
        var (ann, bob) = (server.NewPlayer(), server.NewPlayer());
        // Both players upload identical bytes, so that replacing the one photo would show if it
        // also took away the other.
        string first = Upload(ann, Jpeg(256, 256)), bobs = Upload(bob, Jpeg(256, 256));
        Assert.Equal(Jpeg(256, 256), server.Web(first).Body);
        // One byte of content makes this file differ from the first. Its source also shows in the
        // address, which has "/F/" for FACEBOOK and not for CUSTOM.
        string second = Upload(ann, Jpeg(256, 256, content: 1), PictureDataSource.FACEBOOK);
        Assert.Equal((false, true, second), (first.Contains("/F/"), second.Contains("/F/"), ann.Account.PictureUrl));
        Assert.Equal([404, 200, 200], new[] { first, second, bobs }.Select(address => server.Web(address).Status));

        // The two ways to give a photo up: choosing a drawn avatar instead, and deletion of the
        // whole account.
        ann.Call<SetAvatarDataRes>(new SetAvatarDataReq { AvatarData = "2ab0", AvatarFrameId = -1 });
        server.Do<Accounts>(accounts => accounts.Delete(bob.Id));
        Assert.All([second, bobs], address => Assert.Equal(404, server.Web(address).Status));
    }

    [Fact]
    public void A_photo_follows_the_server_to_another_port()
    {
        var ann = server.NewPlayer();
        string address = Upload(ann, Jpeg(256, 256));
        // The same address with another port, as an account would hold it after the server had run
        // elsewhere. The restart has to bring back the present port and leave the rest as it was.
        string former = new UriBuilder(address) { Port = 4999 }.ToString();
        server.Do<Accounts>(accounts => accounts.Change(ann.Id, account => account with { PictureUrl = former }));
        server.Restart(TimeSpan.FromMinutes(1));
        Assert.Equal(address, ann.Account.PictureUrl);
    }

    [Fact]
    public void Only_a_small_square_jpeg_is_a_photo_and_an_account_can_be_barred_for_a_while()
    {
        var ann = server.NewPlayer();
        // Each file breaks one rule or more: nothing at all, no JPEG, not square, too wide, its
        // last byte cut off, too long. With 23 bytes of frame around the content, the long one has
        // 205,023 bytes.
        byte[][] bad =
        [
            [], "no picture"u8.ToArray(), Jpeg(256, 255), Jpeg(4096, 256), Jpeg(256, 256)[..^1], Jpeg(256, 256, content: 205_000),
            // A fill byte and marks without a length: behind them, other readers see another header.
            Jpeg(256, 256, stray: [0xFF]), Jpeg(256, 256, stray: [0xFF, 0x01]), Jpeg(256, 256, stray: [0xFF, 0xD0]),
        ];
        Assert.All(bad, file => Assert.True(ann.IsRefused(new SetPictureDataReq { PictureDataJpg = file })));

        var until = server.Now.AddMinutes(1);
        // The bar is written straight into the rules' own table, under the account's id and with
        // the moment at which it ends.
        server.Get<ProfileRules>().UploadsBarredUntil[ann.Id] = until;
        var answer = ann.Call<SetPictureDataRes>(new SetPictureDataReq { PictureDataJpg = Jpeg(256, 256) });
        // The client is told the end of the bar in ticks, and the account must still have no
        // photo.
        Assert.Equal(
            (SetPictureDataResult.ADMIN_BLOCKED, until.Ticks, null), (answer.Result, answer.BlockedUntilUTC, ann.Account.PictureUrl));
        // One second more than the minute for which the bar holds.
        server.Skip(TimeSpan.FromSeconds(61));
        ann.SignIn();
        Assert.Equal(Upload(ann, Jpeg(256, 256)), ann.Account.PictureUrl);
    }

    [Fact]
    public void What_earlier_builds_kept_in_the_database_is_still_served()
    {
        string address = Upload(server.NewPlayer(), Jpeg(256, 256));
        // Writes the bytes into the table itself. The server then restarts with a new UploadFiles
        // in place of the one that took the upload, so the address has to be answered from this
        // column.
        server.Do<Database>(db => db.Run($"UPDATE uploads SET content = {Jpeg(256, 256)}"));
        server.Options = server.Options with { Uploads = new UploadFiles() };
        server.Restart();
        Assert.Equal(Jpeg(256, 256), server.Web(address).Body);
    }

    /// <summary>
    /// The exclamation mark only quiets the compiler. An answer without an address would come back
    /// as null and show up in the caller's assertion.
    /// </summary>
    private static string Upload(TestPlayer player, byte[] jpeg, PictureDataSource source = PictureDataSource.CUSTOM) =>
        player.Call<SetPictureDataRes>(new SetPictureDataReq { PictureDataJpg = jpeg, Source = source }).UserPictureURL!;

    /// <summary>A comment, the frame's header, and as many bytes of content as asked for.</summary>
    private static byte[] Jpeg(int width, int height, int content = 0, params byte[] stray) =>
    [
        0xFF, 0xD8, 0xFF, 0xFE, 0, 4, 1, 2, .. stray,
        0xFF, 0xC0, 0, 11, 8, (byte)(height >> 8), (byte)height, (byte)(width >> 8), (byte)width, 1, 1, 0x11, 0,
        .. new byte[content], 0xFF, 0xD9,
    ];
}
