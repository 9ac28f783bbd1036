/*
 * Puts an offered double to the player and sends the answer. Set starts the countdown, and both
 * buttons and the end of the time lead into SendDoubleResponse, where one flag keeps a second
 * answer from going out while the first is under way. The dialog closes when the response is
 * announced.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>For who is offered a double. Who lets the time pass gives up.</summary>
public sealed class DoubleOrNothingDialog : DoublingDialog
{
    public const string Path = "UI/DoubleOrNothingDialog";

    private bool sending, isTimeUp;

    public required Button DoubleButton { get; init; }

    public required Button ResignButton { get; init; }

    public required Price NewBetValueText { get; init; }

    /// <summary>While the answer is on its way.</summary>
    public required SceneObject Spinner { get; init; }

    public void Set(int doubleValue, long newBet, double secondsAgo)
    {
        // With 15 seconds to answer and an offer 5 seconds old, 10 remain and the clock starts at
        // two thirds. An older offer than that gets 0, not a negative time.
        float seconds = GetStartDoubleTimeout(), timeLeft = (float)Math.Max(0, seconds - secondsAgo);
        NewBetValueText.Amount = CoinFormats.Short(newBet);
        View.ShowOffer(doubleValue, LocText.DOUBLE_OR_NOTHING_DIALOG_FOOTER);
        View.CountDown(timeLeft / seconds, timeLeft);
        RunAfter(timeLeft, () =>
        {
            // Set before sending, because the answer then no longer counts as the player's own
            // word. It also makes OnFailed close the dialog, even for an answer pressed just
            // before.
            isTimeUp = true;
            SendDoubleResponse(accept: false);
        });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        DoubleButton.Clicked += () => SendDoubleResponse(accept: true);
        ResignButton.Clicked += () => SendDoubleResponse(accept: false);
    }

    protected override void OnDoublingResponse(int requestedDoubling, bool accepted) => Close();

    private void SendDoubleResponse(bool accept)
    {
        if (sending) return;
        SetSending(true);
        DoublingManager.SendDoublingResponse(accept, isOwnWord: !isTimeUp, Close, SafeClosure(OnFailed));
    }

    private void OnFailed()
    {
        InGameNotificationManagerSingleton.DisplayNotification(
            LocText.NOTIFICATION_ERROR_COMMON, notificationType: InGameNotificationType.NEGATIVE);
        if (isTimeUp) Close();
        else SetSending(false);
    }

    private void SetSending(bool isSending)
    {
        sending = Spinner.Active = isSending;
        DoubleButton.Interactable = ResignButton.Interactable = !isSending;
    }
}
