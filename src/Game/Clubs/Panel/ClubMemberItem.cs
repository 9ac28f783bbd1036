/*
 * Fills a member's row and keeps it up to date while it is enabled. Set stores the user and writes
 * everything once; afterwards ShowLastOnline answers the club's online news and ShowAnswer the
 * changes among friends. isFellow decides between two faces of the row: for the player's own club
 * the last visit and friendship, for another club the level and a score moved to the right.
 */
using DataMainServer;
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A member in the club's list. A touch offers what the player may do to him, or else opens his profile.</summary>
public sealed partial class ClubMemberItem : Component
{
    [Inject] private readonly ClubInfoRepresentation clubInfo = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly FriendSentRequestsManager sentRequests = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    /// <summary>
    /// Null until Set has run. UserId and the handlers read it, so Set must come before them.
    /// </summary>
    private UserRep userRep = null!;
    private bool isFellow;

    public string? UserId => userRep.UserId;

    /// <summary>
    /// Names the largest unit that is not zero: 3 days and 5 hours give 3 days, 1 hour and 50
    /// minutes give 1 hour, 40 seconds give less than a minute. Days must be tested first, as Hours
    /// holds just the rest beyond whole days. A time slightly ahead of now gives negative parts and
    /// also ends at less than a minute.
    /// </summary>
    public static string LastOnlineText(long lastOnlineTicks, DateTime now)
    {
        if (lastOnlineTicks == ClubRights.OnlineNow) return Translator.LocalizedToUpper(LocText.USER_STATE_ONLINE);
        if (lastOnlineTicks < 0) return "";
        return Translator.T(LocKey.X_TIME_AGO, TimeSpan.FromTicks(now.Ticks - lastOnlineTicks) switch
        {
            { Days: > 0 and var days } => ShortTime.Days(days),
            { Hours: > 0 and var hours } => ShortTime.Hours(hours),
            { Minutes: > 0 and var minutes } => ShortTime.Minutes(minutes),
            _ => "< " + ShortTime.Minutes(1),
        });
    }

    /// <param name="user">Who it is.</param>
    /// <param name="clubMember">His place in the club.</param>
    /// <param name="index">In the list.</param>
    /// <param name="score">Of the open tab.</param>
    /// <param name="scoreIsClashPoints">Else coins.</param>
    /// <param name="isOfOwnClub">Only then does the player see when he was here, and can make him a friend.</param>
    /// <param name="getOptions">Asked at each touch.</param>
    public void Set(
        UserRep user, ClubMember? clubMember, int index, long score, bool scoreIsClashPoints, bool isOfOwnClub,
        Func<List<OptionButtonItem.OptionData>> getOptions)
    {
        (userRep, isFellow, SceneObject.Name) = (user, isOfOwnClub, $"Member {user.Name}");
        userView.Set(user, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        numberText.Text = Translator.T(LocKey.PLACE_X, index + 1);
        ShowScore(GameUtil.FormatChips(score), scoreIsClashPoints);
        ShowRole(clubMember.GetTranslatedRoleText(), clubMember.GetRelatedColor());
        // Someone without a place in the club has no last visit; -1 makes LastOnlineText return an
        // empty text.
        ShowLastOnline(clubMember?.LastOnlineTimeTicks ?? -1, user);
        ShowFriendship();
        // The choices are worked out at the touch, not here, so they can follow changes made
        // since. An empty list falls back to viewing the profile.
        options.Set(() => getOptions() is { Count: > 0 } choices
            ? choices
            : [ClubHelpers.ViewProfile(dialogManager, user.UserId, canAdd: isOfOwnClub, canBlock: true)], user.GetLocalizationFixedName());
    }

    /// <summary>
    /// Subscribed once per row. The user is read at the click, so it is the one last given to Set.
    /// </summary>
    protected override void OnCreated() =>
        addFriendButton.Clicked += () => sentRequests.Ask(userRep, addFriendButton, onAdded: ShowFriendship);

    /// <summary>
    /// Paired with OnDisabled, so that a disabled row hears no news and is not held by the two
    /// longer-lived sources.
    /// </summary>
    protected override void OnEnabled()
    {
        clubInfo.OnMemberOnlineStateChange += ShowLastOnline;
        friendsManager.OnFriendsUpdated += ShowAnswer;
    }

    protected override void OnDisabled()
    {
        clubInfo.OnMemberOnlineStateChange -= ShowLastOnline;
        friendsManager.OnFriendsUpdated -= ShowAnswer;
    }

    private void ShowLastOnline(long ticks, UserRep of)
    {
        // The event reports every member, and each row picks out its own.
        if (of.UserId != userRep.UserId) return;
        if (isFellow) ShowNote(LastOnlineText(ticks, TimeGetter.UtcNow), isOnline: ticks == ClubRights.OnlineNow);
        else ShowNote(Translator.T(LocKey.LEVEL_LABEL, userRep.Level), isOnline: false);
    }

    /// <summary>He may have accepted the player's request for friendship.</summary>
    private void ShowAnswer()
    {
        // The check of isFellow also protects the layout, because ShowFriendship moves the score
        // of a row from another club each time it runs.
        if (isFellow && friendsManager.IsYourFriend(UserId)) ShowFriendship();
    }

    private void ShowFriendship()
    {
        // The player cannot befriend himself, so his own row gets neither word nor button.
        bool isOther = isFellow && UserId != userRepStorage.UserRepData?.UserId;
        // Friendship is tested before the request, so a friend is shown as such even if a request
        // is still on record. If neither holds, the text is empty and the button appears.
        friendText.Text = !isOther ? ""
            : friendsManager.IsYourFriend(UserId) ? LocText.FRIEND
            : sentRequests.IsFriendRequested(UserId) ? LocText.INVITED
            : "";
        addFriendButton.SceneObject.Active = isOther && friendText.Text.Length == 0;
        addFriendButton.Interactable = true;
        if (!isFellow) WidenOverButton();
    }
}
