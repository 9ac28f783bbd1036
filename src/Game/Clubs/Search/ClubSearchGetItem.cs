/*
 * Fills a club's row and works out whether the player can join, can ask to, or is kept out. Set
 * stores the result and the callbacks, then ShowChance derives the action button, the refuse
 * button and the note from the result and the model. While the row is enabled, a change of the
 * invitations runs ShowChance again.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A club in the list, with the player's chance to get in, and who has invited him.</summary>
public sealed partial class ClubSearchGetItem : Component
{
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ClubInfoRepresentation model = null!;
    private GetSearchClubsResItem? result;
    private Action<BasicClubInfo>? onAction, onOpen;

    public bool IsOpen => actionButton.Interactable;

    /// <summary>
    /// The refuse button's visibility is the only record of an invitation; ShowChance sets it.
    /// </summary>
    public bool IsInvited => refuseButton.SceneObject.Active;

    /// <summary>
    /// Throws before Set, or for a result without ClubInfo; the search page leaves such results
    /// out.
    /// </summary>
    private BasicClubInfo Club => result!.ClubInfo!;

    public void Set(GetSearchClubsResItem item, Action<BasicClubInfo> joinOrRequest, Action<BasicClubInfo> open)
    {
        (result, onAction, onOpen) = (item, joinOrRequest, open);
        clubView.Set(Club);
        membersText.Text = Translator.T(LocKey.MEMBERS_FILL_TEXT, item.MembersCurrently, model.MaxClubMemberCount);
        ShowChance();
    }

    /// <summary>The way in that is offered before all others.</summary>
    public void Suggest() => actionButton.Kind = ButtonKind.Lemon;

    /// <summary>
    /// The handlers look up the callbacks and the club when clicked, so Set can refill a row
    /// without subscribing again. Before Set the callbacks are null, and then Club is not evaluated
    /// either.
    /// </summary>
    protected override void OnCreated()
    {
        panelButton.Clicked += () => onOpen?.Invoke(Club);
        actionButton.Clicked += () => onAction?.Invoke(Club);
        // Success changes nothing here: the row follows when the model reports that the
        // invitations have changed.
        refuseButton.Clicked += () => mainServer.ClubService.DenyInvitationByUser(new() { ClubId = Club.Id }).SetTarget(this)
            .OnFailed(static () => InGameNotificationManagerSingleton.DisplayNotification(LocText.UNKNOWN_ERROR));
    }

    protected override void OnEnabled() => model.OnUserClubInvitationsDataChanged += ShowChance;

    protected override void OnDisabled() => model.OnUserClubInvitationsDataChanged -= ShowChance;

    private void ShowChance()
    {
        // The model's event can arrive before Set, when Club would throw.
        if (result is null) return;
        // The first matching arm below wins. The player's own club and the blocking statuses come
        // before MayJoin, and MayJoin before isAsked, so a club that can be joined offers JOIN
        // even when a request is pending.
        bool isAsked = model.HasRequestFor(Club.Id);
        (actionButton.Text, actionButton.Interactable) = result.Status switch
        {
            _ when Club.Id == model.SelfClubId => (LocText.ALREADY_IN_CLUB, false),
            GetClubsResItemStatus.CANT_TRY_TO_JOIN_CLUB_FULL => (LocText.CLUB_FULL, false),
            GetClubsResItemStatus.CANT_TRY_TO_JOIN_BLACKLISTED => (LocText.YOU_VE_BEEN_BLACKLISTED, false),
            GetClubsResItemStatus.CANT_TRY_TO_JOIN_REQUIREMENTS_NOT_MET =>
                (Translator.T(LocKey.MINIMUM_LVL_X, Club.RequiredLevel()), false),
            _ when model.MayJoin(Club) => (LocText.JOIN, true),
            _ when isAsked => (Translator.LocalizedToUpper(LocText.REQUEST_SENT), false),
            _ => (LocText.REQUEST, true),
        };
        string? inviter = model.InvitationBy(Club.Id)?.InvitingUserRep?.Name;
        // Must come before ShowNote, which reads IsInvited through this button. An invitation
        // without an inviter's name counts as none.
        refuseButton.SceneObject.Active = inviter is not null;
        ShowNote(inviter is null ? Club.Description ?? "" : Translator.T(LocKey.X_INVITED_YOU, inviter), inviter is not null, isAsked);
    }
}
