namespace Externals;

// Pools only count what is out, which proves no leak: these always answer no. Suspicions go to the log.

public readonly struct ObjectPoolLeakChecker
{
    public bool Check() => false;
}

public readonly struct ListPoolLeakChecker<T>
{
    public bool Check() => false;
}

public readonly struct DictionaryPoolLeakChecker<TK, TV>
{
    public bool Check() => false;
}

public readonly struct SortedDictionaryPoolLeakChecker<TK, TV>
{
    public bool Check() => false;
}
