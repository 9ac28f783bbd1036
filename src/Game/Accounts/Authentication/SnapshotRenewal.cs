using Engine;

namespace Game;

/// <summary>What an event needs to be played comes only with the snapshot, so one that begins while the game is open brings a new one.</summary>
public sealed class SnapshotRenewal(GameEventsManager events, AuthenticationManager authentication) : IInitializable, IDisposable
{
    public void Initialize() => events.OnGameEventBegan += authentication.RenewSnapshot;

    public void Dispose() => events.OnGameEventBegan -= authentication.RenewSnapshot;
}
