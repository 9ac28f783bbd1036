using Engine;

namespace Externals;

/// <summary>One step of a <see cref="SequenceRunner"/>: begun once, then asked every frame until it is done. By itself it is done at once.</summary>
public class BehaviourTask
{
    public enum Result
    {
        SUCCESS,
        RUNNING,
    }

    /// <summary>Everything that the task asks to be injected is there by now.</summary>
    public virtual void Begin() { }

    /// <summary>Called also in the frame in which the task begins.</summary>
    public virtual Result Tick(float deltaTime) => Result.SUCCESS;
}

/// <summary>A task during which the menu may stay open to the pointer.</summary>
public interface IBehaviourTaskAllowMenuClicks
{
    bool AllowMenuClicks { get; }
}

public sealed class BehaviourAction(Action action) : BehaviourTask
{
    public override void Begin() => action();
}

/// <summary>For actions that need a service of the scene.</summary>
public sealed class BehaviourActionWithContainer(Action<Container> action) : BehaviourTask
{
    [Inject] private readonly Container container = null!;

    public override void Begin() => action(container);
}

/// <summary>Shows a dialog, and is done when the dialog is hidden or gone.</summary>
public sealed class BehaviourDialog(BehaviourDialog.CreateDialogDelegate createDialog) : BehaviourTask
{
    private IDialog? dialog;

    /// <summary>Null when there was nothing to show after all.</summary>
    public delegate IDialog? CreateDialogDelegate();

    public override void Begin()
    {
        dialog = createDialog();
        // The player may have pressed something just now, but that was the dialog before.
        dialog?.World.Input.Interrupt(dialog.SceneObject, IDialog.SecondsToSee);
    }

    public override Result Tick(float deltaTime) =>
        !dialog.Exists() || dialog.CurrentState == DialogState.HIDDEN ? Result.SUCCESS : Result.RUNNING;
}
