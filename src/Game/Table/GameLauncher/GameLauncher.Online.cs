/*
 * Brings the player to a table on a game server, to play or to watch. Either way an attempt is
 * begun with a TableConnector, the server is asked for a place once the line stands, and its
 * answer is checked before the shared game data is filled and Open loads the scene. Reconnect
 * reads that same data to go the same way again. The field attempt holds the connection still
 * under way, so that a newer request or AbandonJoining can drop it.
 */
using Board;
using DataGameServer;
using DataMainServer;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

// Only a failure is told to the caller: on success the scene simply changes.
public sealed partial class GameLauncher
{
    private const float ConnectSeconds = 6;

    // A game at one device needs none of these.
    [Inject] private readonly Lazy<GameServerConnectionManager> gameServerConnections = null!;
    [Inject] private readonly Lazy<NetworkGameDataProvider> gameDataProvider = null!;
    [Inject] private readonly Lazy<TournamentDataProvider> tournamentDataProvider = null!;
    [Inject] private readonly Lazy<ArenaDataProvider> arenaDataProvider = null!;
    [Inject] private readonly Lazy<GameSceneSetup> gameSceneSetup = null!;
    [Inject] private readonly Lazy<BoardResourceMap> boardResourceMap = null!;
    /// <summary>
    /// Null when nothing is pending: Open clears it once the attempt is settled, AbandonJoining
    /// when it is given up.
    /// </summary>
    private TableConnector? attempt;

    public void JoinNetworkGame(GameJoinData gameJoinData, UserRep? opponentRep, MatchData matchData, Action<ConnectFailReason>? onFail)
    {
        // The match and its board are set before connecting, so they stay set even if joining
        // fails.
        gameDataProvider.Value.Data.MatchData = matchData;
        SetupBoardResource(matchData);
        JoinNetworkGame(gameJoinData, opponentRep, onFail);
    }

    /// <summary>For a match that is known already.</summary>
    public void JoinNetworkGame(GameJoinData gameJoinData, UserRep? opponentRep, Action<ConnectFailReason>? onFail)
    {
        // Leaves MatchData and the board as they are, so both must already fit this game.
        var table = BeginAttempt(onFail);
        double start = World.Current.Time.Realtime;
        table.Connect(gameJoinData.GameServerURL, ConnectSeconds, () =>
        {
            Analytics.Event("GameServerConnectSuccess", new()
            {
                ["ConnectionTime"] = (float)(World.Current.Time.Realtime - start), ["GameServerURL"] = gameJoinData.GameServerURL ?? "",
            });
            table.Connection.JoinService.JoinGame(new JoinGameReq
            {
                ConnectionToken = gameJoinData.GameConnectToken, GameId = gameJoinData.GameId, SeatId = gameJoinData.SeatId,
                SenderClientVersion = ApplicationVersion.Name,
            }).NotSettingTargetOnPurpose().OnComplete(TakeSeat).OnFailed(() =>
            {
                Analytics.Event("GameServer_FailedToJoin");
                table.Fail(ConnectFailReason.FAILED_TO_JOIN);
            });
        });

        void TakeSeat(JoinGameRes answer)
        {
            // An answer without a game state counts as a refusal too, since the table is built
            // from that state.
            if (answer is not { Success: true, GameState: not null })
            {
                table.Fail(ConnectFailReason.JOIN_RETURNED_FALSE);
                return;
            }
            int seat = gameJoinData.SeatId, otherSeat = NetworkGameControllerBase.GetNextSeatId(seat);
            var game = gameDataProvider.Value.Data;
            (game.GameJoinData, game.OpponentUserSeatId) = (gameJoinData, otherSeat);
            // Both seats are filled anew, so nobody from an earlier game remains; the opponent's
            // entry may be null.
            game.SeatUserReps.Clear();
            (game.SeatUserReps[seat], game.SeatUserReps[otherSeat]) = (userRepStorage.UserRepData, opponentRep);
            // Has to follow the lines above, because what they store is what gets saved for a
            // later return.
            SaveForRejoining();
            // Data is fetched again rather than reached through game, as the read-back may have
            // put another object in its place.
            gameDataProvider.Value.Data.HasBegun = answer.GameState.RunningState != GameRunningState.CREATED;
            // The player's own seat becomes the forward controller whatever its number, and the
            // setting decides only whether white moves forward.
            Open(table, OnlineSettings(GameType.NETWORK, WhiteBySetting, PlayerType.LOCAL, seat) with
            {
                NetworkGameState = answer.GameState,
                NetworkGameConfig = answer.GameConfig,
                GamePrivateSeatState = answer.GamePrivateSeatState,
            });
        }
    }

    public void SpectateNetworkGame(
        GameSpectateData gameSpectateData, UserRep? playerOneRep, UserRep? playerTwoRep, MatchData matchData,
        Action<ConnectFailReason>? onFail, bool incognitoSpectation = false)
    {
        gameDataProvider.Value.Data.MatchData = matchData;
        SetupBoardResource(matchData);
        var table = BeginAttempt(onFail);
        // Without a profile an empty one is sent, so that there is something to serialize and a
        // user id to read.
        var me = userRepStorage.UserRepData ?? new UserRep();
        // Watching sets no limit on the time to connect, while joining as a player allows 6
        // seconds.
        table.Connect(gameSpectateData.GameServerURL, secondsAtMost: null, () => table.Connection.JoinService.SpectateGame(new()
        {
            GameId = gameSpectateData.GameId, UserRepData = NetworkUtil.SerializeThrift(me), SpectatorUserId = me.UserId,
            Incognito = incognitoSpectation, SenderClientVersion = ApplicationVersion.Name,
        }).NotSettingTargetOnPurpose().OnComplete(Watch).OnFailed(() => table.Fail(ConnectFailReason.FAILED_TO_JOIN)));

        void Watch(SpectateGameRes answer)
        {
            if (answer is not { Success: true, GameState: not null })
            {
                table.Fail(ConnectFailReason.JOIN_RETURNED_FALSE);
                return;
            }
            var game = gameDataProvider.Value.Data;
            game.GameSpectateData = gameSpectateData;
            game.SeatUserReps.Clear();
            (game.SeatUserReps[0], game.SeatUserReps[1]) = (playerOneRep, playerTwoRep);
            // Neither seat is local here, and white moves forward whatever the player's own
            // setting says. Seat 0 gets the forward controller, which matches playerOneRep above.
            Open(table, OnlineSettings(GameType.NETWORK_SPECTATOR, ControllerDirection.FORWARD, PlayerType.NETWORK, firstSeat: 0) with
            {
                NetworkGameState = answer.GameState,
                NetworkGameConfig = answer.GameConfig,
                MaxBetAmount = answer.MaxBetAmount,
            });
        }
    }

    /// <summary>Plays or watches on where the line was lost.</summary>
    public void Reconnect(Action<ConnectFailReason>? onFail)
    {
        var game = gameDataProvider.Value.Data;
        // Playing is tried first, so a stored seat wins over a stored place among the spectators.
        // Both ways need the match as well; without it the caller is told FAILED_TO_CONNECT.
        if (game is { MatchData: { } played, GameJoinData: { } seat })
        {
            JoinNetworkGame(seat, game.OpponentUserRep, played, onFail);
        }
        else if (game is { MatchData: { } watched, GameSpectateData: { } place })
        {
            SpectateNetworkGame(place, game.SeatUserReps.GetValueOrDefault(0), game.SeatUserReps.GetValueOrDefault(1), watched, onFail);
        }
        else
        {
            LogUtil.LogError("Trying to reconnect but there is no connection data.");
            onFail?.Invoke(ConnectFailReason.FAILED_TO_CONNECT);
        }
    }

    /// <summary>Who has given up must not be seated by an answer that is still on its way.</summary>
    public void AbandonJoining()
    {
        // Does nothing when no attempt is pending, so it can be called at any time.
        attempt?.Abandon();
        attempt = null;
    }

    /// <summary>
    /// The path comes from the resource map in either case; OverrideBoardId decides only the
    /// wording of the log here.
    /// </summary>
    public void SetupBoardResource(MatchData matchData)
    {
        string path = boardResourceMap.Value.GetByMatch(matchData);
        LogUtil.Log(string.IsNullOrEmpty(matchData.OverrideBoardId)
            ? $"BOARDTEST matchData.OverrideBoardId=NULLOREMPTY. Loading by roomId matchData.RoomId={matchData.RoomId}. "
                + $"boardResourcePath ={path}"
            : $"BOARDTEST matchData.OverrideBoardId={matchData.OverrideBoardId}. boardResourcePath ={path}");
        gameSceneSetup.Value.SetBoardByResourcePath(path, resetOriginalBoardResourcePath: true);
    }

    /// <summary>
    /// The first seat always gets controller 10 and moves forward, the other gets controller 20,
    /// moves in reverse and is played over the network. Callers add the server's answer using
    /// "with".
    /// </summary>
    private static GameLaunchSettings OnlineSettings(GameType type, ControllerDirection white, PlayerType first, int firstSeat) => new(
        type, white,
        new PlayerConfig(FIRST_CONTROLLER_ID, ControllerDirection.FORWARD, first, firstSeat),
        new PlayerConfig(
            SECOND_CONTROLLER_ID, ControllerDirection.REVERSED, PlayerType.NETWORK, NetworkGameControllerBase.GetNextSeatId(firstSeat)));

    private TableConnector BeginAttempt(Action<ConnectFailReason>? onFail)
    {
        // The earlier attempt goes first, so that its late answer can't open a table in place of
        // the new one.
        AbandonJoining();
        return attempt = new TableConnector(gameServerConnections.Value, onFail);
    }

    /// <summary>The table works on what was read back, so it plays the same whether or not the program was started anew.</summary>
    private void SaveForRejoining()
    {
        gameDataProvider.Value.SaveRestorationData();
        tournamentDataProvider.Value.SaveRestorationData();
        arenaDataProvider.Value.SaveRestorationData();
        gameDataProvider.Value.RestoreData();
        tournamentDataProvider.Value.RestoreData();
        arenaDataProvider.Value.RestoreData();
    }

    private void Open(TableConnector table, GameLaunchSettings settings)
    {
        // The connection is handed over only once the scene is accepted for loading. If another
        // game is about to open, the attempt fails instead and the caller hears of it.
        if (LoadGameScene(settings, table.Connection)) table.HandOver();
        else table.Fail(ConnectFailReason.FAILED_TO_JOIN);
        // A caller told of the failure may already have begun another attempt, which must not be
        // forgotten here.
        if (attempt == table) attempt = null;
    }
}
