using Engine;

namespace Game;

/// <summary>
/// When an advert that was begun in the store costs the sign-in, the player comes back through the login screen. This remembers to
/// put him back where he was.
/// </summary>
public sealed class PostAdStoreOpen(AuthenticationManager authenticationManager, World world) : IInitializable, IDisposable
{
    private const double Together = 1;

    private double? requestTime, notAuthenticatedTime;

    public bool ShouldOpenStore { get; private set; }

    public StoreSegment Segment { get; private set; }

    public void Initialize() => authenticationManager.OnAuthenticationStateChanged += Follow;

    public void Dispose() => authenticationManager.OnAuthenticationStateChanged -= Follow;

    /// <summary>Also if the sign-in was lost in the second before.</summary>
    public void RequestStoreOpenIfDisconnectsInNextSec(StoreSegment segment)
    {
        (requestTime, Segment) = (world.Time.Realtime, segment);
        SetShouldOpenStore();
    }

    public void SetShouldOpenStore() => ShouldOpenStore |= requestTime - notAuthenticatedTime is > -Together and < Together;

    public void Reset() => ShouldOpenStore = false;

    private void Follow(AuthenticationState state, AuthenticationState before)
    {
        if (before != AuthenticationState.AUTHENTICATED || state == before) return;
        notAuthenticatedTime = world.Time.Realtime;
        SetShouldOpenStore();
    }
}
