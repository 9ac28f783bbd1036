using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>The emotes that a player may send, and what the moving ones cost. Sending and paying is for whoever shows it.</summary>
public sealed partial class EmotePicker : Component
{
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject(CollectablesServiceConstants.EmotesCollectablesId)] private readonly ICollectableList emotes = null!;
    private int cost;

    /// <summary>Always one that the player owns.</summary>
    public event Action<CollectableEmote>? OnEmoteClicked;

    public required CollectionView Sets { get; init; }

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

    protected override void OnStarted()
    {
        Sets.Set(CollectablesServiceConstants.EmotesCollectablesId, sidePanel: null);
        Sets.OnItemClicked += emoteId => OnEmoteClicked?.Invoke((CollectableEmote)emotes.GetItemById(emoteId));
        Sets.Show(ICollectionView.Direction.None, 0);
    }

    protected override void OnEnabled()
    {
        chargesManager.OnChargesChange += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => chargesManager.OnChargesChange -= Refresh;

    private void Refresh() => NotEnoughCharges.Active = chargesManager.TotalCharges < cost;
}
