using System.Numerics;
using DataMainServer;
using DataMainServer.PrivateChat;
using Engine;

namespace Game;

/// <summary>Holds the one open conversation. The first slides in; a further one just takes its place.</summary>
public sealed class ConversationPanelSwitcher : Component
{
    [Inject] private readonly Container instantiator = null!;
    private ConversationPanel? currentPanel;
    private ClubConversationPanel? currentClubPanel;

    public event Action<UserRep?, Conversation?>? OnConversationOpened, OnConversationClosed;

    public required RectTransform Holder { get; init; }

    public required GroupAlpha CanvasGroup { get; init; }

    public bool IsShown { get; private set; }

    public bool IsClubShown => IsShown && currentClubPanel is not null;

    public UserRep? RecipientUserRep { get; private set; }

    private Vector2 HiddenPlace => new(-Holder.Width / 2, 0);

    /// <param name="recipientUserRep">The other side.</param>
    /// <param name="conversation">Without it, the panel finds or begins one itself.</param>
    public void ShowConversation(UserRep recipientUserRep, Conversation? conversation)
    {
        MakeRoomFor(recipientUserRep);
        currentPanel = instantiator.Create(ConversationPanel.Template, Holder);
        OnConversationOpened?.Invoke(recipientUserRep, conversation);
        if (conversation is null) currentPanel.StartConversation(recipientUserRep);
        else currentPanel.OpenConversation(conversation, recipientUserRep);
        currentPanel.OnCloseButtonClick += HideConversation;
    }

    public void ShowClubConversation()
    {
        MakeRoomFor(recipient: null);
        currentClubPanel = instantiator.Create(ClubConversationPanel.Template, Holder);
        OnConversationOpened?.Invoke(null, null);
        currentClubPanel.OnCloseButtonClick += HideConversation;
    }

    public void HideConversation()
    {
        if (!IsShown) return;
        (IsShown, RecipientUserRep) = (false, null);
        Move(HiddenPlace, 0, Ease.OutSine).OnComplete(() =>
        {
            SceneObject.Active = false;
            DestroyPanel();
        });
        TellClosed();
    }

    private void MakeRoomFor(UserRep? recipient)
    {
        if (IsShown) TellClosed();
        DestroyPanel();
        RecipientUserRep = recipient;
        FadeIn();
    }

    private void FadeIn()
    {
        if (IsShown) return;
        IsShown = true;
        if (!SceneObject.Active) (CanvasGroup.Alpha, Holder.AnchoredPosition) = (0, HiddenPlace);
        SceneObject.Active = true;
        Move(Vector2.Zero, 1, Ease.InSine);
    }

    private Tween Move(Vector2 place, float alpha, Ease ease)
    {
        Tweens.Kill(Holder);
        Tweens.Kill(CanvasGroup);
        CanvasGroup.BlocksPointer = IsShown;
        Holder.AnchorTo(place, SlidingColumns.Seconds).Ease(ease);
        return CanvasGroup.FadeTo(alpha, SlidingColumns.Seconds).Ease(ease);
    }

    private void TellClosed()
    {
        currentPanel?.OnCloseButtonClick -= HideConversation;
        currentClubPanel?.OnCloseButtonClick -= HideConversation;
        OnConversationClosed?.Invoke(currentPanel?.RecipientUserRep, currentPanel?.Conversation);
    }

    private void DestroyPanel()
    {
        currentPanel?.SceneObject.Destroy();
        currentClubPanel?.SceneObject.Destroy();
        (currentPanel, currentClubPanel) = (null, null);
    }
}
