using Engine;

namespace Externals;

/// <summary>
/// A long list in a scroll view, shown by a few views that are used again and again. They cover a window of neighbouring items
/// around what is seen, and stand in its order in the scroll view's content, whose layout places them.
/// </summary>
public partial class QueueObjectPool<TPoolObject> : ZuvoBehaviour, IObjectPool<TPoolObject> where TPoolObject : ObjectPoolItem
{
    private readonly List<TPoolObject> items = [];
    private readonly Dictionary<TPoolObject, ObjectPoolItemView<TPoolObject>> itemStates = new(ReferenceEqualityComparer.Instance);

    [Inject] private Container instantiator = null!;
    private SceneObjectPool? sceneObjPool;
    private IRefreshPoolCondition? refreshCondition;
    private bool dirty, didInit, awaitsLayout;

    /// <summary>
    /// Builds a row: an object with an <see cref="ObjectPoolItemView{TPoolObject}"/> of this list's items. Rows come later than
    /// their screen, so what has an order in them needs a <see cref="ReadingOrder"/> of its own.
    /// </summary>
    public required Template Template { get; init; }

    /// <summary>The list's scroll view; the one on the same object unless set.</summary>
    public ScrollView ScrollRect { get => field ??= GetComponent<ScrollView>()!; set; }

    /// <summary>The items that have a view at present.</summary>
    public IReadOnlyDictionary<TPoolObject, ObjectPoolItemView<TPoolObject>> ItemStates => itemStates;

    private SceneObjectPool SceneObjPool =>
        sceneObjPool ??= new SceneObjectPool(new InstantiationFromTemplate(Template, instantiator, ScrollRect.Content));

    public IReadOnlyList<TPoolObject> GetAll() => items;

    public void PushHead(TPoolObject item)
    {
        items.Insert(0, item);
        dirty = true;
        FixLeftAndRightIdx();
    }

    public void PushTail(TPoolObject item)
    {
        items.Add(item);
        dirty |= items.Count == 1;
        FixLeftAndRightIdx();
    }

    public void Insert(int index, TPoolObject item)
    {
        if (index < leftIdx) ShiftWindow(1);
        else dirty |= index <= rightIdx;
        items.Insert(index, item);
        FixLeftAndRightIdx();
    }

    public void RemoveAt(int index)
    {
        if (index < leftIdx)
        {
            ShiftWindow(-1);
        }
        else if (index <= rightIdx)
        {
            EnsureHidden(items[index]);
            dirty = true;
        }
        items.RemoveAt(index);
        FixLeftAndRightIdx();
    }

    public void Clear()
    {
        // How far the content was scrolled tells nothing once its window begins elsewhere.
        returnsToStart |= leftIdx > 0;
        items.Clear();
        dirty = true;
        FixLeftAndRightIdx();
    }

    public IRefreshPoolCondition GetRefreshPoolCondition() => refreshCondition ??= GetComponent<IRefreshPoolCondition>()
        ?? SceneObject.AddComponent(new RefreshPoolPeriodically_MoreOftenWhenSwiping { ScrollRect = ScrollRect });

    public void ForceRefreshView()
    {
        if (!TrySizeWindow()) return;
        if (dirty) FullReset();
        else FollowScroll();
    }

    protected override void OnStarted()
    {
        TakeOverBar();
        // Views that were there before their screen have been turned round with it.
        if (beginsAtRight) FullReset();
    }

    protected override void OnUpdated()
    {
        if (GetRefreshPoolCondition().ShouldRefresh() || awaitsLayout) ForceRefreshView();
    }

    protected override void OnDestroyed() => sceneObjPool?.CleanupAll();

    private ObjectPoolItemView<TPoolObject> EnsureShown(TPoolObject item)
    {
        if (itemStates.TryGetValue(item, out var view)) return view;
        view = TakeView();
        view.SceneObject.Active = true;
        view.SetState(item);
        itemStates.Add(item, view);
        return view;
    }

    private void EnsureHidden(TPoolObject item)
    {
        if (itemStates.Remove(item, out var view)) GiveBack(view);
    }

    private ObjectPoolItemView<TPoolObject> TakeView() =>
        SceneObjPool.Get()?.GetComponentInChildren<ObjectPoolItemView<TPoolObject>>(includeInactive: true)
        ?? throw new InvalidOperationException($"The template of {Name} builds no view of a {typeof(TPoolObject).Name}.");

    private void GiveBack(ObjectPoolItemView<TPoolObject> view)
    {
        view.SceneObject.Active = false;
        SceneObjPool.CleanUp(view.SceneObject);
    }
}
