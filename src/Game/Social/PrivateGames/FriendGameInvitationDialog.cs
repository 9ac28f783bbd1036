/*
 * Takes one invitation from its arrival to the player's answer. SetGameInfo fills the card; each
 * button then sends its intent through Declare, which locks the answers until the server replies.
 * After Ready the card stays to hear OnGameStart and joins the table; after Accept it raises
 * InvitationAccepted and slides out; after Decline it closes. A cancellation from
 * FriendGameInvitationState takes it away at any time before joining. Three flags keep late
 * replies and events from acting on a card that has moved on.
 */
using DataMainServer;
using DataMainServer.FriendsGame;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.Localization;
using GameStartEvt = DataMainServer.FriendsGame.GameStartEvt;

namespace Game;

/// <summary>A friend's challenge, on a card that slides in from the side and leaves the rest of the screen to the player.</summary>
public sealed partial class FriendGameInvitationDialog : ZuvoBehaviour, ILeavesBoardFree
{
    public const string Path = "UI/FriendGameInvitationDialog";

    private const float SlideSeconds = 0.3f, SecondsToSee = 0.8f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly FriendGameInvitationState state = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly TableEntrance entrance = null!;
    [Inject] private readonly INotificationAudioPlayer sounds = null!;
    [Inject] private readonly DialogSimpleFade dialog = null!;
    private InvitationReceivedEvt invitation = new();
    private UserRep friendUserRep = new();
    private RoomInfoBet roomInfoBet = new();
    /// <summary>
    /// The first is set by Ready and lets OnGameStart act, the second makes a cancellation go
    /// unheeded once the table is being entered, and the third lets Leave run only once.
    /// </summary>
    private bool isAwaitingStart, isJoining, isLeaving;

    /// <summary>For after the running game.</summary>
    public static event Action<UserRep, RoomInfoBet>? InvitationAccepted;

    /// <summary>
    /// False while an intent is on its way and while the card slides out, because SetAnswering
    /// switches the buttons together.
    /// </summary>
    public bool AwaitsAnswer => declineButton.Interactable;

    public void SetGameInfo(InvitationReceivedEvt received, bool gameInProgress)
    {
        invitation = received;
        // Has to come before the sentence, which reads the friend's name back from the view.
        userView.Show(friendUserRep = received.SenderUser ?? new());
        sentence.Text = Translator.T(LocKey.FRIEND_GAME_INVITATION, userView.UsernameText!.Text);
        (acceptButton.SceneObject.Active, readyButton.SceneObject.Active) = (gameInProgress, !gameInProgress);
        if (roomInfos.FindBetRoomInfo(invitation.BetRoomId ?? "") is { } room)
        {
            // On the small card beside a running game there is no room for the word, and a yes begins nothing yet.
            string coins = GameUtil.FormatChips(room.BetCoins);
            (roomInfoBet, stake.Amount) = (room, gameInProgress ? coins : Translator.T(LocKey.PLAYWITHFRIENDS_BET, coins));
            return;
        }
        // Without the room there is no stake to show or to check against the player's coins, so
        // the card declines by itself.
        SocialToasts.Show(LocText.PRIVATE_GAME_UNKNOWN_ROOM);
        Decline();
    }

    /// <summary>For an invitation that was called off.</summary>
    public void Hide()
    {
        // A card that is already sliding out has been through this, and Leave will return at once
        // as well.
        if (!isLeaving) World.Input.InterruptPlaceOf(SceneObject);
        Leave();
    }

    protected override void OnCreated()
    {
        readyButton.Clicked += SendReady;
        acceptButton.Clicked += Accept;
        declineButton.Clicked += Decline;
        // The back key declines: the friend waits for an answer.
        dialog.OnQuit += () =>
        {
            if (!isLeaving && declineButton.Interactable) Decline();
        };
        state.OnCancelled += OnCancelled;
        mainServer.FriendsGameService.OnGameStart += OnGameStart;
        Rect.AnchorXTo(slide.Shown, SlideSeconds);
        // The back key declines only once the player can have seen the card.
        dialog.AutoEscapeClose = false;
        // Not simply true: the player may have answered within these 0.8 seconds, and the back key
        // must then stay off.
        RunAfter(SecondsToSee, () => dialog.AutoEscapeClose = AwaitsAnswer);
        sounds.PlayTogether();
    }

    protected override void OnDestroyed()
    {
        // The buttons go with the card, but the state and the service would go on calling it after
        // its end.
        state.OnCancelled -= OnCancelled;
        mainServer.FriendsGameService.OnGameStart -= OnGameStart;
    }

    /// <summary>The card stays until the game starts or is called off: nobody else would hear of the start.</summary>
    private void SendReady()
    {
        if (!entrance.CanAfford(roomInfoBet, "FriendGameInvitationDialog_NotEnoughCoinsToSendReady")) return;
        // Set before the request goes out, so that a start arriving ahead of the reply is still
        // taken.
        isAwaitingStart = true;
        Declare(InviteResponseIntent.READY, "Failed to send ready.", () =>
        {
            state.End(invitation);
            if (this.Exists()) sentence.Text = LocText.PLAYWITHFRIENDS_STARTING;
        });
    }

    private void Accept()
    {
        if (!entrance.CanAfford(roomInfoBet, "FriendGameInvitationDialog_NotEnoughCoinsToAccept")) return;
        Declare(InviteResponseIntent.ACCEPT, "Failed to accept invitation", () =>
        {
            // The invitation may have been cancelled or replaced while the reply was on its way;
            // then no friend may be announced as waiting. It isn't ended in the state, so that it
            // can be shown again after the game.
            if (state.InvitationReceivedEvt == invitation) InvitationAccepted?.Invoke(friendUserRep, roomInfoBet);
            if (this.Exists()) Leave();
        });
    }

    private void Decline() => Declare(InviteResponseIntent.DECLINE, "Failed to decline invitation", () =>
    {
        state.End(invitation);
        if (this.Exists()) dialog.CloseDialog();
    });

    /// <summary>
    /// No target is set, so replies are handled even when the card is gone; that is why the
    /// callbacks update the state first and ask Exists before they touch the card. After a success
    /// the answers stay locked, and only a failure opens them again.
    /// </summary>
    private void Declare(InviteResponseIntent intent, string failure, Action onAnswer)
    {
        SetAnswering(false);
        mainServer.FriendsGameService
            .DeclareIntent(new() { Intent = intent, SenderUserId = friendUserRep.UserId, BetRoomId = invitation.BetRoomId })
            .NotSettingTargetOnPurpose()
            .OnComplete(_ => onAnswer())
            .OnFailed(() =>
            {
                LogUtil.LogError(failure);
                if (!this.Exists() || isJoining || isLeaving) return;
                SocialToasts.Failed();
                SetAnswering(true);
            });
    }

    private void Leave()
    {
        if (isLeaving) return;
        isLeaving = true;
        SetAnswering(false);
        // A card called off while still sliding in would otherwise be pulled both ways.
        Tweens.Kill(Rect);
        Rect.AnchorXTo(slide.Hidden, SlideSeconds).OnComplete(dialog.CloseDialog);
    }

    private void SetAnswering(bool canAnswer) =>
        dialog.AutoEscapeClose = readyButton.Interactable = acceptButton.Interactable = declineButton.Interactable = canAnswer;

    private void OnCancelled()
    {
        if (isJoining) return;
        // Only a player who has said he is ready is told; for the others the card just goes.
        if (isAwaitingStart && !isLeaving) SocialToasts.Show(LocText.NOTIFICATION_GAMECANCELLED);
        Hide();
    }

    private void OnGameStart(GameStartEvt start)
    {
        if (!isAwaitingStart || isLeaving) return;
        isJoining = true;
        // Raises no OnCancelled, unlike a cancellation, so the card isn't hidden while it joins.
        state.SetInviteState(false, null);
        entrance.Join(roomInfoBet, start.GameStartData, start.OpponentUserRep, this, () =>
        {
            LogUtil.LogError("Failed to start the game");
            Hide();
        });
    }
}
