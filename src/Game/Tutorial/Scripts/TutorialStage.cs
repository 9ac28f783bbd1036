namespace Game;

/// <summary>
/// One step of a tutorial, used once. What it marks with <c>[Inject]</c> comes from the scene that is current when it begins,
/// not when its script is written.
/// </summary>
public abstract class TutorialStage
{
    public enum Result { SUCCESS = 0, RUNNING = 1 }

    public virtual void Begin() { }

    /// <summary>In every frame while it runs, first in the one in which it began.</summary>
    public virtual Result Tick(float deltatime) => Result.SUCCESS;

    /// <summary>It has reported success.</summary>
    public virtual void End() { }

    /// <summary>It was thrown away while it ran; <see cref="End"/> is not called.</summary>
    public virtual void Cancel() { }
}
