/*
 * Runs the collections dialog: at the start it makes the tabs and wires the buttons, and a few
 * frames later it shows the first view. ShowCollection is the way from one tab to another: it
 * marks the tab, slides the former view out and the new one in. Views are created at the first
 * visit and kept under their tab's number. OpenCollectionsButton opens the dialog from the button
 * that it shares an object with.
 */
using Engine;
using Externals;
using static Game.ICollectionView;

namespace Game;

/// <summary>All that can be collected: a tab for each collection, and one for the trophies.</summary>
public sealed partial class CollectionsDialog : ZuvoBehaviour
{
    public const string Path = "UI/DiceDialogs/CollectionsMainMenuDialog", TrophyCollectionId = "Trophy";

    private const float AnimShow = 0.5f, AnimHide = 0.4f;
    private const int FramesBeforeFirstView = 2;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly AllCollectionResolver collections = null!;
    [Inject] private readonly IFrameRateControl frameRateControl = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private readonly List<TopCollectionSelectBtn> tabs = [];
    private readonly Dictionary<int, ICollectionView> views = [];
    /// <summary>
    /// Null until the first view is shown; from then on it is a key of `views`.
    /// </summary>
    private int? shownTab;

    public void ShowCollection(int collectionNumber)
    {
        // Stops a second tap on the shown tab from sliding its view out and in again.
        if (collectionNumber == shownTab) return;
        foreach (var (index, tab) in tabs.Index()) tab.IsShown = index == collectionNumber;
        frameRateControl.BurstToHighFPS(2);
        // The arguments are swapped for the view that leaves, so that both move the same way. From
        // tab 1 to tab 3 the old view gets ToLeft and the new one ToRight: it leaves on one side
        // while the other comes in from the opposite one.
        if (shownTab is { } former) views[former].Hide(GetDirection(collectionNumber, former), AnimHide);
        var view = views.GetValueOrDefault(collectionNumber) ?? (views[collectionNumber] = CreateView(tabs[collectionNumber].CollectionId));
        view.Show(GetDirection(shownTab, collectionNumber), AnimShow);
        // Written last, because the lines above still need the former number.
        shownTab = collectionNumber;
    }

    protected override void OnStarted()
    {
        // The filter also drops managers whose Config is null, on which the sorting and AddTab
        // depend. The most important collection comes first and gets number 0.
        foreach (var manager in collections.ResolveAll<ICollectableManager>()
            .Where(static manager => manager.Config is { SupportsDisplayingInMenuCollectionsDialog: true })
            .OrderByDescending(static manager => manager.Config!.OrderImportanceInMenuCollectionsDialog))
        {
            tabs.Add(AddTab(manager));
        }
        // After the collections, so the trophies have the highest number.
        tabs.Add(AddTrophyTab());
        foreach (var (index, tab) in tabs.Index()) tab.TabButton.Clicked += () => ShowCollection(index);
        chancesButton.Clicked += () => dialogManager.CreateDialog(GiftboxChancesDialog.Path);
        // On the trophies' tab the cast gives null and the tap does nothing.
        sidePanel.ItemButton.Clicked += () => (views[shownTab!.Value] as CollectionView)?.OpenSetWithSelectedItem();
        // The wall and the tabs have the first frames to themselves.
        RunAfterFrames(FramesBeforeFirstView, () => ShowCollection(shownTab ?? 0));
    }

    /// <summary>
    /// With no tab before, the comparison with null is false and the result is ToRight, so the
    /// first view slides in as if it were a later tab.
    /// </summary>
    private static Direction GetDirection(int? before, int after) => after < before ? Direction.ToLeft : Direction.ToRight;

    private ICollectionView CreateView(string collectionId)
    {
        // The trophies are told apart by id before any manager is resolved; each other id needs a
        // manager with a Config.
        var template = new Template<SlidingView>(() => collectionId == TrophyCollectionId
            ? TrophyCollectionView.Build()
            : CollectionView.Build(container.Resolve<ICollectableManager>(collectionId).Config!));
        var view = container.Create(template, viewRoot.Transform);
        // Must come before Show, which throws in a CollectionView that has no collection yet.
        view.Set(collectionId, sidePanel);
        return view;
    }
}

/// <summary>Makes a button open the collections.</summary>
public sealed class OpenCollectionsButton : Component
{
    /// <summary>The menu's tile is bound under this: dialogs shrink into it.</summary>
    public const string TileId = "DiceButton";

    [Inject] private readonly DialogManager dialogManager = null!;

    public Button Button => GetComponent<Button>()!;

    /// <summary>
    /// Needs a Button on the same object, since the property looks there for it.
    /// </summary>
    protected override void OnCreated() => Button.Clicked += () => dialogManager.CreateDialog(CollectionsDialog.Path);
}
