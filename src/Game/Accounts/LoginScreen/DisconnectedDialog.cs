/*
 * Runs the offline panel, which AuthenticationUI shows and hides through IsShown in its own
 * update. A single timer, started with the component, replaces the spinner by the buttons for
 * local games. While the panel is visible, the diagnosis is asked again and again, and its answer
 * replaces the general words about a lost connection.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Says that the server can't be reached, and offers the games that need none.</summary>
public sealed partial class DisconnectedDialog : ZuvoBehaviour
{
    /// <summary>Counted from the beginning of the screen: a server that is only late gets its chance first.</summary>
    private const float LocalGamesAfterSeconds = 4, BetweenDiagnoses = 10;

    [Inject] private readonly GameLauncher gameLauncher = null!;
    [Inject] private readonly ServerDiagnosis diagnosis = null!;
    /// <summary>
    /// Zero at first, so the first update with the panel visible asks without delay.
    /// </summary>
    private double nextDiagnosis;

    public required SceneObject Content { get; init; }

    public required Label TitleText { get; init; }

    public required Label ReasonText { get; init; }

    public required SceneObject Spinner { get; init; }

    public required SceneObject LocalGamePanel { get; init; }

    public required Button PlayerVsAIButton { get; init; }

    public required Button PlayerVsPlayerButton { get; init; }

    public bool IsShown { get => Content.Active; set => Content.Active = value; }

    protected override void OnCreated()
    {
        PlayerVsAIButton.Clicked += gameLauncher.LaunchPlayerVsAI;
        PlayerVsPlayerButton.Clicked += gameLauncher.LaunchPlayerVsPlayer;
        (IsShown, LocalGamePanel.Active) = (false, false);
    }

    protected override void OnUpdated()
    {
        if (!IsShown || World.Time.Realtime < nextDiagnosis) return;
        // Set before the question goes out, so the next one follows 10 seconds after this one was
        // sent, even if no answer has come.
        nextDiagnosis = World.Time.Realtime + BetweenDiagnoses;
        diagnosis.Ask(reason =>
        {
            // The answer may arrive when the screen is already gone. One question can also bring
            // two answers, and then the later words stay.
            if (!IsDestroyed) (TitleText.Text, ReasonText.Text) = (LocText.SERVER_UNREACHED_TITLE, reason);
        });
    }

    protected override void OnStarted() => RunAfter(LocalGamesAfterSeconds, () => (Spinner.Active, LocalGamePanel.Active) = (false, true));
}
