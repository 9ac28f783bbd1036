using Externals;

namespace Game;

/// <summary>The clock of an event whose end comes in stages: whenever one has passed, it asks for the next.</summary>
public abstract class StagedCountdown : Countdown
{
    /// <summary>Of the present stage; zero after the last.</summary>
    protected abstract TimeSpan Left { get; }

    protected override void OnStarted() => OnOver();

    protected override void OnOver() => SetDateTime(TimeGetter.UtcNow + Left);

    protected override string Format(TimeSpan left) => GameEventTimer.DaysOrClock(left);
}
