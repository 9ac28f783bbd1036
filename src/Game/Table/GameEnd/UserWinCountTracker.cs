namespace Game;

/// <summary>How many online games each of two players has won against the other: the score of a series. Another opponent begins a new one.</summary>
public sealed class UserWinCountTracker(NetworkGameDataProvider gameDataProvider)
{
    private readonly Dictionary<string, int> winCountPerUser = [];
    private HashSet<string> players = [];

    public delegate void OnGameWonDelegate(string winnerUserId, NetworkGameData gameData);

    /// <summary>Told before the win is counted.</summary>
    public event OnGameWonDelegate? OnGameWonByPlayer;

    /// <summary>A seat on which nobody is known counts for nobody.</summary>
    public void OnGameWon(int winnerSeat)
    {
        var game = gameDataProvider.Data;
        if (game.SeatUserReps.GetValueOrDefault(winnerSeat)?.UserId is not { } winner) return;
        OnGameWonByPlayer?.Invoke(winner, game);
        HashSet<string> pair = [.. game.SeatUserReps.Values.Select(static user => user?.UserId).OfType<string>()];
        if (!pair.IsSubsetOf(players))
        {
            winCountPerUser.Clear();
            players = pair;
        }
        winCountPerUser[winner] = GetWinCount(winner) + 1;
    }

    public int GetWinCount(string userId) => winCountPerUser.GetValueOrDefault(userId);

    public void Reset() => winCountPerUser.Clear();
}
