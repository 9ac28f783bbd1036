using System.Text;
using Engine;

namespace Externals;

/// <summary>Remembers the last lines before a crash. When the program dies of an exception, they are written beside its data.</summary>
public static class CrashReporter
{
    private const int MaxLines = 200;
    private const string FileName = "crash-report.txt";

    private static readonly Queue<string> lines = new(MaxLines);
    private static bool isCollecting;

    public static void Log(string line)
    {
        lock (lines)
        {
            if (lines.Count == MaxLines) lines.Dequeue();
            lines.Enqueue($"{DateTime.UtcNow:HH:mm:ss} {line}");
        }
    }

    /// <summary>From now on every line of the engine's log is remembered too.</summary>
    public static void StartCollecting()
    {
        if (isCollecting) return;
        isCollecting = true;
        EngineLog.Logged += static line => Log($"{NameOf(line)} - {line.Text} --- {line.Exception?.StackTrace}");
        AppDomain.CurrentDomain.UnhandledException += static (_, crash) => Write(crash.ExceptionObject);
    }

    private static string NameOf(LogLine line) => line switch
    {
        { Exception: not null } => "Exception",
        { Level: LogLevel.Info } => "Log",
        _ => line.Level.ToString(),
    };

    private static void Write(object crash)
    {
        try
        {
            string report;
            lock (lines) report = string.Join('\n', [.. lines, $"{crash}"]);
            SafeFile.Write(DataFolder.PathOf(FileName), Encoding.UTF8.GetBytes(report));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The crash report can't be written: {exception.Message}");
        }
    }
}
