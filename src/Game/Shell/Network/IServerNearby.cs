namespace Game;

/// <summary>What the game asks the server in its own process directly, and not through a socket.</summary>
public interface IServerNearby
{
    /// <summary>Why there is no server yet, in words for the player. It is tried again by itself.</summary>
    string? Trouble { get; }

    /// <summary>A new token of whoever played here last; null when there was nobody.</summary>
    Task<string?> FindPlayer();

    /// <param name="token">Of whoever plays now; null when this game shall find nobody again.</param>
    void NotePlayer(string? token);
}
