/*
 * Edits the terms of the player's own club in the same form that founds one, with the name fixed.
 * Build only lays the dialog out; Set must follow, as it fills the form from the club model, ties
 * the price to the chosen emblem and connects the button to Edit. Edit sends the terms and, on
 * success, spends the charges, closes the dialog and calls the caller's action.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Changes the own club's terms, all but its name. Only another emblem costs charges.</summary>
public sealed class ClubEditDialog : Component
{
    public const string Path = "UI/ClubEditDialog";

    private readonly ClubForm form = new();
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly IDialog dialog = null!;

    public static ScreenObject Build()
    {
        var editor = new ClubEditDialog();
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("ClubEdit")
        {
            Place = (At.Center, 0, -4, ClubLook.PageWidth + 64, ClubLook.PageHeight + 120),
            Components = [new DialogFrame { Title = LocText.CLUB_SETTINGS, Thing = Things.Scroll }, editor, new TallSheet(TallSheet.Width, 600, 600)],
            Children =
            [
                new ScreenObject("Page")
                {
                    Fill = new(32, 96, 32, 24), Children = [editor.form.Build(LocText.APPLY_BUTTON, canName: false)],
                }.InTallDialog(static place => place.Stretch(24, 100, 24, 20)),
            ],
        });
    }

    /// <summary>
    /// Call it once for a dialog: it adds handlers and removes none, so after a second call one
    /// click would send two requests.
    /// </summary>
    public void Set(Action? onSuccess)
    {
        // Both the club and its terms must be there. Otherwise the dialog closes and onSuccess is
        // never called.
        if (model.SelfClubInfo is not { BasicClubInfo: { } terms } club)
        {
            LogUtil.LogError("We should never show club edit dialog if user is not in club.");
            dialog.CloseDialog();
            return;
        }
        form.Show(terms, club.OfficerPowers);
        form.Cost = 0;
        // Compares with the terms the dialog opened with, not with the last choice. If a change
        // costs 50, another emblem sets the price to 50, and choosing one equal to the saved
        // emblem sets it back to 0.
        form.EmblemChosen += () => form.Cost = form.Terms.EmblemData == terms.EmblemData ? 0 : (int)club.EmblemChangeCostCharges;
        form.SubmitButton.Clicked += () => Edit(onSuccess);
    }

    private void Edit(Action? onSuccess)
    {
        if (!form.CanPay(InGameNotificationType.NEGATIVE)) return;
        var terms = form.Terms;
        // The name is left out, since the form was built with canName off. The emblem goes along
        // even if it is unchanged and costs nothing.
        var request = new EditClubBasicInfoReq
        {
            EmblemData = terms.EmblemData, CountryCode = terms.CountryCode, Description = terms.Description,
            MinRequiredLevelToJoinOrRequestInv = terms.MinRequiredLevelToJoinOrRequestInv, MemberAquireMethod = terms.MemberAquireMethod,
            OfficerPowers = form.OfficerPowers,
        };
        form.BeginWait();
        // Without a target: a new emblem is paid for, even if the dialog is closed before the answer.
        mainServer.ClubService.EditClubBasicInfo(request).NotSettingTargetOnPurpose().OnFailed(() => form.Refuse(LocText.UNKNOWN_ERROR))
            .OnComplete(answer =>
            {
                switch (answer.Status)
                {
                    case EditClubBasicInfoStatus.SUCCESS:
                        form.Accept();
                        // The answer may come after the player has closed the dialog. The charges
                        // are spent and onSuccess is called all the same; only closing is skipped.
                        if (!IsDestroyed) dialog.CloseDialog();
                        onSuccess?.Invoke();
                        break;
                    case EditClubBasicInfoStatus.FAIL_INVALID_DESCRIPTION: form.Refuse(LocText.INVALID_CLUB_DESCRIPTION); break;
                    case EditClubBasicInfoStatus.FAIL_NO_PERMISSION: form.Refuse(LocText.NO_PERMISSIONS); break;
                    default: form.RefuseUnexpectedly(answer.Status); break;
                }
            });
    }
}
