using Externals;

namespace Game;

/// <summary>The player's login at the social network.</summary>
public interface IFacebookManager
{
    event Action? OnLoginStateChanged;

    /// <summary>Without it, screens hide all that offers the login.</summary>
    bool IsSupported { get; }

    bool IsLoggedIn { get; }

    /// <param name="onCancelled">The player has turned back; no change of state will follow.</param>
    void LogIn(Action? onCancelled = null);

    void LogOut();
}

/// <summary>For a device that has no such network.</summary>
public sealed class FacebookManagerDummy : IFacebookManager
{
    public event Action? OnLoginStateChanged;

    public bool IsSupported { get; set; }

    public bool IsLoggedIn { get; set; }

    public void LogIn(Action? onCancelled = null) => Become(true, "Tried to login to Facebook.");

    public void LogOut() => Become(false, "Tried to logout of Facebook.");

    private void Become(bool isLoggedIn, string note)
    {
        LogUtil.Log(note);
        IsLoggedIn = isLoggedIn;
        OnLoginStateChanged?.Invoke();
    }
}
