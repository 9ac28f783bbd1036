using Engine;
using Externals;

namespace Game;

/// <summary>The player's own time as a bar: first that of the turn, then his reserve.</summary>
public sealed class PlayerTurnCountdownTimer : Component
{
    private const float FadeSeconds = 0.2f;

    /// <summary>A bar is painted anew only when it has sunk by about a pixel.</summary>
    private const float Steps = 180;

    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly TimeoutMultiClock clock = null!;

    public required GroupAlpha YourTurnBar { get; init; }

    public required ProgressBar SoftTimeOutBar { get; init; }

    /// <summary>Lies over the other, and is switched off at first.</summary>
    public required ProgressBar HardTimeOutBar { get; init; }

    protected override void OnStarted()
    {
        clock.OnTimerStart += (id, _, _) => Fade(id, 1);
        clock.OnTimerStop += (id, _, _) => Fade(id, 0);
        clock.OnTimerUpdate += Show;
    }

    private static float Share(float left, float limit) => limit > 0 ? MathF.Ceiling(left / limit * Steps) / Steps : 0;

    private bool IsPlayers(int id) => gameController.GetController(id) is ControllerUser;

    private void Fade(int id, float alpha)
    {
        if (!IsPlayers(id)) return;
        Tweens.Kill(YourTurnBar);
        YourTurnBar.FadeTo(alpha, FadeSeconds);
    }

    private void Show(int id, float soft, float hard)
    {
        if (id != gameController.GetControllerByIndex(0).ControllerId) return;
        (SoftTimeOutBar.FillAmount, HardTimeOutBar.FillAmount) = (Share(soft, clock.SoftLimit), Share(hard, clock.HardLimit));
        HardTimeOutBar.SceneObject.Active = soft <= 0;
    }
}
