using Engine;

namespace Game;

/// <summary>
/// Where a conversation can be opened just now, for whoever lives longer than a scene. Each is null once its scene has gone.
/// </summary>
public sealed class ConversationPanelGetter
{
    private readonly Visitor<MainMenuFriendsPanel> friendsPanel = new();
    private readonly Visitor<PauseMenuPanel> pausePanel = new();

    public MainMenuFriendsPanel? MainMenuFriendsPanel { get => friendsPanel.Present; set => friendsPanel.Present = value; }

    public PauseMenuPanel? PauseMenuPanel { get => pausePanel.Present; set => pausePanel.Present = value; }
}
