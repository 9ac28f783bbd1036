namespace Game;

/// <summary>When the player was last shown what he has unlocked in a collection.</summary>
public sealed class LastSeenUnlockedDialogTimeProvider
{
    public DateTime LastSummaryScreenDisplayTimeUtc { get; set; } = DateTime.MinValue;
}
