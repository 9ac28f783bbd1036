using DataMainServer;
using Externals;

namespace Game;

/// <summary>The player at this device, as everybody sees him. There is none before the first sign-in.</summary>
public sealed class UserRepStorage
{
    /// <summary>Another record took the place of the old one.</summary>
    public event Action? OnUserRepChanged;

    /// <summary>Coins or level changed.</summary>
    public event Action? OnUserStatsChanged;

    /// <summary>Avatar, picture, frame, flag or name changed.</summary>
    public event Action? OnUserDataChanged;

    public UserRep? UserRepData { get; private set; }

    public void SetUserRepData(UserRep userRep)
    {
        UserRepData = userRep;
        OnUserRepChanged?.Invoke();
        if (userRep.UserId is { } id) Analytics.SetUserId(id);
    }

    public void TriggerUserChanged() => OnUserRepChanged?.Invoke();

    public void TriggerStatsChanged() => OnUserStatsChanged?.Invoke();

    public void TriggerUserDataChanged() => OnUserDataChanged?.Invoke();
}
