/*
 * Lets the player write a new club's terms and pay for its founding. OnStarted fills the form with
 * suggestions and the price; Create checks charges and name, locks the form and sends the request;
 * Finish turns the server's status into Accept, which spends the charges, or into a refusal that
 * unlocks the form.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Founds a club. The new club reaches the dialog with the server's push.</summary>
public sealed class ClubCreatePage : Component
{
    private const int ShortestName = 3, UsualCost = 100;

    private readonly ClubForm form = new();
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    public ScreenObject Build() => new("CreatePage")
    {
        Active = false, Fill = new(0), Components = [this], Children = [form.Build(LocText.CREATE_BUTTON, canName: true)],
    };

    protected override void OnStarted()
    {
        // There is no player record before the first sign-in, hence the fallbacks: an empty id for
        // the emblem and no country.
        var player = userRepStorage.UserRepData;
        var usual = new BasicClubInfo
        {
            EmblemData = ClubEmblemProvider.GetRandomData(player?.UserId ?? ""), CountryCode = player?.CountryCode,
            MinRequiredLevelToJoinOrRequestInv = ClubRights.OpeningLevel,
        };
        form.Show(usual, ClubMemberRank.Officer_Invites);
        // Read once, so CanPay and Accept go by the same price.
        form.Cost = FirebaseRemote.Int(FirebaseRemoteKeys.CreateClubCostCharges, UsualCost);
        form.SubmitButton.Clicked += Create;
    }

    private void Create()
    {
        // Charges are checked before the name, so a player who can't pay gets the offer first and
        // nothing is sent.
        if (!form.CanPay(InGameNotificationType.NORMAL)) return;
        var terms = form.Terms;
        // A null name fails the pattern as well. "ab" is too short, "abc" passes, and an empty
        // name gets its own message.
        if (terms.ClubName is not { Length: >= ShortestName })
        {
            form.Refuse(
                string.IsNullOrEmpty(terms.ClubName) ? LocText.CREATE_CLUB_ERROR_NAME_MISSING : LocText.CREATE_CLUB_ERROR_NAME_TOO_SHORT);
            return;
        }
        form.BeginWait();
        // Without a target: a club that is founded is paid for, even if the dialog is closed before the answer.
        mainServer.ClubService.CreateClub(new() { BasicClubInfo = terms, OfficerPowers = form.OfficerPowers }).NotSettingTargetOnPurpose()
            .OnComplete(Finish).OnFailed(() => form.Refuse(LocText.UNKNOWN_ERROR));
    }

    private void Finish(CreateClubRes answer)
    {
        switch (answer.ClubCreateStatus)
        {
            case ClubCreateStatus.SUCCESS: form.Accept(); break;
            case ClubCreateStatus.FAIL_CLUB_NAME_TAKEN: form.Refuse(LocText.CLUB_NAME_ALREADY_TAKEN); break;
            case ClubCreateStatus.FAIL_INVALID_NAME: form.Refuse(LocText.INVALID_CLUB_NAME); break;
            case ClubCreateStatus.FAIL_INVALID_DESCRIPTION: form.Refuse(LocText.INVALID_CLUB_DESCRIPTION); break;
            // A status without a case of its own still has to end the wait, or the form would stay
            // locked.
            default: form.RefuseUnexpectedly(answer.ClubCreateStatus); break;
        }
    }
}
