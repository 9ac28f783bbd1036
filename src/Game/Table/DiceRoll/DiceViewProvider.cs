using DataMainServer.CollectablesService;
using Engine;

namespace Game;

/// <summary>Finds the model of a dice look; what is missing or unknown looks like the usual dice.</summary>
public sealed class DiceViewProvider
{
    private const string DICE_PATH = "Views/Dice/dice_{0}";

    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ICollectableManager diceManager = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ICollectableList diceList = null!;

    public Template? GetTemplate(int diceId)
    {
        if (diceList.GetItemById(diceId).IsKnownToClient && Resources.TryLoad<Template>(PathOf(diceId), out var template)) return template;
        return Resources.Load<Template>(PathOf(diceManager.DefaultCollectableId));
    }

    private static string PathOf(int diceId) => string.Format(DICE_PATH, diceId);
}
