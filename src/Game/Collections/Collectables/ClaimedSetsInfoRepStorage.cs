using DataMainServer.Sets;

namespace Game;

/// <summary>The sets whose reward the player has had.</summary>
public sealed class ClaimedSetsInfoRepStorage
{
    public event Action? OnModified;

    public ClaimedSetsInfo? ClaimedSetsInfo { get; private set; }

    public void Set(ClaimedSetsInfo? info)
    {
        ClaimedSetsInfo = info;
        OnModified?.Invoke();
    }
}
