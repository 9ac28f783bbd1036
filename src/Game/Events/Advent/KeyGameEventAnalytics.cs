/*
 * Sends an analytics event for what happens in the calendar. Initialize hangs the handlers on the
 * KeyGameEvent; a collected reward is reported as two events, first the keys left and then the
 * door, while a giftbox is reported from the change between two states.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Reports what the player does with the advent calendar.</summary>
public sealed class KeyGameEventAnalytics(KeyGameEvent keyGameEvent) : IInitializable
{
    private bool? oldHasScheduledGiftbox;

    /// <summary>Both last as long as the program.</summary>
    public void Initialize()
    {
        keyGameEvent.OnInfoChanged += NoteDelivery;
        keyGameEvent.OnKeysAdded += static (before, earned) => ReportKeys("KeyGameEvent_KeysReceived", before + earned);
        keyGameEvent.OnRewardsCollectedNormal += () => ReportDoor("KeyGameEvent_CollectedRewardNormal");
        keyGameEvent.OnRewardsCollectedDouble += () => ReportDoor("KeyGameEvent_CollectedRewardDouble");
        keyGameEvent.OnDiceForChargesPurchase += static () => Analytics.Event("KeyGameEvent_DiceForChargesOfferPurchased");
    }

    private static void ReportKeys(string name, int keysAfter) => Analytics.Event(name, new() { ["KeysAfter"] = keysAfter });

    private void NoteDelivery()
    {
        if (keyGameEvent.State is not { HasIncomingGiftboxDelivery: var isScheduled }) return;
        // The first state only sets the baseline, since null is not false: null to true sends
        // nothing, false to true sends once, true to true nothing.
        if (isScheduled && oldHasScheduledGiftbox == false) Analytics.Event("KeyGameEvent_GiftboxScheduled");
        oldHasScheduledGiftbox = isScheduled;
    }

    private void ReportDoor(string name)
    {
        ReportKeys("KeyGameEvent_KeysUsed", keyGameEvent.State?.KeysCount ?? 0);
        Analytics.Event(name);
    }
}
