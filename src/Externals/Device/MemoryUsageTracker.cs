using Engine;

namespace Externals;

/// <summary>Measures once a second, for developers, how much memory the program takes.</summary>
public sealed class MemoryUsageTracker : Component
{
    private static readonly (string Name, long Size)[] Units = [("GB", 1L << 30), ("MB", 1L << 20), ("KB", 1L << 10), ("Bytes", 1)];

    public event Action? Measured;

    /// <summary>Players have no use for it, and pictures made without a window shall not change with it.</summary>
    public static bool IsDataValid => BuildFlags.IsDebugBuild && World.Current.Display.Window is not null;

    /// <summary>Of the whole process.</summary>
    public long TotalMemoryBytes { get; private set; }

    /// <summary>Of the pictures from which the screen is put together.</summary>
    public long GraphicsMemoryBytes { get; private set; }

    public string TotalMemoryText => FormatBytes(TotalMemoryBytes);

    public string GraphicsMemoryText => FormatBytes(GraphicsMemoryBytes);

    /// <summary>Three digits and a unit: "1.5 KB".</summary>
    public static string FormatBytes(long bytes)
    {
        foreach (var (name, size) in Units)
        {
            if (size >= bytes) continue;
            decimal count = (decimal)bytes / size;
            return count switch
            {
                < 10 => $"{count:#.##} {name}",
                < 100 => $"{count:#.#} {name}",
                _ => $"{(long)count} {name}",
            };
        }
        return "0 Bytes";
    }

    protected override void OnStarted()
    {
        if (IsDataValid) StartRoutine(Measure());
    }

    private IEnumerator<Wait> Measure()
    {
        while (true)
        {
            TotalMemoryBytes = Environment.WorkingSet;
            GraphicsMemoryBytes = World.Display.PictureBytes;
            Measured?.Invoke();
            yield return Wait.Seconds(1);
        }
    }
}
