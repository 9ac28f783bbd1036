namespace LocalServer;

/// <summary>
/// Thrown at a request that is not allowed: all that the handler did is taken back, and the client gets an error answer. Where the
/// answer has a status of its own, refuse by that instead: the client repeats some calls for ever after an error.
/// </summary>
/// <param name="why">For the log: nothing secret, and none of the client's own texts.</param>
public sealed class Refusal(string why) : Exception(why);
