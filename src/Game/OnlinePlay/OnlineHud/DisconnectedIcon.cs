using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>On the card of a player who sits elsewhere, while he has lost his line.</summary>
public sealed class DisconnectedIcon : Component
{
    private const float FadeSeconds = 0.25f;

    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly GameController gameController = null!;

    public required int ControllerIndex { get; init; }

    public required FadeInOut Icon { get; init; }

    protected override void OnStarted()
    {
        if (gameController.GetControllerByIndex(ControllerIndex) is not ControllerNetwork { SeatId: var seatId }) return;
        gameServer.GameService.OnSeatDisconnected += seat =>
        {
            if (seat.SeatId == seatId) Show();
        };
        gameServer.GameService.OnSeatConnected += seat =>
        {
            if (seat.SeatId == seatId) Icon.FadeOut(FadeSeconds, () => Tweens.Kill(Icon.Rect));
        };
    }

    private void Show()
    {
        Icon.FadeIn(FadeSeconds);
        Tweens.Kill(Icon.Rect);
        Icon.Rect.ScaleTo(1.2f, 0.75f).From(Vector3.One).Ease(Ease.InOutSine).BackAndForth();
    }
}
