using System.Net.Sockets;
using System.Security.Authentication;
using System.Text;

namespace Game.Tests;

public sealed class ServerDiagnosisTests : LibraryTest
{
    private const string Address = "wss://club.example:5002";

    public override void Dispose()
    {
        HttpFetcher.Network = null;
        base.Dispose();
    }

    [Theory]
    [InlineData("name", "Nobody knows the name in wss://club.example:5002. Is it spelled right?")]
    [InlineData("port", "Nothing answers at wss://club.example:5002. Is the server on, and the port right?")]
    [InlineData("certificate", "wss://club.example:5002 has no certificate that this computer trusts.")]
    [InlineData("page", "wss://club.example:5002 answers, but it isn’t a server of this game.")]
    [InlineData("scheme", "wss://club.example:5002 answers, but it isn’t a server of this game.")]
    [InlineData("nothing", null)]
    public void A_wrong_address_is_told_with_what_is_wrong_about_it(string mistake, string? words)
    {
        HttpFetcher.Network = _ => mistake switch
        {
            "name" => Failed(new SocketException((int)SocketError.HostNotFound)),
            "port" => Failed(new SocketException((int)SocketError.ConnectionRefused)),
            "scheme" => Failed(new HttpIOException(HttpRequestError.ResponseEnded)),
            "certificate" => Failed(new AuthenticationException("UntrustedRoot")),
            _ => Task.FromResult(new HttpResponse(200, Encoding.UTF8.GetBytes(mistake == "page" ? "<html>" : "1.0.0"), new Uri(Address))),
        };
        string? told = null;
        new ServerDiagnosis(new ServerAddress(new Uri(Address)) { Given = Address }).Ask(reason => told = reason);
        Frames(3);
        Assert.Equal(words, told);

        new ServerDiagnosis(new ServerAddress(new Uri(Address))).Ask(_ => Assert.Fail("Nobody has named this address."));
        Frames(3);
    }

    [Fact]
    public void That_the_players_own_server_has_ended_is_told_and_nobody_is_asked()
    {
        HttpFetcher.Network = _ => throw new InvalidOperationException("Somebody else may listen there.");
        string? told = null;
        new ServerDiagnosis(new ServerAddress(Task.FromResult(new Uri(Address))) { Given = Address, FindOwn = () => null }).Ask(reason => told = reason);
        Frames(3);
        Assert.Equal($"Nothing answers at {Marked}. Is the server on, and the port right?", told);
    }

    private static Task<HttpResponse> Failed(Exception cause) =>
        Task.FromException<HttpResponse>(new HttpRequestException("It didn't work.", cause));
}
