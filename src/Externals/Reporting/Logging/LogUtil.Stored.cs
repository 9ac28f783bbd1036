using System.Text.Json;
using Engine;

namespace Externals;

/// <summary>Lines kept from one run to the next, for developers who look for what happened before. Off unless one switches it on.</summary>
public static partial class LogUtil
{
    /// <summary>The stored switch.</summary>
    public const string ALLOW_STORING_LOGS_IN_PREFS = "LogUtil_Store";

    private const int MaxStoredLines = 1000;

    private static readonly GetSetWrapperWithPrefsAndTimeouting<Data> logs = new(
        TimeSpan.FromDays(30), "LogUtil", null, data => JsonSerializer.Serialize(data), text => JsonSerializer.Deserialize<Data>(text)!);

    private static volatile bool isStoringOn;
    private static bool isStoringNow;

    public static void PrintAllLogsToConsole()
    {
        foreach (var entry in logs.Get()?.List ?? []) PrintLog(entry, withTime: true);
    }

    public static void ClearAll() => logs.Set(new Data());

    private static void StoreLog(LogEntry entry)
    {
        if (World.IsOtherThread)
        {
            // The store belongs to the main thread, its switch too.
            if (isStoringOn && MainThreadDeferer.HasInstance)
                MainThreadDeferer.CallOnEngineThread(nameof(StoreLog), () => StoreLog(entry), allowInstantExecution: false);
            return;
        }
        // Storing may have something to log itself.
        if (isStoringNow) return;
        isStoringNow = true;
        try
        {
            isStoringOn = ZuvoPlayerPrefs.GetBool(ALLOW_STORING_LOGS_IN_PREFS);
            if (isStoringOn)
            {
                var data = logs.Get() ?? new Data();
                data.List.Add(entry);
                if (data.List.Count > MaxStoredLines) data.List.RemoveRange(0, data.List.Count - MaxStoredLines);
                logs.Set(data);
            }
        }
        finally
        {
            isStoringNow = false;
        }
    }

    /// <summary>The stored lines, the oldest first. Stored as JSON with these names.</summary>
    public sealed class Data
    {
        public List<LogEntry> List { get; init; } = [];
    }
}
