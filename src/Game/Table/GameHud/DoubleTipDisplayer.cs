using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>On the doubling cube: who presses it is told why it stays where it is.</summary>
public sealed class DoubleTipDisplayer : Component, IPointerDown
{
    [Inject] private readonly GameLaunchSettings gameLaunchSettings = null!;
    [Inject] private readonly IDoublingDiceManager doublingDiceManager = null!;
    [Inject] private readonly TooltipManager tooltipManager = null!;

    public void OnPointerDown(PointerEvent e)
    {
        if (doublingDiceManager.Doubling >= doublingDiceManager.MaxDoubling) tooltipManager.DisplayTooltip(e.Position, LocText.DOUBLING_MAX_REACHED);
    }

    /// <summary>Who only watches has nothing to double.</summary>
    protected override void OnStarted() => GetComponent<SpaceBox>()!.TakesPointer = gameLaunchSettings.Player1.PlayerType == PlayerType.LOCAL;
}
