/*
 * Checks how FeatureFlagManager decides whether a flag is on, and how the debug console and screen
 * components follow it. The constructor writes two flag definitions into the data folder, points
 * Resources there, and starts a container with the manager and a console made for the test. Wheel
 * is on by default and Blitz Event off, which lets each test see which source won. The console
 * stays silent until a test calls its Start. Resources.Folder is static, so Dispose puts the
 * former one back.
 */
namespace Externals.Tests;

public sealed class FeatureFlagTests : LibraryTest
{
    /// <summary>
    /// Field initialisers run before constructor bodies, so this holds the folder as it was before
    /// the constructor changes it.
    /// </summary>
    private readonly string formerFolder = Resources.Folder;
    private readonly TestConsole console = new();
    private readonly Container container;
    private readonly FeatureFlagManager flags;

    public FeatureFlagTests()
    {
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());
        FirebaseRemote.ForgetForTest();
        Resources.Folder = DataFolder.Path;
        // Drops what was loaded from the former folder, so that the definitions below are the ones
        // found.
        Resources.Forget();
        // WriteAllText creates no folders, so PathOf has to provide FeatureFlags beforehand.
        File.WriteAllText(DataFolder.PathOf("FeatureFlags/Wheel.json"), """{ "EnabledByDefault": true, "Description": "The wheel" }""");
        File.WriteAllText(DataFolder.PathOf("FeatureFlags/Blitz Event.json"), """{ "EnabledByDefault": false }""");
        container = new Container(home: World.KeptRoot);
        container.Bind<IFlagConsole>().ToInstance(console);
        container.BindInterfacesAndSelf<FeatureFlagManager>();
        container.Start();
        flags = container.Resolve<FeatureFlagManager>();
    }

    public override void Dispose()
    {
        Resources.Folder = formerFolder;
        Resources.Forget();
        base.Dispose();
    }

    private sealed class TestConsole : IFlagConsole
    {
        public event Action? OnDebuggerInitialized;
        public bool DebugConsoleInitialized { get; private set; }
        /// <summary>
        /// Keeps the order of insertion, so comparing Keys also checks the order in which flags are
        /// listed. A null Set marks an option that can only be read.
        /// </summary>
        public OrderedDictionary<string, (Func<bool> Get, Action<bool>? Set)> Options { get; } = [];

        /// <summary>
        /// Add throws on a key already present, so registering an option twice fails the test.
        /// </summary>
        public void AddOption(string category, string name, Func<bool> get, Action<bool>? set) =>
            Options.Add($"{category}/{name}", (get, set));

        /// <summary>
        /// The property is set before the event is raised, so a handler that looks at it already
        /// sees true.
        /// </summary>
        public void Start()
        {
            DebugConsoleInitialized = true;
            OnDebuggerInitialized?.Invoke();
        }
    }

    [Fact]
    public void Default_remote_value_console_and_override_decide_in_this_order()
    {
        Assert.Equal((true, false), (flags.IsEnabled("Wheel"), flags.IsEnabled("Blitz Event")));
        // The last known remote value "0" beats the definition's true.
        ZuvoPlayerPrefs.SetString("fbRemote_FeatureFlag_Wheel", "0");
        Assert.False(flags.IsEnabled("Wheel"));
        // A started console turns both flags on, over Wheel's remote "0" and Blitz Event's default
        // of false. Only the override further down beats it.
        console.Start();
        Assert.True(flags.IsEnabled("Wheel") && flags.IsEnabled("Blitz Event"));
        flags.ForceSetFlagEnabled("Wheel", false);
        Assert.False(flags.IsEnabled("Wheel"));
        Assert.DoesNotContain(Log, line => line.Contains("illegal"));

        ClearLog();
        BuildFlags.IsDebugBuild = true;
        // Called for its log line alone; the same name drew no such complaint before the debug
        // build flag was set.
        flags.IsEnabled("Blitz Event");
        Assert.Contains("contains illegal chars in its name", Log.Single());
        // With the console started, a flag without a definition is on as well. Each question logs
        // the missing definition, so two calls give two lines.
        Assert.True(flags.IsEnabled("Missing") && flags.IsEnabled("Missing"));
        Assert.Equal(2, Log.Count(line => line.StartsWith("Feature flag definition is null.")));
    }

    [Fact]
    public void The_console_lists_every_flag()
    {
        console.Start();
        Assert.Equal(
            ["FeatureFlags/Blitz Event", "FeatureFlags/DEFAULT Blitz Event", "FeatureFlags/Wheel", "FeatureFlags/DEFAULT Wheel"],
            console.Options.Keys);
        // Setting an option changes the flag but not its DEFAULT twin, which goes on showing the
        // definition's true and has no setter.
        console.Options["FeatureFlags/Wheel"].Set!(false);
        Assert.Equal((false, true), (console.Options["FeatureFlags/Wheel"].Get(), console.Options["FeatureFlags/DEFAULT Wheel"].Get()));
        Assert.Null(console.Options["FeatureFlags/DEFAULT Wheel"].Set);
    }

    [Fact]
    public void Parts_of_the_screen_follow_overrides_at_once()
    {
        var shown = new UIFeatureFlagObjectActiveness { FeatureFlag = "Wheel" };
        var instead = new UIFeatureFlagObjectActiveness
        {
            FeatureFlag = "Wheel",
            When = UIFeatureFlagObjectActiveness.Mode.ACTIVE_WHEN_FLAG_DISABLED,
        };
        // The tree gives Button no GroupAlpha, yet State() relies on finding one, so it has to be
        // there once the panel is in place.
        var locked = new UIFeatureFlagSetNonInteractive { FeatureFlag = "Wheel" };
        var panel = new SceneObject("Panel")
        {
            Children =
            [
                new("Wheel") { Components = [shown] },
                new("Closed") { Components = [instead] },
                new("Button") { Components = [locked] },
            ],
        };
        // Injection comes before Put, so the components already have their dependencies when they
        // enter the world.
        container.InjectTree(panel);
        Put(panel);
        Assert.Equal((true, false, true), State());
        flags.ForceSetFlagEnabled("Wheel", false);
        // No frame runs after the override, so the components must react within
        // ForceSetFlagEnabled itself.
        Assert.Equal((false, true, false), State());
        panel.Destroy();
        // Changing the flag after the panel is gone must not trouble the destroyed components; the
        // empty log is the evidence.
        flags.ForceSetFlagEnabled("Wheel", true);
        Assert.Empty(Log);

        (bool, bool, bool) State() =>
            (shown.SceneObject.Active, instead.SceneObject.Active, locked.GetComponent<GroupAlpha>()!.Interactable);
    }
}
