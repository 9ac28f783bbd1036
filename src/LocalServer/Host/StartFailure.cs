namespace LocalServer;

/// <summary>The server can't start. The message is one sentence for whoever tried.</summary>
public sealed class StartFailure(string why, Exception? cause = null) : Exception(why, cause);
