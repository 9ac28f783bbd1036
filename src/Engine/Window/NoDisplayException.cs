namespace Engine;

/// <summary>There is no screen on which a window could open.</summary>
public sealed class NoDisplayException(string reason)
    : Exception($"The game needs a display, and there is none it could open a window on ({reason}).");
