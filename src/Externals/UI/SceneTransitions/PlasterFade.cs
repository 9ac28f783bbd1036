namespace Externals;

/// <summary>The usual way from one scene to the next: for a moment there is nothing but sunlit plaster.</summary>
public sealed class PlasterFade : CanvasColorFadeType
{
    private PlasterFade(FadeType type, float seconds) : base(seconds)
    {
        var (clear, full) = (Theme.PlasterLow.WithAlpha(0), Theme.PlasterLow);
        (ColorStart, ColorEnd) = type == FadeType.IN ? (clear, full) : (full, clear);
    }

    public static TransitionBase In() => new PlasterFade(FadeType.IN, Theme.DialogOut);

    public static TransitionBase Out() => new PlasterFade(FadeType.OUT, Theme.DialogIn);
}
