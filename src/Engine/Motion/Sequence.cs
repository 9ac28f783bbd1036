namespace Engine;

/// <summary>
/// Tweens, pauses and calls on one time line, which moves, loops, ends and is killed as a whole:
/// <code>Tweens.Sequence().Append(card.MoveTo(up, 0.2f)).Join(card.FadeTo(1, 0.2f)).Interval(1).Call(Close);</code>
/// </summary>
public sealed class Sequence : Tween
{
    private readonly List<Part> parts = [];
    private readonly List<Mark> marks = [];
    private double lastStart;
    private int passed;

    internal Sequence() { }

    /// <summary>A tween's place on the time line.</summary>
    private readonly record struct Part(Tween Tween, double Start, double End);

    private enum MarkKind : byte { Start, End, Call }

    /// <summary>A moment at which something begins, ends or is called.</summary>
    private readonly record struct Mark(double Time, MarkKind Kind, Tween? Tween, Action? Call);

    /// <summary>Plays it after all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(Seconds, tween);

    /// <summary>Plays it together with what was added last.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    /// <summary>Plays it from this second on.</summary>
    public Sequence Insert(double at, Tween tween)
    {
        MustNotHaveBegun();
        if (tween.Laps == Endless) throw new ArgumentException("An endless tween would keep a sequence from ending.", nameof(tween));
        if (tween.IsNested || tween.HasEnded) throw new ArgumentException("The tween has ended, or has a sequence already.", nameof(tween));
        tween.JoinSequence();
        parts.Add(new Part(tween, at, at + tween.TotalSeconds));
        AddMark(new Mark(at, MarkKind.Start, tween, null));
        AddMark(new Mark(at + tween.TotalSeconds, MarkKind.End, tween, null));
        lastStart = at;
        Seconds = Math.Max(Seconds, at + tween.TotalSeconds);
        return this;
    }

    /// <summary>Lets time pass after all that is there.</summary>
    public Sequence Interval(float seconds)
    {
        MustNotHaveBegun();
        lastStart = Seconds;
        Seconds += seconds;
        return this;
    }

    /// <summary>Calls after all that is there.</summary>
    public Sequence Call(Action action) => CallAt(Seconds, action);

    /// <summary>Calls at this second.</summary>
    public Sequence CallAt(double at, Action action)
    {
        MustNotHaveBegun();
        AddMark(new Mark(at, MarkKind.Call, null, action));
        Seconds = Math.Max(Seconds, at);
        return this;
    }

    /// <summary>Dies with its own target, and with the last of what it moves.</summary>
    internal override bool IsLost => base.IsLost || AllPartsAreLost();

    internal override bool IsSeen
    {
        get
        {
            foreach (var part in parts)
            {
                if (part.Tween.IsSeen) return true;
            }
            return parts.Count == 0 && base.IsSeen;
        }
    }

    /// <summary>Between two beats nothing moves.</summary>
    internal override double SecondsOfRest
    {
        get
        {
            double rest = base.SecondsOfRest;
            if (rest > 0 || GoesBack || Seconds <= 0) return rest;
            double now = (Age - DelaySeconds) % Seconds, next = Seconds;
            foreach (var mark in marks)
            {
                if (mark.Time > now) next = Math.Min(next, mark.Time);
            }
            foreach (var part in parts)
            {
                if (part.Start <= now && now < part.End) return 0;
            }
            return (next - now) / Math.Max(Rate, 0.001f);
        }
    }

    /// <summary>Kills or completes what answers to a target or an id: the whole sequence, or only some of its parts.</summary>
    internal int EndParts(object key, bool complete)
    {
        int ended = 0;
        foreach (var part in parts) ended += Tweens.End(part.Tween, key, complete);
        return ended;
    }

    internal bool AllPartsAnswerTo(object key)
    {
        foreach (var part in parts)
        {
            if (!Tweens.AnswersTo(part.Tween, key)) return false;
        }
        return parts.Count > 0;
    }

    protected override void Begin() { }

    protected override void Show(double share)
    {
        double now = share * Seconds;
        while (passed < marks.Count && marks[passed].Time <= now + Tolerance && !HasEnded)
        {
            var mark = marks[passed++];
            if (mark.Kind == MarkKind.Call) Tell(mark.Call);
            else if (mark.Tween!.IsLost) continue;
            else if (mark.Kind == MarkKind.Start) mark.Tween.GoTo(0);
            else Finish(mark.Tween);
        }
        while (passed > 0 && marks[passed - 1].Time > now + Tolerance && !HasEnded)
        {
            var mark = marks[--passed];
            if (mark.Kind == MarkKind.Call) Tell(mark.Call);
            else if (mark.Kind == MarkKind.Start) mark.Tween!.Rewind();
        }
        for (int i = 0; i < parts.Count && !HasEnded; i++)
        {
            var (tween, start, end) = parts[i];
            if (start <= now && now < end - Tolerance && !tween.IsLost) tween.GoTo(now - start);
        }
    }

    protected override void Restart()
    {
        for (int i = passed - 1; i >= 0; i--)
        {
            if (marks[i].Kind == MarkKind.Start) marks[i].Tween!.Rewind();
        }
        passed = 0;
    }

    protected override void Over()
    {
        foreach (var part in parts) part.Tween.End();
        base.Over();
    }

    private static void Finish(Tween tween)
    {
        tween.GoTo(double.MaxValue);
        tween.Finish(forGood: false);
    }

    private void AddMark(Mark mark)
    {
        int at = marks.Count;
        while (at > 0 && marks[at - 1].Time > mark.Time) at--;
        marks.Insert(at, mark);
    }

    private bool AllPartsAreLost()
    {
        foreach (var part in parts)
        {
            if (!part.Tween.IsLost) return false;
        }
        return parts.Count > 0;
    }
}
