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
    public void An_address_that_was_not_proved_is_not_linked()
    {
        using var server = new TestServer();
        Assert.True(server.NewPlayer().IsRefused(new LinkAccountWithEmailReq { Email = "ann@example.org" }));
    }

    /// <summary>Or a forwarded mail would link the account of whoever follows it to another one's address.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_link_of_a_login_mail_does_nothing_for_anybody_but_who_has_asked_for_it(bool isLinked)
    {
        var mails = Directory.CreateTempSubdirectory();
        using var server = new TestServer(options: options => options with { MailFolder = mails.FullName });
        var (asker, reader) = (server.NewPlayer(), server.NewPlayer());
        if (isLinked)
        {
            Assert.Equal(ProcessLoginLinkCodeStatus.REQUIRES_ACCOUNT_LINKING, Follow(asker, Ask()));
            asker.Send(new LinkAccountWithEmailReq { Email = "ann@example.org" });
        }
        string code = Ask();
        // Nor does it take the place of a mail for whoever else asks.
        reader.Send(new SendEmailLoginLinkReq { Email = "ann@example.org" });
        Assert.Equal(2, mails.GetFiles().Length);
        Assert.Equal(ProcessLoginLinkCodeStatus.CODE_NOT_FOUND, Follow(reader, code));
        Assert.True(reader.IsRefused(new LinkAccountWithEmailReq { Email = "ann@example.org" }));
        Assert.NotEqual(ProcessLoginLinkCodeStatus.CODE_NOT_FOUND, Follow(asker, code));
        // With the account goes all that was written to its address.
        server.Do<Accounts>(accounts => accounts.Delete(asker.Id));
        Assert.Equal(isLinked ? 0 : 2, mails.GetFiles().Length);
        mails.Delete(recursive: true);

        string Ask()
        {
            asker.Send(new SendEmailLoginLinkReq { Email = "ann@example.org" });
            return File.ReadAllLines(Assert.Single(mails.GetFiles()).FullName)[^1].Split("logincode=")[1];
        }

        static ProcessLoginLinkCodeStatus Follow(TestPlayer player, string code) =>
            player.Call<ProcessLoginLinkCodeRes>(new ProcessLoginLinkCodeReq { LoginCode = code }).Status;
    }
}
