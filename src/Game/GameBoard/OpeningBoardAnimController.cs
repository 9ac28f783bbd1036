namespace Game;

/// <summary>Sets the checkers on the table when a game opens.</summary>
public sealed class OpeningBoardAnimController
{
    /// <summary>They must stand on their points already: each flies to where it stands.</summary>
    public void Play(Action onDone) => throw new NotImplementedException();
}
