using Engine;

namespace Externals;

/// <summary>A band of light that sweeps over something to draw the eye to it: when asked, and by itself again and again.</summary>
public abstract class Highlighter : Component
{
    private readonly LightSweep light = new();
    private Tween? sweep;
    private Routine? run;

    /// <summary>A share of the width that it crosses.</summary>
    public float HighlightWidth { get => light.Width; set => light.Width = value; }

    public bool AutoHighlight { get; set; } = true;

    public float AutoHighlightDuration { get; set; } = 1;

    public float AutoHighlightInitialWait { get; set; } = 0.5f;

    /// <summary>Seconds from the beginning of one sweep to that of the next.</summary>
    public float AutoHighlightLoopWait { get; set; } = 1;

    public bool IsSweeping => sweep is not null;

    /// <summary>Of what is lit.</summary>
    protected abstract Effect? Effect { get; set; }

    /// <summary>One sweep of this many seconds, from its beginning.</summary>
    public virtual void Highlight(float time)
    {
        sweep?.Kill();
        // The light is there only while it is seen: effects cost time in every frame.
        (light.Progress, light.First) = (0, Effect);
        Effect = light;
        sweep = Tweens.Value(0f, 1f, time, progress => light.Progress = progress).For(this).Ease(Ease.Linear).Finally(HighlightComplete);
    }

    protected override void OnEnabled()
    {
        if (AutoHighlight) run = StartRoutine(Repeat());
    }

    protected override void OnDisabled()
    {
        run?.Stop();
        sweep?.Kill();
    }

    private IEnumerator<Wait> Repeat()
    {
        yield return Wait.Seconds(AutoHighlightInitialWait);
        while (true)
        {
            Highlight(MathF.Min(AutoHighlightDuration, AutoHighlightLoopWait));
            yield return Wait.Seconds(AutoHighlightLoopWait);
        }
    }

    private void HighlightComplete()
    {
        var former = light.First;
        (sweep, light.First) = (null, null);
        if (Effect == light) Effect = former;
    }
}

/// <summary>Sweeps over a graphic of a screen.</summary>
public class UIImageHighlighter : Highlighter
{
    /// <summary>The first one on the same object unless set.</summary>
    public Graphic Image { get => field ??= GetComponent<Graphic>()!; init; }

    protected override Effect? Effect { get => Image.Effect; set => Image.Effect = value; }
}

/// <summary>The same, but a sweep that has begun is never cut short by the next.</summary>
public sealed class UIImageHighlighterV2 : UIImageHighlighter
{
    public override void Highlight(float time)
    {
        if (!IsSweeping) base.Highlight(time);
    }
}

/// <summary>Sweeps over the sheet in space that is on its object.</summary>
public sealed class UIButton3DHighlighter : Highlighter
{
    public UIButton3DHighlighter() => AutoHighlightLoopWait = 1.5f;

    private SpaceSheet Sheet => field ??= GetComponent<SpaceSheet>()!;

    protected override Effect? Effect { get => Sheet.Effect; set => Sheet.Effect = value; }
}
