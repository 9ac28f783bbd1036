using Engine;

namespace Game;

/// <summary>
/// Where a conversation can be opened just now, for whoever lives longer than a scene. Each is null once its scene has gone.
/// </summary>
public sealed class ConversationPanelGetter
{
    private readonly SceneReference<MainMenuFriendsPanel> friendsPanel = new();
    private readonly SceneReference<PauseMenuPanel> pausePanel = new();

    public MainMenuFriendsPanel? MainMenuFriendsPanel { get => friendsPanel.Target; set => friendsPanel.Target = value; }

    public PauseMenuPanel? PauseMenuPanel { get => pausePanel.Target; set => pausePanel.Target = value; }
}
