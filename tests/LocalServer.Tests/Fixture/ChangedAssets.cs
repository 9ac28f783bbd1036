/*
 * Copies the server's JSON files, translations and server folder to a temporary folder of its own,
 * so that a test can edit them without touching the data other tests read. Options passed through
 * Use point a server at the copy, and disposing deletes it.
 */
namespace LocalServer.Tests;

/// <summary>A copy of the server's data that a test may change: <c>new TestServer(options: assets.Use)</c>.</summary>
public sealed class ChangedAssets : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("server-assets-").FullName;

    public ChangedAssets()
    {
        string own = new ServerOptions().Assets;
        foreach (string file in Directory.GetFiles(own, "*.json")
            .Concat(Directory.GetFiles(Path.Combine(own, "translations"), "*.strings"))
            .Concat(Directory.GetFiles(Path.Combine(own, "server"), "*", SearchOption.AllDirectories)))
        {
            // The path relative to the source is kept, as the server looks for the files in the
            // same subfolders.
            string copy = Path.Combine(folder, Path.GetRelativePath(own, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public ServerOptions Use(ServerOptions options) => options with { Assets = folder };

    /// <param name="file">Within assets/server.</param>
    public void Write(string file, string text) => File.WriteAllText(PathOf(file), text);

    public void Replace(string file, string old, string text)
    {
        string content = File.ReadAllText(PathOf(file));
        // Without this check a text that is no longer in the file would be replaced nowhere, and
        // the test would go on with unchanged data.
        Assert.Contains(old, content);
        Write(file, content.Replace(old, text, StringComparison.Ordinal));
    }

    /// <summary>These lines are the whole calendar.</summary>
    public void SetCalendar(string lines)
    {
        foreach (string file in Directory.GetFiles(PathOf("calendar"))) File.Delete(file);
        Write("calendar/all.json", $"[{lines}]");
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private string PathOf(string file) => Path.Combine(folder, "server", file);
}
