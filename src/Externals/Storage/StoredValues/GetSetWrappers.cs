namespace Externals;

/// <summary>A value that is read and written somewhere behind the scenes.</summary>
public interface IGetSetWrapper<T>
{
    T? Get();

    void Set(T value);
}

/// <summary>A value in memory whose reading and writing can be replaced.</summary>
public sealed class GetSetWrapperThatHidesTheInternalCacheInside<T>(
    GetSetWrapperThatHidesTheInternalCacheInside<T>.GetterDelegate? getter = null,
    GetSetWrapperThatHidesTheInternalCacheInside<T>.SetterDelegate? setter = null) : IGetSetWrapper<T>
{
    private readonly GetterDelegate getter = getter ?? DefaultGetter;
    private readonly SetterDelegate setter = setter ?? DefaultSetter;
    private T? internalCache;

    public delegate T? GetterDelegate(ref T? internalCache);

    public delegate void SetterDelegate(ref T? internalCache, T value);

    public T? Get() => getter(ref internalCache);

    public void Set(T value) => setter(ref internalCache, value);

    private static T? DefaultGetter(ref T? internalCache) => internalCache;

    private static void DefaultSetter(ref T? internalCache, T value) => internalCache = value;
}
