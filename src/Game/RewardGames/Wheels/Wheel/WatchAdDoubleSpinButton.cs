/*
 * Trades one watched advert for one double-reward ticket on a free-spin claim; its button starts
 * out unclickable where adverts are unsupported or such a ticket is already held, and the two
 * sealed classes differ in the claim they feed.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Earns a ticket for a doubled spin by an advert. The open wheel takes it at once.</summary>
public abstract class WatchAdDoubleSpinButton<TClaim>(Button button) : ZuvoBehaviour where TClaim : FreeSpinClaim
{
    [Inject] private readonly WaitForAdManager adverts = null!;
    [Inject] private readonly TClaim claim = null!;

    public bool CanShow => adverts.IsSupported && claim.DoubleRewardTickets == 0;

    protected override void OnCreated()
    {
        button.Clicked += ButtonOnClick;
        button.Interactable = CanShow;
        if (!adverts.IsSupported) SceneObject.Active = false;
    }

    private void ButtonOnClick()
    {
        button.Interactable = false;
        // The type's name tells the two buttons apart here, while the analytics event below is the
        // same for both.
        adverts.Show(GetType().Name, claim.IncrementDoubleRewardTickets, () => button.Interactable = true, SceneObject);
        Analytics.Event(nameof(WatchAdDoubleSpinButton));
    }
}

public sealed class WatchAdDoubleSpinButton(Button button) : WatchAdDoubleSpinButton<SpinTheWheelClaim>(button);

public sealed class WatchAdDoubleSpinNonHourlyButton(Button button) : WatchAdDoubleSpinButton<SpinTheWheelBasicNonHourlyClaim>(button);
