using Engine;
using Externals;

namespace Game;

/// <summary>Holds the start sequence while the player is in his club's chat.</summary>
public sealed class OpenClubChatAndWaitTillClosed : BehaviourTask, IBehaviourTaskAllowMenuClicks
{
    [Inject] private readonly MainMenuFriendsPanel? mainMenuFriendsPanel = null;

    public bool AllowMenuClicks => true;

    public override void Begin() => mainMenuFriendsPanel?.ShowClubConversation();

    public override Result Tick(float deltaTime) => mainMenuFriendsPanel is { IsShown: true } ? Result.RUNNING : Result.SUCCESS;
}
