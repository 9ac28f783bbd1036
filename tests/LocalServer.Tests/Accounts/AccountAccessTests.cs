using System.Text;
using System.Text.Json;
using DataMainServer.AuthEmail;
using DataMainServer.AuthFacebook;
using DataMainServer.AuthGeneratedTicket;

namespace LocalServer.Tests;

public sealed class AccountAccessTests
{
    private const string Password = "my dog likes cheese";

    [Fact]
    public void A_code_is_found_once_expires_and_cannot_be_guessed_at()
    {
        using var server = new TestServer();
        var (ann, bob) = (server.NewPlayer(), server.NewPlayer());
        long code = NewCode();
        Assert.Equal([FindTicketResult.FOUND, FindTicketResult.NOT_FOUND], (FindTicketResult[])[Find(code), Find(code)]);

        code = NewCode();
        server.Skip(TimeSpan.FromMinutes(16));
        for (int i = 0; i < 5; i++) Assert.Equal(FindTicketResult.NOT_FOUND, Find(code));
        Assert.Equal(FindTicketResult.RATE_LIMITED, Find(NewCode()));

        long NewCode() => ann.Call<GenerateTicketRes>(new GenerateTicketReq()).Code;
        FindTicketResult Find(long tried) => bob.Call<FindTicketRes>(new FindTicketReq { Code = tried }).Result;
    }

    [Fact]
    public void Who_guesses_at_a_password_of_the_test_network_must_wait()
    {
        using var server = new TestServer();
        Assert.Equal((400, 200), (Enter(Password, "Game Support"), Enter(Password)));
        for (int guess = 0; guess < 5; guess++) Assert.Equal(401, Enter($"{guess}"));
        Assert.Equal(429, Enter(Password));
        server.Run(601);
        Assert.Equal(200, Enter(Password));

        int Enter(string password, string name = "Ann Lee") => server.Web(
            "/test-network/enter", "POST", JsonSerializer.SerializeToUtf8Bytes(new { Name = name, Password = password })).Status;
    }

    /// <summary>The commonest passwords once opened the accounts of many.</summary>
    [Fact]
    public void Only_a_new_profile_needs_a_password_that_is_hard_to_guess()
    {
        using var server = new TestServer();
        string[] easyOnes =
            ["x", "123456789012345", "password1234", "1q2w3e4r5t6y", "aaaaaaaaaaaaaaaa", "Passwordpassword", "ann lee, backgammon"];
        foreach (string easy in easyOnes) Assert.Equal((422, easy), (Enter("Ann Lee", easy), easy));
        foreach (var (name, good) in new[] { ("Ben", Password), ("Cem", "k7RwQ-xGz9b-TmVhe-4Yds"), ("123", "הכלב שלי אוהב גבינה") })
            Assert.Equal((200, good), (Enter(name, good), good));

        // Once it is the profile's name, a new one couldn't have this password any more.
        server.Do((Database db) => db.Run($"UPDATE test_profiles SET name = {Password} WHERE name = 'Ben'"));
        Assert.Equal((200, 401), (Enter(Password, Password), Enter(Password, "x")));

        int Enter(string name, string password) => server.Web(
            "/test-network/enter", "POST", JsonSerializer.SerializeToUtf8Bytes(new { Name = name, Password = password })).Status;
    }

    /// <summary>The thousand commonest passwords once took three quarters of a minute.</summary>
    [Fact]
    public void However_many_places_guess_at_an_easy_password_few_are_heard_and_its_owner_comes_in_from_home()
    {
        using var server = new TestServer();
        string name = "Ann Lee";
        var ann = server.NewPlayer(place: "home");
        var first = Enter("home");
        ann.Send(new UpgradeToFacebookAuthReq { AuthToken = ann.Token, FacebookToken = Encoding.UTF8.GetString(first.Body) });
        string profile = server.Get<TestNetwork>().ProfileOf(Encoding.UTF8.GetString(first.Body))!;
        server.Do<Database>(db =>
        {
            for (int guess = 0; guess < 20; guess++) db.Run($"INSERT INTO test_guesses VALUES ({profile}, {server.Now}, {$"{guess / 5}"})");
        });
        // Who has a good one is kept out by nobody, but whoever guesses has had his few for the day.
        server.Skip(TimeSpan.FromMinutes(11));
        Assert.Equal([429, 200], [Enter("0").Status, Enter("elsewhere").Status]);
        // Beside this name it is an easy one.
        name = Password;
        server.Do((Database db) => db.Run($"UPDATE test_profiles SET name = {name}"));
        Assert.Equal([429, 429, 200], [Enter("0").Status, Enter("elsewhere").Status, Enter("home").Status]);
        server.Skip(TimeSpan.FromDays(1));
        Assert.Equal(200, Enter("elsewhere").Status);

        WebAnswer Enter(string place) => server.Web(
            "/test-network/enter", "POST", JsonSerializer.SerializeToUtf8Bytes(new { Name = name, Password }), place);
    }

    /// <summary>After some months his two devices put each other out at each login, while what was left of the earlier ones kept its room.</summary>
    [Fact]
    public void Who_logs_in_and_out_every_day_still_has_room_for_his_other_device()
    {
        using var server = new TestServer();
        TestPlayer player = server.NewPlayer(place: "home"), guest = server.NewPlayer(place: "home");
        byte[] entry = JsonSerializer.SerializeToUtf8Bytes(new { Name = "Ann Lee", Password });
        string first = Encoding.UTF8.GetString(server.Web("/test-network/enter", "POST", entry).Body);
        player.Send(new UpgradeToFacebookAuthReq { AuthToken = player.Token, FacebookToken = first });
        string profile = server.Get<TestNetwork>().ProfileOf(first)!;

        string laptops = LogIn("laptop");
        for (int day = 0; day < 120; day++)
        {
            LogIn($"{day}");
            server.Web("/test-network/leave", "POST", Encoding.UTF8.GetBytes($"{day}"));
        }
        string newLaptops = LogIn("new laptop"), desktops = LogIn("desktop");
        Assert.Equal(desktops, LogIn("desktop"));
        Assert.All([player.Token, laptops, newLaptops, desktops], token => Assert.Equal(player.Id, server.Get<Accounts>().FindByToken(token)?.Id));

        // To try the password each time would take seconds.
        string LogIn(string access)
        {
            server.Do((Database db) => db.Run($"INSERT OR IGNORE INTO test_access VALUES ({Luck.HashOf(access)}, {profile})"));
            return guest.Call<FindFacebookAuthRes>(new FindFacebookAuthReq { FacebookToken = access }).AuthToken!;
        }
    }

    [Fact]
    public void An_address_that_was_not_proved_is_not_linked()
    {
        using var server = new TestServer();
        Assert.True(server.NewPlayer().IsRefused(new LinkAccountWithEmailReq { Email = "ann@example.org" }));
    }

    /// <summary>Each new one once asked the disk about all others, of which there may be thousands.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_login_mail_lies_there_for_an_hour(bool isServerOff)
    {
        var mails = Directory.CreateTempSubdirectory();
        using var server = new TestServer(start: DateTime.UtcNow, options: options => options with { MailFolder = mails.FullName });
        server.NewPlayer().Send(new SendEmailLoginLinkReq { Email = "ann@example.org" });
        server.Skip(TimeSpan.FromMinutes(50));
        Assert.Single(mails.GetFiles());
        if (isServerOff) server.Restart(after: TimeSpan.FromHours(1));
        else server.Skip(TimeSpan.FromMinutes(20));
        server.Run(1);
        Assert.Empty(mails.GetFiles());
        mails.Delete();
    }

    /// <summary>Strangers once filled anybody's letterbox; and later a few of them, or one at his address, kept him out of his account for a day.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void Strangers_send_few_login_mails_to_one_address_and_keep_its_owner_from_none_for_long(int places)
    {
        const string Address = "ann.lee@example.org";
        var mails = Directory.CreateTempSubdirectory();
        using var server = new TestServer(options: options => options with { MailFolder = mails.FullName });
        int sent = 0;
        for (int i = 0; i < 5 * places; i++)
        {
            var stranger = server.NewPlayer(place: $"203.0.113.{i % places}");
            foreach (string address in (string[])[Address, "a.nnlee@example.org", " Ann.Lee@example.org"])
                if (Ask(stranger, address) == SendEmailLoginLinkStatus.SUCCESS) sent++;
        }
        Assert.InRange(sent, places, 5 * places);
        var (elsewhere, there) = (server.NewPlayer(place: "192.0.2.1"), server.NewPlayer(place: "203.0.113.0"));
        Assert.Equal((SendEmailLoginLinkStatus.SUCCESS, SendEmailLoginLinkStatus.RATE_LIMITED), (Ask(elsewhere, Address), Ask(there, Address)));
        server.Skip(TimeSpan.FromHours(1));
        Assert.Equal(SendEmailLoginLinkStatus.SUCCESS, Ask(there, Address));
        mails.Delete(recursive: true);

        static SendEmailLoginLinkStatus Ask(TestPlayer player, string address) =>
            player.Call<SendEmailLoginLinkRes>(new SendEmailLoginLinkReq { Email = address }).Status;
    }

    /// <summary>Whoever said yes to it once gave his account away.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_link_of_a_login_mail_does_nothing_for_anybody_but_who_has_asked_for_it(bool isLinked)
    {
        var mails = Directory.CreateTempSubdirectory();
        using var server = new TestServer(options: options => options with { MailFolder = mails.FullName });
        var (stranger, victim) = (server.NewPlayer(), server.NewPlayer());
        if (isLinked)
        {
            Assert.Equal(ProcessLoginLinkCodeStatus.REQUIRES_ACCOUNT_LINKING, Follow(stranger, Ask()));
            stranger.Send(new LinkAccountWithEmailReq { Email = "prize@example.org" });
        }
        string code = Ask();
        // Nor does it take the place of a mail for whoever else asks.
        victim.Send(new SendEmailLoginLinkReq { Email = "prize@example.org" });
        Assert.Equal(2, mails.GetFiles().Length);
        Assert.Equal(ProcessLoginLinkCodeStatus.CODE_NOT_FOUND, Follow(victim, code));
        Assert.True(victim.IsRefused(new LinkAccountWithEmailReq { Email = "prize@example.org" }));
        Assert.NotEqual(ProcessLoginLinkCodeStatus.CODE_NOT_FOUND, Follow(stranger, code));
        // With the account goes all that was written to its address.
        server.Do<Accounts>(accounts => accounts.Delete(stranger.Id));
        Assert.Equal(isLinked ? 0 : 2, mails.GetFiles().Length);
        mails.Delete(recursive: true);

        string Ask()
        {
            stranger.Send(new SendEmailLoginLinkReq { Email = "prize@example.org" });
            return File.ReadAllLines(Assert.Single(mails.GetFiles()).FullName)[^1].Split("logincode=")[1];
        }

        static ProcessLoginLinkCodeStatus Follow(TestPlayer player, string code) =>
            player.Call<ProcessLoginLinkCodeRes>(new ProcessLoginLinkCodeReq { LoginCode = code }).Status;
    }
}
