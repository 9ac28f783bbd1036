using DataMainServer.Rematch;
using Engine;

namespace Game;

/// <summary>Whether the opponent wants another game. He may say so before the player's own end dialog has opened.</summary>
public sealed class OpponentRematchTracker : IInitializable, IDisposable
{
    [Inject] private readonly MainServerConnection mainServer = null!;

    public event Action<bool>? OnOpponentIntentChanged;

    public bool DidDeclared { get; private set; }

    public bool WantRematch { get; private set; }

    /// <summary>The opponent didn't answer in time, and the server has declined for him.</summary>
    public bool IsSilent { get; private set; }

    public void Initialize() => mainServer.RematchService.OnOpponentIntentChanged += Follow;

    public void Dispose() => mainServer.RematchService.OnOpponentIntentChanged -= Follow;

    private void Follow(OpponentIntentChangedEvt intent)
    {
        (DidDeclared, WantRematch, IsSilent) = (true, intent.WantRematch, !intent.WantRematch && intent.OpponentUserRep is null);
        OnOpponentIntentChanged?.Invoke(WantRematch);
    }
}
