using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Engine;

/// <summary>
/// Everything that is asked for by path: what features registered in their lists of path and recipe, and the files under
/// the assets folder, which need no ending. Each is made once and kept.
/// </summary>
public static class Resources
{
    private static readonly Dictionary<string, Func<object>> Recipes = new(StringComparer.Ordinal);
    private static readonly Dictionary<(string Path, Type Type), object> Made = [];
    private static readonly Dictionary<(string Path, Type Type), WeakReference<object>> Lent = [];
    private static readonly Dictionary<Type, (string[] Endings, Func<string, object> Read)> Readers = new()
    {
        [typeof(string)] = ([".txt", ".strings", ".json"], File.ReadAllText),
        [typeof(byte[])] = ([""], File.ReadAllBytes),
        [typeof(Picture)] = (PictureComposer.Endings, PictureComposer.ReadFile),
        [typeof(AudioClip)] = ([".wav"], SoundFiles.Read),
    };

    /// <summary>The folder of the program's own files.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "assets");

    public static void Register(string path, Func<object> recipe)
    {
        if (!Recipes.TryAdd(path, recipe)) throw new InvalidOperationException($"There is a resource \"{path}\" already.");
    }

    /// <summary>Teaches how files become a <typeparamref name="T"/>; the endings are tried in this order.</summary>
    public static void AddReader<T>(string[] endings, Func<string, T> read) where T : class =>
        Readers[typeof(T)] = (endings, read);

    /// <summary>The resource at this path, or null with a line in the log that names it.</summary>
    public static T? Load<T>(string path) where T : class
    {
        if (TryLoad<T>(path, out var resource)) return resource;
        // What can't be read was told by then.
        if (Recipes.ContainsKey(path) || FileOf<T>(path) is null) EngineLog.Error($"There is no {typeof(T).Name} at \"{path}\".");
        return null;
    }

    /// <summary>Like <see cref="Load{T}"/>, but kept only as long as somebody uses it: for what is large and seldom seen.</summary>
    public static T? Borrow<T>(string path) where T : class
    {
        var key = (path, typeof(T));
        if (Lent.TryGetValue(key, out var lent) && lent.TryGetTarget(out var known)) return (T)known;
        bool isKept = Made.ContainsKey(key);
        var resource = Load<T>(path);
        if (resource is null || isKept) return resource;
        Made.Remove(key);
        Lent[key] = new WeakReference<object>(resource);
        return resource;
    }

    public static bool TryLoad<T>(string path, [NotNullWhen(true)] out T? resource) where T : class
    {
        if (Made.TryGetValue((path, typeof(T)), out var known))
        {
            resource = (T)known;
            return true;
        }
        resource = Make<T>(path);
        if (resource is null) return false;
        Made[(path, typeof(T))] = resource;
        return true;
    }

    /// <summary>The paths of all recipes that begin so, in order.</summary>
    public static IEnumerable<string> RegisteredBelow(string prefix) =>
        Recipes.Keys.Where(path => path.StartsWith(prefix, StringComparison.Ordinal)).Order(StringComparer.Ordinal);

    /// <summary>All resources of this type below a folder, in the order of their paths.</summary>
    public static IReadOnlyList<T> LoadAll<T>(string folder) where T : class
    {
        string prefix = folder.Length == 0 || folder.EndsWith('/') ? folder : folder + "/";
        var paths = RegisteredBelow(prefix);
        string directory = Path.Combine(Folder, folder);
        if (Readers.TryGetValue(typeof(T), out var reader) && Directory.Exists(directory))
        {
            paths = paths.Concat(Directory.EnumerateFiles(directory, "*", SearchOption.AllDirectories)
                .Where(file => reader.Endings.Contains(Path.GetExtension(file)))
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(Folder, file), null).Replace('\\', '/')));
        }
        var found = new List<T>();
        foreach (string path in paths.Distinct().Order(StringComparer.Ordinal).ToArray())
        {
            if (TryLoad<T>(path, out var resource)) found.Add(resource);
        }
        return found;
    }

    internal static object? Load(Type type, string path) => Generic(nameof(LoadAny), type).Invoke(null, [path]);

    internal static IReadOnlyList<object?> LoadAll(Type type, string folder) =>
        (IReadOnlyList<object?>)Generic(nameof(LoadAnyBelow), type).Invoke(null, [folder])!;

    /// <summary>
    /// Whether a relative path stays below the folder that it is joined to. To be asked of paths from outside, such as those of a downloaded
    /// catalogue.
    /// </summary>
    public static bool StaysBelow(string path) => !path.Contains(':') && !path.Split('/', '\\').Any(static part => part is "" or "." or "..");

    /// <summary>Lets go of what was made, so that it is made anew when asked for again.</summary>
    public static void Forget()
    {
        Made.Clear();
        Lent.Clear();
    }

    private static MethodInfo Generic(string method, Type type) =>
        typeof(Resources).GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(type);

    private static object? LoadAny<T>(string path) where T : class => Load<T>(path);

    private static IReadOnlyList<object?> LoadAnyBelow<T>(string folder) where T : class => LoadAll<T>(folder);

    private static T? Make<T>(string path) where T : class
    {
        if (Recipes.TryGetValue(path, out var recipe)) return recipe() as T;
        if (FileOf<T>(path) is not { } file) return null;
        try
        {
            return (T)Readers[typeof(T)].Read(file);
        }
        catch (Exception exception)
        {
            EngineLog.Error($"The file of \"{path}\" can't be read: {exception.Message}");
            return null;
        }
    }

    private static string? FileOf<T>(string path)
    {
        if (!Readers.TryGetValue(typeof(T), out var reader) || !StaysBelow(path)) return null;
        foreach (string ending in reader.Endings)
        {
            string file = Path.Combine(Folder, path + ending);
            if (File.Exists(file)) return file;
        }
        return null;
    }
}
