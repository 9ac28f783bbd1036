using Engine;

namespace Game;

/// <summary>The rows of a list that is built again and again. None is destroyed: those that aren't needed wait, switched off.</summary>
/// <param name="container">Makes the rows.</param>
/// <param name="template">Of one row.</param>
/// <param name="parent">Lays them out.</param>
/// <param name="wire">Gets each row once, when it is made.</param>
public sealed class RowPool<TRow>(Container container, Template<TRow> template, Transform parent, Action<TRow>? wire = null)
    where TRow : Component
{
    private readonly Stack<TRow> itemPool = [];
    private readonly List<TRow> items = [];

    /// <summary>Those that are shown, from the top.</summary>
    public IReadOnlyList<TRow> Items => items;

    /// <summary>It stands last.</summary>
    public TRow Take()
    {
        if (!itemPool.TryPop(out var row))
        {
            row = container.Create(template, parent);
            wire?.Invoke(row);
        }
        row.Transform.SetAsLastSibling();
        row.SceneObject.Active = true;
        items.Add(row);
        return row;
    }

    public void Return(TRow row)
    {
        if (!items.Remove(row)) return;
        row.SceneObject.Active = false;
        itemPool.Push(row);
    }

    /// <summary>Destroys a row whose button was pressed. If it were used again, a second click could reach the next player that it shows.</summary>
    public void Discard(TRow row)
    {
        if (items.Remove(row)) row.SceneObject.Destroy();
    }

    /// <summary>From the last, so that they come out again in their order and mostly keep their pictures.</summary>
    public void ReturnAll()
    {
        while (items is [.., var last]) Return(last);
    }

    /// <returns>Whether any has moved.</returns>
    public bool Sort(Comparison<TRow> order)
    {
        if (items.Zip(items.Skip(1)).All(pair => order(pair.First, pair.Second) <= 0)) return false;
        items.Sort(order);
        foreach (var row in items) row.Transform.SetAsLastSibling();
        return true;
    }
}
