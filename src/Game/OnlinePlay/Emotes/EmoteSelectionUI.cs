using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>Beside an <see cref="EmotePicker"/> in a conversation. The conversation checks the charges, sends and pays.</summary>
public sealed class EmoteSelectionUI : Component
{
    [Inject] private readonly ChargesCostProvider chargesCostProvider = null!;
    [Inject(CollectablesServiceConstants.EmotesCollectablesId)] private readonly ICollectableUsageTracker usageTracker = null!;

    /// <summary>Always one that the player owns.</summary>
    public event Action<CollectableEmote>? OnEmoteSelected;

    protected override void OnStarted()
    {
        var picker = GetComponent<EmotePicker>()!;
        picker.ShowCost(chargesCostProvider.MediaChargesCost);
        picker.OnEmoteClicked += EmoteItemSelected;
    }

    private void EmoteItemSelected(CollectableEmote emote)
    {
        LogUtil.Log($"Clicked emote: {emote.Id} (tier: {emote.Tier}), trying to send it.");
        OnEmoteSelected?.Invoke(emote);
        usageTracker.AddActivationFor(emote.Id);
        usageTracker.AddUseFor(emote.Id);
    }
}
