using System.Reflection;
using Microsoft.Data.Sqlite;

namespace LocalServer;

/// <summary>
/// Finds the features and makes them. A constructor may ask for any class of the server, and gets the one instance of it: another
/// feature, a <see cref="Shelf{T}"/>, the contents of a <see cref="DataFileAttribute"/>, <see cref="Random"/>. Where two need each
/// other, one asks for a <see cref="Lazy{T}"/>.
/// </summary>
public sealed class Features
{
    private static readonly Type[] Own =
    [
        .. typeof(Feature).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    private readonly Dictionary<Type, object> made = [];
    private readonly List<Type> making = [];
    private readonly List<Feature> all = [];

    internal Features(ServerOptions options, Database db, ServerUrls urls)
    {
        foreach (object given in (object[])[this, options, options.Log, db, urls]) made[given.GetType()] = given;
        made[typeof(Random)] = options.Random;
        foreach (var type in Own.Concat(options.MoreFeatures)) Get(type);
    }

    /// <summary>All features, each behind those that its constructor asks for.</summary>
    public IReadOnlyList<Feature> All => all;

    public T Get<T>() where T : class => (T)Get(typeof(T));

    public void Tell(Action<Feature> news) => all.ForEach(news);

    /// <summary>Tells each feature, inside a transaction. If one fails, only its own work is taken back, and the others go on.</summary>
    public void TellEach(Action<Feature> news) => Tell(feature =>
    {
        var outbox = Get<Outbox>();
        var told = outbox.Mark();
        try
        {
            Get<Database>().RunPart(() => news(feature));
        }
        catch (Exception e) when (e is not (Refusal or StartFailure or SqliteException { SqliteErrorCode: not SQLitePCL.raw.SQLITE_CONSTRAINT }))
        {
            outbox.DiscardFrom(told);
            Get<ServerLog>().Fault($"{feature.GetType().Name} has failed, and all else goes on without it: {e}");
        }
    });

    private object Get(Type type)
    {
        if (made.TryGetValue(type, out object? known)) return known;
        if (making.Contains(type))
            throw new InvalidOperationException(
                $"{string.Join(" needs ", making.Append(type).Select(link => link.Name))}: ask for a Lazy<>.");
        making.Add(type);
        object instance = made[type] = Make(type);
        making.Remove(type);
        if (instance is Feature feature) all.Add(feature);
        return instance;
    }

    private object Make(Type type)
    {
        if (type.GetCustomAttribute<DataFileAttribute>() is { } file) return Get<DataFiles>().Read(type, file.Path);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Lazy<>))
        {
            return typeof(Features).GetMethod(nameof(Later), BindingFlags.NonPublic | BindingFlags.Instance)!
                .MakeGenericMethod(type.GenericTypeArguments).Invoke(this, null)!;
        }
        if (type.GetConstructors() is not [var constructor])
            throw new InvalidOperationException($"{type.Name} can't be made: it needs exactly one public constructor.");
        object[] arguments = [.. constructor.GetParameters().Select(parameter => Get(parameter.ParameterType))];
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    private Lazy<T> Later<T>() where T : class => new(Get<T>);
}
