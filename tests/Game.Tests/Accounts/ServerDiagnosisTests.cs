/*
 * Feeds ServerDiagnosis one prepared network result at a time and compares the sentence it tells
 * with the expected one. The static hook HttpFetcher.Network is replaced by a lambda that returns
 * finished tasks, so the result depends only on the name of the case. Ask answers through a
 * callback, which is why frames have to pass before the test looks at what was told. The hook is
 * cleared again in Dispose.
 */
using System.Net.Sockets;
using System.Text;

namespace Game.Tests;

public sealed class ServerDiagnosisTests : LibraryTest
{
    private const string Address = "wss://club.example:5002";

    public override void Dispose()
    {
        // The hook is static, so left in place it would answer the requests of later tests too.
        HttpFetcher.Network = null;
        base.Dispose();
    }

    [Theory]
    [InlineData("name", "Nobody knows the name in wss://club.example:5002. Is it spelled right?")]
    [InlineData("port", "Nothing answers at wss://club.example:5002. Is the server on, the port right, and open in its firewall?")]
    [InlineData("certificate", "wss://club.example:5002 has no certificate that this computer trusts. Did you copy all that follows the #?")]
    [InlineData("other name", "The certificate of wss://club.example:5002 is for another name. Is the address spelled right?")]
    [InlineData("page", "wss://club.example:5002 answers, but it isn’t a server of this game.")]
    [InlineData("scheme", "wss://club.example:5002 answers, but it isn’t a server of this game.")]
    [InlineData("nothing", null)]
    public void A_wrong_address_is_told_with_what_is_wrong_about_it(string mistake, string? words)
    {
        // A failure carries its cause as the inner exception of an HttpRequestException, so the
        // diagnosis has to look inside. The default arm serves two cases with status 200: "page"
        // gets HTML and is told, "nothing" gets "1.0.0" and leaves told null.
        HttpFetcher.Network = _ => mistake switch
        {
            "name" => Failed(new SocketException((int)SocketError.HostNotFound)),
            "port" => Failed(new SocketException((int)SocketError.ConnectionRefused)),
            "scheme" => Failed(new HttpIOException(HttpRequestError.ResponseEnded)),
            "certificate" => Failed(new CertificateException(CertificateFault.NotTrusted)),
            "other name" => Failed(new CertificateException(CertificateFault.OtherName)),
            _ => Task.FromResult(new HttpResponse(200, Encoding.UTF8.GetBytes(mistake == "page" ? "<html>" : "1.0.0"), new Uri(Address))),
        };
        string? told = null;
        new ServerDiagnosis(new ServerAddress(new Uri(Address)) { Given = Address }).Ask(reason => told = reason);
        Frames(3);
        Assert.Equal(words, told);

        // The same mistake is still in place, but without Given the callback must not run.
        new ServerDiagnosis(new ServerAddress(new Uri(Address))).Ask(_ => Assert.Fail("Nobody has named this address."));
        Frames(3);
    }

    private static Task<HttpResponse> Failed(Exception cause) =>
        Task.FromException<HttpResponse>(new HttpRequestException("It didn't work.", cause));
}
