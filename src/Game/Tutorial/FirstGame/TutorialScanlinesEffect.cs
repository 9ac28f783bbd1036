using Engine;
using Externals;

namespace Game;

/// <summary>The sign that says that time is being skipped.</summary>
public sealed class TutorialFastForwardUI : TutorialBackgroundFade;

/// <summary>Soft bands of light run over the table while time is skipped.</summary>
public sealed class TutorialScanlinesEffect : Component
{
    private const float Intensity = 0.12f, Seconds = 0.5f, Speed = 260;

    [Inject] private readonly TutorialFastForwardUI fastForward = null!;

    /// <summary>A graphic twice a band's width higher than the screen, switched off at first.</summary>
    public required Graphic Scanlines { get; init; }

    public required float LineWidth { get; init; }

    public bool IsStarted { get; private set; }

    public void StartEffect()
    {
        if (IsStarted) return;
        fastForward.Show();
        Scanlines.SceneObject.Active = true;
        Fade(isStarted: true);
    }

    public void StopEffect()
    {
        if (!IsStarted) return;
        fastForward.Hide();
        Fade(isStarted: false).OnComplete(() => Scanlines.SceneObject.Active = false);
    }

    protected override void OnUpdated()
    {
        if (Scanlines.SceneObject.Active) Scanlines.Rect.AnchoredPosition = new(0, (float)(World.Time.Now * Speed % (2 * LineWidth)) - LineWidth);
        if (!BuildFlags.IsDebugBuild || !World.Input.WasPressed(Key.Space)) return;
        if (IsStarted) StopEffect();
        else StartEffect();
    }

    private Tween Fade(bool isStarted)
    {
        IsStarted = isStarted;
        Tweens.Kill(Scanlines);
        return Scanlines.FadeTo(isStarted ? Intensity : 0, Seconds).Ease(Ease.OutSine);
    }
}
