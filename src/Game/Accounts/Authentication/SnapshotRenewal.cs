using Engine;
using Externals;

namespace Game;

/// <summary>What an event needs to be played comes only with the snapshot, so one that begins while the game is open brings a new one.</summary>
public sealed class SnapshotRenewal(GameEventsManager events, AuthenticationManager authentication) : IInitializable, IDisposable
{
    private const float SecondsBetweenRenewals = 10;

    /// <summary>It may bring megabytes, and some server lets events begin all the time.</summary>
    private readonly Spaced renewing = new(SecondsBetweenRenewals, authentication.RenewSnapshot);

    public void Initialize() => events.OnGameEventBegan += renewing.Ask;

    public void Dispose() => events.OnGameEventBegan -= renewing.Ask;
}
