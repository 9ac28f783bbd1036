/*
 * Decides when the console is created, and holds the pages that are added before that. Creation is
 * triggered by a debug build, a positive office check or F2 in a debug build, and happens once.
 * The waiting pages then move into the console and OnDebuggerInitialized is raised; later pages go
 * straight in. The tabs are handed over when the panel is first opened, which also sets
 * PanelWasEverOpened for good.
 */
using Engine;

namespace Externals;

/// <summary>
/// Brings the console to life for developers: in a debug build, in the office, or on the test servers. For a player it only
/// keeps a list of pages that nobody reads.
/// </summary>
public sealed class DebugConsoleEnabler(ConsoleLog log, OfficeIPChecker officeIPChecker, Lazy<FeatureFlagManager> featureFlagManager)
    : IFlagConsole, IInitializable, ITickable
{
    public const string FilterCategory = "FilterAll";

    private const string FlagsTitle = "Flags";

    /// <summary>
    /// Shown in this order. Names must match an entry's category exactly, case included; a category
    /// that no filter names appears under "All" alone.
    /// </summary>
    private static readonly Tab[] Tabs =
    [
        new("Main")
        {
            CategoryFilters =
            [
                "Game Forced Win TEST", "Game", "Server", "Reset", "Charges", "Debug", "Scenes", "Other~Main", "Localization", "Tournament",
                "MatchMaking", "AUTO TESTING", "Diamonds", "OnlineChips", "Coins", "Friend", "PiggyBank", "Piggy", "HourlyBonus",
            ],
            Ordering =
                ["Game", "Game Forced Win TEST", "Server", "Scenes", "Debug", "Localization", "AUTO TESTING", "PiggyBank", "Piggy", "OnlineChips"],
        },
        new("Extras")
        {
            CategoryFilters =
            [
                "DiceRollEvents", "BoardBrawl", "Giftboxes", "SpinTheWheel", "ScratchCards", "Collectables", "Ads", "Hypergammon", "Advent",
                "BattlePass", "LuckyBox", "WelcomeBonus", "Challenges", "Quests", "ClubClash",
            ],
        },
        new("Tech / Others")
        {
            CategoryFilters = ["Network", "ShowMediationTestSuite", "Chat", "AssetBundles", "Other", "Save Games", "Notifications", "Mails"],
        },
        new(FlagsTitle) { CategoryFilters = ["FeatureFlags"] },
        new("All") { IgnoreFiltersAndPutEverythingHere = true, Ordering = [FilterCategory, "Server", "Scenes", "Debug", "Localization"] },
    ];

    private readonly List<object> optionsToAddAfterInitialize = new(10);

    public event Action? OnDebuggerInitialized;

    /// <summary>None for a player.</summary>
    public DebugConsole? Console { get; private set; }

    public bool DebugConsoleInitialized => Console is not null;

    public bool PanelWasEverOpened { get; private set; }

    public void Initialize()
    {
        LogUtil.Log($"{nameof(DebugConsoleEnabler)} Initialize will check IP now. ");
        officeIPChecker.RunAfterChecked(isInsideOffice =>
        {
            LogUtil.Log($"{nameof(DebugConsoleEnabler)} Initialize {isInsideOffice}");
            if (isInsideOffice) WARNING_InitializeDebugConsole();
        });
        // The office check may ask for the console as well; whichever comes second finds it there
        // and does nothing.
        if (BuildFlags.IsDebugBuild) WARNING_InitializeDebugConsole();
    }

    public void Tick()
    {
        if (!BuildFlags.IsDebugBuild || !World.Current.Input.WasPressed(Key.F2)) return;
        WARNING_InitializeDebugConsole();
        Console!.ShowPanel();
    }

    /// <summary>Asks nobody's permission.</summary>
    public void WARNING_InitializeDebugConsole()
    {
        if (Console is not null) return;
        log.TracesErrors = true;
        Console = new DebugConsole(log);
        Console.Build().Transform.SetParent(World.Current.KeptRoot.Transform, keepWorldPlace: false);
        Console.PanelVisibilityChanged += OnPanelVisibilityChanged;
        // Comes before the event, so that its handlers meet a console that already holds the
        // waiting pages, in the order they were added.
        optionsToAddAfterInitialize.ForEach(Console.AddOptionContainer);
        optionsToAddAfterInitialize.Clear();
        try
        {
            // An exception from a handler ends in the log instead of reaching whoever asked for
            // the console, but handlers after the failing one are not called.
            OnDebuggerInitialized?.Invoke();
        }
        catch (Exception exception)
        {
            EngineLog.Error($"Error in OnDebuggerInitialized handler(s) {exception.Message}, {exception.StackTrace}");
        }
    }

    public void AddOptionsObject(object options)
    {
        if (Console is null) optionsToAddAfterInitialize.Add(options);
        else Console.AddOptionContainer(options);
    }

    public void RemoveOptionsObject(object options)
    {
        // A page that goes before the console exists is struck off the waiting list and never
        // reaches it.
        if (Console is null) optionsToAddAfterInitialize.Remove(options);
        else Console.RemoveOptionContainer(options);
    }

    /// <summary>
    /// Needs an existing console, since nothing is queued here; OnDebuggerInitialized tells when
    /// there is one. Without a setter the entry's Set stays null. Any value but true, null
    /// included, is passed on as false.
    /// </summary>
    public void AddOption(string category, string name, Func<bool> get, Action<bool>? set) => Console!.Add(
        this, new ConsoleEntry(category, name) { ValueType = typeof(bool), Get = () => get(), Set = set is null ? null : value => set(value is true) });

    private void OnPanelVisibilityChanged(bool isVisible)
    {
        if (!isVisible || PanelWasEverOpened) return;
        PanelWasEverOpened = true;
        EngineLog.Info($"{DebugConsole.ConsoleName} panel opened. Disabling certain functions (such as leaderboard score reporting).");
        // The flag manager is not asked for until the panel is first opened. The answer is taken
        // once: with no flags at that moment, the tab for them is left out.
        bool hasFlags = featureFlagManager.Value.GetAllFlags().Count > 0;
        Console!.SetTabs([.. Tabs.Where(tab => hasFlags || tab.Title != FlagsTitle)]);
    }

    public sealed record Tab(string Title)
    {
        public string[] CategoryFilters { get; init; } = [];

        /// <summary>The categories that come first.</summary>
        public string[] Ordering { get; init; } = [];

        public bool IgnoreFiltersAndPutEverythingHere { get; init; }

        public bool Shows(string category) => IgnoreFiltersAndPutEverythingHere || CategoryFilters.Contains(category);

        /// <summary>
        /// IndexOf gives -1 for a category that isn't listed, which would sort it first, so it gets
        /// the place after the last instead. Under "All", with five listed, "Server" gets 1 and
        /// "Chat" gets 5.
        /// </summary>
        public int PlaceOf(string category) => Array.IndexOf(Ordering, category) is >= 0 and var place ? place : Ordering.Length;
    }
}
