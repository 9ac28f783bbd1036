using SkiaSharp;

namespace Engine;

/// <summary>
/// The fonts that a published game brings along, in the folder beside it: so it looks the same on every system. The files bear the names
/// that their makers gave them, such as "NotoSansArabic-Bold.ttf".
/// </summary>
internal static class FontFiles
{
    private static readonly (string Name, int Weight)[] Weights =
    [
        ("Thin", 100), ("ExtraLight", 200), ("Light", 300), ("Regular", 400), ("Medium", 500), ("SemiBold", 600), ("Bold", 700),
        ("ExtraBold", 800), ("Black", 900),
    ];

    private static readonly Lazy<ILookup<string, (string Path, int Weight)>> ByFamily = new(static () => Read(Path.Combine(AppContext.BaseDirectory, "fonts")));

    /// <summary>The face whose weight is nearest; null when the game brings none of this family.</summary>
    public static SKTypeface? Find(string family, int weight)
    {
        var (path, _) = ByFamily.Value[family.Replace(" ", "")].OrderBy(file => Math.Abs(file.Weight - weight)).FirstOrDefault();
        return path is null ? null : SKTypeface.FromFile(path);
    }

    private static ILookup<string, (string Path, int Weight)> Read(string folder)
    {
        string[] files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.ttf") : [];
        return files.ToLookup(static file => NameOf(file)[0], static file => (file, WeightOf(NameOf(file))), StringComparer.OrdinalIgnoreCase);
    }

    private static string[] NameOf(string file) => Path.GetFileNameWithoutExtension(file).Split('-');

    private static int WeightOf(string[] name) =>
        name.Length > 1 && Array.Find(Weights, weight => weight.Name == name[1]) is { Weight: > 0 } known ? known.Weight : 400;
}
