namespace LocalServer;

/// <summary>
/// What players upload, a file for each. In the database it would be read at every start, and once more for each of its copies.
/// </summary>
/// <param name="folder">Null to hold all in memory.</param>
public sealed class UploadFiles(string? folder = null)
{
    private readonly Dictionary<string, byte[]> held = [];

    public WebAnswer Answer(string id, string contentType)
    {
        if (folder is null) return held.TryGetValue(id, out byte[]? content) ? WebAnswer.File(content, contentType) : WebAnswer.NotFound;
        return new FileInfo(PathOf(id)) is { Exists: true } file ? WebAnswer.File(file, contentType) : WebAnswer.NotFound;
    }

    public void Put(string id, byte[] content)
    {
        if (folder is null)
        {
            held[id] = content;
            return;
        }
        PrivateFiles.CreateFolder(folder);
        using var file = File.Create(PathOf(id));
        file.Write(content);
        file.Flush(flushToDisk: true);
    }

    public void Delete(string id)
    {
        if (folder is null) held.Remove(id);
        else if (Directory.Exists(folder)) File.Delete(PathOf(id));
    }

    private string PathOf(string id) => Path.Combine(folder!, id);
}
