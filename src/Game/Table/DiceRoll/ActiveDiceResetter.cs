/*
 * From Initialize until Dispose, listens for changes of the charges and makes the default dice the
 * active ones when the total is exactly zero.
 */
using DataMainServer.CollectablesService;
using Engine;

namespace Game;

/// <summary>Special dice cost charges with every throw: who has none left gets the usual dice back.</summary>
public sealed class ActiveDiceResetter : IInitializable, IDisposable
{
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ISelectableManager diceManagerSelectable = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ICollectableManager diceManager = null!;

    public void Initialize() => chargesManager.OnChargesChange += TryGoToDefaultDice;

    public void Dispose() => chargesManager.OnChargesChange -= TryGoToDefaultDice;

    private void TryGoToDefaultDice()
    {
        int usual = diceManager.DefaultCollectableId;
        // The second test leaves the selection alone when the default dice are already active, so
        // further changes at zero charges select nothing again.
        if (chargesManager.TotalCharges == 0 && diceManagerSelectable.ActiveSelectableId != usual) diceManagerSelectable.ChangeActiveSelectable(usual);
    }
}
