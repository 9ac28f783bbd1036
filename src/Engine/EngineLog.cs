namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>One line of the engine's log; <see cref="Exception"/> is set when an exception was logged.</summary>
public readonly record struct LogLine(LogLevel Level, string Text, Exception? Exception = null)
{
    /// <summary>The text, and the stack trace if there is one.</summary>
    public string Whole => Exception?.StackTrace is { } trace ? $"{Text}\n{trace}" : Text;
}

/// <summary>Where every line of the program ends: the console by default, and whoever listens.</summary>
public static class EngineLog
{
    /// <summary>Sees every line after the filter; may be called from any thread.</summary>
    public static event Action<LogLine>? Logged;

    /// <summary>Changes a line before it is written, or drops it by answering null.</summary>
    public static Func<LogLine, LogLine?>? Filter { get; set; }

    /// <summary>Writes a line to its last place; tests and tools may replace it.</summary>
    public static Action<LogLine> Output { get; set; } = WriteToConsole;

    public static void Info(string text) => Write(new LogLine(LogLevel.Info, text));

    public static void Warning(string text) => Write(new LogLine(LogLevel.Warning, text));

    public static void Error(string text) => Write(new LogLine(LogLevel.Error, text));

    public static void Exception(Exception exception) =>
        Write(new LogLine(LogLevel.Error, $"{exception.GetType().Name}: {exception.Message}", exception));

    private static void Write(LogLine line)
    {
        if (Filter is { } filter)
        {
            if (filter(line) is not { } kept) return;
            line = kept;
        }
        Output(line);
        Logged?.Invoke(line);
    }

    private static void WriteToConsole(LogLine line)
    {
        var stream = line.Level == LogLevel.Info ? Console.Out : Console.Error;
        try
        {
            stream.WriteLine(ConsoleColors.Render(line.Whole, line.Level == LogLevel.Info ? Console.IsOutputRedirected : Console.IsErrorRedirected));
        }
        catch (IOException)
        {
            // The terminal has been closed.
        }
    }
}
