/*
 * Decides what a search is for and turns it into a request to the server. Open creates the dialog
 * and picks a real or a made-up opponent by ShouldMatchmakeWithAI; callers that hold the dialog
 * already use SetTarget or SetFakeGameTarget. These only fill in MatchData and a few fields, which
 * SendStartRequest reads when FindMatch calls it, so they have to run before the search begins.
 * The answer, or the failure, comes back through Follow.
 */
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

// What is searched for, and how the server is asked for it.
public sealed partial class MatchMakingDialog
{
    private const double BotMatchDelaySecs = 1;

    [Inject] private readonly LocalStatsService localStatsService = null!;
    /// <summary>
    /// Only SetFakeGameTarget sets them, and they outlast a single search, so a repeated one asks
    /// for the same kind of opponent.
    /// </summary>
    private bool isFake, easyAI;
    /// <summary>
    /// Sent along with requests for bet and blitz rooms only.
    /// </summary>
    private string? dataPresetBase64;

    /// <summary>Begins a search in a bet room whose stake the player can pay.</summary>
    public static MatchMakingDialog Open(Container scene, RoomInfoBet room) =>
        Open(scene, new MatchData { MatchType = MatchType.BET, RoomId = room.RoomId, BetCoins = room.BetCoins });

    /// <summary>Begins a search, for a made-up opponent if one is due.</summary>
    public static MatchMakingDialog Open(Container scene, MatchData match)
    {
        var search = scene.Resolve<DialogManager>().CreateDialog<MatchMakingDialog>(Path)!;
        // The stake is looked up in the room lists, since match.BetCoins may be 0 for a room that
        // costs something.
        if (ShouldMatchmakeWithAI(scene.Resolve<RoomInfosRepresentation>().GetStake(match), scene))
        {
            LogUtil.Log("MatchWithAI");
            search.SetFakeGameTarget(match, easyAI: false);
        }
        else
        {
            search.SetTarget(match);
        }
        return search;
    }

    /// <summary>A beginner on a losing run gets a made-up opponent now and then, never twice in a row.</summary>
    public static bool ShouldMatchmakeWithAI(long betCoins, Container container)
    {
        // Without user data the level counts as 0, that of a beginner.
        int level = container.Resolve<UserRepStorage>().UserRepData?.Level ?? 0;
        // Both limits are inclusive: with 400 and 10, a stake of 400 at level 10 passes and 401
        // does not.
        if (betCoins > FirebaseRemote.Int(FirebaseRemoteKeys.MatchmakeWithAiMaxCoins, 400)
            || level > FirebaseRemote.Int(FirebaseRemoteKeys.MatchmakeWithAiMaxLevel, 10))
            return false;
        var stats = container.Resolve<LocalStatsService>().Stats;
        var logs = stats.NetworkGameLogs ?? [];
        // The newest game stands last. At least four games are needed, and one made-up opponent
        // among the last three rules out another, so at least three other games lie between two of
        // them. The count is tested first because the slice needs three entries.
        if (logs.Count <= 3 || logs[^3..].Exists(static log => log.PlayedWithAI)) return false;
        // Five losses in a row are enough. Otherwise fewer than three wins in the last six games
        // count as a losing run: two wins and four losses give true, three and three false. Six
        // games must exist for that slice.
        return stats.ConsecutiveLoseCount > 4 || (logs.Count > 5 && logs[^6..].Count(static log => log.Won) < 3);
    }

    /// <param name="roomInfoBet">Where to play.</param>
    /// <param name="overrideBoardId">A board instead of the room's.</param>
    /// <param name="customMatchName">By which events know their matches.</param>
    /// <param name="dataPresetBase64">For developers: the position from which the game begins.</param>
    public void SetTarget(
        RoomInfoBet roomInfoBet, string? overrideBoardId = null, string? customMatchName = null, string? dataPresetBase64 = null)
    {
        SetTarget(MatchType.BET, roomInfoBet.RoomId, roomInfoBet.BetCoins, overrideBoardId, customMatchName);
        this.dataPresetBase64 = dataPresetBase64;
    }

    public void SetTarget(RoomInfoArena roomInfoArena, string? overrideBoardId = null, string? customMatchName = null) =>
        SetTarget(MatchType.ARENA, roomInfoArena.RoomId, roomInfoArena.BetCoins, overrideBoardId, customMatchName);

    public void SetTarget(RoomInfoTournamentRank rank, string? overrideBoardId = null, string? customMatchName = null) =>
        SetTarget(MatchType.RANKED_TOURNAMENT, rank.RoomId, rank.BetCoins, overrideBoardId, customMatchName);

    public void SetTarget(MatchData matchData) => MatchData = matchData;

    /// <summary>Against the computer, under a made-up name.</summary>
    public void SetFakeGameTarget(RoomInfoBet roomInfoBet, bool easyAI)
    {
        SetTarget(roomInfoBet);
        (isFake, this.easyAI) = (true, easyAI);
    }

    /// <summary>Only bet rooms have made-up opponents.</summary>
    public void SetFakeGameTarget(MatchData matchData, bool easyAI) => (MatchData, isFake, this.easyAI) = (matchData, true, easyAI);

    /// <summary>
    /// Tournament and arena matches fall to the default and are played as plain backgammon.
    /// </summary>
    private static GameMode GameModeOf(MatchData match) => match.MatchType switch
    {
        MatchType.HYPERGAMMON_BET => GameMode.HYPERGAMMON,
        MatchType.BLITZ_BET => GameMode.BLITZ,
        _ => GameMode.BACKGAMMON,
    };

    private void SetTarget(MatchType type, string? roomId, long betCoins, string? overrideBoardId, string? customMatchName) =>
        MatchData = new()
        {
            MatchType = type, RoomId = roomId, BetCoins = betCoins, OverrideBoardId = overrideBoardId, CustomMatchName = customMatchName,
        };

    /// <summary>The last person whom the player met.</summary>
    private List<string> GetDontMatchWithUsers() =>
        !DebugIgnoreDontMatchWithUsers
        && localStatsService.Stats.NetworkGameLogs?.FindLast(static log => !log.PlayedWithAI && !string.IsNullOrEmpty(log.OpponentUserId))
            is { OpponentUserId: { } last } ? [last] : [];

    private void SendStartRequest(MatchData match, bool instant)
    {
        // The number is copied, because currentRequestUID may belong to another search by the time
        // the call fails.
        var (room, avoided, number, anybody) = (match.RoomId, GetDontMatchWithUsers(), currentRequestUID, DebugIgnoreDontMatchWithUsers);
        switch (match.MatchType)
        {
            // Has to stand before the general bet case. A made-up opponent asked for in another
            // kind of room has no case here and goes out as that room's ordinary request.
            case MatchType.BET when isFake:
                Follow(Service.StartMatchmakingAI(new()
                {
                    RoomId = room, RequestUID = number, DebugInstantMatchWithAI = instant, CustomPresetBase64 = dataPresetBase64,
                    EasyAI = easyAI, MatchDelaySecs = BotMatchDelaySecs,
                }));
                break;
            case MatchType.BET or MatchType.BLITZ_BET:
                Follow(Service.StartMatchmakingBet(new()
                {
                    RoomId = room, RequestUID = number, DebugInstantMatchWithAI = instant, CustomPresetBase64 = dataPresetBase64,
                    DontMatchWithUsers = avoided, IgnoreAllMatchmakingBlocks = anybody, GameMode = GameModeOf(match),
                }));
                break;
            case MatchType.RANKED_TOURNAMENT:
                Follow(Service.StartMatchmakingTournament(new()
                {
                    RoomId = room, RequestUID = number, DebugInstantMatchWithAI = instant,
                    DontMatchWithUsers = avoided, IgnoreAllMatchmakingBlocks = anybody,
                }));
                break;
            case MatchType.ARENA:
                Follow(Service.StartMatchmakingArena(new()
                {
                    RoomId = room, RequestUID = number, DebugInstantMatchWithAI = instant,
                    DontMatchWithUsers = avoided, IgnoreAllMatchmakingBlocks = anybody,
                }));
                break;
            case MatchType.HYPERGAMMON_BET:
                Follow(Service.StartMatchmakingHypergammon(new()
                {
                    RoomId = room, RequestUID = number, DebugInstantMatchWithAI = instant,
                    DontMatchWithUsers = avoided, IgnoreAllMatchmakingBlocks = anybody,
                }));
                break;
            default:
                LogUtil.LogError("MatchType not set correctly.");
                break;
        }

        void Follow<TAnswer>(RpcCall<TAnswer> call) => call.SetTarget(this).OnComplete(_ => OnStartAnswered(match, instant)).OnFailed(() =>
        {
            // A late failure must not close a newer search: if request 7 fails while 8 is running,
            // nothing happens. After closing, the number is NOT_SET and matches no request either.
            if (number != currentRequestUID) return;
            // The message depends on whether the room is still open: an event that has ended is
            // named as the cause.
            CloseWith(roomInfos.IsOpen(match) ? LocText.MATCH_MAKING_FAILED_NOTIFICATION : LocText.EVENT_IS_OVER);
        });
    }
}
