using System.Runtime.CompilerServices;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// Writes the program's log lines, each headed by the place in the code that it comes from. The compiler fills in that
/// place; the values of a message with "{0}" are handed over by name: <c>args: [room, seat]</c>.
/// </summary>
public static partial class LogUtil
{
    private static readonly SKColor LibraryColor = new(0x28, 0x99, 0x33);

    /// <summary>Prints debug-only lines in other builds too.</summary>
    public static bool ForcePrintDebugLogs { get; set; }

    public static bool DebugLogsEnabled => BuildFlags.IsDebugBuild || ForcePrintDebugLogs;

    public static bool CanDoExpensiveThings => BuildFlags.IsDebugBuild;

    public static void Log(
        string message,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "",
        object?[]? args = null) =>
        LogInternal(message, LogLevel.Info, LogFilter.None, new CallSite(memberName, lineNumber, sourceFilePath), args);

    public static void LogWarning(
        string message,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "",
        object?[]? args = null) =>
        LogInternal(message, LogLevel.Warning, LogFilter.None, new CallSite(memberName, lineNumber, sourceFilePath), args);

    public static void LogError(
        string message,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "",
        object?[]? args = null) =>
        LogInternal(message, LogLevel.Error, LogFilter.None, new CallSite(memberName, lineNumber, sourceFilePath), args);

    public static void Log_OnlyDebugBuilds(
        string message,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "",
        object?[]? args = null) =>
        LogInternal(message, LogLevel.Info, LogFilter.DebugBuilds, new CallSite(memberName, lineNumber, sourceFilePath), args);

    public static void LogWarning_OnlyDebugBuilds(
        string message,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "",
        object?[]? args = null) =>
        LogInternal(message, LogLevel.Warning, LogFilter.DebugBuilds, new CallSite(memberName, lineNumber, sourceFilePath), args);

    /// <summary>Reports a failure: an error line, a trace for the crash report, and the exception with its stack.</summary>
    public static void LogException(
        Exception exception,
        string message = "",
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "",
        object?[]? args = null)
    {
        var origin = new CallSite(memberName, lineNumber, sourceFilePath);
        string head = message == "" ? "" : Format(message, args) + " - ";
        LogInternal(head + "EXCEPTION: " + exception.Message, LogLevel.Error, LogFilter.None, origin);
        CrashReporter.Log("LogUtil.LogException message: " + message);
        EngineLog.Exception(exception);
    }

    /// <summary>One error line, for failures that are expected now and then.</summary>
    public static void LogExceptionAsError(
        Exception exception,
        string message,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "",
        object?[]? args = null)
    {
        var origin = new CallSite(memberName, lineNumber, sourceFilePath);
        LogInternal($"{exception.Message} - {exception.StackTrace} {Format(message, args)}", LogLevel.Error, LogFilter.None, origin);
    }

    private static void LogInternal(string message, LogLevel level, LogFilter filter, CallSite origin, object?[]? args = null)
    {
        if (filter == LogFilter.DebugBuilds && !DebugLogsEnabled) return;
        var entry = new LogEntry
        {
            Message = Format(message, args),
            LogLevel = level,
            LocalTime = DateTime.Now,
            LogFilter = filter,
            CallerFilePath = origin.FilePath,
            CallerMemberName = origin.MemberName,
            LineNumber = origin.LineNumber,
        };
        PrintLog(entry, withTime: false);
        StoreLog(entry);
    }

    /// <summary>A text that doesn't fit its values is written as it stands: a faulty log line must not break its caller.</summary>
    private static string Format(string message, object?[]? args)
    {
        if (args is not { Length: > 0 }) return message;
        try
        {
            return string.Format(message, args);
        }
        catch (FormatException)
        {
            return message;
        }
    }

    private static void PrintLog(LogEntry entry, bool withTime)
    {
        if (entry.LogFilter == LogFilter.DebugBuilds && !DebugLogsEnabled) return;
        var fileName = entry.CallerFilePath[(entry.CallerFilePath.LastIndexOfAny(['/', '\\']) + 1)..];
        var head = fileName + " - " + entry.CallerMemberName;
        if (CanDoExpensiveThings)
        {
            head = TextColorUtils.Color(head, HeadColor(entry, fileName));
            // What comes back from the stored log has its colours already.
            if (!entry.Message.Contains(TextColorUtils.ColorTag)) entry.Message = TextColorUtils.ColorLog(entry.Message);
        }
        var time = withTime ? $", {entry.LocalTime}, frame{(World.IsRunning ? World.Current.Time.FrameCount : 0)}" : "";
        var line = $"[{head}:{entry.LineNumber}{time}] {entry.Message}";
        switch (entry.LogLevel)
        {
            case LogLevel.Warning: EngineLog.Warning(line); break;
            case LogLevel.Error: EngineLog.Error(line); break;
            default: EngineLog.Info(line); break;
        }
    }

    /// <summary>The library is green, with the server traffic in violet, the game dark green, the engine red.</summary>
    private static SKColor HeadColor(LogEntry entry, string fileName)
    {
        var path = entry.CallerFilePath.Replace('\\', '/');
        if (path.Contains("/src/Game/")) return new SKColor(0x28, 0x72, 0x33);
        if (path.Contains("/src/Engine/")) return new SKColor(0xaa, 0, 0);
        if (!path.Contains("/src/Externals/")) return SKColors.Black;
        if (!fileName.StartsWith("RpcCallManager.")) return LibraryColor;
        if (entry.Message.Contains("CALL") || entry.Message.Contains("ONEWAY")) return new SKColor(0xa0, 0x20, 0x65);
        return entry.Message.Contains("RESP") ? new SKColor(0xa0, 0x30, 0x90) : LibraryColor;
    }

    public enum LogLevel { Info = 0, Warning = 1, Error = 2 }

    public enum LogFilter
    {
        None = 0,

        /// <summary>The line is dropped unless debug logs are enabled.</summary>
        DebugBuilds = 1,

        /// <summary>Only noted in the entry.</summary>
        NonDebugBuilds = 2,
    }

    /// <summary>One line of the log. Entries are stored as JSON with these names.</summary>
    public sealed class LogEntry
    {
        public string Message { get; set; } = "";

        public LogLevel LogLevel { get; set; }

        public DateTime LocalTime { get; set; }

        public LogFilter LogFilter { get; set; }

        public string CallerFilePath { get; set; } = "";

        public string CallerMemberName { get; set; } = "";

        public int LineNumber { get; set; }
    }
}
