namespace Game;

/// <summary>What the server in the game's own process does for it beside the sockets, which others can reach as well.</summary>
public interface IServerNearby
{
    /// <summary>Why there is no server yet, in words for the player. It is tried again by itself.</summary>
    string? Trouble { get; }

    /// <summary>A new token of whoever played here last; null when there was nobody.</summary>
    Task<string?> FindPlayer();

    /// <param name="token">Of whoever plays now; null when this game shall find nobody again.</param>
    void NotePlayer(string? token);
}
