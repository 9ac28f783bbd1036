using DataMainServer;
using DataMainServer.Arena;
using DataMainServer.Auth;
using DataMainServer.Matchmaking;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

public sealed record Arena(Room Room, long Fee, Prize Prize);

/// <param name="ResumePrices">In charges, for a run that was lost in each of its stages.</param>
[DataFile("arenas.json")]
public sealed record ArenaRules(Arena[] Arenas, int[] ResumePrices) : IChecked
{
    public const int Stages = 3;

    public void Check(DataCheck check)
    {
        check.That(ResumePrices.Length == Stages, nameof(ResumePrices), $"each of the {Stages} stages needs one");
        check.Distinct(Arenas, arena => arena.Room.Group, "the group");
        foreach (var arena in Arenas) check.That(arena is { Fee: >= 0, Room.Kind: RoomKind.Arena }, arena.Room.Id, "it needs a fee and the kind Arena");
    }
}

/// <summary>Each group of rooms has an arena: a fee opens a run, three wins in a row take its cup, and a loss ends it.</summary>
public sealed class Arenas(
    ArenaRules rules, Shelf<Arenas.Runs> shelf, Accounts accounts, Lazy<Rooms> rooms, Ledger ledger, Notifications notifications, EntryTickers entrants,
    SecondTries secondTries)
    : Feature, IArenaServiceHandler<Session>
{
    private const string Channel = "arenaEnter";

    public override IEnumerable<Room> OwnRooms => rules.Arenas.Select(arena => arena.Room);

    public override void ListRooms(RoomInfos infos) => infos.ArenaRooms =
    [
        .. rules.Arenas.Select(arena => new RoomInfoArena
        {
            RoomId = arena.Room.Id, GroupId = arena.Room.Group, BetCoins = arena.Room.Stake, MinLevel = arena.Room.MinLevel,
            EntryCoins = arena.Fee, RewardCoins = arena.Prize.Coins, RewardTrophyId = arena.Prize.Trophy,
        }),
    ];

    public override void Start() => entrants.Keep(Channel, resident =>
        rules.Arenas.LastOrDefault(arena => arena.Room.MinLevel <= resident.Level) is { } arena ? NewsOf(resident.Id, arena) : null);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.UserArenaInfo = new()
    {
        EnteredRooms =
        [
            .. shelf.Of(account.Id).ByGroup.Where(run => !run.Value.IsLost)
                .Select(run => new UserArenaRoomInfo { RoomGroupId = run.Key, ConsecutiveWins = run.Value.Wins }),
        ],
    };

    public override bool Admits(Account account, Room room) =>
        room.Kind != RoomKind.Arena || account.IsResident || RunOf(account.Id, room.Group) is { IsLost: false };

    public GetSelfArenaDataRes GetSelfArenaData(Session caller, GetSelfArenaDataReq request) => RunOf(caller.UserId, request.RoomGroupId) switch
    {
        null => new(),
        { IsLost: false } run => new() { Entered = true, ConsecutiveWins = run.Wins },
        var lost => new() { CanResume = true, ResumeConsecutiveWins = lost.Wins, ResumeChargesPrice = rules.ResumePrices[lost.Wins] },
    };

    /// <summary>Asked again during a run, it takes no second fee.</summary>
    public EnterArenaRes EnterArena(Session caller, EnterArenaReq request)
    {
        var arena = Find(request.RoomGroupId) ?? throw new Refusal("There is no such arena");
        if (RunOf(caller.UserId, request.RoomGroupId) is { IsLost: false }) return new();
        if (!rooms.Value.HasLevelFor(accounts.Get(caller.UserId), arena.Room)) throw new Refusal("This arena is not open yet");
        if (!ledger.TryTakeCoins(caller.UserId, arena.Fee, CoinChangeReason.ARENA_START)) throw new Refusal("The coins don't cover the fee");
        Put(caller.UserId, request.RoomGroupId, new Run(Wins: 0));
        entrants.Announce(Channel, caller.UserId, NewsOf(caller.UserId, arena));
        return new();
    }

    public ResumeArenaRes ResumeArena(Session caller, ResumeArenaReq request)
    {
        var run = RunOf(caller.UserId, request.RoomGroupId) ?? throw new Refusal("There is no run to resume");
        if (run.IsLost && !secondTries.TryPay(caller.UserId, rules.ResumePrices[run.Wins]))
            throw new Refusal("The charges don't cover the second try");
        Put(caller.UserId, request.RoomGroupId, run with { IsLost = false });
        return new() { Result = run.IsLost ? ResumeArenaResult.SUCCESS : ResumeArenaResult.ALREADY_ENTERED, Entered = true, ConsecutiveWins = run.Wins };
    }

    public override void GameFinished(FinishedGame game)
    {
        if (game.Room.Kind != RoomKind.Arena) return;
        int group = game.Room.Group;
        foreach (var (userId, _, hasWon) in game.Players)
        {
            if (RunOf(userId, group) is not { IsLost: false } run) continue;
            bool isComplete = hasWon && run.Wins + 1 == ArenaRules.Stages;
            Put(userId, group, isComplete ? null : hasWon ? new Run(run.Wins + 1) : run with { IsLost = true });
            if (!isComplete) continue;
            notifications.Leave(
                userId, PersistentNotificationType.ArenaCompleted, new NotificationArenaCompleted { RoomGroupId = group }, Find(group)!.Prize,
                CoinChangeReason.ARENA_COMPLETE_REWARD);
        }
    }

    private Arena? Find(int group) => Array.Find(rules.Arenas, arena => arena.Room.Group == group);

    private Run? RunOf(string userId, int group) => shelf.Of(userId).ByGroup.GetValueOrDefault(group);

    private void Put(string userId, int group, Run? run) => shelf.Change(userId, runs =>
    {
        if (run is null) runs.ByGroup.Remove(group);
        else runs.ByGroup[group] = run;
    });

    private BroadcastPlayerEnteredEvt NewsOf(string userId, Arena arena) => new() { UserRep = accounts.RepOf(userId), RoomGroupId = arena.Room.Group };

    /// <param name="IsLost">It can be resumed until the next entry.</param>
    public sealed record Run(int Wins, bool IsLost = false);

    [StoredAs("Arenas.Runs")]
    public sealed class Runs
    {
        public Dictionary<int, Run> ByGroup { get; set; } = [];
    }
}
