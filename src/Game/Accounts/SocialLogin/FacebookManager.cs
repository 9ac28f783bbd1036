using Engine;
using Externals;

namespace Game;

/// <summary>Watches the login at the network. One that has lasted from an earlier run is told in the first frame.</summary>
public sealed class FacebookManager(ISocialNetwork network) : IFacebookManager, ITickable
{
    private bool wasLoggedIn;

    public event Action? OnLoginStateChanged;

    /// <summary>What was kept about the player who has logged out must go.</summary>
    public event Action? OnClearCaches;

    public static bool TEST_DisableFacebookLogin { get; set; }

    public bool IsSupported => true;

    public bool IsLoggedIn => network.AccessToken is not null;

    public void LogIn(Action? onCancelled = null)
    {
        if (TEST_DisableFacebookLogin) onCancelled?.Invoke();
        else if (!IsLoggedIn) network.LogIn(onCancelled);
    }

    public void LogOut()
    {
        if (!TEST_DisableFacebookLogin) network.LogOut();
    }

    public void Tick()
    {
        if (IsLoggedIn == wasLoggedIn) return;
        wasLoggedIn = IsLoggedIn;
        OnLoginStateChanged?.Invoke();
        if (!wasLoggedIn) OnClearCaches?.Invoke();
        LogUtil.Log($"Facebook login status changed: {wasLoggedIn}");
    }
}
