namespace LocalServer;

/// <summary>How well the server knows who speaks on a connection. Whoever stands higher isn't held up by those below.</summary>
internal enum Standing
{
    Stranger,

    /// <summary>Has signed in, or watches a game.</summary>
    Known,

    /// <summary>Has really played.</summary>
    Regular,

    /// <summary>Holds a seat, whose clock may run.</summary>
    Playing,

    /// <summary>The same of one who has really played: hundreds of new accounts at his address may hold seats, too.</summary>
    RegularPlaying,
}
