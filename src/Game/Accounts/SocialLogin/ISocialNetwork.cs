namespace Game;

/// <summary>What the game needs of a social network.</summary>
public interface ISocialNetwork
{
    /// <summary>Null while nobody is logged in. Never to be logged or shown.</summary>
    string? AccessToken { get; }

    /// <param name="onCancelled">The player has left the network's window without logging in.</param>
    void LogIn(Action? onCancelled);

    void LogOut();

    /// <summary>Asks for "me" or "me/picture"; the answer is null when there is none.</summary>
    void Get(string path, Action<byte[]?> onAnswer);
}
