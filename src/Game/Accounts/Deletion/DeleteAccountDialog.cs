/*
 * Guards the deletion of the account with two steps. OnStarted shows a random code and enables the
 * delete button only while the typed text equals it; the button then opens a confirmation through
 * AskAgain, and only its delete button runs Delete. Once the server has deleted the account,
 * LocalDataResetter clears this device and ends the program.
 */
using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Deletes the account, once the player has copied a code and answered a last question.</summary>
public sealed partial class DeleteAccountDialog : ZuvoBehaviour
{
    public const string Path = "UI/DeleteAccountDialog";

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly LocalDataResetter resetter = null!;

    /// <summary>
    /// Eight digits from 1 to 9, which may repeat, drawn once per dialog, so the shown and the
    /// compared code stay the same.
    /// </summary>
    public string VerificationCode { get; } = new(Random.Shared.GetItems<char>("123456789", 8));

    protected override void OnStarted()
    {
        Analytics.Event("DeleteAccountDialogShown");
        userIdText.Text = Translator.T(LocKey.SETTINGS_USER_ID, userRepStorage.UserRepData?.UserId);
        codeText.Text = VerificationCode;
        deleteButton.Interactable = false;
        deleteButton.Clicked += AskAgain;
        // Compared exactly and at each change: a further character or a space disables the button
        // again.
        validationInput.TextChanged += typed => deleteButton.Interactable = typed == VerificationCode;
        validationInput.Select();
    }

    private void AskAgain()
    {
        Analytics.Event("DeleteAccount_1stButtonClick");
        // The red button deletes; the other one closes this dialog as well.
        dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
            LocText.CONFIRM_QUIT_TEXT, LocText.THERE_WILL_BE_NO_MORE_WARNINGS, Delete, LocText.DELETE_ACCOUNT_FOREVER,
            () => dialog.CloseDialog(), LocText.CANCEL_BUTTON, cancelable: true,
            leftButtonColor: ConfirmationDialog.ButtonColor.RED, rightButtonColor: ConfirmationDialog.ButtonColor.GREEN);
    }

    private void Delete()
    {
        Analytics.Event("DeleteAccount_2ndButtonClick");
        deleteButton.IsWaiting = true;
        mainServer.UserService.GDPRDeleteAccount(new GDPRDeleteAccountReq()).NotSettingTargetOnPurpose()
            .OnComplete(_ =>
            {
                Analytics.Event("DeleteAccount_Success");
                // The button is left waiting, since the program is about to end.
                resetter.WARNING_ResetAndQuit();
            })
            .OnFailed(() =>
            {
                LogUtil.LogError("DeleteAccount failed.");
                InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
                // The request isn't bound to this dialog, so the button may be gone when the
                // failure arrives.
                deleteButton.OrNull()?.IsWaiting = false;
            });
    }
}
