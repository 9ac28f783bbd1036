/*
 * Leads the player from choosing a friend and a stake to joining the table. OnCreated subscribes
 * to the services and fills both lists; picks from either end in Choose, which sets the stake that
 * OnPlayRequested sends. From then on invitedTo marks the pending invitation, and intents, a lost
 * connection and a game start are ignored without it. A refusal, a decline, a lost connection, a
 * cancellation or the game start empties it, and OnDestroyed takes back an invitation that is
 * still pending.
 */
using DataMainServer;
using DataMainServer.Friends;
using DataMainServer.FriendsGame;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.Localization;
using static DataMainServer.FriendsGame.InviteFriendResult;
using GameStartEvt = DataMainServer.FriendsGame.GameStartEvt;

namespace Game;

/// <summary>The player picks a friend and a stake, and waits for the answer. The invitation lasts as long as the dialog.</summary>
public sealed partial class PlayWithFriendsDialog : Component
{
    public const string Path = "UI/PlayWithFriendsDialog";

    private const float FadeSeconds = 0.3f;

    /// <summary>Friends play for this without thinking.</summary>
    private const long SmallChange = 500;

    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly TableEntrance entrance = null!;
    [Inject] private readonly Container instantiator = null!;
    [Inject] private readonly IDialog dialog = null!;

    /// <summary>Of those that both can pay the last is chosen, so the sensible ones stand at the end.</summary>
    private readonly List<PlayWithFriendBet> bets = [];
    /// <summary>
    /// chosenBet is what would be sent, pickedBet the player's own last pick. The pick outlives a
    /// poorer friend: with 5000 picked, a friend who has 3000 lowers the choice to the highest
    /// stake up to 3000, and a later friend with 10000 brings 5000 back if the player can still pay
    /// it.
    /// </summary>
    private PlayWithFriendBet? chosenBet, pickedBet;
    private UserRep? activeOpponent;
    /// <summary>
    /// True from the request to cancel until its answer. A game that starts in between is ignored.
    /// </summary>
    private bool isCancelling;

    /// <summary>While the server has an invitation of ours. The chosen stake may change meanwhile; this doesn't.</summary>
    private RoomInfoBet? invitedTo;

    /// <summary>
    /// Made at first access, because the injected container isn't there yet when field initialisers
    /// run.
    /// </summary>
    private RowPool<PlayWithFriendUser> Users =>
        field ??= new(instantiator, PlayWithFriendUser.Template, friendList.Content, row => row.Button.Clicked += () => Pick(row));

    /// <summary>
    /// The dialog has to be created first, since SetOpponent chooses among the stakes and rows that
    /// OnCreated fills.
    /// </summary>
    public static void Open(DialogManager dialogs, UserRep friend) =>
        dialogs.CreateDialog<PlayWithFriendsDialog>(Path)!.SetOpponent(friend, moveToOpponent: true);

    /// <summary>Chooses the highest sensible stake that both can pay.</summary>
    public void SetOpponent(UserRep user, bool moveToOpponent)
    {
        // A conversation's record of him is as old as its last fetch.
        opponentView.Show(activeOpponent = friendsManager.Get(user.UserId)?.UserRep ?? user);
        // Enabled whatever his online state: Pick turns offline friends away, but Open may bring
        // one, and the server's answer decides.
        playButton.Interactable = true;
        // A stake that he has picked himself stays, or becomes the next lower one.
        Choose(pickedBet is null
            ? bets.LastOrDefault(BothCanPay)
            : bets.Where(bet => BothCanPay(bet) && bet.BetAmount <= pickedBet.BetAmount).MaxBy(static bet => bet.BetAmount));
        // activeOpponent is already the new one here, so the locks follow his coins.
        ShowBets();
        foreach (var row in Users.Items) row.IsChosen = row.UserId == user.UserId;
        // A row that the player has pressed is in view already, so the list is scrolled only when
        // asked to.
        if (!moveToOpponent || Users.Items.FirstOrDefault(static row => row.IsChosen) is not { } chosen) return;
        // Reveal needs the row's final place, so the pending layout is carried out first.
        Layouts.RebuildNow(friendList.Content);
        friendList.Reveal(chosen.Rect);
    }

    protected override void OnCreated()
    {
        friendsManager.OnFriendUpdated += OnFriendUpdated;
        userRepStorage.OnUserStatsChanged += ShowBets;
        mainServer.FriendsGameService.OnIntentReceived += OnIntentReceived;
        mainServer.FriendsGameService.OnGameStart += OnGameStart;
        mainServer.OnConnectionStateChanged += OnConnectionStateChanged;
        playButton.Clicked += OnPlayRequested;
        cancelWaitingButton.Clicked += CancelInvitation;
        // There is no opponent yet. SetOpponent enables the button, and OnPlayRequested relies on
        // that when it reads activeOpponent.
        playButton.Interactable = false;

        // Without room infos there are no stakes. chosenBet then stays null, and a request to play
        // ends in a toast.
        foreach (var room in roomInfos.RoomInfos?.BetRooms ?? [])
        {
            var bet = instantiator.Create(PlayWithFriendBet.Template, stakeGrid.Transform);
            bet.Room = room;
            bet.Picked += () => Pick(bet);
            bets.Add(bet);
        }
        // Each half keeps the order of BetRooms. If 10000 is reckless among 100, 500 and 10000,
        // the list becomes 10000, 100, 500, and two players who can pay them all start at 500; a
        // reckless stake is chosen only when no sensible one is payable. The tray reads its stakes
        // from the scene, so their order on screen is unaffected.
        var (reckless, sensible) = (bets.FindAll(bet => !IsSensible(bet)), bets.FindAll(IsSensible));
        bets.Clear();
        bets.AddRange([.. reckless, .. sensible]);
        ShowBets();
        foreach (var friend in friendsManager.GetAll()) Users.Take().Set(friend);
        noFriendsMessage.Active = Users.Items.Count == 0;
        Sort();
    }

    /// <summary>
    /// The friends' manager belongs to the project container and outlives the dialog, so a handler
    /// left behind would be called on a destroyed component.
    /// </summary>
    protected override void OnDestroyed()
    {
        friendsManager.OnFriendUpdated -= OnFriendUpdated;
        userRepStorage.OnUserStatsChanged -= ShowBets;
        mainServer.FriendsGameService.OnIntentReceived -= OnIntentReceived;
        mainServer.FriendsGameService.OnGameStart -= OnGameStart;
        mainServer.OnConnectionStateChanged -= OnConnectionStateChanged;
        // No target is set because this component is going away, and the request has to outlast
        // it.
        if (invitedTo is not null) mainServer.FriendsGameService.CancelInvitation(new()).NotSettingTargetOnPurpose();
    }

    private static void Warn(string text) => InGameWarning.Create(text, InGameWarning.ColorErrorTextDark);

    /// <summary>
    /// While the player's own data is null the comparison is false, so no stake is payable. Without
    /// an opponent only the player's coins count.
    /// </summary>
    private bool BothCanPay(PlayWithFriendBet bet) =>
        userRepStorage.UserRepData?.Coins >= bet.BetAmount && (activeOpponent is null || activeOpponent.Coins >= bet.BetAmount);

    private bool IsSensible(PlayWithFriendBet bet) => roomInfos.IsSensible(bet.Room, SmallChange);

    /// <summary>
    /// Online friends come first, then names in the order of the current culture. The flags are
    /// compared as b with a because false sorts before true. The result tells OnFriendUpdated
    /// whether to interrupt the input.
    /// </summary>
    private bool Sort() => Users.Sort(static (a, b) => a.Online != b.Online
        ? b.Online.CompareTo(a.Online)
        : string.Compare(a.UserRep.Name, b.UserRep.Name, StringComparison.CurrentCulture));

    private void Pick(PlayWithFriendUser row)
    {
        if (row.Online) SetOpponent(row.UserRep, moveToOpponent: false);
        else Warn(LocText.PLAYWITHFRIENDS_NOTONLINE);
    }

    private void Pick(PlayWithFriendBet bet)
    {
        // The player's own means are checked first, so the toast below blames the friend only
        // after they have passed.
        if (!entrance.CanAfford(bet.Room, "PlayWithFriendBet_NotEnoughCoinsToCreate")) return;
        if (!BothCanPay(bet))
        {
            SocialToasts.Show(LocText.PLAYWITHFRIENDS_FRIEND_LACKS_COINS);
            return;
        }
        Choose(pickedBet = bet);
        // The lock may be out of date, as a change in the friend's coins doesn't refresh it.
        // Picking a stake that has become payable corrects it.
        if (bet.Locked) ShowBets();
    }

    /// <summary>
    /// Null clears the amount and takes the mark off every stake, since no stake equals null.
    /// </summary>
    private void Choose(PlayWithFriendBet? bet)
    {
        (chosenBet, stakeText.Text) = (bet, bet is null ? "" : GameUtil.FormatChips(bet.BetAmount));
        foreach (var one in bets) one.IsChosen = one == bet;
    }

    /// <summary>Locked stakes stand apart, so this moves the others. That is why it isn't called whenever the friend's coins change.</summary>
    private void ShowBets() => bets.ForEach(bet => bet.Show(!BothCanPay(bet)));

    private void OnFriendUpdated(FriendRep friend)
    {
        // Fresh coins and online state replace the old ones, but the chosen stake and the locks
        // stay. OnPlayRequested checks the coins again before it sends.
        if (friend.UserRep!.UserId == activeOpponent?.UserId)
            (activeOpponent, playButton.Interactable) = (friend.UserRep, friend.Online);
        Users.Items.FirstOrDefault(row => row.UserId == friend.UserRep.UserId)?.Set(friend);
        // Rows may have moved under the player's finger, and a press under way could otherwise
        // land on another friend.
        if (Sort()) World.Input.Interrupt(friendList.SceneObject);
    }

    private void OnPlayRequested()
    {
        // The waiting card appears only with the server's answer, so the button can be pressed
        // again before that. This stops a second invitation.
        if (invitedTo is not null) return;
        // Either player's coins may have changed since the stake was chosen.
        if (chosenBet is null || !BothCanPay(chosenBet))
        {
            SocialToasts.Show(LocText.NOTIFICATION_NOTENOUGHCOINS);
            return;
        }
        RoomInfosRepresentation.NoteChoice(chosenBet.Room);
        // From the asking on: a dialog that is closed before the answer must still take the invitation back.
        invitedTo = chosenBet.Room;
        mainServer.FriendsGameService.InviteFriend(new() { BetRoomId = invitedTo.RoomId, FriendUserId = activeOpponent!.UserId })
            .SetTarget(this)
            .OnComplete(answer => OnInvited(answer.Result))
            .OnFailed(() =>
            {
                LogUtil.LogError("Failed to send game invitation to friend.");
                SocialToasts.Failed();
                // It may have arrived all the same.
                mainServer.FriendsGameService.CancelInvitation(new()).NotSettingTargetOnPurpose();
                invitedTo = null;
            });
    }

    /// <summary>
    /// A sent invitation keeps invitedTo and shows the waiting card. Any other result gives it up;
    /// the four listed refusals also close the dialog, while an unlisted one leaves it open for
    /// another try.
    /// </summary>
    private void OnInvited(InviteFriendResult result)
    {
        if (result is SENT_ONLINE_INVITE or SENT_PUSH_NOTIFICATION_INVITE)
        {
            waitingText.Text =
                result == SENT_ONLINE_INVITE ? LocText.PLAYWITHFRIENDS_WAITINGFORFRIEND : LocText.PLAYWITHFRIENDS_PUSHNOTIFICATION;
            // An earlier cancellation or game start may have left the button hidden.
            cancelWaitingButton.SceneObject.Active = true;
            ShowWaiting(true);
            return;
        }
        // Emptied before the dialog closes, or OnDestroyed would send a cancellation for an
        // invitation that was refused.
        invitedTo = null;
        string? refusal = result switch
        {
            FAIL_NOT_ONLINE => LocText.PLAYWITHFRIENDS_NOTONLINE,
            FAIL_NOT_FRIENDS => LocText.PLAYWITHFRIENDS_NOTAFRIEND,
            FAIL_EXISTING_INVITE_SELF => LocText.PLAYWITHFRIENDS_YOUHAVEPENDING,
            FAIL_EXISTING_INVITE_FRIEND => LocText.PLAYWITHFRIENDS_FRIENDHASPENDING,
            _ => null,
        };
        if (refusal is null) return;
        Warn(refusal);
        dialog.CloseDialog();
    }

    private void ShowWaiting(bool isWaiting)
    {
        // Stops a fade still under way, so that two don't pull at the same alpha. Interactable
        // changes at once, and only the look takes FadeSeconds.
        Tweens.Kill(panelGroup);
        panelGroup.FadeTo(isWaiting ? 0.5f : 1, FadeSeconds);
        panelGroup.Interactable = !isWaiting;
        waitingGroup.Fade(isWaiting, FadeSeconds);
    }

    private void EndInvitation()
    {
        invitedTo = null;
        ShowWaiting(false);
    }

    /// <summary>Stakes lie beneath, and the player's hand may be on its way to "Cancel".</summary>
    private void LoseInvitation()
    {
        EndInvitation();
        World.Input.Interrupt(SceneObject);
    }

    private void OnIntentReceived(IntentReceivedEvt answer)
    {
        if (invitedTo is null) return;
        // ACCEPT and READY change only the text, and an unknown intent keeps it. The table is
        // joined in OnGameStart alone.
        waitingText.Text = answer.Intent switch
        {
            InviteResponseIntent.ACCEPT => LocText.PLAYWITHFRIENDS_WAITINGGAME,
            InviteResponseIntent.READY => LocText.PLAYWITHFRIENDS_STARTING,
            InviteResponseIntent.DECLINE => LocText.PLAYWITHFRIENDS_DECLINED,
            _ => waitingText.Text,
        };
        if (answer.Intent != InviteResponseIntent.DECLINE) return;
        Warn(LocText.PLAYWITHFRIENDS_DECLINED);
        LoseInvitation();
    }

    /// <summary>The server ends an invitation with the socket.</summary>
    private void OnConnectionStateChanged(bool isConnected)
    {
        if (isConnected || invitedTo is null) return;
        SocialToasts.Show(LocText.NOTIFICATION_GAMECANCELLED);
        LoseInvitation();
    }

    private void CancelInvitation()
    {
        // Hidden at once against a second press, and shown again if the request fails. invitedTo
        // stays until the answer, so closing the dialog meanwhile still takes the invitation back.
        cancelWaitingButton.SceneObject.Active = false;
        isCancelling = true;
        mainServer.FriendsGameService.CancelInvitation(new()).SetTarget(this)
            .OnComplete(_ =>
            {
                isCancelling = false;
                // A decline or a lost connection may have ended the invitation before this answer
                // came.
                if (invitedTo is not null) EndInvitation();
            })
            .OnFailed(() =>
            {
                isCancelling = false;
                LogUtil.LogError("Failed to cancel invitation.");
                cancelWaitingButton.SceneObject.Active = true;
            });
    }

    private void OnGameStart(GameStartEvt start)
    {
        // Who has taken the invitation back is not seated any more: the server tells the friend.
        if (invitedTo is not { } room || isCancelling) return;
        (invitedTo, cancelWaitingButton.SceneObject.Active) = (null, false);
        // room was taken from invitedTo before that was emptied. With the field empty, closing the
        // dialog on the way to the table sends no cancellation.
        entrance.Join(room, start.GameStartData, start.OpponentUserRep, this, () => ShowWaiting(false));
    }
}
