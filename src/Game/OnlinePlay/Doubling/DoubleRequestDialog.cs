using DataGameServer;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>For who offers a double: it sends the offer, and waits for the answer.</summary>
public sealed class DoubleRequestDialog : DoublingDialog
{
    public const string Path = "UI/DoubleRequestDialog";

    private bool requestDouble;
    private Action? onNotOffered;

    /// <param name="requestDouble">False for an offer that was made before the player came back.</param>
    /// <param name="onNotOffered">It has not reached the table: the game goes on as before.</param>
    public void Set(bool requestDouble, Action? onNotOffered) => (this.requestDouble, this.onNotOffered) = (requestDouble, onNotOffered);

    protected override void OnStarted()
    {
        View.ShowOffer(DoublingManager.NextDoubling, LocText.DOUBLE_REQUEST_TEXT);
        if (!requestDouble) return;
        DoublingManager.SendDoublingRequest(result =>
        {
            if (result != DoubleRequestResult.SUCCESS) GiveUp();
            else if (this.Exists()) View.CountDown(from: 1, GetStartDoubleTimeout());
        }, GiveUp);
    }

    private void GiveUp()
    {
        Close();
        onNotOffered?.Invoke();
    }

    protected override void OnDoublingResponse(int requestedDoubling, bool accepted) =>
        ShowAnswer(accepted ? LocText.DOUBLE_ACCEPTED : LocText.DOUBLE_REJECTED, accepted);
}
