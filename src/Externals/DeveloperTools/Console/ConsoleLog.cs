using System.Diagnostics;
using Engine;

namespace Externals;

/// <summary>The latest lines of the log, from the program's start on: the console may be opened long after.</summary>
public sealed class ConsoleLog : IDisposable
{
    public const int Capacity = 300;

    private readonly Queue<ConsoleLine> lines = new();

    public ConsoleLog() => EngineLog.Logged += Keep;

    /// <summary>Rises with every line.</summary>
    public long Count { get; private set; }

    /// <summary>Errors tell where they were logged. Finding that out is too slow for players.</summary>
    public bool TracesErrors { get; set; }

    public ConsoleLine[] NewestFirst()
    {
        lock (lines) return [.. lines.Reverse()];
    }

    public void Clear()
    {
        lock (lines) lines.Clear();
    }

    public void Dispose() => EngineLog.Logged -= Keep;

    /// <summary>Without the log's own frames.</summary>
    private static string Here() => new StackTrace(skipFrames: 4, fNeedFileInfo: true).ToString();

    private void Keep(LogLine line)
    {
        string? trace = line.Exception?.StackTrace ?? (TracesErrors && line.Level == Engine.LogLevel.Error ? Here() : null);
        lock (lines)
        {
            if (lines.Count == Capacity) lines.Dequeue();
            lines.Enqueue(new ConsoleLine(line.Level, line.Text, trace));
            Count++;
        }
    }

    public sealed record ConsoleLine(Engine.LogLevel Level, string Text, string? StackTrace);
}
