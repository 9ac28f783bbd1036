/*
 * Keeps a friend's invitation in sight once it has been accepted for after the running game.
 * FriendGameInvitationDialog raises InvitationAccepted, which fills the card and activates it with
 * only its tab showing; a tap on the tab slides the card out or back. A cancellation, a decline or
 * the end of the game leads to End. Every slide finishes by setting the object active or not from
 * activeInvitation, so that flag must be right before Slide is called.
 */
using DataMainServer;
using DataMainServer.FriendsGame;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// At the table: the face of the friend who waits for the next game looks in beside the stake. A tap draws out his card, where he
/// can still be declined.
/// </summary>
public sealed class FriendlyGameWaitingUI : Component
{
    /// <summary>
    /// The card hangs by its right edge from the left side of the screen. At -10 all of it is
    /// outside, and of the tab, which reaches 70 further, 60 show; at 216 + 6 = 222 the card stands
    /// 6 from the side.
    /// </summary>
    private const float Seconds = 0.3f, Width = 216, Height = 196, ShownX = Width + 6, HiddenX = -10;

    /// <summary>A tall window would shrink it, though it has room enough.</summary>
    private const float TallScale = 0.86f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly FriendGameInvitationState state = null!;
    /// <summary>
    /// Its picture goes on the tab and its name on the card, so one Show fills both.
    /// </summary>
    private readonly UserView userView = new()
    {
        AvatarImage = new PlayerPicture { Ring = Theme.Lemon },
        UsernameText = Writing.Line("", Theme.Round(22), At.Center), OpensProfile = false,
    };
    private readonly Price stake = new() { Thing = Things.Coin, IsCentred = true };
    private readonly GlazedButton declineButton = new() { Text = LocText.DECLINE_BUTTON };
    private readonly Button expandButton = new();
    private readonly GroupAlpha canvasGroup = new() { Alpha = 0, BlocksPointer = false };
    /// <summary>
    /// The first holds from the acceptance until End. The second is where the last slide was
    /// headed, so a tap in mid-slide turns it round.
    /// </summary>
    private bool activeInvitation, expanded;

    public static ScreenObject Build()
    {
        var ui = new FriendlyGameWaitingUI();
        var tab = new ScreenObject("WaitingFriend")
        {
            Place = (At.TopRight, 70, -40, 112, 64), Components = [new Panel { Radius = 32 }, ui.expandButton],
            Children = [new ScreenObject("Face") { Place = (At.Right, -6, 0, 52, 52), Components = [ui.userView.AvatarImage!] }],
        };
        var card = new ScreenObject("WaitingCard")
        {
            Rect =
            {
                AnchorMin = At.Left, AnchorMax = At.Left, Pivot = At.TopRight,
                SizeDelta = new(Width, Height), AnchoredPosition = new(HiddenX, 120),
            },
            Components = [ui.canvasGroup, ui.userView, ui],
            Children =
            [
                tab,
                new ScreenObject("Ground") { Fill = new(0), Components = [new Panel()] },
                new ScreenObject("Name") { Place = (At.Top, 0, -16, Width - 32, 32), Components = [ui.userView.UsernameText!] },
                new ScreenObject("Waits")
                {
                    Place = (At.Top, 0, -48, Width - 32, 24),
                    Components = [Writing.Line(LocText.FRIEND_WAITS_FOR_NEXT_GAME, Theme.Note, At.Center)],
                },
                new ScreenObject("Stake") { Place = (At.Top, 0, -80, Width - 32, 32), Components = [ui.stake] },
                new ScreenObject("DeclineWaiting") { Place = (At.Bottom, 0, 22, Width - 48, 48), Components = [ui.declineButton] },
            ],
        };
        // Made beforehand because the TallDialog callback changes its scale whenever it is told
        // the window's shape.
        var canvas = new ScreenCanvas { Depth = GameHudLook.Depth + 2 };
        return new ScreenObject("FriendlyGameWaiting")
        {
            Components = [canvas, new TallDialog(isTall => canvas.LeastScale = isTall ? TallScale : 0)], Children = [card],
        };
    }

    public void End()
    {
        (activeInvitation, canvasGroup.BlocksPointer) = (false, false);
        // The card stays visible until it is back at the side, but takes no more taps on the way.
        Slide(isOut: false);
    }

    protected override void OnCreated()
    {
        // A static event holds on to its listeners, so OnDestroyed must take this one off again.
        FriendGameInvitationDialog.InvitationAccepted += OnInvitationAccepted;
        state.OnCancelled += OnCancelled;
        expandButton.Clicked += () => Slide(!expanded);
        declineButton.Clicked += Decline;
        // The events above are plain delegates and reach the object while it is inactive; the
        // acceptance wakes it.
        SceneObject.Active = false;
    }

    protected override void OnDestroyed()
    {
        FriendGameInvitationDialog.InvitationAccepted -= OnInvitationAccepted;
        state.OnCancelled -= OnCancelled;
    }

    private void OnInvitationAccepted(UserRep sender, RoomInfoBet room)
    {
        (activeInvitation, SceneObject.Active, canvasGroup.Alpha, canvasGroup.BlocksPointer) = (true, true, 1, true);
        userView.Show(sender);
        stake.Amount = GameUtil.FormatChips(room.BetCoins);
        // Also ends the slide of an earlier End that is still running, so the new friend isn't
        // switched off with the old one.
        Slide(isOut: false);
    }

    private void OnCancelled()
    {
        // The state reports the end of any invitation, also one that was never accepted, and a
        // change of connection too.
        if (!activeInvitation) return;
        // Otherwise the next challenge would be taken for this one, whatever its stake.
        SocialToasts.Show(LocText.NOTIFICATION_GAMECANCELLED);
        End();
    }

    private void Decline() => mainServer.FriendsGameService.DeclareIntent(new() { Intent = InviteResponseIntent.DECLINE })
        .NotSettingTargetOnPurpose()
        .OnComplete(_ =>
        {
            // Otherwise the declined invitation would still be waiting and would be shown after
            // the game. No OnCancelled follows, so the player gets no message about his own
            // decision. On a failure the card stays, and he can try again.
            state.SetInviteState(false, null);
            if (this.Exists()) End();
        })
        .OnFailed(static () =>
        {
            LogUtil.LogError("Failed to decline invitation");
            SocialToasts.Failed();
        });

    private void Slide(bool isOut)
    {
        expanded = isOut;
        Tweens.Kill(Rect);
        // The flag is read when the slide ends, not when it starts: after a tap the card stays
        // active, after End it is switched off.
        Rect.AnchorXTo(isOut ? ShownX : HiddenX, Seconds).OnComplete(() => SceneObject.Active = activeInvitation);
    }
}
