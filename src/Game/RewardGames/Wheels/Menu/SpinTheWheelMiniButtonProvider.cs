using Engine;

namespace Game;

/// <summary>Knows which button stands for the paid wheel: the plain one, or that of a running event.</summary>
public sealed class SpinTheWheelMiniButtonProvider(
    SpinTheWheelDeluxeButton normalButton, SpinTheWheelDeluxeManager deluxe, MenuOfferCoordinator offers) : IInitializable
{
    public SpinTheWheelDeluxeButton Button =>
        (deluxe.TryGetSpinomania(out var running) ? offers.GetMiniOfferButton(running.Guid) : null)
            ?.GetComponent<SpinTheWheelDeluxeButton>() ?? normalButton;

    public void Initialize() => normalButton.SceneObject.Active = Button == normalButton;

    /// <summary>The offer has begun anew, or has climbed a tier.</summary>
    public void ShowOffer()
    {
        var button = Button;
        button.SceneObject.Active = true;
        button.RefreshButtonVersion();
        button.GetComponent<SpinTheWheelDeluxeButtonVersion>()?.AssignTimeToTimer();
    }
}
