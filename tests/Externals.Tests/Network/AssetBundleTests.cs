/*
 * Runs the asset bundle catalogue against a local web server or plain folders and checks what
 * arrives, what is logged and which requests were made. A test first publishes bundles, then Start
 * writes the settings file and StartAgain builds a container with a new catalogue over the same
 * disk and preferences, as a later run of the program would. Load then asks for assets and gathers
 * the results in the shared answers list. Pictures differ only in width, so "marble 9" tells which
 * version of a bundle was used.
 */
using System.IO.Compression;
using System.Text;
using System.Text.Json;
using SkiaSharp;

namespace Externals.Tests;

public sealed class AssetBundleTests : LibraryTest
{
    /// <summary>
    /// Resources.Folder is static, so its former value is kept here and put back in Dispose;
    /// otherwise later tests would look in this test's folder.
    /// </summary>
    private readonly string formerFolder = Resources.Folder;
    private readonly TestWebServer server = new();
    private readonly List<string> answers = [];
    /// <summary>
    /// Null until Start has run, and replaced by each StartAgain; Load must not be called before.
    /// </summary>
    private AssetBundleCatalog catalog = null!;

    public AssetBundleTests()
    {
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());
        Resources.Folder = Path.Combine(DataFolder.Path, "assets");
        // Resources keep what they have read, so they must forget it whenever the folder or a file
        // in it changes.
        Resources.Forget();
    }

    private static string OwnBundles => Path.Combine(Resources.Folder, "AssetBundles");

    public override void Dispose()
    {
        server.Dispose();
        Resources.Folder = formerFolder;
        Resources.Forget();
        base.Dispose();
    }

    /// <summary>Starts a program whose bundles lie at this address: "" for its own folder.</summary>
    private void Start(string baseAddress)
    {
        Directory.CreateDirectory(Resources.Folder);
        File.WriteAllText(
            Path.Combine(Resources.Folder, "AssetBundleProjectSettings.json"), JsonSerializer.Serialize(new { BaseURL = baseAddress }));
        StartAgain();
    }

    /// <summary>
    /// Only the container and its catalogue are new here. Files, preferences and the clock stay as
    /// they were, which lets a test see what survives from one run to the next.
    /// </summary>
    private void StartAgain()
    {
        var project = new Container(home: Put(new SceneObject("Project")));
        project.Bind<WebContentLoader>().ToNewObject().Eager();
        WebContentBinder.Bind(project);
        project.Start();
        catalog = project.Resolve<AssetBundleCatalog>();
        // The class and its interface must lead to one object, or two catalogues would hold
        // separate states.
        Assert.Same(catalog, project.Resolve<IAssetBundleCatalog>());
    }

    /// <summary>
    /// Each asset that arrives is noted as its name and width, each failure as "name failed". The
    /// waiting ends only when there are as many answers as names, so a callback that never comes
    /// fails the test too.
    /// </summary>
    private void Load(params string[] names)
    {
        answers.Clear();
        foreach (string name in names)
        {
            Run.Routine(catalog.LoadAsset(
                name, asset => answers.Add($"{name} {((Picture)asset).Size.X}"), () => answers.Add($"{name} failed")));
        }
        // No callback may come from within the call that starts the routine; answers are due in
        // later frames.
        Assert.Empty(answers);
        FramesUntil(() => answers.Count == names.Length);
        // The order in which assets finish isn't fixed. Expected lists must therefore be sorted
        // without regard to case: "ruby 3" stands before "Stone 100%/marble 7".
        answers.Sort(StringComparer.OrdinalIgnoreCase);
    }

    private static byte[] MakePicture(int width)
    {
        using var picture = SKSurface.Create(new SKImageInfo(width, 1));
        using var image = picture.Snapshot();
        return image.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>The archive of a bundle with pictures of these widths.</summary>
    private static byte[] MakeArchive(params (string Path, int Width)[] pictures)
    {
        var content = new MemoryStream();
        // The archive writes its directory of entries when it is disposed, so this block must end
        // before the bytes are taken. ToArray still works on the stream closed with it.
        using (var archive = new ZipArchive(content, ZipArchiveMode.Create))
        {
            foreach (var (path, width) in pictures)
            {
                // An archive being created allows one open entry at a time; this one closes at the
                // end of each pass.
                using var entry = archive.CreateEntry(path).Open();
                entry.Write(MakePicture(width));
            }
        }
        return content.ToArray();
    }

    private static byte[] MakeCatalog(params (string Name, string Hash, string[] Paths)[] bundles) => JsonSerializer.SerializeToUtf8Bytes(new
    {
        BundlesByAssetBundleName = bundles.ToDictionary(bundle => bundle.Name, bundle => new { bundle.Hash, AssetPaths = bundle.Paths }),
    });

    /// <summary>Publishes one bundle of boards, named "boards", with its catalogue.</summary>
    private void Publish(params (string Path, int Width)[] boards)
    {
        // The catalogue holds the hash of the archive, and the hash page holds that of the
        // catalogue, so they are made in this order. Changing one width changes all three pages.
        byte[] archive = MakeArchive(boards);
        byte[] json = MakeCatalog(("boards", AssetBundle.HashOf(archive), [.. boards.Select(board => board.Path)]));
        server.Pages["/Desktop/boards"] = archive;
        server.Pages["/Desktop/catalog.json"] = json;
        // The line break at the end means that a reader has to trim the hash before comparing it.
        server.Pages["/Desktop/catalog.json.hash"] = Encoding.UTF8.GetBytes(AssetBundle.HashOf(json) + "\n");
    }

    [Fact]
    public void Assets_of_one_bundle_come_with_one_download()
    {
        Publish(("boards/marble.png", 7), ("boards/walnut.png", 8));
        Start(server.Address);
        // Names are found regardless of case and extension: "Boards/Marble" leads to
        // boards/marble.png, and "boards/walnut.jpg" to boards/walnut.png.
        Load("Boards/Marble", "boards/walnut.jpg");
        Assert.Equal(["Boards/Marble 7", "boards/walnut.jpg 8"], answers);
        // Two assets asked for together cause a single request for their archive. No catalogue is
        // known yet, so nothing follows "hash=".
        Assert.Equal(["/Desktop/boards", "/Desktop/catalog.json?hash="], server.TakeRequests().Order());
        Assert.DoesNotContain(Log, line => line.Contains("FAILED"));

        Picture? first = null, second = null;
        Run.Routine(catalog.LoadAsset("boards/marble", asset => first = (Picture)asset, () => { }));
        FramesUntil(() => first != null);
        // The bundle is loaded by now, so one frame must be enough, and the same object must come
        // back instead of a second decoded copy.
        Run.Routine(catalog.LoadAsset("boards/marble", asset => second = (Picture)asset, () => { }));
        Frames(1);
        Assert.NotNull(second);
        Assert.Same(first, second);
        Assert.Empty(server.TakeRequests());
    }

    [Fact]
    public void The_catalogue_is_kept_for_six_hours_and_fetched_only_when_it_changed()
    {
        Publish(("marble.png", 7));
        Start(server.Address);
        Load("marble");
        server.TakeRequests();
        // 5.9 hours is still within the six, so the new run takes catalogue and archive from what
        // was kept and asks the server for nothing.
        Clock.Now += TimeSpan.FromHours(5.9);
        StartAgain();
        Load("marble");
        Assert.Empty(server.TakeRequests());

        // Now 6.1 hours have passed. Only the small hash page is fetched; it matches the known
        // catalogue, which therefore isn't downloaded again.
        Clock.Now += TimeSpan.FromHours(0.2);
        Load("marble");
        Assert.Equal(["/Desktop/catalog.json.hash"], server.TakeRequests());

        Publish(("marble.png", 9), ("walnut.png", 8));
        string hash = Encoding.UTF8.GetString(server.Pages["/Desktop/catalog.json.hash"]).Trim();
        StartAgain();
        // The second request is counted before its answer has been taken in, so the wait also
        // needs walnut.png, which only the new catalogue names.
        FramesUntil(() => server.RequestCount == 2 && catalog.GetBundleOfAsset("walnut.png").Name == "boards");
        Assert.Equal(["/Desktop/catalog.json.hash", "/Desktop/catalog.json?hash=" + hash], server.TakeRequests());
        // The archive on the disk is the old one.
        Load("marble");
        Assert.Equal(["marble 9"], answers);
        Assert.Equal(["/Desktop/boards"], server.TakeRequests());

        // This run's bundle is the old one.
        Publish(("marble.png", 5), ("walnut.png", 8), ("ebony.png", 6));
        // The known catalogue lacks ebony, yet it arrives, so a missing name makes the catalogue
        // look at the server again. Marble, asked for in the same batch, still comes with width 9;
        // the next Load gives 5.
        Load("ebony", "marble");
        Assert.Equal(["ebony 6", "marble 9"], answers);
        Load("marble");
        Assert.Equal(["marble 5"], answers);
        server.TakeRequests();

        catalog.DEBUG_UnloadAllAndClearCache();
        Load("marble");
        // After the clearing the catalogue is requested without a hash, as in a first run, while
        // the archive isn't requested again.
        Assert.Equal(["/Desktop/catalog.json?hash="], server.TakeRequests());
    }

    /// <summary>
    /// Goes through a name missing from the catalogue, a missing archive, a truncated one and
    /// missing settings. After the failed downloads the whole archive is put back and must load in
    /// the same run, so a failure may not be remembered.
    /// </summary>
    [Fact]
    public void Every_failure_is_reported_and_the_next_try_is_free()
    {
        Publish(("marble.png", 7));
        Start(server.Address);
        Load("granite");
        Assert.Equal(["granite failed"], answers);
        Assert.Contains(Log, line => line.EndsWith("[AssetBundleCatalog] granite not found in catalog.json"));

        byte[] archive = server.Pages["/Desktop/boards"];
        server.Pages.Remove("/Desktop/boards");
        Load("marble");
        // A ZIP file is read from the directory at its end. Without the last 30 bytes that end is
        // gone and the archive can't be opened.
        server.Pages["/Desktop/boards"] = archive[..^30];
        // Two names for one asset wait for the same broken bundle, and both must be told of the
        // failure.
        Load("marble", "marble.png");
        Assert.Equal(["marble failed", "marble.png failed"], answers);
        Assert.Contains(Log, line => line.Contains("Can't open the asset bundle"));
        server.Pages["/Desktop/boards"] = archive;
        Load("marble");
        Assert.Equal(["marble 7"], answers);

        // The settings were already read in this run. Once forgotten and deleted they are missed
        // at the next load, which shows that they are looked up again then.
        File.Delete(Path.Combine(Resources.Folder, "AssetBundleProjectSettings.json"));
        Resources.Forget();
        Load("marble");
        Assert.Equal(["marble failed"], answers);
        Assert.Contains(Log, line => line.EndsWith("Couldn't load AssetBundleProjectSettings."));
    }

    [Fact]
    public void A_damaged_catalogue_changes_nothing()
    {
        Publish(("marble.png", 7));
        // A kept catalogue that is valid JSON but has no list of bundles must not prevent fetching
        // a proper one.
        ZuvoPlayerPrefs.SetString(AssetBundleCatalog.PlayerPrefsKey_CatalogJSONCache, "{}");
        Start(server.Address);
        Load("marble");
        Assert.Equal(["marble 7"], answers);
        // In turn: no JSON at all, JSON null, a bundle that is null, and a list of bundles that is
        // null.
        foreach (string json in new[] { "<html>", "null", """{"BundlesByAssetBundleName":{"a":null}}""", """{"BundlesByAssetBundleName":null}""" })
        {
            // The log is emptied in each round, or the message of the round before would end the
            // wait at once.
            ClearLog();
            server.Pages["/Desktop/catalog.json"] = Encoding.UTF8.GetBytes(json);
            server.Pages.Remove("/Desktop/catalog.json.hash");
            Run.Routine(catalog.TryDownloadCatalogJSON(forceFetch: true));
            FramesUntil(() => Log.Any(line => line.Contains("The catalogue of the asset bundles can't be read")));
        }
        // After four unreadable downloads the catalogue read at the start must still be in use.
        Load("marble");
        Assert.Equal(["marble 7"], answers);
    }

    [Theory]
    [InlineData("")]
    [InlineData("elsewhere")]
    public void Bundles_may_lie_in_a_folder_packed_or_not(string place)
    {
        // The program's own bundles lie directly in AssetBundles, while a base address is followed
        // by the folder Desktop, as on the server.
        string home = place.Length == 0 ? OwnBundles : Path.Combine(DataFolder.Path, place, "Desktop");
        // The space and the percent sign would break the path if it were treated as an escaped web
        // address.
        Directory.CreateDirectory(Path.Combine(home, "boards", "Stone 100%"));
        File.WriteAllBytes(Path.Combine(home, "boards", "Stone 100%", "Marble.png"), MakePicture(7));
        File.WriteAllText(Path.Combine(home, "boards", "note.txt"), "no picture");
        File.WriteAllBytes(Path.Combine(home, "dice"), MakeArchive(("Ruby.png", 3)));
        // Beside the good entries the catalogue names a text file, a file that doesn't exist, and
        // two bundles outside the folder: one through "..", one by an absolute path, which
        // Path.Combine would take in place of the folder.
        File.WriteAllBytes(Path.Combine(home, "catalog.json"), MakeCatalog(
            ("boards", "", ["stone 100%/marble.png", "note.txt", "lost.png"]), ("dice", "", ["ruby.png"]),
            ("../secrets", "", ["private.png"]), (home, "", ["absolute.png"])));
        Directory.CreateDirectory(Path.Combine(home, "..", "secrets"));
        // These pictures really exist, so loading them can fail only because they are refused, not
        // because they are missing.
        File.WriteAllBytes(Path.Combine(home, "..", "secrets", "private.png"), MakePicture(1));
        File.WriteAllBytes(Path.Combine(home, "absolute.png"), MakePicture(1));

        Start(place.Length == 0 ? "" : Path.Combine(DataFolder.Path, place));
        Load("Stone 100%/marble", "ruby");
        Assert.Equal(["ruby 3", "Stone 100%/marble 7"], answers);
        Load("note", "lost", "private", "absolute", "../secrets/private.png");
        Assert.All(answers, answer => Assert.EndsWith(" failed", answer));
        Assert.Equal(2, Log.Count(line => line.Contains("The catalogue names a bundle outside its own folder")));
        // Bundles already on this disk are read in place and not copied to the cache.
        Assert.False(Directory.Exists(Path.Combine(DataFolder.Path, "AssetBundlesCache")));
    }

    [Fact]
    public void Without_any_bundles_what_comes_with_the_program_is_shown_at_once()
    {
        Start("");
        // Load would wait as many frames as it takes; here the failure has to be there after one,
        // so that what comes with the program can be shown without delay.
        Run.Routine(catalog.LoadAsset("marble", _ => { }, () => answers.Add("failed")));
        Frames(1);
        Assert.Equal(["failed"], answers);
        Assert.DoesNotContain(Log, line => !line.Contains("targetServerKindValue"));
    }
}
