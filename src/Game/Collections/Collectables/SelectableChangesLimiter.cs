using Engine;

namespace Game;

/// <summary>At the table, some of the player's own turns must pass between two changes of an item.</summary>
public sealed class SelectableChangesLimiter : Component
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly GameController gameController = null!;
    private ISelectableManager selectableManager = null!;
    private ControllerUser? ownController;
    private int usedChanges;

    /// <summary>Sorted, and beginning with the first change; the last row holds for all later ones.</summary>
    public IReadOnlyList<ChangeNumberToCooldown> Cooldowns { get; init; } = [new(1, 1), new(2, 2), new(3, 3)];

    /// <summary>False where the server counts the turns.</summary>
    public bool AutomaticDecrement { get; init; } = true;

    /// <summary>Own turns left before the next change.</summary>
    public int Cooldown { get; private set; }

    public void Set(string collectionId) => selectableManager = container.Resolve<ISelectableManager>(collectionId);

    public void SetCooldown(int requiredCooldown) => Cooldown = Math.Max(0, requiredCooldown);

    /// <summary>The cooldown begins with the request, whatever the server answers.</summary>
    public bool TryRequestChange(int newItemId, Action? onComplete, Action? onFail, EngineObject? target)
    {
        if (Cooldown != 0) return false;
        usedChanges++;
        selectableManager.ChangeActiveSelectable(newItemId, onComplete, onFail, target);
        Cooldown = GetNextCooldownForUsedChangesCount(usedChanges);
        return true;
    }

    public int GetNextCooldownForUsedChangesCount(int changeNumber) =>
        (Cooldowns.LastOrDefault(row => row.ChangeNumber <= changeNumber) ?? Cooldowns[0]).Cooldown;

    protected override void OnStarted()
    {
        ownController = gameController.Controllers.OfType<ControllerUser>().FirstOrDefault();
        ownController?.OnTurnDone += CountTurn;
    }

    protected override void OnDestroyed() => ownController?.OnTurnDone -= CountTurn;

    private void CountTurn(ControllerBase controller)
    {
        if (AutomaticDecrement) SetCooldown(Cooldown - 1);
    }

    public sealed record ChangeNumberToCooldown(int ChangeNumber, int Cooldown);
}
