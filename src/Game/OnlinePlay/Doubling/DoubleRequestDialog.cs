using DataGameServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// For who offers a double: it sends the offer, and waits for the answer. Nobody is hurried while he is away, and who comes back has all
/// the time again.
/// </summary>
public sealed class DoubleRequestDialog : DoublingDialog
{
    public const string Path = "UI/DoubleRequestDialog";

    private bool requestDouble, isOpponentAway;
    private Action? onNotOffered;

    /// <param name="requestDouble">False for an offer that was made before the player came back.</param>
    /// <param name="onNotOffered">It has not reached the table: the game goes on as before.</param>
    public void Set(bool requestDouble, Action? onNotOffered) => (this.requestDouble, this.onNotOffered) = (requestDouble, onNotOffered);

    protected override void OnCreated()
    {
        base.OnCreated();
        GameServer.GameService.OnSeatDisconnected += HoldClock;
        GameServer.GameService.OnSeatConnected += StartClock;
    }

    protected override void OnStarted()
    {
        View.ShowOffer(DoublingManager.NextDoubling, LocText.DOUBLE_REQUEST_TEXT);
        if (!requestDouble)
        {
            float seconds = GetStartDoubleTimeout(), left = seconds - (float)(TimeGetter.UtcNow - DoublingManager.RequestTime).TotalSeconds;
            if (left > 0 && !isOpponentAway) View.CountDown(left / seconds, left);
            return;
        }
        DoublingManager.SendDoublingRequest(result =>
        {
            if (result != DoubleRequestResult.SUCCESS) GiveUp();
            else if (this.Exists()) View.CountDown(from: 1, GetStartDoubleTimeout());
        }, GiveUp);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        GameServer.GameService.OnSeatDisconnected -= HoldClock;
        GameServer.GameService.OnSeatConnected -= StartClock;
    }

    private void GiveUp()
    {
        Close();
        onNotOffered?.Invoke();
    }

    private void HoldClock(SeatDisconnectedEvt gone)
    {
        if (!IsAsked(gone.SeatId)) return;
        isOpponentAway = true;
        View.HoldClock();
    }

    private void StartClock(SeatConnectedEvt back)
    {
        if (!IsAsked(back.SeatId)) return;
        isOpponentAway = false;
        View.CountDown(from: 1, GetStartDoubleTimeout());
    }

    private bool IsAsked(int seatId) => DoublingManager.RequestedDoubling && seatId != DoublingManager.RequesterSeatId;

    protected override void OnDoublingResponse(int requestedDoubling, bool accepted) =>
        ShowAnswer(accepted ? AcceptedText : LocText.DOUBLE_REJECTED, accepted);
}
