using Engine;
using Externals;

namespace Game;

/// <summary>Fireworks for a player who wins by a gammon or more.</summary>
public sealed class SpecialWinEffect : ZuvoBehaviour
{
    private const float SecondsBefore = 1.5f;

    [Inject] private readonly GameController gameController = null!;

    /// <summary>Switched off at first.</summary>
    public required SceneObject Fireworks { get; init; }

    public required AudioUnit GammonWinSound { get; init; }

    public required AudioUnit FireworksSound { get; init; }

    protected override void OnCreated()
    {
        if (gameController.WinType == WinType.NORMAL) return;
        if (gameController.GetController(gameController.WinnerControllerId) is not ControllerUser) return;
        GammonWinSound.Play();
        RunAfter(SecondsBefore, () =>
        {
            Fireworks.Active = true;
            FireworksSound.Play();
        });
    }
}
