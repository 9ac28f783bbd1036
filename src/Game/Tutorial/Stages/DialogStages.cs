/*
 * Opens dialogs by resource name, and waits for them to close or for a profile to load. The
 * waiting stages are polled through IsDone. Those for the current dialog take the foremost one in
 * Begin, so it must be open by then.
 */
using Engine;
using Externals;

namespace Game;

public sealed class TutorialStage_CreateDialogSimple(string dialogResName) : TutorialStage
{
    [Inject] private readonly DialogManager dialogManager = null!;

    public override void Begin() => dialogManager.CreateDialog(dialogResName);
}

public sealed class TutorialStage_WaitForAllDialogsToGetClosed : WaitingStage
{
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override bool IsDone => dialogManager.CreatedDialogCount == 0;
}

public class TutorialStage_WaitForCurrentDialogSimpleClose : WaitingStage
{
    [Inject] private readonly DialogManager dialogManager = null!;
    private DialogSimple dialog = null!;

    /// <summary>
    /// A dialog that is fading out counts as closed already, so the script goes on before the fade
    /// is over.
    /// </summary>
    protected override bool IsDone => !dialog.Exists() || dialog.CurrentState == DialogState.FADING_OUT;

    /// <summary>
    /// A foremost dialog of another type than DialogSimple throws here too.
    /// </summary>
    public override void Begin() => dialog = dialogManager.ForemostDialog as DialogSimple ?? throw new InvalidOperationException("No dialog is open.");
}

/// <summary>Tells afterwards whether the player's own record changed meanwhile.</summary>
public sealed class TutorialStage_WaitForCurrentDialogSimpleCloseAndMonitorUserRep(Action? userRepChanged, Action? userRepNotChanged)
    : TutorialStage_WaitForCurrentDialogSimpleClose
{
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    private bool hasChanged;

    public override void Begin()
    {
        // Comes first: if no dialog is open it throws, and no listener is left behind.
        base.Begin();
        userRepStorage.OnUserDataChanged += NoteChange;
    }

    public override void End()
    {
        // The listener comes off before the callback runs, so changes made by the callback aren't
        // noted. A cancelled stage calls neither callback.
        Cancel();
        (hasChanged ? userRepChanged : userRepNotChanged)?.Invoke();
    }

    public override void Cancel() => userRepStorage.OnUserDataChanged -= NoteChange;

    private void NoteChange() => hasChanged = true;
}

public sealed class TutorialStage_WaitForProfileDialogToLoad : WaitingForElementStage
{
    [Inject] private readonly World world = null!;

    /// <summary>
    /// Looked up afresh on each call; without a profile on the screen the pattern gives false.
    /// </summary>
    protected override bool IsDone => world.Find<PlayerProfileUI>() is { IsProfileLoaded: true };

    protected override bool IsThere => world.Find<PlayerProfileUI>() is not null;
}
