/*
 * Puts itself in front of the engine's log filter and passes on to the former filter whatever it
 * doesn't drop. Only lines without an exception are checked, against three known texts. Stale
 * handle lines are dropped outright, while the other two kinds are remembered by their full text,
 * so that repeats can be told.
 */
using Engine;

namespace Externals;

/// <summary>Keeps messages that the engine repeats without end from drowning the log.</summary>
public sealed class CustomLogHandler
{
    private const string MissingStencil = "doesn't have _Stencil property";
    private const string ManyEventSystems =
        "event systems in the scene. Please ensure there is always exactly one event system in the scene";
    private const string StaleHandle =
        "Resolve of invalid GC handle. The handle is from a previous domain. The resolve operation is skipped";
    private const int MaxMsgs = 1024;

    private readonly HashSet<string> msgs = [];
    private Func<LogLine, LogLine?>? defaultLogHandler;

    [Inject]
    public void Injected()
    {
        // Must run only once: a second run would store LogFormat as its own successor, and it
        // would call itself without end.
        defaultLogHandler = EngineLog.Filter;
        EngineLog.Filter = LogFormat;
    }

    /// <summary>The line as it shall be written, or null to drop it.</summary>
    public LogLine? LogFormat(LogLine line)
    {
        if (line.Exception == null && IsDropped(line.Text)) return null;
        return defaultLogHandler == null ? line : defaultLogHandler(line);
    }

    private bool IsDropped(string text)
    {
        if (text.Contains(StaleHandle)) return true;
        var isEventSystems = text.Contains(ManyEventSystems);
        if (!isEventSystems && !text.Contains(MissingStencil)) return false;
        lock (msgs)
        {
            // Bounds the memory; after 1024 different texts, each counts as new again.
            if (msgs.Count >= MaxMsgs) msgs.Clear();
            if (!msgs.Add(text)) return true;
        }
        // A new event system line gives way to this one, which names their places; a new stencil
        // line passes unchanged.
        if (isEventSystems) EngineLog.Error("Event systems: " + string.Join(", ", EventSystems()));
        return isEventSystems;
    }

    private static IEnumerable<string> EventSystems() =>
        World.Current.FindAll<KeyInputHandler>(includeInactive: true).Select(system => system.Transform.GetHierarchyLocation());
}
