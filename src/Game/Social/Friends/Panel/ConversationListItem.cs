using DataMainServer.PrivateChat;
using DataMainServer.Spectation;
using DataMainServer.UserStateSharing;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A friend with the last words, and the one thing that can be done with him now: play, watch, or write.</summary>
public sealed partial class ConversationListItem : UserRepListItem, IConversationItemSortable
{
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly TableEntrance entrance = null!;
    [Inject] private readonly GameController? gameController = null;

    public event Action<ConversationListItem>? OnItemClick;

    public Conversation? Conversation { get; private set; }

    public bool IsOnline { get; private set; }

    public bool ArePlayersFriends { get; private set; } = true;

    public bool IsCurrentConversation { get; private set; }

    public UserState? UserState { get; private set; }

    public bool IsPlayingGame => gameController is NetworkGameController;

    public bool IsSpectating => gameController is NetworkGameSpectatorController;

    public void Set(IConversationItemSortable entry)
    {
        SetUserRep(entry.UserRep);
        (IsOnline, ArePlayersFriends, UserState) = (entry.IsOnline, entry.ArePlayersFriends, entry.UserState);
        SetConversation(entry.Conversation);
        RefreshState();
    }

    public void SetConversation(Conversation? conversation)
    {
        Conversation = conversation;
        messagePreview.Text = conversation?.LastMessagePreview?.ReplaceLineEndings(" ") ?? LocText.CONVERSATION_PREVIEW_PLACEHOLDER;
        MarkAsRead(conversation is not { UnreadMessages: > 0 });
    }

    /// <param name="current">Its conversation is open.</param>
    /// <param name="setUnreadBgFalse">It looks read from now on, whatever the server has heard.</param>
    public void MarkAsCurrent(bool current, bool setUnreadBgFalse)
    {
        currentGround.SceneObject.Active = IsCurrentConversation = current;
        if (setUnreadBgFalse) MarkAsRead(true);
    }

    public void RefreshState()
    {
        bool canMeet = IsOnline && UserState is not null && !IsPlayingGame;
        bool plays = IsOnline && UserState?.State == UserSceneState.IN_GAME;
        playButton.SceneObject.Active = canMeet && !plays;
        spectateButton.SceneObject.Active = canMeet && plays;
        chatButton.SceneObject.Active = !canMeet;
        ShowState(!ArePlayersFriends ? Removed : plays ? Playing : IsOnline ? Online : Offline);
    }

    protected override void OnCreated()
    {
        itemButton.Clicked += () => OnItemClick?.Invoke(this);
        chatButton.Clicked += () => OnItemClick?.Invoke(this);
        playButton.Clicked += Play;
        spectateButton.Clicked += Spectate;
    }

    private void Play()
    {
        if (IsPlayingGame) SocialToasts.Show(LocText.NOTIFICATION_CANTINVITEWHILEPLAYING);
        else PlayWithFriendsDialog.Open(dialogManager, UserRep);
        Analytics.Event("ConversationListItem_Play", new() { ["IsPlayingGame"] = IsPlayingGame, ["IsSpactating"] = IsSpectating });
    }

    private void Spectate()
    {
        spectateButton.Interactable = false;
        var loading = dialogManager.CreateDialog(LoadingDialog.Path);
        mainServer.SpectationService.SpectateUserGame(new() { UserId = UserId }).SetTarget(this).OnComplete(Watch).OnFailed(Fail);

        void Watch(SpectateUserGameRes found)
        {
            var (one, two) = (found.Seat0?.UserRep, found.Seat1?.UserRep);
            if (found is not { Result: SpectateUserGameResult.FOUND, SpectateData: { } table })
            {
                Fail();
            }
            else if (userRepStorage.UserRepData?.UserId is var own && (one?.UserId == own || two?.UserId == own))
            {
                CleanUp();
            }
            else
            {
                entrance.Watch(table, one, two, this, _ => Fail());
                Analytics.Event("ConversationListItem_Spectate", new()
                {
                    ["Bet"] = table.BetCoins, ["RoomId"] = table.RoomId ?? "", ["MatchType"] = MatchType.BET,
                });
            }
        }

        void Fail()
        {
            SocialToasts.Failed();
            CleanUp();
        }

        void CleanUp()
        {
            spectateButton.OrNull()?.Interactable = true;
            loading.OrNull()?.CloseDialog();
        }
    }
}
