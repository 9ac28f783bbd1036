using Engine;
using Externals;

namespace Game;

/// <summary>What the player has on the table. A new stake is shown when the cube has turned.</summary>
public sealed class StakeDisplay : ZuvoBehaviour
{
    [Inject] private readonly IDoublingDiceManager doublingManager = null!;

    public required Label BetAmountText { get; init; }

    /// <summary>Switched off at first.</summary>
    public required SceneObject BetDoublingParticles { get; init; }

    protected override void OnStarted()
    {
        doublingManager.OnBetAmountChanged += _ => StartRoutine(AnimateStake());
        ShowStake();
    }

    private void ShowStake() => BetAmountText.Text = CoinFormats.ComaSeparated(doublingManager.CurrentBet);

    private IEnumerator<Wait> AnimateStake()
    {
        yield return Wait.Seconds(1.1f);
        BetDoublingParticles.Active = true;
        yield return Wait.Seconds(0.4f);
        ShowStake();
        GameSounds.Named("Coins").Play();
        yield return Wait.Seconds(2);
        BetDoublingParticles.Active = false;
    }
}
