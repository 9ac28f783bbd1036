/*
 * Keeps the developers' entries with the object that added each, and shows those that fit the open
 * tab and the filter. Changes to entries, filter or tab just set stale flags; OnUpdated later
 * binds the shortcuts, even while the panel is hidden, and rebuilds the list once an option tab is
 * visible. An open panel then refreshes its values, or the log, on a timer. Until SetTabs is
 * called there are no option tabs, and the log is shown.
 */
using Engine;

namespace Externals;

/// <summary>The developers' panel above everything: the entries of all pages on tabs, the log, and the keys that press entries.</summary>
public sealed partial class DebugConsole : Component, ICancel
{
    public const string ConsoleName = nameof(DebugConsole);

    private const double RefreshSeconds = 0.25;

    private readonly List<(object Owner, ConsoleEntry Entry)> entries = [];
    private readonly List<ConsoleEntryView> views = [];
    private readonly ConsoleShortcuts shortcuts = new();
    private readonly ConsoleLogView logView;
    private IReadOnlyList<DebugConsoleEnabler.Tab> optionTabs = [];
    private double nextRefresh;
    private bool isListStale = true, areShortcutsStale;

    public DebugConsole(ConsoleLog log) => logView = new ConsoleLogView(log);

    public event Action<bool>? PanelVisibilityChanged;

    public ConsoleTrigger Trigger { get; } = new();

    public bool IsPanelVisible => panel.Active;

    public IEnumerable<ConsoleEntry> Entries => entries.Select(static owned => owned.Entry);

    /// <summary>Only entries whose name or category holds it are shown.</summary>
    public string Filter { get; set => (field, isListStale) = (value, true); } = "";

    /// <summary>
    /// The log has no Tab of its own: after five option tabs its index is 5, past the end of the
    /// list, so the result is null, which the class reads as the log being open.
    /// </summary>
    private DebugConsoleEnabler.Tab? OpenTab => optionTabs.ElementAtOrDefault(tabs.Value);

    public void AddOptionContainer(object page) => Add(page, ConsoleEntry.AllOf(page));

    public void Add(object owner, params IEnumerable<ConsoleEntry> added)
    {
        entries.AddRange(added.Select(entry => (owner, entry)));
        isListStale = areShortcutsStale = true;
    }

    public void RemoveOptionContainer(object page)
    {
        // Compares references, so it takes away what was added under this very object.
        entries.RemoveAll(owned => owned.Owner == page);
        isListStale = areShortcutsStale = true;
    }

    /// <summary>The first is opened; the log's follows the last.</summary>
    public void SetTabs(IReadOnlyList<DebugConsoleEnabler.Tab> all)
    {
        optionTabs = all;
        tabs.Names = [.. all.Select(static tab => tab.Title), "Log"];
        tabs.Value = 0;
        ShowTab();
    }

    public void ShowPanel() => SetVisible(true);

    public void HidePanel() => SetVisible(false);

    public void Press(ConsoleEntry entry)
    {
        // Said before the run, so that an error logged during it can replace the name in the
        // status line. The entry must have a Press action.
        Say(entry.Name);
        ZuvoRun.TryRun(entry.Name, entry.Press!);
    }

    /// <summary>In the panel's last line, until there is other news.</summary>
    public void Say(string text) => status.Text = text;

    public bool OnCancel()
    {
        // An open drop-down among the listed entries keeps the panel from closing.
        if (!IsPanelVisible || views.Exists(static view => view.SceneObject.GetComponentInChildren<DropDown>() is { IsOpen: true })) return false;
        HidePanel();
        return true;
    }

    protected override void OnCreated()
    {
        Trigger.Button.Clicked += ShowPanel;
        close.Clicked += HidePanel;
        tabs.Changed += _ => ShowTab();
        EngineLog.Logged += NoteError;
    }

    protected override void OnUpdated()
    {
        // Stands ahead of the visibility check, so that the keys work while the panel is closed.
        // Many additions in a frame cost one binding.
        if (areShortcutsStale) shortcuts.Bind(Entries);
        areShortcutsStale = false;
        if (shortcuts.FindPressed(World.Input) is { } pressed) Press(pressed);
        if (!IsPanelVisible) return;
        if (isListStale && OpenTab is { } tab) List(tab);
        if (World.Time.UnscaledNow < nextRefresh) return;
        nextRefresh = World.Time.UnscaledNow + RefreshSeconds;
        if (OpenTab is null) logView.Refresh();
        else views.ForEach(static view => view.Refresh());
    }

    /// <summary>
    /// The log outlives the console; a handler left on it would keep a destroyed panel reachable
    /// and still write to it.
    /// </summary>
    protected override void OnDestroyed() => EngineLog.Logged -= NoteError;

    /// <summary>Most entries tell of their failure in the log only.</summary>
    private void NoteError(LogLine line)
    {
        // Errors from other threads are passed over, because this writes straight to a control of
        // the panel.
        if (line.Level == Engine.LogLevel.Error && !World.IsOtherThread && IsPanelVisible)
            Say(TextMarkup.Parse(line.Text, status.Style, []).ReplaceLineEndings(" "));
    }

    private void SetVisible(bool isVisible)
    {
        if (IsPanelVisible == isVisible) return;
        // A field that is left stores its text.
        World.Input.Select(null);
        // Set before the event, so that handlers already see the new IsPanelVisible.
        panel.Active = isVisible;
        PanelVisibilityChanged?.Invoke(isVisible);
    }

    private void ShowTab()
    {
        options.SceneObject.Active = OpenTab is not null;
        logView.SceneObject.Active = OpenTab is null;
        options.VerticalNormalizedPosition = 1;
        isListStale = true;
    }

    private void List(DebugConsoleEnabler.Tab tab)
    {
        isListStale = false;
        views.Clear();
        options.Content.SceneObject.DestroyChildren();
        // The tab decides by category first, then the filter by text. Categories named in the
        // tab's Ordering lead; the rest share one place and follow by name, ignoring case. Within
        // a category the entries keep the order in which they were added.
        var categories = Entries.Where(entry => tab.Shows(entry.Category) && Matches(entry))
            .GroupBy(static entry => entry.Category)
            .OrderBy(category => tab.PlaceOf(category.Key))
            .ThenBy(static category => category.Key, StringComparer.OrdinalIgnoreCase);
        foreach (var category in categories)
        {
            // An array, because it is gone through twice; a lazy query would create a second set
            // of views.
            ConsoleEntryView[] shown = [.. category.Select(entry => new ConsoleEntryView(entry, this))];
            views.AddRange(shown);
            BuildSection(category.Key, shown).Transform.SetParent(options.Content, keepWorldPlace: false);
        }
    }

    /// <summary>The filter's own entry stays, or it could never be cleared.</summary>
    private bool Matches(ConsoleEntry entry) => entry.Category == DebugConsoleEnabler.FilterCategory
        || entry.Name.Contains(Filter, StringComparison.OrdinalIgnoreCase)
        || entry.Category.Contains(Filter, StringComparison.OrdinalIgnoreCase);
}
