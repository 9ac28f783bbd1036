// Seats are 0 and 1. Points are 0 to 23 in the direction of the seat they belong to: in from the bar on 0 to 5, home on 18 to 23.
namespace netstd DataGameServer

enum GameWinType {
  NORMAL = 1
  GAMMON = 2
  BACKGAMMON = 3
}

enum GameWinReason {
  BEAROFF_ALL_CHECKERS = 1
  OPPONENT_RESIGN = 2
  OPPONENT_DOUBLE_REJECTED = 3
}

enum GameRunningState {
  CREATED = 0
  RUNNING = 1
  DONE = 2
}

enum DoubleRequestResult {
  SUCCESS = 1
  FAIL_MAX_DOUBLE_REACHED = 2
}

enum LeaveGameReason {
  RESIGN = 0
  DEPRECATED__APP_BACKGROUNDED = 1
  DEPRECATED__HARD_TIMEOUT = 2
  RESIGN_IF_NOT_STARTED = 3
}

enum ChatMessageType {
  PREDEFINED_TEXT = 0
  EMOTICON = 1
  ANIMATED_EMOTICON = 2
  SPECTATOR_REACTION = 3
}

struct StartGameEvt {
  1: i32 StartingSeatId = 0
  2: list<i32> Rolls_DEPRECATED = []
  3: list<StartGameRoll> Rolls // all but the last were ties
}

struct StartGameRoll {
  1: list<i32> Dice
}

struct ReadyMsg {}

struct DiceRolledMsg {}

struct EndTurnMsg {}

struct DebugWinGameMsg {}

struct DiceRolledEvt {
  1: i32 SeatId = 0
  2: list<i32> DiceRolls = []
}

struct CheckerMovedMsg {
  1: i32 SourcePos
  2: i32 TargetPos
  3: list<i32> RollsConsumed
  4: UndoData Undo
}

struct CheckerMovedEvt {
  1: i32 SeatId
  2: i32 SourcePos
  3: i32 TargetPos
  4: list<i32> RollsConsumed = []
  5: UndoData Undo
}

struct CheckerExitBarMsg {
  1: i32 TargetPos
  2: list<i32> RollsConsumed
  3: UndoData Undo
}

struct CheckerExitBarEvt {
  1: i32 SeatId
  2: i32 TargetPos
  3: list<i32> RollsConsumed = []
  4: UndoData Undo
}

struct CheckerBearOffMsg {
  1: i32 SourcePos
  2: list<i32> RollsConsumed
  3: UndoData Undo
}

struct CheckerBearOffEvt {
  1: i32 SeatId
  2: i32 SourcePos
  3: list<i32> RollsConsumed = []
  4: UndoData Undo
}

// In a move: take that same move back.
struct UndoData {
  1: bool CheckerWasHit
}

struct EndTurnEvt {
  1: i32 SeatId = 0
  2: list<i32> NextScheduledDiceRoll
  3: i32 NextRemainingHardTimeout = 0 // seconds
  4: BoardSwitchCooldownChangedInfo BoardSwitchCooldown
}

struct EndSelfTurnEvt {
  1: BoardSwitchCooldownChangedInfo BoardSwitchCooldown
  2: i32 SeatId = 0
  3: i32 NextRemainingHardTimeout = 0 // seconds
}

struct GameWonEvt {
  1: i32 SeatId
  2: list<GameWonPerSeatData> PerSeatData // by seat
  3: i32 CurrentDoubleValue
  4: GameWinType GameWinType = GameWinType.NORMAL
  5: GameWinReason GameWinReason = GameWinReason.BEAROFF_ALL_CHECKERS
}

struct GameWonPerSeatData {
  1: i64 CoinEarnings
  2: i32 XpEarnings
  3: i64 CoinPiggyBankEarnings
  4: i32 WinPointEarnings
}

struct GameState {
  1: GameRunningState RunningState = GameRunningState.CREATED
  3: i32 TurnNumber = 0
  4: i32 GameCreatedSecsAgo = 0
  5: i32 GameStartedSecsAgo = 0
  6: i32 CurrentBetDoublingValue = 1
  10: BoardStatePerSeat BoardSeat0
  11: BoardStatePerSeat BoardSeat1
  12: GameStatePerSeat GameSeat0
  13: GameStatePerSeat GameSeat1
  14: ActivePlayerState ActivePlayer
  15: GameWinState WinState
  16: GameActiveDoublingRequest ActiveDoublingRequest
  17: i32 LastDoublingRequesterSeatId
  18: string GameId
  19: i32 CurrentBoardId = 0 // 0: nobody switched
  20: i32 CooldownBoardSwitchTurns = 0
  21: i32 LastBoardSwitcherSeatId = -1 // -1: nobody
  22: i64 DataStructCreationTimeTicksUtc // 100 ns since 0001-01-01, server clock; the remaining times hold for this moment
}

struct BoardStatePerSeat {
  1: map<i8, i8> BoardCheckers = {} // point -> checkers
  2: i8 BarCheckers = 0
  3: i8 HomeCheckers = 0
}

struct GameStatePerSeat {
  1: bool Ready = false
  2: bool Connected = false
  10: i32 RemainingHardTimeout = 0 // seconds
  11: double RealRemainingHardTimeout = 0.0 // seconds
  3: i32 ActiveDiceId = 0
}

struct ActivePlayerState {
  5: i32 SeatId = 0
  1: bool RolledDice = false
  2: list<i32> DiceRoll = [] // in turn 0 one die a seat
  3: list<i32> ConsumedDiceRolls = []
  4: list<i32> ScheduledDiceRoll = []
  10: double RemainingSoftTimeout = 0.0 // seconds
}

struct GameWinState {
  1: i32 WinnerSeatId = -1 // -1: nobody
  2: i32 WonSecsAgo = 0
  3: GameWonEvt GameWonEvt
}

struct GameActiveDoublingRequest {
  1: i32 RequesterSeatId
  2: double RequestedSecondsAgo
  3: i32 RequestedDoublingValue
}

struct GamePrivateSeatState {
  1: i64 InitialBetCoins
  2: i64 CurrentBetCoins
}

struct JoinGameReq {
  1: string GameId
  2: i32 SeatId
  3: string ConnectionToken (secret)
  4: string SenderClientVersion
}

struct JoinGameRes {
  1: bool Success
  3: GameState GameState
  5: GameConfigData GameConfig
  6: GamePrivateSeatState GamePrivateSeatState
}

struct SpectateGameReq {
  1: string GameId (secret) // with the watcher's pass
  2: string SpectatorUserId
  3: binary UserRepData // a UserRep, compact protocol
  4: bool Incognito = false
  5: string SenderClientVersion
}

struct SpectateGameRes {
  1: bool Success
  3: GameState GameState
  4: GameConfigData GameConfig
  5: i64 MaxBetAmount
}

struct GameConfigData {
  1: i32 SoftTimeoutSecs // for a turn
  2: i32 HardTimeoutSecs // for the whole game, used when a turn takes longer
  3: i32 MaxDoubleValue
}

struct LeaveGameReq {
  1: LeaveGameReason Reason
}

struct LeaveGameRes {
  1: bool Success = true
}

struct GetSpectatorListReq {}

struct GetSpectatorListRes {
  1: list<binary> SpectatorUserReps // each a UserRep, compact protocol
}

struct SpectatorCountChangedEvt {
  1: i32 Count
  2: i32 PreviousCount
  4: binary NewSpectatorUserRep // a UserRep, compact protocol
}

struct GetHardTimeoutReq {}

struct GetHardTimeoutRes {
  1: SeatTimeOutData Seat0
  2: SeatTimeOutData Seat1
}

struct SeatTimeOutData {
  2: i32 CurrentRemainingHardTimeout
  3: i32 CurrentRemainingSoftTimeout
}

struct SoftTimeoutResetEvt {
  1: i32 SeatId = 0
}

struct StartBlitzTimeoutCountingMsg {
  1: i64 ClientSideCountdownStartTicksUtc // 100 ns since 0001-01-01, server clock
}

struct ChangeActiveBoardIdMsg {
  1: i32 ActiveBoardId
}

struct ActiveBoardIdChangedEvt {
  1: i32 SeatId
  2: i32 ActiveBoardId
  3: i32 NextBoardSwitchCooldown // turns; 0: a switch is allowed
}

struct DeclareIntentToUseInitialBoardMsg {}

struct DeclaredIntentToUseInitialBoardEvt {
  1: i32 SeatId
}

struct BoardSwitchCooldownChangedInfo {
  1: i32 NextBoardSwitchCooldown = 0 // turns; 0: a switch is allowed
}

struct ChangeActiveDiceIdMsg {
  1: i32 ActiveDiceId
}

struct ActiveDiceIdChangedEvt {
  1: i32 SeatId
  2: i32 ActiveDiceId
}

struct BetCoinsChangedEvt {
  1: i64 BetCoins
}

struct BoardPresetPerSeat {
  1: map<i32, i32> CheckersPerPosition = {} // point -> checkers
  2: i32 HomeCheckers = 0
  3: i32 BarCheckers = 0
}

struct BoardPreset {
  1: BoardPresetPerSeat Seat0 = {}
  2: BoardPresetPerSeat Seat1 = {}
}

struct SeatReadyEvt {
  1: i32 SeatId = 0
}

struct SeatConnectedEvt {
  1: i32 SeatId = 0
}

struct SeatDisconnectedEvt {
  1: i32 SeatId = 0
  2: double RemainingSecondsBeforeDisconnectionTimeout
}

struct SeatLeftEvt {
  1: i32 SeatId
  2: LeaveGameReason Reason
}

struct ChatMessageData {
  1: ChatMessageType messageType = ChatMessageType.PREDEFINED_TEXT
  2: string data // a key, by messageType
}

struct SendChatMessageReq {
  1: ChatMessageData message = {}
}

struct SendChatMessageRes {}

struct ChatMessageEvt {
  1: i32 senderSeatId
  2: ChatMessageData message = {}
  3: binary SpectatorUserRep // a UserRep, compact protocol
}

struct DoubleRequestReq {}

struct DoubleRequestRes {
  1: DoubleRequestResult Result = DoubleRequestResult.SUCCESS
  2: i32 RequestedDoubleValue
}

struct DoubleRequestedEvt {
  1: i32 SeatId
  2: i32 RequestedDoubleValue
}

struct DoubleResponseReq {
  1: bool Accepted
  2: i64 BetIncrease = 0
}

struct DoubleResponseRes {
  1: i32 NewDoubleValue
}

struct DoubleResponseEvt {
  1: i32 SeatId
  2: bool Accepted
  3: i32 NewDoubleValue
}

service JoinService {
  JoinGameRes JoinGame(1: JoinGameReq r) (id = "900")
  SpectateGameRes SpectateGame(1: SpectateGameReq r) (id = "901")
}

service GameService {
  oneway void OnActiveDiceIdChanged(1: ActiveDiceIdChangedEvt e) (event = "41")
  oneway void OnActiveBoardIdChanged(1: ActiveBoardIdChangedEvt e) (event = "43")
  oneway void OnDeclaredIntentToUseInitialBoard(1: DeclaredIntentToUseInitialBoardEvt e) (event = "45")
  oneway void OnStartGame(1: StartGameEvt e) (event = "100")
  oneway void OnEndTurn(1: EndTurnEvt e) (event = "101")
  oneway void OnCheckerMoved(1: CheckerMovedEvt e) (event = "102")
  oneway void OnCheckerExitBar(1: CheckerExitBarEvt e) (event = "103")
  oneway void OnCheckerBearOff(1: CheckerBearOffEvt e) (event = "104")
  oneway void OnSoftTimeoutReset(1: SoftTimeoutResetEvt e) (event = "111")
  oneway void OnGameWon(1: GameWonEvt e) (event = "105")
  oneway void OnDiceRolled(1: DiceRolledEvt e) (event = "106")
  oneway void OnSeatReady(1: SeatReadyEvt e) (event = "107")
  oneway void OnSeatConnected(1: SeatConnectedEvt e) (event = "108")
  oneway void OnSeatDisconnected(1: SeatDisconnectedEvt e) (event = "109")
  oneway void OnSeatLeft(1: SeatLeftEvt e) (event = "110")
  oneway void OnDoubleRequested(1: DoubleRequestedEvt e) (event = "120")
  oneway void OnDoubleResponse(1: DoubleResponseEvt e) (event = "121")
  oneway void OnSpectatorCountChanged(1: SpectatorCountChangedEvt e) (event = "130")
  oneway void OnBetCoinsChanged(1: BetCoinsChangedEvt e) (event = "131")
  oneway void OnEndSelfTurn(1: EndSelfTurnEvt e) (event = "132")

  DoubleRequestRes DoubleRequest(1: DoubleRequestReq r) (id = "20")
  DoubleResponseRes DoubleResponse(1: DoubleResponseReq r) (id = "21")
  LeaveGameRes LeaveGame(1: LeaveGameReq r) (id = "31")
  GetSpectatorListRes GetSpectatorList(1: GetSpectatorListReq r) (id = "32")
  GetHardTimeoutRes GetHardTimeout(1: GetHardTimeoutReq r) (id = "140")

  oneway void Ready(1: ReadyMsg m) (message = "1")
  oneway void EndTurn(1: EndTurnMsg m) (message = "2")
  oneway void DiceRolled(1: DiceRolledMsg m) (message = "3")
  oneway void CheckerMoved(1: CheckerMovedMsg m) (message = "4")
  oneway void CheckerExitBar(1: CheckerExitBarMsg m) (message = "5")
  oneway void CheckerBearOff(1: CheckerBearOffMsg m) (message = "6")
  oneway void ChangeActiveDiceId(1: ChangeActiveDiceIdMsg m) (message = "40")
  oneway void ChangeActiveBoardId(1: ChangeActiveBoardIdMsg m) (message = "42")
  oneway void DeclareIntentToUseInitialBoard(1: DeclareIntentToUseInitialBoardMsg m) (message = "44")
  oneway void StartBlitzTimeoutCounting(1: StartBlitzTimeoutCountingMsg m) (message = "141")
  oneway void DEBUG_WinGame(1: DebugWinGameMsg m) (message = "199")
}

service InGameChatService {
  oneway void OnChatMessage(1: ChatMessageEvt e) (event = "151")

  SendChatMessageRes SendChatMessage(1: SendChatMessageReq r) (id = "150")
}
