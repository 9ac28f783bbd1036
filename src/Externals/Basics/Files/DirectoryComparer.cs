/*
 * Walks two folder trees side by side and gathers the differences in one StringBuilder. Match
 * pairs entries by name, files first and then folders; paired files are compared by content,
 * paired folders by calling Compare again. An empty result means that no difference was found.
 */
using System.Text;

namespace Externals;

/// <summary>Tells in what two folders differ, one line for each difference.</summary>
public static class DirectoryComparer
{
    public static string CompareDirectories(string path1, string path2)
    {
        var differences = new StringBuilder();
        Compare(new DirectoryInfo(path1), new DirectoryInfo(path2), differences);
        return differences.ToString();
    }

    private static void Compare(DirectoryInfo first, DirectoryInfo second, StringBuilder differences)
    {
        Match(first.GetFiles(), second.GetFiles(), "File", (file, other) =>
        {
            if (!HaveSameContents(file, other)) differences.AppendLine($"File contents differ: {file.FullName} and {other.FullName}");
        });
        Match(first.GetDirectories(), second.GetDirectories(), "Directory", (folder, other) => Compare(folder, other, differences));

        // The first pass compares pairs and reports what the second folder lacks, the other pass
        // only what the first lacks. A folder without a partner gets one line and isn't entered.
        // Names must match in case too.
        void Match<T>(T[] inFirst, T[] inSecond, string kind, Action<T, T> compare) where T : FileSystemInfo
        {
            foreach (var entry in inFirst)
            {
                if (Array.Find(inSecond, other => other.Name == entry.Name) is { } match) compare(entry, match);
                else differences.AppendLine($"{kind} {entry.FullName} is missing in {second.FullName}");
            }
            foreach (var entry in inSecond)
            {
                if (!Array.Exists(inFirst, other => other.Name == entry.Name))
                    differences.AppendLine($"{kind} {entry.FullName} is missing in {first.FullName}");
            }
        }
    }

    /// <summary>
    /// Files of unequal length are told apart without being read; otherwise both are loaded whole.
    /// </summary>
    private static bool HaveSameContents(FileInfo first, FileInfo second) =>
        first.Length == second.Length && File.ReadAllBytes(first.FullName).AsSpan().SequenceEqual(File.ReadAllBytes(second.FullName));
}
