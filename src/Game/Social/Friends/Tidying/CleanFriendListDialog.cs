/*
 * Loads the conversations, merges them with the friends, shows a row for each person and removes
 * those left ticked. OnStarted sends the request, Candidates sorts the answer and CreateItems
 * spreads the making of rows over several frames. After a confirmation,
 * CleanFriendsAndConversations sends the removals and counts the open ones in closeLocks, which
 * CloseDialogOrTryAgainLaterIfLocked polls until none is left or time runs out.
 * OpenCleanFriendListDialog lets a button elsewhere open the whole.
 */
using System.Numerics;
using DataMainServer;
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Every friend and every conversation in one list, the deadest first, and the removal of many in one go.</summary>
public sealed partial class CleanFriendListDialog : ZuvoBehaviour
{
    public const string Path = "UI/CleanFriendListDialog";

    private const int RowsInAFrame = 5, MostFrames = 15;
    private const float CloseCheckSeconds = 0.5f, LongestWait = 5;

    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly ConversationsManager conversationsManager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly Container instantiator = null!;
    [Inject] private readonly IDialog dialog = null!;
    private readonly List<CleanFriendListItem> items = [];
    /// <summary>
    /// Removal requests still without an answer: each adds a lock before it is sent and gives it
    /// back on success or failure.
    /// </summary>
    private int closeLocks;
    private bool hasFailed;
    private double firstCloseAttempt;

    public readonly record struct UserItem(UserRep UserRep, Conversation? ConversationWithUser, bool AreFriends)
    {
        /// <summary>They are friends, and at least one has written to the other.</summary>
        public bool IsAlive => AreFriends && ConversationWithUser is { AllowWriting: true };
    }

    public required UserListParts Parts { get; init; }

    public required GroupAlpha Content { get; init; }

    /// <summary>Also while the removals are under way.</summary>
    public required GroupAlpha Loading { get; init; }

    public required Button RemoveButton { get; init; }

    protected override void OnStarted()
    {
        RemoveButton.Clicked += RemoveClick;
        RemoveButton.Interactable = false;
        Loading.Alpha = 0;
        Loading.Fade(isShown: true, 0.25f);
        mainServer.PrivateChatService.GetConversations(new() { Filter = ConversationFilter.NORMAL }).SetTarget(this)
            .OnComplete(answer =>
            {
                LogUtil.Log($"Got results {answer.Conversations?.Count}");
                StartRoutine(CreateItems(Candidates(answer.Conversations ?? [])));
            })
            .OnFailed(() =>
            {
                LogUtil.LogError("RPC Failed, will close dialog");
                SocialToasts.Failed();
                dialog.CloseDialog();
            });
    }

    /// <summary>In their order.</summary>
    private List<UserItem> Candidates(List<Conversation> conversations)
    {
        // Conversations that name no user are left out. The rest come first in the union because
        // UnionBy keeps the first entry for an id: a friend with a conversation appears once, and
        // with it. The other way round the conversation would be lost and the friend would count
        // as dead.
        var partners = conversations.Where(static one => one.UserRep is not null)
            .Select(one => new UserItem(one.UserRep!, one, friendsManager.IsYourFriend(one.UserRep!.UserId)));
        var friends = friendsManager.GetAll().Select(static friend => new UserItem(friend.UserRep!, null, AreFriends: true));
        // False sorts before true and null before any number, so the order is: people who aren't
        // friends, friends without a conversation, friends whose conversation allows no writing,
        // and last the living ties. Within a group the oldest message leads, and the name settles
        // equal times.
        return
        [
            .. partners.UnionBy(friends, static item => item.UserRep.UserId)
                .OrderBy(static item => item.AreFriends)
                .ThenBy(static item => item.IsAlive)
                .ThenBy(static item => item.ConversationWithUser?.LastMessageTimestampUTC)
                .ThenBy(static item => item.UserRep.Name, StringComparer.CurrentCulture),
        ];
    }

    private IEnumerator<Wait> CreateItems(List<UserItem> candidates)
    {
        // Whole-number division, held between 1 and 15: 23 people give 4 frames, with 5, 11, 17
        // and 23 rows made by the end of each. 200 people give 15 frames, the first with 13 rows,
        // and an empty list still gets one frame.
        int frames = Math.Clamp(candidates.Count / RowsInAFrame, 1, MostFrames);
        for (int frame = 1; frame <= frames; frame++)
        {
            while (items.Count < candidates.Count * frame / frames)
            {
                var item = instantiator.Create(CleanFriendListItem.Template, Parts.Rows);
                item.Set(candidates[items.Count]);
                items.Add(item);
            }
            yield return Wait.Frame;
        }
        // Row 0 begins to grow after 0.1 s and row 10 after 0.4 s. The rows can be shrunk to
        // nothing here unnoticed, as Content is still at alpha 0.
        foreach (var (index, item) in items.Index())
        {
            item.Transform.LocalScale = Vector3.Zero;
            item.Transform.ScaleTo(1, 0.2f).Ease(Ease.OutSine).Delay(0.1f + (0.03f * index));
        }
        Loading.Fade(isShown: false, 0.1f);
        Content.FadeTo(1, 0.1f);
        (RemoveButton.Interactable, Parts.Nobody!.Active) = (true, items.Count == 0);
    }

    private void RemoveClick()
    {
        List<UserItem> selection = [.. items.Where(static item => item.RemoveToggleIsOn).Select(static item => item.UserItem)];
        if (selection.Count == 0) return;
        dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
            LocText.CONFIRM_AREYOUSURE, Translator.T(LocKey.CLEAN_FRIEND_LIST_CONFIRM_TEXT, selection.Count), onLeftClick: null,
            LocText.NO_BUTTON, () => CleanFriendsAndConversations(selection), LocText.YES_BUTTON, cancelable: false,
            leftButtonColor: ConfirmationDialog.ButtonColor.BLUE, rightButtonColor: ConfirmationDialog.ButtonColor.RED);
    }

    private void CleanFriendsAndConversations(List<UserItem> selection)
    {
        Loading.Fade(isShown: true, 0.25f);
        Content.FadeTo(0.3f, 0.25f);
        RemoveButton.Interactable = Content.Interactable = false;
        foreach (var (user, conversation, _) in selection)
        {
            // Asked again rather than taken from the item: a friendship that has ended since the
            // list was made gets no request. A friend with a conversation takes two locks, one for
            // each removal.
            if (friendsManager.IsYourFriend(user.UserId))
            {
                closeLocks++;
                friendsManager.RemoveFriend(user.UserId!, Unlock, Fail, this);
            }
            if (conversation is null) continue;
            closeLocks++;
            conversationsManager.RemoveConversation(conversation.ConversationId, Unlock, Fail, this);
        }
        firstCloseAttempt = World.Time.Realtime;
        CloseDialogOrTryAgainLaterIfLocked();

        void Unlock(object answer) => closeLocks--;

        // A failed removal gives back its lock too, or the dialog would sit out the whole wait.
        void Fail() => (closeLocks, hasFailed) = (closeLocks - 1, true);
    }

    private void CloseDialogOrTryAgainLaterIfLocked()
    {
        var waited = TimeSpan.FromSeconds(World.Time.Realtime - firstCloseAttempt);
        // Checked at once and then every half second. If locks are left after 5 s the dialog
        // closes all the same, and the open requests count as failed for the toast.
        if (closeLocks > 0 && waited.TotalSeconds < LongestWait)
        {
            RunAfter(CloseCheckSeconds, CloseDialogOrTryAgainLaterIfLocked);
            return;
        }
        LogUtil.Log(closeLocks == 0 ? $"Closed cause no locks after {waited}" : $"Closed cause timeout after {waited}");
        if (hasFailed || closeLocks > 0) SocialToasts.Show(LocText.CLEAN_FRIEND_LIST_FAILED);
        dialog.CloseDialog();
    }
}

/// <summary>Makes the button beside it open the tidying of friends.</summary>
public sealed class OpenCleanFriendListDialog : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;
    /// <summary>
    /// Null where the button stands on no dialog; then there is nothing to close.
    /// </summary>
    [Inject] private readonly IDialog? hostDialog = null;

    /// <summary>The tidying shrinks into the button when it closes.</summary>
    public bool FadesBack { get; init; } = true;

    /// <summary>The dialog on which the button stands goes once the tidying has gone.</summary>
    public bool ClosesHostDialog { get; init; }

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () =>
    {
        var tidying = dialogManager.CreateDialog<DialogFadeTo>(CleanFriendListDialog.Path)!;
        if (FadesBack) tidying.SetFadeOutTransform(Rect);
        // Waits for the fade to end, since the tidying may be shrinking into a button that stands
        // on the host.
        if (ClosesHostDialog) tidying.OnFadeOutComplete += () => hostDialog.OrNull()?.CloseDialog();
    };
}
