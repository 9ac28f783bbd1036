using Engine;
using Externals;

namespace Game;

/// <summary>Beside a button: closes the dialog in which it stands, if any, and has the clash's page come next.</summary>
public sealed class OpenClubDialogOnClashPageBtn : Component
{
    [Inject] private readonly SequenceRunner sequenceRunner = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog? dialog = null;

    public static BehaviourDialog Task(DialogManager dialogs) => ClubDialog.Queued(dialogs, static club => club.OpenClubClashPanel());

    public void OpenClubClashPageInClubDialog()
    {
        if (dialog?.CurrentState == DialogState.FADING_OUT) return;
        sequenceRunner.InsertDialog(0, Task(dialogManager));
        dialog?.CloseDialog();
    }

    protected override void OnCreated() => GetComponent<Button>()!.Clicked += OpenClubClashPageInClubDialog;
}
