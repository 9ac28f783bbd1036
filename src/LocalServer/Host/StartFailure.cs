namespace LocalServer;

/// <summary>What somebody can do something about.</summary>
public enum Obstacle { Other, FullDisk, ClosedFolder, FolderInUse }

/// <summary>The server can't start. The message is one sentence for whoever tried.</summary>
public sealed class StartFailure(string why, Exception? cause = null) : Exception(why, cause)
{
    public Obstacle Obstacle { get; init; }
}
