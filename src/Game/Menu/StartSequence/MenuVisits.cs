using Externals;

namespace Game;

/// <summary>How often the player has been in the menu since the program started.</summary>
public sealed class MenuVisits
{
    private DateTime? firstMenuEntryTime;

    /// <summary>Not counting the entry whose sequence is being built.</summary>
    public int MenuLaunchTimes { get; private set; }

    public DateTime FirstMenuEntryTime => firstMenuEntryTime ??= TimeGetter.UtcNow;

    public void Count() => MenuLaunchTimes++;
}
