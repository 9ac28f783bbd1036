/*
 * Takes a new name from the input, sends it to the server and books the outcome. Check follows the
 * typing and keeps the accept button and the too-short hint in step with the text. The button and
 * the submitted field both lead to Change, which asks whether the charges suffice, locks the
 * controls and sends the request. Take handles the answer and is where the name is saved, the
 * charges are taken and the count in the player prefs goes up; that count sets the next price
 * through UpdateCost.
 */
using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Gives the player another name. It costs charges, and more with each change on this device.</summary>
public sealed partial class NameChangeDialog : ZuvoBehaviour
{
    public const string Path = "UI/NameChangeDialog", NAME_CHANGES_COUNT_PREFS_KEYS = "NAME_CHANGES_COUNT_PREFS_KEYS";

    private const int ONE_NAME_PART_MINIMUM_LENGTH = 2;

    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IFacebookManager facebook = null!;
    [Inject] private readonly FacebookSelfData? socialProfile = null;
    private bool isFree, isAsking;

    public required Button AcceptButton { get; init; }

    public required Button SocialNameButton { get; init; }

    public required TextField NewNameInput { get; init; }

    public required Label NameTooShortText { get; init; }

    public required Label CurrentNameText { get; init; }

    public required ChargesFee Fee { get; init; }

    private static int Changes => ZuvoPlayerPrefs.GetInt(NAME_CHANGES_COUNT_PREFS_KEYS);

    /// <summary>
    /// One part that is long enough will do: "J Smith" passes because of "Smith", while "J S" and
    /// an empty text fail. Extra spaces only yield parts of length 0.
    /// </summary>
    public static bool IsNameAcceptable(string name) => name.Split(' ').Any(static part => part.Length >= ONE_NAME_PART_MINIMUM_LENGTH);

    /// <summary>
    /// With the default of 5, the first change costs 5, the second 50 and later ones 100. Fee keeps
    /// just the result, so this must run again when isFree changes.
    /// </summary>
    public void UpdateCost() =>
        Fee.Cost = isFree ? 0 : FirebaseRemote.Int(FirebaseRemoteKeys.NameChangeChargesCost, 5) * (Changes switch { 0 => 1, 1 => 10, _ => 20 });

    /// <summary>It still counts as a change.</summary>
    public void ForceFreeChange()
    {
        isFree = true;
        UpdateCost();
    }

    protected override void OnStarted()
    {
        AcceptButton.Clicked += Change;
        NewNameInput.Submitted += _ => Change();
        NewNameInput.TextChanged += Check;
        SocialNameButton.SceneObject.Parent!.Active = facebook.IsLoggedIn;
        SocialNameButton.Clicked += UseFacebookName;
        CurrentNameText.Text = userRepStorage.UserRepData?.GetLocalizationFixedName() ?? "";
        AcceptButton.Interactable = IsNameAcceptable(NewNameInput.Text);
        UpdateCost();
        NewNameInput.Select();
    }

    private void UseFacebookName() => socialProfile?.GetMe(
        me =>
        {
            // The profile can arrive after the dialog is gone, or once a name has been sent and
            // the field is locked.
            if (!this.Exists() || isAsking) return;
            NewNameInput.Text = me.FirstName;
            Check(NewNameInput.Text);
        },
        static () => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON));

    private void Check(string name)
    {
        NameTooShortText.SceneObject.Active = !IsNameAcceptable(name);
        AcceptButton.Interactable = IsNameAcceptable(name) && !isAsking;
    }

    private void Change()
    {
        // Submitting the field bypasses the button, so the button's state is checked here too;
        // that also stops a second request while one is running.
        if (!AcceptButton.Interactable || !Fee.AskFor()) return;
        (isAsking, AcceptButton.Interactable, NewNameInput.Interactable) = (true, false, false);
        // Captured now, because Take runs later and must book the very name and price that were
        // sent.
        var (name, cost) = (NewNameInput.Text.Trim(), Fee.Cost);
        // The name changes and is paid for even if the dialog is closed meanwhile.
        mainServer.UserService.SetDisplayName(new SetDisplayNameReq { Name = name }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                Take(answer.Result, name, cost);
                Close();
            })
            .OnFailed(() =>
            {
                LogUtil.LogError("Failed to set the user name");
                InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
                Close();
            });
    }

    private void Take(SetDisplayNameResult result, string name, int cost)
    {
        // Just an accepted name is stored, paid for and counted. One that awaits verification or
        // is rejected leaves charges and price as they were.
        switch (result)
        {
            case SetDisplayNameResult.ACCEPTED:
                userRepStorage.SaveNewName(name);
                if (cost > 0) chargesManager.ConsumeCharges(cost);
                ZuvoPlayerPrefs.SetInt(NAME_CHANGES_COUNT_PREFS_KEYS, Changes + 1);
                break;
            case SetDisplayNameResult.WAITING_FOR_VERIFICATION:
                LogUtil.Log("Name is waiting for verification.");
                break;
            case SetDisplayNameResult.REJECTED:
                InGameNotificationManagerSingleton.DisplayNotification(
                    LocText.NAME_BLOCKED, notificationType: InGameNotificationType.NEGATIVE);
                LogUtil.Log("Name rejected");
                break;
        }
    }

    private void Close() => dialog.OrNull()?.CloseDialog();
}
