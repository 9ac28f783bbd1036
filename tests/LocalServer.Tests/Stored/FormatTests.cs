namespace LocalServer.Tests;

public class FormatTests
{
    [Fact]
    public void What_players_have_stored_keeps_its_names_and_numbers()
    {
        string path = StoredWorlds.PathOf(StoredWorlds.FormatPath);
        var format = new StoredFormat(typeof(Feature).Assembly, Documents.Format);
        if (StoredWorlds.IsKeeping) File.WriteAllLines(path, format.Lines.Union(File.ReadAllLines(path)).Order(StringComparer.Ordinal));
        Assert.Empty(format.Complaints(File.ReadAllLines(path)));
    }
}
