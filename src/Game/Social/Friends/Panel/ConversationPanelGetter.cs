using Engine;

namespace Game;

/// <summary>
/// Where a conversation can be opened just now, for whoever lives longer than a scene. Each is null once its scene has gone.
/// </summary>
public sealed class ConversationPanelGetter
{
    public MainMenuFriendsPanel? MainMenuFriendsPanel { get => field.OrNull(); set; }

    public PauseMenuPanel? PauseMenuPanel { get => field.OrNull(); set; }
}
