namespace LocalServer;

/// <summary>Why a server can't start, as far as its owner can do something about it.</summary>
public enum Obstacle { Other, FullDisk, ClosedFolder, FolderInUse }

/// <summary>The server can't start. The message is one sentence for whoever tried.</summary>
public sealed class StartFailure(string why, Exception? cause = null) : Exception(why, cause)
{
    public Obstacle Obstacle { get; init; }
}
