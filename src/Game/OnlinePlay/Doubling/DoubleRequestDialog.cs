using DataGameServer;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>For who offers a double: it sends the offer, and waits for the answer.</summary>
public sealed class DoubleRequestDialog : DoublingDialog
{
    public const string Path = "UI/DoubleRequestDialog";

    private bool requestDouble;

    /// <param name="requestDouble">False for an offer that was made before the player came back.</param>
    public void Set(bool requestDouble) => this.requestDouble = requestDouble;

    protected override void OnStarted()
    {
        View.ShowOffer(DoublingManager.NextDoubling, LocText.DOUBLE_REQUEST_TEXT);
        if (!requestDouble) return;
        DoublingManager.SendDoublingRequest(result =>
        {
            if (result != DoubleRequestResult.SUCCESS) Close();
            else if (this.Exists()) View.CountDown(from: 1, GetStartDoubleTimeout());
        }, Close);
    }

    protected override void OnDoublingResponse(int requestedDoubling, bool accepted) =>
        ShowAnswer(accepted ? LocText.DOUBLE_ACCEPTED : LocText.DOUBLE_REJECTED, accepted);
}
