namespace LocalServer.Tests;

public class FormatTests
{
    [Fact]
    public void What_the_server_stores_keeps_its_names_and_numbers() =>
        StoredFormat.Check("server.txt", Documents.Format, typeof(Feature).Assembly);
}
