/*
 * Tells how the last game went and, on an offer, sells the player another try. The caller picks
 * one of the two Set methods, and both end in Show, which dresses the dialog, adds the marks and
 * starts the subclass's animation. Resume checks the charges and asks the server; Succeed then
 * takes the charges, plays the animation, tells the caller and closes.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>How the last game of a competition went; where the server allows it, a loss can be taken back for charges.</summary>
public abstract partial class ResumeBaseDialog : ZuvoBehaviour
{
    [Inject] private readonly DialogSimple dialog = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly FirstTimeUserExperienceStarter tutorialStarter = null!;
    [Inject] private readonly ChargesOfferShower chargesOffer = null!;
    private int resumeChargesPrice, stageNumber;

    public Action? OnResume { get; private set; }

    [Inject] protected MainServerConnection MainServer { get; private set; } = null!;

    /// <summary>The place of the game just played among the marks.</summary>
    protected int LastGameIndex { get; private set; }

    protected bool LastGameWon { get; private set; }

    protected List<StageMark> Marks { get; } = [];

    /// <summary>"Arena" or "Tournament": the beginning of its analytics events.</summary>
    protected abstract string Competition { get; }

    public void SetWithResume(int stageNumber, int resumeChargesPrice, int lostGameIndex, int gamesCount, Action onResume)
    {
        // Read before the tutorial is started and kept, because the price below depends on it too:
        // the first offer costs 0, whatever price was passed in.
        bool isFirstOffer = tutorialStarter.ShouldShowResumeTournamentArenaTutorial;
        if (isFirstOffer) tutorialStarter.StartResumeTournamentArenaTutorial();
        (this.resumeChargesPrice, OnResume) = (isFirstOffer ? 0 : resumeChargesPrice, onResume);
        price.Amount = this.resumeChargesPrice.ToString();
        Show(stageNumber, canResume: true, lastGameWon: false, lostGameIndex, gamesCount);
        Report("ContinueOfferShown");
    }

    public void SetWithNoResume(int stageNumber, bool lastGameWon, int lastGameIndex, int gamesCount) =>
        Show(stageNumber, canResume: false, lastGameWon, lastGameIndex, gamesCount);

    protected abstract void MakeServerCall(Action onSuccess, Action onFailed);

    /// <summary>The marks before the last game's are lit already.</summary>
    protected abstract void ShowLastGame(Sequence sequence);

    protected abstract void AnimateResume(Sequence sequence);

    protected override void OnCreated()
    {
        closeButton.Clicked += dialog.CloseDialog;
        continueButton.Clicked += dialog.CloseDialog;
        resumeButton.Clicked += Resume;
    }

    /// <summary>
    /// Meant for one call per dialog, as marks are added and never cleared. The fields are set
    /// first so that ShowLastGame can read them.
    /// </summary>
    private void Show(int stage, bool canResume, bool lastGameWon, int lastGameIndex, int gamesCount)
    {
        (stageNumber, LastGameWon, LastGameIndex) = (stage, lastGameWon, lastGameIndex);
        Dress(canResume, lastGameWon);
        // With lastGameIndex 2 of 3 games, the first two marks are lit and the third is left dark
        // for the animation to settle.
        for (int i = 0; i < gamesCount; i++) Marks.Add(AddMark(isLit: i < lastGameIndex));
        ShowLastGame(Tweens.Sequence().For(this));
    }

    private void Resume()
    {
        // Too few charges lead to the offer of more, and this dialog stays open and usable, so the
        // player can try again. A price of 0 doesn't stop anyone here.
        if (chargesManager.TotalCharges < resumeChargesPrice)
        {
            Report("ChargesOfferShown");
            chargesOffer.Show($"_{Competition}ChargesOfferShown");
            return;
        }
        // Until the dialog closes: neither a second resume nor a way out that the panel wouldn't hear of.
        resumeButton.Interactable = closeButton.Interactable = dialog.AutoEscapeClose = false;
        // On failure no charges are taken and OnResume isn't called.
        MakeServerCall(Succeed, () =>
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
            dialog.CloseDialog();
        });
    }

    private void Succeed()
    {
        // Charges are taken after the server has agreed, not when the button is pressed.
        chargesManager.ConsumeCharges(resumeChargesPrice);
        Report("Continue");
        // Brings the animation of the last game to its end, so that the next one starts from
        // finished marks.
        Tweens.Complete(this);
        AnimateResume(Tweens.Sequence().For(this).OnComplete(() =>
        {
            OnResume?.Invoke();
            dialog.CloseDialog();
        }));
    }

    private void Report(string what) => Analytics.Event(Competition + what, new() { ["Stage"] = stageNumber });
}
