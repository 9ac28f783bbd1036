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
