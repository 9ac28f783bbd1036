/*
 * Queues the wheel dialog for spins left over from earlier, and builds the advert page of a spin
 * event. Each of the three steps checks its tickets and conditions, then gives Queue a callback
 * that tells the dialog which wheel to show; the steps themselves spend no ticket. Page takes
 * another way: its card carries OpenCurrentSpinTheWheelButton, which opens the wheel through the
 * DialogManager on a click.
 */
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Spins that wait when the menu opens.</summary>
public static class WheelSteps
{
    public static void SpinBoughtTicket(MenuEntry entry)
    {
        // One call queues at most one dialog, for the first tier that is found with a ticket, even
        // if other tiers have tickets too.
        if (entry.Get<ISpinTheWheelManager>().HasUnclaimedTicket(out int tier) && entry.Get<IAPStore>().IsSupported)
            Queue(entry, wheels => wheels.ShowPremiumWheel(tier, "StartSequence", WheelOrigin.START_SEQUENCE, autoStartOffer: false));
    }

    public static void SpinFreeTicket(MenuEntry entry)
    {
        int tickets = entry.Get<SpinTheWheelBasicNonHourlyClaim>().Tickets;
        if (tickets < 1 || entry.BattlePassRewardsCancelled) return;
        LogUtil.Log($"StartSequence handled basic non hourly spin. Tickets: {tickets}");
        Queue(entry, static wheels => wheels.ShowBasicNonHourlyWheel());
    }

    /// <summary>The advert was watched, and the game ended before the spin.</summary>
    public static void FinishDoubledHourlySpin(MenuEntry entry)
    {
        int tickets = entry.Get<SpinTheWheelClaim>().DoubleRewardTickets;
        // The pattern turns away a missing bonus as well as one that can't be claimed yet. The
        // stage check follows because the doubled spin belongs to the last stage: at stage 3 of 5
        // nothing is queued, and the ticket stays stored for a later menu entry.
        if (tickets < 1 || entry.Get<BonusInfoRepresentation>().HourlyBonusInfo is not { CanClaimNow: true } bonus) return;
        if (bonus.CurrentStage != bonus.FinalStageId) return;
        LogUtil.Log($"StartSequence handled double reward spin ticket. Tickets: {tickets}");
        Queue(entry, static wheels => wheels.ShowBasicWheel());
    }

    /// <summary>The advert panel's page for a spin event.</summary>
    public static AdvertPanel.PriorityPage Page(GameEventId id) => new(
        AdvertPanel.Prioryty.VERY_HIGH,
        menu => menu.Resolve<GameEventsManager>().IsEventActive(id),
        () =>
        {
            // The look is made when the page is built. The badge is that of tier 0, whatever tier
            // the player has reached.
            var look = SpinEventLook.Of(id);
            return AdvertCard.Page(
                "SpinEventPage", look.Badge(tier: 0), look.Tone, look.Title(), LocText.SPIN_BUTTON,
                static card => new OpenCurrentSpinTheWheelButton(card));
        });

    private static void Queue(MenuEntry entry, Action<SpinTheWheelContainerDialog> show) =>
        entry.Queue.AddDialog(entry.Dialog(SpinTheWheelContainerDialog.Path, show));
}

/// <summary>It does nothing once the event has ended.</summary>
public sealed class OpenCurrentSpinTheWheelButton(Button button) : ZuvoBehaviour
{
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly SpinTheWheelDeluxeManager deluxe = null!;

    protected override void OnStarted() => button.Clicked += () =>
    {
        // Checked at the click, since the page can outlast its event. Any running spin event will
        // do, not just the one the page was built for.
        if (!deluxe.IsSpinomania) return;
        SpinTheWheelContainerDialog.Open(
            dialogs, static wheels => wheels.ShowOfferedWheel("AdvertPage", WheelOrigin.SPINOMANIA, autoStartOffer: false));
    };
}
