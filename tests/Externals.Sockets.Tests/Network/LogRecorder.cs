using System.Text.RegularExpressions;
using Engine;

namespace Externals.Sockets.Tests;

/// <summary>Keeps the log's lines for the test instead of printing them, without the place and the colours.</summary>
internal sealed partial class LogRecorder : IDisposable
{
    private readonly Action<LogLine> earlier = EngineLog.Output;
    private readonly List<string> lines = [];

    public LogRecorder() => EngineLog.Output = line =>
    {
        lock (lines) lines.Add(Decoration().Replace(line.Text, ""));
    };

    /// <summary>The lines since the last time they were taken.</summary>
    public string[] Take()
    {
        lock (lines)
        {
            string[] taken = [.. lines];
            lines.Clear();
            return taken;
        }
    }

    public void Dispose() => EngineLog.Output = earlier;

    [GeneratedRegex(@"<color=#\w+>|</color>|^(<color=#\w+>)?\[[^\]]*\] ")]
    private static partial Regex Decoration();
}
