using DataMainServer.AuthFeatures;

namespace Game;

/// <summary>Takes its own part out of what the server tells of all features.</summary>
public interface ISettableFromAuthRes
{
    /// <summary>At a sign-in: a part that is missing is gone.</summary>
    void Set(AuthFeatureStructs? features);

    /// <summary>Later: a part that is missing has not changed.</summary>
    void SetIfIsset(AuthFeatureStructs? features);
}

/// <summary>Holds what the server has told of one feature.</summary>
/// <param name="partOf">Finds it among those of the others.</param>
public sealed class FeatureAuthStateRepStorage<T>(Func<AuthFeatureStructs, T?> partOf) : ISettableFromAuthRes where T : class
{
    public event Action? OnChanged;

    /// <summary>None before the first sign-in.</summary>
    public T? Data { get; private set; }

    public void Set(T? value)
    {
        Data = value;
        OnChanged?.Invoke();
    }

    public void Set(AuthFeatureStructs? features) => Set(features is null ? Data : partOf(features));

    public void SetIfIsset(AuthFeatureStructs? features)
    {
        if (features is null || partOf(features) is not null) Set(features);
    }
}
