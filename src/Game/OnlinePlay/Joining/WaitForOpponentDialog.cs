using DataGameServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Over a table that is set while the other has not sat down. After a while the player may leave, at no cost.</summary>
public sealed partial class WaitForOpponentDialog : ZuvoBehaviour
{
    public const string Path = "UI/WaitForOpponentDialog";

    private const float SHOW_LEAVE_BUTTON_DELAY = 7;

    /// <summary>So long the game may begin by the other's word alone.</summary>
    private const float SecondsReadyHolds = 10;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly GameServerDisconnectHandler disconnectHandler = null!;
    [Inject] private readonly InterruptedGame interruptedGame = null!;
    [Inject] private readonly SafeMainMenuSceneOpener mainMenuSceneOpener = null!;
    [Inject] private readonly NetworkGameControllerBase gameController = null!;
    [Inject] private readonly INotificationAudioPlayer sounds = null!;
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    private Routine? showLeaveButton;
    private bool isClosing;

    public event Action? OnReady;

    public required UserView Opponent { get; init; }

    public required Price Stake { get; init; }

    public required Label Title { get; init; }

    public required SceneObject ReadyButtonContainer { get; init; }

    public required Button ReadyButton { get; init; }

    public required SceneObject LeaveButtonContainer { get; init; }

    public required Button LeaveButton { get; init; }

    /// <summary>It is the other who waits.</summary>
    public void AskPlayer()
    {
        World.Input.Interrupt(SceneObject);
        Title.Text = LocText.NOTIFICATION_OPPONENTJOINED;
        // Both at once: the second would else push the first away from under his hand.
        ReadyButtonContainer.Active = LeaveButtonContainer.Active = true;
        sounds.PlayTogether();
    }

    /// <summary>He has answered, and is offered to leave when the game can't begin any more while he is about to press that.</summary>
    public void AwaitOpponent()
    {
        Title.Text = LocText.WAITING_FOR_OPPONENT_TITLE;
        ReadyButtonContainer.Active = LeaveButtonContainer.Active = false;
        OfferToLeaveAfter(SecondsReadyHolds);
    }

    public void OnLeaveClick()
    {
        LeaveButton.Interactable = false;
        gameServer.GameService.LeaveGame(new LeaveGameReq { Reason = LeaveGameReason.RESIGN_IF_NOT_STARTED })
            .SetTarget(this)
            .OnComplete(answer =>
            {
                if (answer.Success) GoToMainMenu();
                else CloseDialog();
            })
            .OnFailed(GoToMainMenu);
    }

    public void CloseDialog()
    {
        if (isClosing) return;
        isClosing = true;
        showLeaveButton?.Stop();
        dialog.CloseDialog();
    }

    public void GoToMainMenu()
    {
        disconnectHandler.ReconnectWhenDisconnected = false;
        interruptedGame.Forget();
        mainMenuSceneOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
    }

    protected override void OnCreated()
    {
        ReadyButtonContainer.Active = LeaveButtonContainer.Active = false;
        var game = gameDataProvider.Data;
        Opponent.Show(game.OpponentUserRep);
        // A competition has none.
        Stake.SceneObject.Active = game.MatchData is { BetCoins: > 0 };
        Stake.Amount = GameUtil.FormatChips(game.MatchData?.BetCoins ?? 0);
        ReadyButton.Clicked += () => OnReady?.Invoke();
        LeaveButton.Clicked += OnLeaveClick;
        gameServer.GameService.OnStartGame += OnStartGame;
        gameServer.GameService.OnGameWon += OnGameWon;
        dialog.OnFadeInComplete += () =>
        {
            if (gameController.HasGameStartEvt) CloseDialog();
            else OfferToLeaveAfter(SHOW_LEAVE_BUTTON_DELAY);
        };
    }

    protected override void OnDestroyed()
    {
        gameServer.GameService.OnStartGame -= OnStartGame;
        gameServer.GameService.OnGameWon -= OnGameWon;
    }

    private void OfferToLeaveAfter(float seconds)
    {
        showLeaveButton?.Stop();
        showLeaveButton = RunAfter(seconds, () => LeaveButtonContainer.Active = true);
    }

    private void OnStartGame(StartGameEvt start) => CloseDialog();

    private void OnGameWon(GameWonEvt won) => CloseDialog();
}
