using Engine;

namespace Externals;

/// <summary>
/// Free objects for code that would otherwise make new ones all the time. Whoever borrows one gives it back exactly once,
/// and keeps no reference to it.
/// </summary>
public sealed class ObjectPool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease) where T : class, new()
{
    private readonly Stack<T> stack = new();

    /// <summary>The most free objects that are kept.</summary>
    public int StackLimit = 10000;

    /// <summary>With so many objects out, borrowers must be losing them: the pool begins anew.</summary>
    public int WarningLimit = 1500;

    /// <summary>Objects made since the pool began.</summary>
    public int countAll { get; private set; }

    /// <summary>Objects that are out. Only as right as the borrowers are tidy.</summary>
    public int countActive => countAll - countInactive;

    public int countInactive => stack.Count;

    /// <summary>The free objects, the next one first.</summary>
    public IReadOnlyCollection<T> StackItems => stack;

    public T Get()
    {
        T? element;
        lock (stack)
        {
            if (countActive >= WarningLimit)
            {
                stack.Clear();
                countAll = 0;
            }
            if (!stack.TryPop(out element))
            {
                element = new T();
                countAll++;
            }
        }
        actionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T? element)
    {
        if (element == null)
        {
            EngineLog.Error("ObjectPool.Release is called with NULL object.");
            return;
        }
        actionOnRelease?.Invoke(element);
        lock (stack)
        {
            if (stack.Count < StackLimit) stack.Push(element);
        }
    }

    /// <summary>Also empties the borrower's variable.</summary>
    public void Release(ref T? element)
    {
        Release(element);
        element = null;
    }

    /// <summary>Makes that many new objects, unless as many are free already.</summary>
    public void AllocateAhead(int count)
    {
        lock (stack)
        {
            if (stack.Count >= count) return;
            for (var i = 0; i < count; i++) stack.Push(new T());
            countAll += count;
        }
    }
}
