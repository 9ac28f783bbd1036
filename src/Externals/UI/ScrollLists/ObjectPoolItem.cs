namespace Externals;

/// <summary>What a row of a pooled list shows. The same item stands for one row: items are told apart by identity.</summary>
public abstract class ObjectPoolItem;

/// <summary>A row of a pooled list. It shows one item now, and another when the first has been scrolled away.</summary>
public abstract class ObjectPoolItemView<TPoolObject> : ZuvoBehaviour where TPoolObject : ObjectPoolItem
{
    public TPoolObject? Data { get; protected set; }

    /// <summary>Fills the row. Whoever overrides it sets everything that an earlier item may have left.</summary>
    public virtual void SetState(TPoolObject data) => Data = data;
}
