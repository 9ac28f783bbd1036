namespace Game;

/// <summary>Games on the device are played for honour: the cube never moves.</summary>
public sealed class SingleplayerDoublingDiceManager : IDoublingDiceManager
{
    public event Action<long>? OnBetAmountChanged { add { } remove { } }
    public event Action<int, bool>? OnDoublingResponse { add { } remove { } }
    public event Action<int>? OnDoublingChanged { add { } remove { } }

    public bool CanDouble => false;
    public int Doubling => 1;
    public int LastDoublingSeatId => 0;
    public int MaxDoubling => 1;
    public int NextDoubling => 1;
    public long InitialBet => 0;
    public long CurrentBet => 0;
    public bool RequestedDoubling => false;
}
