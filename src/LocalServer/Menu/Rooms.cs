using DataMainServer.Auth;
using DataMainServer.GameEvents;
using DataMainServer.Matchmaking;

namespace LocalServer;

/// <summary>All rooms, and who may play in which.</summary>
public sealed class Rooms(RoomRules rules, EventCalendar calendar, Features features) : Feature
{
    private Dictionary<string, Room>? byId;

    public IReadOnlyList<Room> BetRooms => rules.BetRooms;

    public override IEnumerable<Room> OwnRooms => [.. BetRooms, .. BlitzRooms, .. HypergammonRooms];

    private IEnumerable<Room> BlitzRooms => EventRooms("blitz", GameMode.BLITZ, GameEventId.BLITZ_GAME);

    private IEnumerable<Room> HypergammonRooms => EventRooms("hypergammon", GameMode.HYPERGAMMON, GameEventId.HYPERGAMMON);

    public Room? Find(string? roomId)
    {
        byId ??= features.All.SelectMany(feature => feature.OwnRooms).ToDictionary(room => room.Id);
        return roomId is null ? null : byId.GetValueOrDefault(roomId);
    }

    /// <summary>The bet room with the highest stake that this level opens.</summary>
    public Room DearestAt(int level) => BetRooms.Where(room => room.MinLevel <= level).MaxBy(room => room.Stake) ?? BetRooms[0];

    /// <summary>Where a resident plays: mostly well below what the level would allow, so that a person can keep up with the town.</summary>
    public Room UsualAt(int level, Random luck) =>
        luck.Pick([.. BetRooms.Where(room => room.MinLevel <= level)], room => 1 / Math.Sqrt(room.Stake));

    /// <summary>
    /// Whether the player may play in the room: it is open, he has its stake and its level, and no feature objects. An arena asks for the level only
    /// before it takes its fee: a run that began on a day on which all rooms were open goes on.
    /// </summary>
    public bool LetIn(Account account, Room room) =>
        account.Coins >= room.Stake
        && (room.Event is not { } needed || calendar.IsRunningFor(account, needed))
        && (room.Kind == RoomKind.Arena || HasLevelFor(account, room))
        && features.All.All(feature => feature.Admits(account, room));

    public bool HasLevelFor(Account account, Room room) =>
        account.Level >= room.MinLevel
        || calendar.IsRunningFor(account, GameEventId.ALL_ROOMS_UNLOCKED_WEEKEND)
        || calendar.IsRunningFor(account, GameEventId.ALL_ROOMS_UNLOCKED_NORMAL);

    public RoomInfos Infos()
    {
        var infos = new RoomInfos
        {
            BetRooms = [.. BetRooms.Select(room => room.ToInfo())],
            BlitzBetRooms = [.. BlitzRooms.Select(room => room.ToInfo())],
            HypergammonBetRoomInfos = [.. HypergammonRooms.Select(room => room.ToInfo())],
            ArenaRooms = [],
            TournamentRankRooms = [],
            VipMirvensRooms = [],
        };
        features.Tell(feature => feature.ListRooms(infos));
        return infos;
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.AuthFeatureStructs!.RoomInfos = Infos();

    private IEnumerable<Room> EventRooms(string name, GameMode mode, GameEventId during) =>
        BetRooms.Take(rules.EventRooms).Select((room, place) => room with
        {
            // The event has a level of its own, and its dialog asks only for the stake.
            Id = $"room{place}-{name}",
            Mode = mode,
            Event = during,
            MinLevel = 1,
        });
}
