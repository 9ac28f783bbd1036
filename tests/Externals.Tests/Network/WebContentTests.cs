namespace Externals.Tests;

public sealed class WebContentTests : LibraryTest
{
    private readonly TestWebServer server = new();
    private readonly WebContentLoader loader;
    private readonly List<string> answers = [];

    public WebContentTests() => loader = Put(new WebContentLoader());

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    private string Publish(string path, int length = 5)
    {
        server.Pages[path] = new byte[length];
        return server.Address + path;
    }

    private Action<byte[]?> Note(string name) => data => answers.Add($"{name} {data?.Length.ToString() ?? "-"}");

    private void Load(string address)
    {
        bool hasAnswer = false;
        loader.LoadContent(address, _ => hasAnswer = true);
        FramesUntil(() => hasAnswer);
    }

    private string[] Take()
    {
        string[] taken = [.. answers];
        answers.Clear();
        return taken;
    }

    [Fact]
    public void One_download_serves_all_who_ask_and_memory_those_who_come_later()
    {
        string address = Publish("/face");
        server.Hold();
        loader.LoadContent($" {address} ", Note("a"));
        loader.LoadContent(address, _ => throw new InvalidOperationException("oh"));
        loader.LoadContent(address, Note("b"), timeoutSecs: 0, cacheResultsInMemory: false);
        Assert.True(loader.IsLoading(address.ToUpperInvariant()));
        FramesUntil(() => server.RequestCount == 1);
        server.Release();
        FramesUntil(() => answers.Count == 2);
        Assert.Equal(["a 5", "b 5"], Take());
        Assert.False(loader.IsLoading(address));

        loader.LoadContent(address, Note("later"));
        loader.LoadContent(address, Note("at once"), delayOneFrame: false);
        Assert.Equal(["at once 5"], Take());
        Frames(1);
        Assert.Equal(["later 5"], Take());
        Assert.Single(server.TakeRequests());
    }

    [Fact]
    public void A_crowd_of_requests_is_spread_over_frames_and_bounded()
    {
        server.Hold();
        for (int i = 0; i < 12; i++) loader.LoadContent(Publish($"/{i}"), Note($"{i}"));
        Frames(3);
        FramesUntil(() => server.RequestCount >= 10);
        Frames(20);
        Thread.Sleep(50);
        Assert.Equal(10, server.RequestCount);
        for (int i = 12; i < 210; i++) loader.LoadContent($"{server.Address}/{i}", Note($"{i}"));
        Assert.Empty(answers);
        loader.LoadContent($"{server.Address}/210", Note("210"));
        Assert.Equal(["10 -"], Take());
        Assert.False(loader.IsLoading(server.Address + "/10"));
        server.Release();
        FramesUntil(() => answers.Contains("11 5"));
    }

    [Fact]
    public void What_was_not_used_for_longest_leaves_memory_first_and_what_is_pinned_never()
    {
        string[] addresses = [.. Enumerable.Range(0, 4).Select(i => Publish($"/{i}", 400_000))];
        loader.CacheContent(addresses[3], permanentCache: true);
        FramesUntil(() => server.RequestCount == 1 && !loader.IsLoading(addresses[3]));
        Load(addresses[0]);
        Load(addresses[1]);
        Load(addresses[0]);
        Load(addresses[2]);
        Load(Publish("/huge", 1_000_001));
        server.TakeRequests();
        foreach (string address in new[] { addresses[3], addresses[0], addresses[2], addresses[1] }) Load(address);
        Assert.Equal(["/1"], server.TakeRequests());

        loader.DeleteCacheOfUrl(addresses[3].ToUpperInvariant(), data => data.Length == 1);
        Load(addresses[3]);
        Assert.Empty(server.TakeRequests());
        loader.DeleteCacheOfUrl(addresses[3].ToUpperInvariant(), data => data.Length == 400_000);
        Load(addresses[3]);
        Assert.Equal(["/3"], server.TakeRequests());
    }

    [Fact]
    public void A_failed_download_is_told_without_secrets_and_tried_anew()
    {
        string missing = server.Address + "/none?key=secret";
        loader.CacheContent(missing, permanentCache: true);
        FramesUntil(() => Log.Any());
        Assert.EndsWith($"Failed loading URL: {server.Address}/none - StatusCode: 404 - ExceptionMessage: ", Log.Single());
        Publish("/none");
        loader.LoadContent(missing, Note("again"));
        FramesUntil(() => answers.Count == 1);
        Assert.Equal(["again 5"], Take());

        loader.LoadContent(server.Address + "/none", Note("long"), maxBytes: 4);
        string file = DataFolder.PathOf("private.txt");
        File.WriteAllText(file, "private");
        foreach (string address in new[] { file, "file://" + file, "none", "" }) loader.LoadContent(address, Note("other"));
        FramesUntil(() => answers.Count == 5);
        Assert.All(answers, answer => Assert.EndsWith("-", answer));
    }
}
