namespace Externals;

/// <summary>Clears the screen for something urgent: closes the dialogs that the player could have closed himself.</summary>
public sealed class ClosableDialogCloser(DialogManager dialogManager)
{
    public void CloseAllCurrentlyOpenedDialogsWithXBtn()
    {
        foreach (var dialog in Enumerable.Reverse(dialogManager.ActiveDialogs))
        {
            if (dialog is DialogSimple simple) simple.UI_ClickOutside();
            else if (dialog.SceneObject.GetComponentInChildren<DialogCloseButton>() is not null) dialog.CloseDialog();
        }
    }
}
