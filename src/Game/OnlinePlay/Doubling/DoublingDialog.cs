/*
 * Holds the life of a doubling dialog: it subscribes on creation, unsubscribes on destruction, and
 * brings every way of closing together in Close. A subclass supplies OnDoublingResponse, and may
 * use ShowAnswer there to leave the result in sight before closing.
 */
using DataGameServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the dialogs round an offer share: how long it stands, and that the end of the game closes them.</summary>
public abstract class DoublingDialog : ZuvoBehaviour, ILeavesBoardFree
{
    private const float Seconds = 15, BlitzSeconds = 6, CloseDelayAfterResponse = 1.5f;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly Container diContainer = null!;
    private bool closing;

    public required DoublingOfferView View { get; init; }

    [Inject] protected MultiplayerDoublingDiceManager DoublingManager { get; private set; } = null!;

    [Inject] protected GameServerConnection GameServer { get; private set; } = null!;

    /// <summary>It isn't always doubled: both play for what the poorer one has.</summary>
    protected string AcceptedText => Translator.T(LocKey.DOUBLE_ACCEPTED, CoinFormats.ComaSeparated(DoublingManager.CurrentBet));

    /// <summary>
    /// Static, so the limit can be asked for with only a container, without an open dialog: 6
    /// seconds with the blitz timer, otherwise 15.
    /// </summary>
    public static float SecondsToAnswer(Container table) => BlitzTimerView.ShouldUseBlitzTimer(table) ? BlitzSeconds : Seconds;

    public float GetStartDoubleTimeout() => SecondsToAnswer(diContainer);

    /// <summary>
    /// An override must call this base method, or neither the response nor the end of the game
    /// reaches the dialog.
    /// </summary>
    protected override void OnCreated()
    {
        GameServer.GameService.OnGameWon += OnGameWon;
        DoublingManager.OnDoublingResponse += OnDoublingResponse;
    }

    protected override void OnDestroyed()
    {
        GameServer.GameService.OnGameWon -= OnGameWon;
        DoublingManager.OnDoublingResponse -= OnDoublingResponse;
    }

    protected abstract void OnDoublingResponse(int requestedDoubling, bool accepted);

    protected void ShowAnswer(string text, bool accepted)
    {
        View.ShowAnswer(text, accepted);
        RunAfter(CloseDelayAfterResponse, Close);
    }

    protected void Close()
    {
        // The game may be won during the 1.5 seconds after an answer. The delayed call then finds
        // the flag set, and CloseDialog isn't called twice.
        if (closing || !this.Exists()) return;
        closing = true;
        dialog.CloseDialog();
    }

    private void OnGameWon(GameWonEvt won) => Close();
}
