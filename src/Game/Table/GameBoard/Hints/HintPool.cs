using Engine;
using Externals;

namespace Game;

/// <summary>Hints by the point that they stand on. Those that have gone wait to be used again.</summary>
internal sealed class HintPool<T>(Template<T> template, Transform parent, Action<T, Action?> setHidden, Action<T> hide) where T : Component
{
    private readonly Queue<T> free = new();
    private readonly Dictionary<int, T> used = [];

    public void Fill(int count)
    {
        while (free.Count < count) free.Enqueue(Make());
    }

    public T? Find(int point) => used.GetValueOrDefault(point);

    /// <summary>The hint of this point, shown or not.</summary>
    public T Take(int point)
    {
        if (used.TryGetValue(point, out var hint)) return hint;
        hint = free.Count > 0 ? free.Dequeue() : Make();
        used.Add(point, hint);
        setHidden(hint, () => Return(point, hint));
        return hint;
    }

    public void HideAll()
    {
        // One that has never been shown is gone at once, and leaves the table of those in use.
        var leaving = ListPool<T>.Clone(used.Values);
        leaving.ForEach(hide);
        ListPool<T>.Release(leaving);
    }

    private void Return(int point, T hint)
    {
        used.Remove(point);
        setHidden(hint, null);
        free.Enqueue(hint);
    }

    private T Make()
    {
        var hint = template.Create(parent);
        hint.SceneObject.Active = false;
        return hint;
    }
}
