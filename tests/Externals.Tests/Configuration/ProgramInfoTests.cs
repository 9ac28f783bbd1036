/*
 * Checks what the program knows about itself and its device: version order, the choice of SSL by
 * device model, build info, quitting and tuning values. Resources is pointed at the data folder,
 * so a test can supply build_info.json by writing it, and Dispose restores the former folder.
 * FirebaseRemote is made to forget its values because the device list is read through it.
 * Preferences go through the cached engine, which the quitting test follows down to the file.
 */
namespace Externals.Tests;

public sealed class ProgramInfoTests : LibraryTest
{
    private readonly string formerFolder = Resources.Folder;

    public ProgramInfoTests()
    {
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());
        FirebaseRemote.ForgetForTest();
        Resources.Folder = DataFolder.Path;
        Resources.Forget();
    }

    public override void Dispose()
    {
        Resources.Folder = formerFolder;
        Resources.Forget();
        base.Dispose();
    }

    /// <summary>
    /// Versions are compared part by part as numbers, so 1.10 is above 1.9, and missing or empty
    /// parts count as 0. Characters other than digits are dropped within a part: "3b4" becomes 34,
    /// which beats 33.
    /// </summary>
    [Theory]
    [InlineData("1.10", "1.9", ClientVersionNameUtils.ComparisonResult.GREATER)]
    [InlineData("1.9", "1.10", ClientVersionNameUtils.ComparisonResult.LESS)]
    [InlineData("2.0", "2.0.0", ClientVersionNameUtils.ComparisonResult.EQUAL)]
    [InlineData("1.2a", "1.2", ClientVersionNameUtils.ComparisonResult.EQUAL)]
    [InlineData("1..2", "1.0.2", ClientVersionNameUtils.ComparisonResult.EQUAL)]
    [InlineData("3b4", "33", ClientVersionNameUtils.ComparisonResult.GREATER)]
    [InlineData("", "0.0.1", ClientVersionNameUtils.ComparisonResult.LESS)]
    public void Versions_are_compared_by_number(string left, string right, ClientVersionNameUtils.ComparisonResult result) =>
        Assert.Equal(result, ClientVersionNameUtils.Compare(left, right));

    /// <summary>
    /// The list is split at commas and each piece is searched for in the model name, with case
    /// respected: "SM-A015" is found in "samsung SM-A015F", "sm-a015" isn't. A lone asterisk
    /// matches even with blanks around it.
    /// </summary>
    [Theory]
    [InlineData("SM-A015,toco", true)]
    [InlineData("sm-a015", false)]
    [InlineData(" * ", true)]
    [InlineData("", true)]
    public void Devices_are_found_by_a_piece_of_their_name(string list, bool isFound)
    {
        HttpClientConfiguration.DeviceModel = "samsung SM-A015F";
        FirebaseRemoteConfigOverrideStorage.SetOverride("HttpClientUseNativeSSLDevicesList", list);
        Assert.Equal(isFound, HttpClientConfiguration.IsUsingProblematicDevice());
        Assert.Equal(!isFound, HttpClientConfiguration.DetermineUseAlternateSSL());
        FirebaseRemoteConfigOverrideStorage.ClearAllOverrides();
        HttpClientConfiguration.DeviceModel = "";
        Assert.False(HttpClientConfiguration.IsUsingProblematicDevice());
    }

    [Fact]
    public void The_build_names_itself()
    {
        var missing = ZuvoBuildInfoJSON.Get();
        Assert.Equal(("?", ZuvoBuildInfoJSON.Platform.UNKNOWN), (missing.BuildNo, missing.TargetPlatform));
        File.WriteAllText(DataFolder.PathOf("build_info.json"), """{ "buildno": "1234", "targetplatform": "ANDROID_GENERIC" }""");
        // Found without Resources.Forget, so the earlier miss wasn't remembered. The file names no
        // branch, which therefore reads "?".
        var info = ZuvoBuildInfoJSON.Get();
        Assert.Equal(("1234", "?", ZuvoBuildInfoJSON.Platform.ANDROID_GENERIC), (info.BuildNo, info.SvnBranchPath, info.TargetPlatform));
        // Needed before the file is rewritten, so that the new content is read and not the copy
        // already loaded.
        Resources.Forget();
        File.WriteAllText(DataFolder.PathOf("build_info.json"), "oh");
        Assert.Equal("?", ZuvoBuildInfoJSON.Get().BuildNo);
        // The one line comes from the unreadable file; the missing file at the start logged
        // nothing.
        Assert.Single(Log);
    }

    [Fact]
    public void The_program_saves_and_quits_unless_it_plays_by_itself()
    {
        ZuvoPlayerPrefs.SetInt("A", 1);
        // While a MonkeyTester is in the world, Quit must leave the program running; once it is
        // destroyed, the same call goes through.
        var tester = Put(new MonkeyTester());
        ApplicationQuit.Quit();
        Assert.False(World.QuitRequested);
        tester.SceneObject.Destroy();
        ApplicationQuit.Quit();
        Assert.True(World.QuitRequested);
        // A new store reads the file itself, so the 1 must have reached the disk and not only the
        // cache.
        Assert.Equal(1, new PreferenceStore(DataFolder.PathOf("preferences.json")).GetInt("A"));
    }

    [Fact]
    public void Tuning_points_answer_the_production_value()
    {
        Assert.Equal((5, true), (EasyTweak.Int("Dice", "Speed", 5), EasyTweak.Bool("Dice", "Loud", true)));
        var tweaks = EasyTweak.Instance!;
        Assert.False(tweaks.TryString("Dice", "Speed", out _));
        // With no configuration at all a miss is silent. Once any tag has entries, misses are
        // logged, as the two for "Size" below show.
        Assert.Empty(Log);
        tweaks.ConfigByConfigTag["Dice"] = new() { ["Speed"] = "7" };
        Assert.True(tweaks.TryString("Dice", "Speed", out var value) && value == "7");
        // Both lookups must fail for the second to run, since || stops at the first true; each
        // adds one log line.
        Assert.False(tweaks.TryString("Dice", "Size", out _) || tweaks.TryString("Board", "Size", out _));
        Assert.Equal(2, Log.Count());
        // Reloading replaces the table, so the entry put in by hand is gone.
        tweaks.ReloadFromResources();
        Assert.False(tweaks.TryString("Dice", "Speed", out _));
    }
}
