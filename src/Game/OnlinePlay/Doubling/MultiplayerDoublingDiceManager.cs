using DataGameServer;
using DataMainServer.Quests;
using Engine;
using Externals;

namespace Game;

/// <summary>The cube and the stakes of an online game, as the server has decided them.</summary>
public sealed class MultiplayerDoublingDiceManager : IDoublingDiceManager, IInitializable, IDisposable
{
    private readonly GameServerConnection gameServer;
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly IQuestEventHandler quests = null!;

    public MultiplayerDoublingDiceManager(GameServerConnection gameServer, GameLaunchSettings launchSettings)
    {
        this.gameServer = gameServer;
        var state = launchSettings.NetworkGameState ?? new();
        MaxDoubling = launchSettings.NetworkGameConfig?.MaxDoubleValue ?? 1;
        (Doubling, LastDoublingSeatId) = (state.CurrentBetDoublingValue, state.LastDoublingRequesterSeatId);
        InitialBet = launchSettings.GamePrivateSeatState?.InitialBetCoins ?? launchSettings.MaxBetAmount;
        CurrentBet = launchSettings.GamePrivateSeatState?.CurrentBetCoins ?? launchSettings.MaxBetAmount;
        if (state.ActiveDoublingRequest is { } open)
            NoteRequest(open.RequesterSeatId, open.RequestedDoublingValue, open.RequestedSecondsAgo);
    }

    /// <summary>The value that is asked for, and the seat that asks.</summary>
    public event Action<int, int>? OnDoublingRequested;

    public event Action<int, bool>? OnDoublingResponse;

    public event Action<int>? OnDoublingChanged;

    public event Action<long>? OnBetAmountChanged;

    /// <summary>Whose turn it is, is for the caller to know.</summary>
    public bool CanDouble => Doubling < MaxDoubling && gameDataProvider.Data.GameJoinData is { } own && own.SeatId != LastDoublingSeatId;

    public int Doubling { get; private set; }

    public int LastDoublingSeatId { get; private set; }

    public int MaxDoubling { get; }

    public int NextDoubling => GetNextDoublingValue(Doubling);

    public long InitialBet { get; }

    public long CurrentBet { get; private set; }

    /// <summary>An offer waits for its answer.</summary>
    public bool RequestedDoubling { get; private set; }

    /// <summary>The player himself has said no to an offer. Who lets the time pass has not.</summary>
    public bool HasDeclined { get; private set; }

    public int RequesterSeatId { get; private set; }

    public int RequestedDouble { get; private set; }

    /// <summary>In UTC.</summary>
    public DateTime RequestTime { get; private set; }

    /// <summary>So long the opponent has taken for his last answer, if that was one: who lets the time pass has declined too.</summary>
    public TimeSpan AnswerTime { get; private set; }

    /// <summary>Who accepts with less than it costs puts in all that he has.</summary>
    private long BetIncrease => Math.Min(userRepStorage.UserRepData?.Coins ?? 0, GetNextDoublingCoinsToBet());

    public static int GetNextDoublingValue(int currentDoubling) => currentDoubling * 2;

    public static long GetDoublingCoinsToBet(int doubling, long initialBet) => initialBet * doubling;

    /// <summary>What a player must own to offer a double.</summary>
    public long GetNextDoublingCoinsToBet() => GetDoublingCoinsToBet(Doubling, InitialBet);

    /// <summary>The player's stake if he accepts.</summary>
    public long CalculateNextUserNewBet() => CurrentBet + BetIncrease;

    public void Initialize()
    {
        gameServer.GameService.OnDoubleRequested += OnRequested;
        gameServer.GameService.OnDoubleResponse += OnAnswered;
        gameServer.GameService.OnBetCoinsChanged += OnBetChanged;
    }

    public void Dispose()
    {
        gameServer.GameService.OnDoubleRequested -= OnRequested;
        gameServer.GameService.OnDoubleResponse -= OnAnswered;
        gameServer.GameService.OnBetCoinsChanged -= OnBetChanged;
    }

    public void SendDoublingRequest(Action<DoubleRequestResult>? onSucces, Action? onFail) =>
        gameServer.GameService.DoubleRequest(new DoubleRequestReq())
            .NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                if (answer.Result == DoubleRequestResult.SUCCESS)
                {
                    NoteRequest(gameDataProvider.Data.MySeatId, NextDoubling);
                    quests.HandleQuestEvent(QuestType.OFFER_DOUBLES);
                }
                onSucces?.Invoke(answer.Result);
            })
            .OnFailed(() => onFail?.Invoke());

    /// <param name="accept">Whether he plays on for twice the stake.</param>
    /// <param name="isOwnWord">False when the time has answered for him.</param>
    /// <param name="onSucces">The table has heard it.</param>
    /// <param name="onFail">It has not.</param>
    public void SendDoublingResponse(bool accept, bool isOwnWord, Action? onSucces, Action? onFail)
    {
        HasDeclined = isOwnWord && !accept;
        gameServer.GameService.DoubleResponse(new DoubleResponseReq { Accepted = accept, BetIncrease = BetIncrease })
            .NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                RequestedDoubling = false;
                TurnCube(answer.NewDoubleValue);
                onSucces?.Invoke();
            })
            .OnFailed(() => onFail?.Invoke());
    }

    private void NoteRequest(int seatId, int value, double secondsAgo = 0) =>
        (RequestedDoubling, RequesterSeatId, RequestedDouble, RequestTime) =
            (true, seatId, value, TimeGetter.UtcNow.AddSeconds(-secondsAgo));

    private void OnRequested(DoubleRequestedEvt request)
    {
        NoteRequest(request.SeatId, request.RequestedDoubleValue);
        OnDoublingRequested?.Invoke(RequestedDouble, RequesterSeatId);
    }

    private void OnAnswered(DoubleResponseEvt answer)
    {
        (RequestedDoubling, AnswerTime) = (false, TimeGetter.UtcNow - RequestTime);
        if (answer.Accepted) TurnCube(answer.NewDoubleValue);
        OnDoublingResponse?.Invoke(RequestedDouble, answer.Accepted);
    }

    /// <summary>Who answers may hear of the new value twice; the cube turns once.</summary>
    private void TurnCube(int doubling)
    {
        if (doubling == Doubling) return;
        (Doubling, LastDoublingSeatId) = (doubling, RequesterSeatId);
        OnDoublingChanged?.Invoke(Doubling);
    }

    private void OnBetChanged(BetCoinsChangedEvt change)
    {
        CurrentBet = change.BetCoins;
        OnBetAmountChanged?.Invoke(CurrentBet);
    }
}
