using Engine;

namespace Externals;

/// <summary>Plays one state of the animator beside it, and tells when it is over. In between it lets the animator sleep.</summary>
public sealed class SimpleAnimationController : Component
{
    private Action? onAnimationDone;

    public Animator Animator { get; set; } = null!;

    /// <summary>The state that is played when no other one is named.</summary>
    public string TargetAnimationClip { get; set; } = "";

    /// <summary>False leaves the animator running before and after.</summary>
    public bool ControlAnimationFlow { get; set; } = true;

    public void PlayAnimation(Action? onDone = null) => PlayAnimation(TargetAnimationClip, onDone);

    /// <param name="clip">The name of a state.</param>
    /// <param name="onDone">Called when it is over; dropped when another one is played before.</param>
    public void PlayAnimation(string clip, Action? onDone = null) => Play(clip, 0, onDone);

    /// <summary>Shows how the state ends.</summary>
    public void PlayAnimationInstantly(string? clip = null) => Play(clip, 1, null);

    /// <summary>Plays from the start without telling anybody.</summary>
    public void RevertToAnimationStart(string? clip = null) => Play(clip, 0, null);

    protected override void OnCreated()
    {
        if (ControlAnimationFlow) Rest();
    }

    protected override void OnLateUpdated()
    {
        if (Animator.Progress() < 1) return;
        if (ControlAnimationFlow) Rest();
        var onDone = onAnimationDone;
        onAnimationDone = null;
        onDone?.Invoke();
    }

    private void Play(string? clip, float from, Action? onDone)
    {
        onAnimationDone = onDone;
        Enabled = true;
        Animator.Enabled = true;
        Animator.Play(clip ?? TargetAnimationClip, from);
    }

    private void Rest() => Enabled = Animator.Enabled = false;
}
