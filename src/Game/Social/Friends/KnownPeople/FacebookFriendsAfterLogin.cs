/*
 * Remembers in the player prefs that a social login has happened, and raises ShouldCheckForFriends
 * at the first one.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Notices the first social login on this device.</summary>
public sealed class FacebookFriendsAfterLogin(IFacebookManager facebook) : IInitializable, IDisposable
{
    private const string WAS_LOGGED_IN_WITH_FB_KEY = "WAS_LOGGED_IN_WITH_FB_KEY";

    public bool ShouldCheckForFriends { get; private set; }

    public void Initialize() => facebook.OnLoginStateChanged += Follow;

    public void Dispose() => facebook.OnLoginStateChanged -= Follow;

    private void Follow()
    {
        if (!facebook.IsLoggedIn) return;
        // Reads the mark before it is set below. With |= a second login event in the same run,
        // which finds the mark, doesn't turn the property back to false.
        ShouldCheckForFriends |= !ZuvoPlayerPrefs.GetBool(WAS_LOGGED_IN_WITH_FB_KEY);
        ZuvoPlayerPrefs.SetBool(WAS_LOGGED_IN_WITH_FB_KEY, true);
        ZuvoPlayerPrefs.Save();
    }
}
