using System.Text.Json.Nodes;
using DataMainServer.GameEvents;

namespace LocalServer;

/// <summary>One time that an event runs: from its start until just before its end.</summary>
/// <param name="Extra">JSON for the event's screens.</param>
/// <param name="MinLevel">0 leaves it to the kind.</param>
public sealed record Occurrence(GameEventId Event, DateTime Start, DateTime End, string? Extra = null, int MinLevel = 0)
{
    /// <summary>Since its start. After that its button in the menu is enough.</summary>
    private static readonly TimeSpan IsNews = TimeSpan.FromDays(1);

    /// <summary>The same at every start of the server, and another for each occurrence: tie progress to it.</summary>
    public string Guid { get; init; } = FormattableString.Invariant($"{Event}-{Start:yyyyMMddHHmmss}");

    /// <summary>As the client reckons it.</summary>
    public int RequiredLevel => MinLevel > 0 ? MinLevel : Event switch
    {
        GameEventId.BATTLE_PASS => 1,
        GameEventId.HOT_BOARD => 10,
        GameEventId.VIP_MIRVENS => 20,
        _ => 5,
    };

    public bool IsRunningAt(DateTime time) => Start <= time && time < End;

    /// <summary>An end at the very beginning of the span counts.</summary>
    public bool Touches(DateTime from, DateTime until) => Start <= until && End >= from;

    public bool Overlaps(Occurrence other) => Start < other.End && other.Start < End;

    /// <summary>The menu announces by itself only what has just come round, so each day has its own news.</summary>
    public GameEvent ToRecord(DateTime now) => new()
    {
        Guid = Guid,
        EventId = Event,
        StartTimestampUTC = Start.Ticks,
        EndTimestampUTC = End.Ticks,
        LevelRangeStart = MinLevel,
        ExtraDataJSON = now < Start + IsNews ? Extra : Unannounced(),
    };

    private string Unannounced()
    {
        var extra = JsonNode.Parse(Extra ?? "{}")!.AsObject();
        extra["showAtStart"] = false;
        extra["showEachTime"] = false;
        return extra.ToJsonString();
    }
}
