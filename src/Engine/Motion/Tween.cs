namespace Engine;

/// <summary>
/// A motion that runs by itself: created, it starts within the same frame and ends with the object it moves. The choices
/// (<see cref="TweenChoices"/>) are written behind its creation:
/// <code>panel.MoveTo(place, 0.3f).Ease(Ease.OutBack).Delay(0.1f).OnComplete(Show);</code>
/// </summary>
public abstract class Tween
{
    /// <summary>Sums of frame times fall short of round numbers by less than this.</summary>
    private protected const double Tolerance = 1e-6;

    /// <summary>An endless tween that takes no time would never come to the end of a frame.</summary>
    private const double ShortestLap = 0.001;

    private double clock;
    private int lap;
    private bool isUnderWay;
    private Action? started, stepped, looped, completed, ended;

    /// <summary>What is moved. When it is an engine object, the tween dies with it.</summary>
    public object? Target { get; internal set; }

    /// <summary>A name under which the tween can be found, killed or completed.</summary>
    public object? Id { get; internal set; }

    public bool IsPaused { get; set; }

    /// <summary>Runs this many times as fast.</summary>
    public float Rate { get; set; } = 1;

    /// <summary>Completed or killed: it will never move again.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Ran to its end, by itself or because it was told to.</summary>
    public bool HasCompleted { get; private set; }

    /// <summary>Seconds from creation to the end, with delay and loops; endless ones have no end.</summary>
    public double TotalSeconds => Laps == Endless ? double.PositiveInfinity : DelaySeconds + (Seconds * Laps);

    /// <summary>For a routine that goes on when the tween has ended.</summary>
    public Wait Ended => Wait.Until(() => HasEnded);

    internal const int Endless = int.MaxValue;

    /// <summary>Of one lap.</summary>
    internal double Seconds { get; set; }
    internal double DelaySeconds { get; set; }
    internal int Laps { get; set; } = 1;
    internal bool GoesBack { get; set; }
    internal bool IsUnscaled { get; set; }
    internal bool HasBegun { get; private set; }

    /// <summary>Played by a sequence, not by itself.</summary>
    internal bool IsNested { get; private set; }

    /// <summary>The frame of its creation: time counts from there.</summary>
    internal long Born { get; init; }

    /// <summary>Stops where it is. Its completion callbacks don't run.</summary>
    public void Kill() => End();

    /// <summary>Jumps to the end and runs all that is left, callbacks included. An endless tween has no end and goes on.</summary>
    public void Complete()
    {
        if (HasEnded || Laps == Endless) return;
        try
        {
            GoTo(double.MaxValue);
            Finish(forGood: true);
        }
        catch (Exception exception)
        {
            Fail(exception);
        }
    }

    /// <summary>Jumps ahead to a second of its whole time; what lies between is called, but not seen.</summary>
    internal void SkipTo(double seconds)
    {
        clock = seconds;
        GoTo(seconds);
    }

    /// <summary>Back to before its beginning, without a callback: what it moves is where it was then. Paused, it stays so.</summary>
    public void Rewind()
    {
        clock = 0;
        if (HasEnded || !isUnderWay) return;
        isUnderWay = false;
        lap = 0;
        Restart();
    }

    /// <summary>Killed, or what it moves was destroyed.</summary>
    internal virtual bool IsLost => (HasEnded && !HasCompleted) || Target is EngineObject { IsDestroyed: true };

    /// <summary>Moves on by a frame; false when the tween has ended.</summary>
    internal bool Step(long frame, float scaled, float unscaled)
    {
        if (!HasEnded && IsLost) End();
        if (HasEnded) return false;
        if (IsPaused) return true;
        if (Born != frame) clock += (IsUnscaled ? unscaled : scaled) * Rate;
        try
        {
            GoTo(clock);
            if (clock >= TotalSeconds - Tolerance) Finish(forGood: true);
        }
        catch (Exception exception)
        {
            Fail(exception);
        }
        return !HasEnded;
    }

    /// <summary>Seconds since its creation, without pauses.</summary>
    internal double Age => clock;

    /// <summary>How long nothing will be seen of it.</summary>
    internal virtual double SecondsOfRest => IsPaused || !IsSeen ? double.MaxValue : Math.Max(0, DelaySeconds - clock);

    /// <summary>What it moves is active; if not, it is moved all the same, but nobody has to hurry.</summary>
    internal virtual bool IsSeen => Target is not Component { IsActive: false };

    /// <summary>In large steps a sound would not fade, but climb stairs: that has to hurry also while the window is hidden.</summary>
    internal bool IsHeard => Target is AudioSource or AudioMixer or MixerGroup;

    /// <summary>Brings the tween to a moment of its whole time; a sequence also goes back.</summary>
    internal void GoTo(double moment)
    {
        if (HasEnded) return;
        double played = moment - DelaySeconds;
        if (played < -Tolerance)
        {
            if (isUnderWay) Rewind();
            return;
        }
        if (!isUnderWay)
        {
            isUnderWay = true;
            if (!HasBegun) Begin();
            HasBegun = true;
            Tell(started);
        }
        double length = Math.Max(Seconds, Laps == Endless ? ShortestLap : Tolerance);
        played = Math.Clamp(played, 0, length * Laps);
        int wanted = (int)Math.Min(played / length, Laps - 1);
        while (lap < wanted && !HasEnded)
        {
            Show(IsWayBack ? 0 : 1);
            lap++;
            if (!GoesBack) Restart();
            Tell(looped);
        }
        while (lap > wanted && !HasEnded)
        {
            Show(IsWayBack ? 1 : 0);
            lap--;
        }
        if (HasEnded) return;
        double share = Math.Min(1, (played - (lap * length)) / length);
        Show(IsWayBack ? 1 - share : share);
        Tell(stepped);
    }

    internal void JoinSequence()
    {
        Measure();
        IsNested = true;
    }

    /// <summary>Tells that the end was reached. What belongs to a sequence may come here again in its next lap.</summary>
    internal void Finish(bool forGood)
    {
        if (HasEnded) return;
        HasCompleted = true;
        HasEnded = forGood;
        Tell(completed);
        if (forGood) Over();
    }

    internal void End()
    {
        if (HasEnded) return;
        HasEnded = true;
        Over();
    }

    internal void Listen(
        Action? onStart = null, Action? onStep = null, Action? onLoop = null, Action? onComplete = null, Action? onEnd = null)
    {
        started += onStart;
        stepped += onStep;
        looped += onLoop;
        completed += onComplete;
        ended += onEnd;
    }

    /// <summary>Choices about time hold from the first step on.</summary>
    internal void MustNotHaveBegun()
    {
        if (HasBegun || IsNested) throw new InvalidOperationException("This must be chosen before the tween begins, or joins a sequence.");
    }

    /// <summary>The first step: start values are known from here on.</summary>
    protected abstract void Begin();

    /// <summary>Fixes the length of a lap ahead of the first step.</summary>
    protected virtual void Measure() { }

    /// <summary>Shows the state after a share (0 to 1) of a lap.</summary>
    protected abstract void Show(double share);

    /// <summary>Back to the state before the first lap, without a callback.</summary>
    protected abstract void Restart();

    /// <summary>Ended, whichever way.</summary>
    protected virtual void Over() => Tell(ended);

    /// <summary>A callback that fails is logged; the motion goes on.</summary>
    private protected static void Tell(Action? callback)
    {
        if (callback is null) return;
        try
        {
            callback();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }

    private bool IsWayBack => GoesBack && (lap & 1) == 1;

    private void Fail(Exception exception)
    {
        EngineLog.Exception(exception);
        End();
    }
}
