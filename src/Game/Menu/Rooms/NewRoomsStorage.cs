/*
 * Keeps the bet rooms and arena rooms marked as new, as one JSON text in the player preferences.
 * The first access loads it into Marked; queries then answer from memory, and each change alters
 * the lists there and writes the whole text back. A second instance would hold its own copy, and
 * the last to save would win.
 */
using System.Text.Json;
using Externals;
using WireRecords;

namespace Game;

/// <summary>Which rooms wear the badge "new" on this device.</summary>
public sealed class NewRoomsStorage
{
    public const string Key = "NEW_ROOMS_STORAGE_KEY";

    /// <summary>
    /// With RespectNullableAnnotations a null in place of a list raises a JsonException, which Load
    /// answers with empty marks, so the lists need no null checks.
    /// </summary>
    private static readonly JsonSerializerOptions Format =
        new JsonSerializerOptions { PropertyNamingPolicy = JsonNamingPolicy.CamelCase, RespectNullableAnnotations = true }.WithStoredNames();

    private Marks Marked => field ??= Load();

    public bool IsNewBetRoom(int groupId, int betId) => Marked.NewBetRooms.Contains(new(groupId, betId));

    public void SetBetRoomAsNew(int groupId, int betId) => MoveToEnd(Marked.NewBetRooms, new BetRoom(groupId, betId));

    /// <summary>Who has played in a room is not told of the cheaper ones either.</summary>
    public void RemoveBetRoomFromNew(int groupId, int betId) =>
        Remove(Marked.NewBetRooms, room => room.GroupId < groupId || (room.GroupId == groupId && room.BetId <= betId));

    public bool IsNewArenaRoom(int groupId) => Marked.NewArenaRooms.Contains(groupId);

    public void SetArenaRoomAsNew(int groupId) => MoveToEnd(Marked.NewArenaRooms, groupId);

    /// <inheritdoc cref="RemoveBetRoomFromNew"/>
    public void RemoveArenaRoomFromNew(int groupId) => Remove(Marked.NewArenaRooms, group => group <= groupId);

    private static Marks Load()
    {
        if (!ZuvoPlayerPrefs.HasKey(Key)) return new Marks();
        try
        {
            return JsonSerializer.Deserialize<Marks>(ZuvoPlayerPrefs.GetString(Key) ?? "", Format) ?? new Marks();
        }
        catch (JsonException exception)
        {
            LogUtil.LogWarning($"The list of new rooms can't be read, and begins anew: {exception.Message}");
            return new Marks();
        }
    }

    private void MoveToEnd<T>(List<T> rooms, T room) where T : IEquatable<T>
    {
        // Removing first keeps a room from being listed twice when it is marked again.
        rooms.RemoveAll(room.Equals);
        rooms.Add(room);
        Save();
    }

    /// <summary>
    /// Saves even if nothing matched. After a game in bet room (2, 3), the marks (1, 9) and (2, 3)
    /// go and (2, 4) stays.
    /// </summary>
    private void Remove<T>(List<T> rooms, Predicate<T> match)
    {
        rooms.RemoveAll(match);
        Save();
    }

    private void Save() => ZuvoPlayerPrefs.SetString(Key, JsonSerializer.Serialize(Marked, Format));

    /// <summary>
    /// As a record struct it compares by its two ids, on which Contains and RemoveAll rely.
    /// </summary>
    private readonly record struct BetRoom(int GroupId, int BetId);

    [StoredAs("NewRooms")]
    private sealed class Marks
    {
        public List<int> NewArenaRooms { get; init; } = [];

        public List<BetRoom> NewBetRooms { get; init; } = [];
    }
}
