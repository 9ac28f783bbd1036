using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>In two of the events the player chooses the paid wheel: any, or those up to one above the highest that was spun.</summary>
public sealed class SpinDialogTierSwitcher(SpinTheWheelContainerDialog wheels) : Component
{
    [Inject] private readonly GameEventsManager events = null!;
    [Inject] private readonly SpinTheWheelRepresentation state = null!;
    [Inject] private readonly SpinTheWheelDeluxeManager deluxe = null!;

    public static bool IsSpinsanity(GameEventsManager events) =>
        events.IsEventActive(GameEventId.SPINSANITY) || events.IsEventActive(GameEventId.SPINSANITY_CAPPED);

    public bool IsCurrentlyOpen(int tier) => wheels.TryGetCurrentPremiumWheelTier(out int open) && open == tier;

    public bool IsTierOpenable(int tier) => deluxe.ClampWheelTier(tier) == tier;

    public bool CanSwitchTo(int tier)
    {
        if (!IsSpinsanity(events) || !wheels.IsCurrentWheelPremium || IsCurrentlyOpen(tier) || !IsTierOpenable(tier)) return false;
        return state.UserInfo?.SpinsanityState is { } known && events.GetActiveEvent(known.LastKnownSpinsanityEventId) is not null
            ? known.HighestClaimedPaidTier + 1 >= tier
            : !events.IsEventActive(GameEventId.SPINSANITY_CAPPED);
    }

    /// <summary>Not while a wheel is on its way in or has a spin to show.</summary>
    public void Switch(int tier)
    {
        if (wheels.CurrentWheel is not { IsIdle: true, AllowClosing: true }) return;
        wheels.HideCurrentWheel();
        wheels.ShowPremiumWheel(tier, nameof(SpinDialogTierSwitcher), WheelOrigin.SPINSANITY, autoStartOffer: false);
    }
}

/// <summary>A shelf with the plates that can be chosen.</summary>
public sealed class SpinDialogTierSwitcherUI(
    SpinTheWheelContainerDialog wheels, SpinDialogTierSwitcher switcher, OfferButton[] buttons, SceneObject shelf) : ZuvoBehaviour
{
    [Inject] private readonly ISpinTheWheelManager manager = null!;

    public static ScreenObject Build(SpinTheWheelContainerDialog wheels)
    {
        var switcher = new SpinDialogTierSwitcher(wheels);
        var buttons = Enumerable.Range(0, Plates.PaidCount).Select(static tier => new OfferButton
        {
            Picture = new ThingGraphic { Thing = Plates.Paid(tier).Icon, HasShadow = false }, Tone = Theme.Lemon,
        }).ToArray();
        var shelf = new ScreenObject("Shelf")
        {
            Active = false,
            Fill = new(0),
            Components = [new Panel()],
            Children =
            [
                new ScreenObject("Title")
                {
                    Place = (At.Top, 0, -6, 380, 26), Components = [Writing.Line(LocText.CHOOSE_UR_WHEEL, Theme.Caption, At.Center)],
                }.InTallDialog(static place => place.Place(At.Left, 18, 0, 152, 40)),
                new ScreenObject("Tiers")
                {
                    Place = (At.Top, 0, -31, 410, 70),
                    Components = [new RowLayout { Spacing = 8, Alignment = At.Center }, new ReadingOrder()],
                    Children = [.. buttons.Select(static (button, tier) => new ScreenObject($"Tier{tier}") { Components = [button] })],
                }.InTallDialog(static place => place.Place(At.Right, -12, 0, 410, 70)),
            ],
        };
        return new ScreenObject("TierSwitcher")
        {
            Components = [switcher, new SpinDialogTierSwitcherUI(wheels, switcher, buttons, shelf)], Children = [shelf],
        };
    }

    public void RefreshButtonEnabled()
    {
        foreach (var (tier, button) in buttons.Index()) button.SceneObject.Active = switcher.CanSwitchTo(tier);
        shelf.Active = buttons.Any(static button => button.SceneObject.Active);
    }

    protected override void OnStarted()
    {
        wheels.OnWheelShown += RefreshButtonEnabled;
        foreach (var (tier, button) in buttons.Index())
        {
            button.Clicked += () => switcher.Switch(tier);
            button.Caption.Text = manager.GetLocalizedPriceOfPaidTier(tier);
        }
        RefreshButtonEnabled();
    }
}
