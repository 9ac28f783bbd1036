using System.Text.Json;
using DataMainServer.AuthEmail;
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
        for (int i = 0; i < Limits.TransferCodes.InARow; i++) Assert.Equal(FindTicketResult.NOT_FOUND, Find(code));
        Assert.Equal(FindTicketResult.RATE_LIMITED, Find(NewCode()));

        long NewCode() => ann.Call<GenerateTicketRes>(new GenerateTicketReq()).Code;
        FindTicketResult Find(long tried) => bob.Call<FindTicketRes>(new FindTicketReq { Code = tried }).Result;
    }

    [Fact]
    public void Who_guesses_at_a_password_of_the_test_network_must_wait()
    {
        using var server = new TestServer();
        Assert.Equal(200, Enter(Password));
        for (int guess = 1; guess < Limits.Passwords.InARow; guess++) Assert.Equal(401, Enter($"{guess}"));
        Assert.Equal(429, Enter(Password));
        server.Run(61);
        Assert.Equal(200, Enter(Password));

        int Enter(string password, string name = "Ann Lee") => server.Web(
            "/test-network/enter", "POST", JsonSerializer.SerializeToUtf8Bytes(new { Name = name, Password = password })).Status;
    }

    [Fact]
    public void However_often_he_logs_in_elsewhere_no_device_that_he_uses_is_put_out()
    {
        using var server = new TestServer();
        var player = server.NewPlayer();
        string unused = server.Do((Accounts accounts) => accounts.NewToken(player.Id));
        for (int login = 0; login < 150; login++)
        {
            server.Do((Accounts accounts) => accounts.NewToken(player.Id));
            if (login % 50 == 0) player.SignIn();
        }
        Assert.Equal((player.Id, null), (server.Get<Accounts>().FindByToken(player.Token)?.Id, server.Get<Accounts>().FindByToken(unused)));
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
