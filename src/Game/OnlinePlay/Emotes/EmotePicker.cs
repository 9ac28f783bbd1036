using Engine;
using Externals;

namespace Game;

/// <summary>The emotes that a player may send, and what the moving ones cost. Sending and paying is for whoever shows it.</summary>
public sealed partial class EmotePicker : Component
{
    [Inject] private readonly ChargesManager chargesManager = null!;
    private int cost;

    public event Action<CollectableEmote>? OnEmoteClicked
    {
        add => Page.OnUnlockedItemClicked += value;
        remove => Page.OnUnlockedItemClicked -= value;
    }

    public required SetViewEmoteInGame Page { get; init; }

    public required SceneObject CostPanel { get; init; }

    public required Price CostText { get; init; }

    /// <summary>Shown while the player has too few charges for a moving emote.</summary>
    public required SceneObject NotEnoughCharges { get; init; }

    public void ShowCost(int charges)
    {
        cost = charges;
        (CostPanel.Active, CostText.Amount) = (cost > 0, cost.ToString());
        if (IsActive) Refresh();
    }

    protected override void OnEnabled()
    {
        chargesManager.OnChargesChange += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => chargesManager.OnChargesChange -= Refresh;

    private void Refresh() => NotEnoughCharges.Active = chargesManager.TotalCharges < cost;
}
