/*
 * Shows which club an invitation leads to and opens that club's page on a click. Set takes the
 * club from the sender's own data or else asks the server; both ways end in Show, which gets null
 * when no club could be had. Show fills the parts and keeps the id that the click handler uses.
 */
using DataMainServer;
using DataMainServer.ClubService;
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>An invitation to a club, in a private conversation. It leads to the club's page.</summary>
public sealed partial class ClubInvitationItem : Component
{
    private const float FadeSeconds = 0.25f;

    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    /// <summary>
    /// Null until Show has been given a club; a click does nothing then.
    /// </summary>
    private string? clubId;

    public void Set(UserRep sender, ClubJoinSuggestionData invitation)
    {
        // A sender who is still in the club he invites to carries its name and emblem with him,
        // which saves the request.
        if (sender.BasicClubInfo is { } own && own.Id == invitation.ClubId)
        {
            Show(sender, new() { Id = own.Id, ClubName = own.ClubName, EmblemData = own.EmblemData });
            return;
        }
        loading.FadeIn(FadeSeconds);
        // An answer with another status, one without a club and a failed call are all shown alike,
        // as no club.
        mainServer.ClubService.GetFullClubInfoForOutsiders(new() { ClubId = invitation.ClubId }).SetTarget(this)
            .OnComplete(answer => Show(sender, answer.Status == default ? answer.FullClubInfo?.BasicClubInfo : null))
            .OnFailed(() => Show(sender, null));
    }

    protected override void OnCreated() => clubButton.Clicked += () =>
    {
        if (!string.IsNullOrEmpty(clubId)) ClubDialog.Open(dialogManager).OpenClubPanel(clubId);
    };

    private void Show(UserRep sender, BasicClubInfo? club)
    {
        bool isSelf = sender.UserId == userRepStorage.UserRepData?.UserId;
        loading.FadeOut(FadeSeconds);
        (clubId, clubName.Text) = (club?.Id, club?.ClubName ?? "");
        if (club is not null) emblem.Set(club.EmblemData);
        emblem.SceneObject.Active = clubName.SceneObject.Active = clubButton.Interactable = club is not null;
        // The sender sees no arrow on his own invitation, though the button works for him too.
        arrow.SceneObject.Active = club is not null && !isSelf;
        sentence.Text = (club, isSelf) switch
        {
            (null, true) => LocText.YOU_SENT_NOT_IN_CLUB_ANYMORE,
            (null, false) => Translator.T(LocKey.NOT_IN_CLUB_ANYMORE, sender.GetLocalizationFixedName()),
            (_, true) => LocText.YOU_SENT_CLUB_INVITATION,
            _ => Translator.T(LocKey.USER_WANTS_YOU_TO_JOIN_CLUB, sender.GetLocalizationFixedName()),
        };
    }
}
