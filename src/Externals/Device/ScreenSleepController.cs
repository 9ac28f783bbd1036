using Engine;

namespace Externals;

/// <summary>Holds the screen saver off for as long as anybody asks it to.</summary>
public sealed class ScreenSleepController(World world)
{
    private int currentWakeCount;

    public void IncreaseWakeCount() => UpdateSleepMode(+1);

    public void DecreaseWakeCount() => UpdateSleepMode(-1);

    private void UpdateSleepMode(int change)
    {
        currentWakeCount = Math.Max(0, currentWakeCount + change);
        world.Display.HoldsOffScreenSaver = currentWakeCount > 0;
    }
}

/// <summary>Stands in scenes where the player waits or thinks without touching anything.</summary>
public sealed class ScreenSleepKeepAwakeBehavior : Component
{
    [Inject] private readonly ScreenSleepController controller = null!;

    protected override void OnEnabled() => controller.IncreaseWakeCount();

    protected override void OnDisabled() => controller.DecreaseWakeCount();
}
