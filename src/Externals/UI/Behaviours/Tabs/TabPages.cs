using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// Pages in one place, of which one is open. They are opened by a button each, or all by the kit's <see cref="Externals.Tabs"/>:
/// <code>new TabsUi { Strip = tabs, Tabs = [new() { Page = friends }, new() { Page = club }] }</code>
/// </summary>
public abstract class TabPages<TItem> : ZuvoBehaviour where TItem : TabUiItem
{
    private static readonly SKColor Shade = SKColors.Black.WithAlpha(102);

    private readonly List<TItem> tabs = [];
    private int selectedIndex;
    private bool selectedAnything;

    public IEnumerable<TItem> Tabs
    {
        get => tabs;
        init
        {
            foreach (var tab in value) Take(tab);
        }
    }

    /// <summary>Shows the names of the pages, in their order.</summary>
    public Tabs? Strip { get; init; }

    /// <summary>The button of the open page lies above the others.</summary>
    public bool SetSelectedTabAsLastChild { get; set; }

    /// <summary>Needs buttons with an <see cref="Image"/>.</summary>
    public bool DarkenUnselectedTabs { get; set; }

    /// <summary>Opens the first page at the start, unless another one was opened before.</summary>
    public bool AutomaticallySetFirstTabSelected { get; set; } = true;

    public int TabsCount => tabs.Count;

    public int SelectedIndex => selectedIndex;

    public void SelectTab(int index)
    {
        if (!IsValid(index)) return;
        selectedIndex = index;
        selectedAnything = true;
        Strip?.Value = index;
        for (int i = 0; i < tabs.Count; i++)
        {
            tabs[i].Page.Active = i == index;
            ShowSelected(tabs[i], i == index);
            if (tabs[i].Button is { } button) ShowSelected(button, i == index);
        }
    }

    /// <summary>Takes a page out that is not open; it can't be opened any more.</summary>
    public void DisableTab(int index)
    {
        if (!IsValid(index)) return;
        if (index == selectedIndex)
        {
            EngineLog.Error($"Cant disable selected tab: {index}. Select some other tab first.");
            return;
        }
        tabs[index].Button?.SceneObject.Active = false;
        // Before the first selection it still shows.
        tabs[index].Page.Active = false;
        tabs.RemoveAt(index);
        if (index < selectedIndex) selectedIndex--;
        if (Strip is null) return;
        Strip.Names = [.. Strip.Names.Where((_, i) => i != index)];
        Strip.Value = selectedIndex;
    }

    /// <summary>Adds a page at the end.</summary>
    public void AddDynamically(Button btn, SceneObject root) => Add(MakeItem(btn, root));

    /// <summary>The same for pages under a <see cref="Strip"/>.</summary>
    public void AddDynamically(string name, SceneObject root)
    {
        if (Strip is null) throw new InvalidOperationException($"{Name} has no strip that could show \"{name}\".");
        Strip.Names = [.. Strip.Names, name];
        Add(MakeItem(null, root));
    }

    protected abstract TItem MakeItem(Button? button, SceneObject page);

    /// <summary>What else tells the open page's tab from the others.</summary>
    protected abstract void ShowSelected(TItem tab, bool isSelected);

    protected override void OnStarted()
    {
        if (AutomaticallySetFirstTabSelected && !selectedAnything) SelectTab(0);
        Strip?.Changed += SelectTab;
    }

    protected override void OnDestroyed() => Strip?.Changed -= SelectTab;

    private void Add(TItem tab)
    {
        Take(tab);
        RunNextFrame(() => SelectTab(selectedIndex));
    }

    private void Take(TItem tab)
    {
        tabs.Add(tab);
        // By the item, not by its number: others may go before it.
        tab.Button?.Clicked += () => SelectTab(tabs.IndexOf(tab));
    }

    private void ShowSelected(Button button, bool isSelected)
    {
        if (isSelected && SetSelectedTabAsLastChild) button.Transform.SetAsLastSibling();
        if (!DarkenUnselectedTabs) return;
        var glass = button.SceneObject.GetOrAddComponent<StainedGlassEffectForImages>()!;
        if (isSelected) glass.Disable();
        else glass.SetColor(Shade);
    }

    private bool IsValid(int index)
    {
        if (index >= 0 && index < tabs.Count) return true;
        EngineLog.Error($"Invalid index: {index}");
        return false;
    }
}
