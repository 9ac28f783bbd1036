/*
 * Checks the disk cache for downloaded content: how files are named, when they are reused, and
 * which give way to new ones. Each test publishes pages on a local server, asks
 * WebContentLoaderDisk for them, and then looks at the folder and at the requests the server
 * noted. The limits are small, three files of at most ten bytes each, so a few short texts reach
 * them. Opening a second cache on the same folder stands for a later run.
 */
using System.Security.Cryptography;
using System.Text;

namespace Externals.Tests;

public sealed class WebContentDiskTests : LibraryTest
{
    private readonly TestWebServer server = new();
    private readonly WebContentLoader loader;
    private WebContentLoaderDisk disk;

    public WebContentDiskTests()
    {
        loader = Put(new WebContentLoader());
        disk = Open();
    }

    private static string Folder => Path.Combine(DataFolder.Path, "Pictures");

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    private WebContentLoaderDisk Open() =>
        new(loader, new() { RelativeTargetPath = "Pictures", Capacity = 3, MaxSingleFileByteSizeSavableOnDisk = 10 });

    private string Publish(string path, string content)
    {
        server.Pages[path] = Encoding.UTF8.GetBytes(content);
        return server.Address + path;
    }

    /// <summary>
    /// A separate flag marks the answer, because null is itself an answer: it means that the
    /// content couldn't be had.
    /// </summary>
    private string? Load(string address)
    {
        string? content = null;
        bool hasAnswer = false;
        disk.LoadContent(address, data => (content, hasAnswer) = (data == null ? null : Encoding.UTF8.GetString(data), true));
        FramesUntil(() => hasAnswer);
        return content;
    }

    [Fact]
    public void Content_is_downloaded_once_for_all_runs()
    {
        string address = Publish("/dice.mp4", "film");
        // Spaces around the address are dropped, so the file is found under the bare address.
        disk.PreloadContent($" {address} ");
        FramesUntil(() => disk.TryGetFilePath(address, out _));
        Assert.True(disk.TryGetFilePath(address, out string path));
        // The name is the SHA-256 of the address in hexadecimal, with the extension taken from the
        // address.
        Assert.Equal(Path.Combine(Folder, Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(address))) + ".mp4"), path);
        Assert.Equal("film", File.ReadAllText(path));
        // The query belongs to the address and makes another file, here without extension. The
        // path is given even when no such file exists.
        Assert.False(disk.TryGetFilePath(address + "?a=1", out string other));
        Assert.Equal("", Path.GetExtension(other));

        // A friend's server at the end of a tunnel has the same address as the player's own.
        WebContentLoaderDisk.Source = "-at-127.0.0.1-5002";
        Assert.False(disk.TryGetFilePath(address, out _));
        WebContentLoaderDisk.Source = "";

        disk = Open();
        server.TakeRequests();
        string? now = null;
        // Without the delay the answer comes from the disk within the call itself, so no frame is
        // needed before looking.
        disk.LoadContent(address, data => now = $"{data?.Length}", delayOneFrame: false);
        Assert.Equal("4", now);
        Assert.Equal("film", Load(address));
        disk.PreloadContent(address);
        Frames(2);
        Assert.Empty(server.TakeRequests());

        // The condition is given the stored bytes, and the file goes only if it holds: "film" has
        // 4, so asking for 3 deletes nothing.
        disk.DeleteCacheOfUrl(address, data => data.Length == 3);
        Assert.True(File.Exists(path));
        disk.DeleteCacheOfUrl(address, data => data.Length == 4);
        Assert.False(File.Exists(path));
    }

    [Fact]
    public void Those_who_ask_during_a_download_or_its_saving_get_the_same()
    {
        string address = Publish("/face", "smile");
        var answers = new List<byte[]?>();
        disk.LoadContent(address, data =>
        {
            answers.Add(data);
            // By the time the first answer is given, the file must already be on the disk.
            Assert.True(disk.TryGetFilePath(address, out _));
        });
        disk.LoadContent(address, answers.Add);
        // The third request comes when the download is over; it too must be answered without a
        // second request to the server.
        FramesUntil(() => server.RequestCount == 1 && !disk.IsLoading(address));
        disk.LoadContent(address, answers.Add);
        FramesUntil(() => answers.Count == 3);
        Assert.All(answers, data => Assert.Equal(5, data?.Length));
        Assert.Single(server.TakeRequests());
        Assert.Single(Directory.GetFiles(Folder));
    }

    [Fact]
    public void New_files_take_the_place_of_those_not_used_for_longest()
    {
        string[] addresses = [.. "abcd".Select(name => Publish($"/{name}", $"{name}"))];
        // Sets the times of a, b and c to the first, second and third of January 2020, so that
        // their order of use is certain.
        for (int i = 0; i < 3; i++)
        {
            Load(addresses[i]);
            disk.TryGetFilePath(addresses[i], out string path);
            File.SetLastWriteTimeUtc(path, new DateTime(2020, 1, 1 + i, 0, 0, 0, DateTimeKind.Utc));
        }
        // Reading a again renews its time, which leaves b the oldest. Storing d as a fourth file
        // therefore removes b.
        Load(addresses[0]);
        Load(addresses[3]);
        Assert.Equal([true, false, true, true], addresses.Select(address => disk.TryGetFilePath(address, out _)));

        Assert.Equal("0123456789", Load(Publish("/full", "0123456789")));
        // Eleven bytes are one too many for the disk. The content is still delivered, but it isn't
        // saved and drives out no other file.
        Assert.Equal("0123456789.", Load(Publish("/long", "0123456789.")));
        Assert.True(disk.TryGetFilePath(server.Address + "/full", out _));
        Assert.False(disk.TryGetFilePath(server.Address + "/long", out _));
        Assert.Equal(3, Directory.GetFiles(Folder).Length);
    }

    [Fact]
    public void All_files_together_have_a_bound()
    {
        Directory.CreateDirectory(Folder);
        foreach (int year in new[] { 2020, 2021 })
        {
            string path = Path.Combine(Folder, $"{year}");
            // Setting the length gives the file its size without writing any content.
            using (var file = File.Create(path)) file.SetLength(year == 2020 ? 1 : 200_000_000);
            File.SetLastWriteTimeUtc(path, new DateTime(year, 1, 1, 0, 0, 0, DateTimeKind.Utc));
        }
        disk = Open();
        string address = Publish("/face", "smile");
        Load(address);
        Assert.True(disk.TryGetFilePath(address, out string face));
        // With the new one there are only three files, so their number isn't the reason for
        // removal. Dropping the oldest frees one byte, which isn't enough, so the large one goes
        // as well.
        Assert.Equal([face], Directory.GetFiles(Folder));
    }

    [Fact]
    public void A_reserved_file_makes_room_for_no_other()
    {
        string[] addresses = [.. "abcde".Select(name => Publish($"/{name}", $"{name}"))];
        disk.Reserve(addresses[0]);
        // With a reserved, the three places fill with a, b and c; then d removes b and e removes
        // c, though a is the oldest. Once the reservation is lifted, loading b removes a.
        foreach (string address in addresses) Load(address);
        Assert.Equal([true, false, false, true, true], addresses.Select(address => disk.TryGetFilePath(address, out _)));
        disk.Reserve(null);
        Load(addresses[1]);
        Assert.False(disk.TryGetFilePath(addresses[0], out _));
    }

    [Fact]
    public void A_file_that_cant_be_read_is_deleted_and_fetched_anew()
    {
        string address = Publish("/face", "smile");
        Load(address);
        disk.TryGetFilePath(address, out string path);
        // The exclusive handle makes reading fail. That call answers null without turning to the
        // server; only the next one downloads again, hence two requests in all.
        using (File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.Null(Load(address));
        Assert.Contains(Log, line => line.StartsWith("WebContentLoaderDisk File.ReadAllBytes: "));
        Assert.Equal("smile", Load(address));
        Assert.Equal(2, server.TakeRequests().Length);
        Assert.Null(Load(server.Address + "/none"));
    }
}
