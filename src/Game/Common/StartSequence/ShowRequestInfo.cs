namespace Game;

public enum WhenToShow
{
    /// <summary>Until it has been shown once on this device.</summary>
    OncePerPhone,

    /// <summary>In the first menu after the program's start.</summary>
    OnFreshLaunch,

    /// <summary>Until it has been shown once since the program's start.</summary>
    OnFreshLaunch_OrUntilFirstShowInAppSession,
    OnEveryMenuEntry,
    EveryXTimePassed,
    Never,
}

public enum FailReason { PreconditionFailed, WrongMoment, RateLimited }

/// <summary>The terms on which a popup asks for the player's attention.</summary>
/// <param name="WhenToShow">How often it may come.</param>
/// <param name="Key">Names its history on the device, and so never changes.</param>
/// <param name="Precondition">Asked once at most, and not at all when the cap is reached: some of them count down.</param>
/// <param name="RateLimit">It is one of the few that one entry into the menu may show.</param>
/// <param name="EveryXTimePassed">For the rule of that name.</param>
public sealed record ShowRequestInfo(
    WhenToShow WhenToShow, string Key, Func<bool>? Precondition = null, bool RateLimit = true, TimeSpan? EveryXTimePassed = null)
{
    public static ShowRequestInfo OncePerLaunch(string key, Func<bool>? precondition = null, bool capped = true) =>
        new(WhenToShow.OnFreshLaunch_OrUntilFirstShowInAppSession, key, precondition, capped);

    public static ShowRequestInfo EveryEntry(string key, Func<bool>? precondition = null, bool capped = true) =>
        new(WhenToShow.OnEveryMenuEntry, key, precondition, capped);
}

/// <summary>What the device remembers of a popup.</summary>
[StoredAs("PopupHistory")]
public sealed record BehaviourInfo(long LastShowTimeTicks, int SuccessfulShows)
{
    public static readonly BehaviourInfo NeverShown = new(long.MinValue, 0);
}
