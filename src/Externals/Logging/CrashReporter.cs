namespace Externals;

/// <summary>Remembers the last lines before a crash. When the program dies of an exception, they are written beside its data.</summary>
public static class CrashReporter
{
    private const int MaxLines = 200;
    private static readonly Queue<string> Lines = new(MaxLines);

    public static void Log(string line)
    {
        lock (Lines)
        {
            if (Lines.Count == MaxLines) Lines.Dequeue();
            Lines.Enqueue($"{DateTime.UtcNow:HH:mm:ss} {line}");
        }
    }
}
