using Engine;

namespace Game;

/// <summary>At the table: the key that a win has just brought.</summary>
public sealed class KeyGameEvent_GamePointsDisplay : GamePointsDisplay
{
    [Inject] private readonly KeyGameEvent keyGameEvent = null!;

    public void Display(int oldKeysCount, int keysEarned) => ScheduleDisplay(new(oldKeysCount, keysEarned));

    protected override void PostStart() => keyGameEvent.OnKeysAdded += Display;

    protected override void PostDestroy() => keyGameEvent.OnKeysAdded -= Display;
}
