using DataMainServer.Matchmaking;

namespace LocalServer;

/// <summary>
/// Finds an opponent: a person who waits in the same room, else after a while a resident. A search ends with its player's connection, so it is
/// not stored.
/// </summary>
public sealed class Matchmaker(
    Rooms rooms,
    Accounts accounts,
    Residents residents,
    Seating seating,
    Tables tables,
    Sessions sessions,
    Timers timers,
    Database db,
    Pairings pairings,
    Friendships friendships,
    PlayerViews playerViews,
    Lapses lapses,
    Lazy<GameInvitations> invitations,
    Lazy<CodeGames> codeGames,
    Shelf<PlayRecord> records,
    ServerOptions options) : Feature, IMatchmakingServiceHandler<Session>
{
    private const double LongestBotDelay = 10;
    private const int FirstGames = 3, HighestLevelOfBot = 10, MostStakeOfBot = 400;

    private static readonly TimeSpan WaitAlone = TimeSpan.FromSeconds(4), WaitInCompany = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan TimeToAccept = TimeSpan.FromSeconds(10);

    private readonly Dictionary<string, Search> searches = [];

    /// <summary>
    /// Everybody whom a search must not find as a resident to play with: residents at a table and their opponents, those who are about to sit down, and
    /// those who have promised a friend the next game.
    /// </summary>
    public HashSet<string> Engaged() =>
    [
        .. tables.Seated(),
        .. searches.Values.Where(search => residents.IsResident(search.Opponent?.UserId))
            .SelectMany(search => new[] { search.UserId, search.Opponent!.UserId! }),
        .. invitations.Value.Everybody().Concat(codeGames.Value.Guests()).Where(residents.IsResident),
    ];

    /// <summary>Whether a match is found for this player and its table is about to open.</summary>
    public bool HasMatch(string? userId) => userId is not null
        && searches.Values.Any(search => search.Opponent is { } opponent && (search.UserId == userId || opponent.UserId == userId));

    /// <summary>Whether a friend has invited this resident to a game, or waits for it with a code.</summary>
    public bool IsAwaited(string userId) => invitations.Value.Of(userId) is not null || codeGames.Value.HasJoined(userId);

    /// <summary>Whether a newcomer still gets an easy opponent in this room.</summary>
    public bool MayHaveEasyOpponentIn(Room room, string userId) =>
        options.IsStaging || (MayMeetBotIn(room, userId) && records.Of(userId) is var record && record.Wins + record.Losses < FirstGames);

    /// <summary>Ends a match that waits to be accepted when one of the two blocks the other.</summary>
    public override void Start() => friendships.Blocked += (userId, otherId) =>
    {
        if (searches.GetValueOrDefault(userId) is not { Opponent.UserId: { } found } search || found != otherId) return;
        Withdraw(userId);
        CallOff(search, MatchCancelledReason.OPPONENT_REJECTED);
    };

    /// <summary>Ends a player's search. Whoever was matched with him is told, he himself is not.</summary>
    public void Withdraw(string userId)
    {
        if (searches.GetValueOrDefault(userId) is { } search && PartnerOf(search) is { } other)
        {
            lapses.Count(userId);
            CallOff(other, MatchCancelledReason.OPPONENT_REJECTED);
        }
        Remove(userId);
    }

    public StartMatchmakingBetRes StartMatchmakingBet(Session caller, StartMatchmakingBetReq request)
    {
        var search = Begin(caller, request.RoomId, request.RequestUID, request.CustomPresetBase64, room =>
            room is { Kind: RoomKind.Bet or RoomKind.Vip, Mode: not GameMode.HYPERGAMMON } && room.Mode == request.GameMode);
        Seek(search, request.DontMatchWithUsers, request.IgnoreAllMatchmakingBlocks, request.DebugInstantMatchWithAI);
        return new StartMatchmakingBetRes();
    }

    public StartMatchmakingHypergammonRes StartMatchmakingHypergammon(Session caller, StartMatchmakingHypergammonReq request)
    {
        var search = Begin(caller, request.RoomId, request.RequestUID, preset: null, room => room.Mode == GameMode.HYPERGAMMON);
        Seek(search, request.DontMatchWithUsers, request.IgnoreAllMatchmakingBlocks, request.DebugInstantMatchWithAI);
        return new StartMatchmakingHypergammonRes();
    }

    public StartMatchmakingArenaRes StartMatchmakingArena(Session caller, StartMatchmakingArenaReq request)
    {
        var search = Begin(caller, request.RoomId, request.RequestUID, preset: null, room => room.Kind == RoomKind.Arena);
        Seek(search, request.DontMatchWithUsers, request.IgnoreAllMatchmakingBlocks, request.DebugInstantMatchWithAI);
        return new StartMatchmakingArenaRes();
    }

    public StartMatchmakingTournamentRes StartMatchmakingTournament(Session caller, StartMatchmakingTournamentReq request)
    {
        var search = Begin(caller, request.RoomId, request.RequestUID, preset: null, room => room.Kind == RoomKind.Tournament);
        Seek(search, request.DontMatchWithUsers, request.IgnoreAllMatchmakingBlocks, request.DebugInstantMatchWithAI);
        return new StartMatchmakingTournamentRes();
    }

    public StartMatchmakingAIRes StartMatchmakingAI(Session caller, StartMatchmakingAIReq request)
    {
        var search = Begin(caller, request.RoomId, request.RequestUID, request.CustomPresetBase64, room =>
            room is { Kind: RoomKind.Bet or RoomKind.Vip, Mode: GameMode.BACKGAMMON });
        bool isInstant = request.DebugInstantMatchWithAI && options.IsStaging, isEasy = request.EasyAI;
        var delay = TimeSpan.FromSeconds(request.MatchDelaySecs > 0 && !isInstant ? Math.Min(request.MatchDelaySecs, LongestBotDelay) : 0);
        Put(search with { Alarm = timers.After(delay, () => Found(search, BotFor(search, isEasy))) });
        return new StartMatchmakingAIRes();
    }

    public AcceptMatchRes AcceptMatch(Session caller, AcceptMatchReq request)
    {
        if (searches.GetValueOrDefault(caller.UserId) is not { Opponent: { } opponent } search)
            throw new Refusal("There is no match to accept");
        var other = PartnerOf(search);
        if (other is { HasAccepted: false }) Put(search with { HasAccepted = true });
        else if (other is null) Start(search, opponent, second: null);
        else if (search.IsFirst) Start(search, opponent, other);
        else Start(other, new Entrant(search.UserId), search);
        return new AcceptMatchRes();
    }

    public CancelMatchmakingRes CancelMatchmaking(Session caller, CancelMatchmakingReq request)
    {
        Withdraw(caller.UserId);
        return new CancelMatchmakingRes();
    }

    public GetRoomInfosRes GetRoomInfos(Session caller, GetRoomInfosReq request) => new() { RoomInfos = rooms.Infos() };

    public override void SignedOut(Session session, string userId) => Withdraw(userId);

    private Search Begin(Session caller, string? roomId, int number, string? preset, Func<Room, bool> isOfThisKind)
    {
        if (rooms.Find(roomId) is not { } room || !isOfThisKind(room)) throw new Refusal("There is no such room");
        if (!rooms.LetIn(accounts.Get(caller.UserId), room)) throw new Refusal($"{room.Id} doesn't let this player in");
        var setup = options.IsStaging && !string.IsNullOrEmpty(preset) ? TableSetup.FromPreset(preset) : null;
        Withdraw(caller.UserId);
        return new Search(caller, caller.UserId, number, room, setup);
    }

    private void Seek(Search search, List<string>? avoided, bool ignoresBlocks, bool wantsBotAtOnce)
    {
        search = search with { Avoided = avoided ?? [], IgnoresBlocks = ignoresBlocks && options.IsStaging };
        if (wantsBotAtOnce && options.IsStaging) Found(search, Entrant.Bot());
        else Look(search);
    }

    private void Look(Search search)
    {
        bool meetsPeople = search.IgnoresBlocks || lapses.MayMeetPeople(search.UserId);
        if (meetsPeople && searches.Values.Where(MayMeet).MinBy(other => other.Alarm!.Due) is { } waiting)
        {
            // The position of whoever has sent one holds.
            bool isWaitingFirst = waiting.Setup is not null || search.Setup is null;
            Found(waiting with { IsFirst = isWaitingFirst }, new Entrant(search.UserId));
            Found(search with { IsFirst = !isWaitingFirst }, new Entrant(waiting.UserId));
        }
        else
        {
            var wait = meetsPeople && IsInCompany(search) ? WaitInCompany : WaitAlone;
            Put(search with { IsOpen = meetsPeople, Alarm = timers.After(wait, () => Found(search, ResidentFor(search))) });
        }

        bool MayMeet(Search other) => search.Suits(other) && !friendships.IsBlockBetween(search.UserId, other.UserId)
            && (search.IgnoresBlocks || pairings.MayMeet(search.Room, search.UserId, other.UserId));
    }

    /// <summary>Whether anybody else is online who could look for a game in this room.</summary>
    private bool IsInCompany(Search search) =>
        sessions.All.Any(other => other != search.Session && rooms.LetIn(accounts.Get(other.UserId), search.Room));

    /// <summary>
    /// The computer's opponent for a client that asks for one. In his first games a newcomer gets an easy resident, whom he can meet again. A nameless
    /// bot plays for the house's coins, so it is for beginners and small stakes; all others get a resident like everybody else.
    /// </summary>
    private Entrant BotFor(Search search, bool isEasy)
    {
        if (isEasy && MayHaveEasyOpponentIn(search.Room, search.UserId)) return ResidentFor(search) with { IsEasy = true };
        return options.IsStaging || MayMeetBotIn(search.Room, search.UserId) ? Entrant.Bot() : ResidentFor(search);
    }

    private bool MayMeetBotIn(Room room, string userId) => room.Stake <= MostStakeOfBot && accounts.Get(userId).Level <= HighestLevelOfBot;

    /// <summary>A resident of the player's level; if all of them play, a bot of that level.</summary>
    private Entrant ResidentFor(Search search)
    {
        var player = accounts.Get(search.UserId);
        var found = residents.FindOpponent(player.Level, search.Room, [.. Engaged(), .. search.Avoided, .. friendships.BlockedBy(player.Id)]);
        return new(found?.Id) { Level = player.Level };
    }

    private void Found(Search search, Entrant opponent)
    {
        Remove(search.UserId);
        var alarm = timers.After(TimeToAccept, () => Expire(search.UserId));
        Put(search with { IsOpen = false, Opponent = opponent, Alarm = alarm });
        search.Session.PushMatchFound(new MatchFoundEvt
        {
            RequestUID = search.Number,
            OpponentUserRep = opponent.UserId is { } userId ? playerViews.For(search.UserId, userId) : null,
            DontShowOpponent = false,
        });
    }

    private void Start(Search first, Entrant opponent, Search? second)
    {
        var seats = seating.Open(first.Room, new Entrant(first.UserId), opponent, setup: first.Setup);
        Hand(first, seats.First);
        if (second is not null) Hand(second, seats.Second);

        void Hand(Search search, GameJoinData seat)
        {
            Remove(search.UserId);
            search.Session.PushGameStart(new GameStartEvt { RequestUID = search.Number, StartData = seat });
        }
    }

    /// <summary>Ends a match that wasn't accepted in time. Both are told, for the dialog of a match can't be cancelled.</summary>
    private void Expire(string userId)
    {
        var search = searches[userId];
        if (PartnerOf(search) is { } other)
        {
            if (!search.HasAccepted) lapses.Count(userId);
            if (!other.HasAccepted) lapses.Count(other.UserId);
            CallOff(other, MatchCancelledReason.OPPONENT_ACCEPT_TIMEDOUT);
        }
        CallOff(search, MatchCancelledReason.OPPONENT_ACCEPT_TIMEDOUT);
    }

    private void CallOff(Search search, MatchCancelledReason reason)
    {
        Remove(search.UserId);
        search.Session.PushMatchCancelled(new MatchCancelledEvt { RequestUID = search.Number, Reason = reason });
    }

    private Search? PartnerOf(Search search) => search.Opponent?.UserId is { } userId ? searches.GetValueOrDefault(userId) : null;

    private void Put(Search search)
    {
        KeepForRollback(search.UserId);
        searches[search.UserId] = search;
    }

    private void Remove(string userId)
    {
        KeepForRollback(userId);
        if (searches.Remove(userId, out var search)) search.Alarm?.Cancel();
    }

    private void KeepForRollback(string userId)
    {
        var before = searches.GetValueOrDefault(userId);
        db.OnRollback(() =>
        {
            if (before is null) searches.Remove(userId);
            else searches[userId] = before;
        });
    }
}
