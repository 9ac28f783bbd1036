using DataMainServer;
using Engine;
using Externals;

namespace Game;

/// <summary>Friends and conversations, over the menu.</summary>
public sealed partial class MainMenuFriendsPanel : Component, IKeyInputHandler
{
    private const int BackKeyPriority = 9;

    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    [Inject] private readonly TutorialHandController? tutorialHand = null;

    public event Action? OnHide;

    public required PauseMenuConversations Conversations { get; init; }

    public required SlidingColumns Columns { get; init; }

    public required Button BackgroundCloseButton { get; init; }

    /// <summary>Stands where no conversation does.</summary>
    public required GroupAlpha Welcome { get; init; }

    public bool IsShown { get; private set; }

    public void Show()
    {
        if (IsShown) return;
        IsShown = true;
        Columns.Move(isIn: true);
        tutorialHand?.Stop();
    }

    public void Hide()
    {
        if (!IsShown) return;
        OnHide?.Invoke();
        IsShown = false;
        Columns.Move(isIn: false);
    }

    public void ShowConversation(UserRep recipientUserRep)
    {
        Show();
        Conversations.ShowConversation(recipientUserRep);
    }

    public void ShowClubConversation()
    {
        Show();
        Conversations.ShowClubConversation();
    }

    public bool KeyDown(Key key)
    {
        if (key != Key.Escape || !IsShown) return false;
        Hide();
        return true;
    }

    protected override void OnCreated()
    {
        Conversations.CloseButton.Clicked += Hide;
        BackgroundCloseButton.Clicked += Hide;
        Conversations.ConversationSwitcher.OnConversationOpened += (_, _) => Welcome.Fade(isShown: false, SlidingColumns.Seconds);
        Conversations.ConversationSwitcher.OnConversationClosed += (_, _) => Welcome.Fade(isShown: true, SlidingColumns.Seconds);
    }

    protected override void OnEnabled() => keyInputHandler.AddListener(BackKeyPriority, this);

    protected override void OnDisabled() => keyInputHandler.RemoveListener(this);

    /// <summary>It is found from now on, although it is created only when it is first shown.</summary>
    [Inject]
    private void Injected(ConversationPanelGetter getter) => getter.MainMenuFriendsPanel = this;
}
