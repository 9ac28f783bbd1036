namespace Game;

/// <summary>The doubling cube and what is at stake.</summary>
public interface IDoublingDiceManager
{
    event Action<long>? OnBetAmountChanged;

    /// <summary>The doubling that was asked for, and whether it was accepted.</summary>
    event Action<int, bool>? OnDoublingResponse;

    event Action<int>? OnDoublingChanged;

    bool CanDouble { get; }
    int Doubling { get; }
    int LastDoublingSeatId { get; }
    int MaxDoubling { get; }
    int NextDoubling { get; }
    long InitialBet { get; }
    long CurrentBet { get; }
    bool RequestedDoubling { get; }
}
