using Engine;
using Externals;

namespace Game;

/// <summary>Says that the server can't be reached, and offers the games that need none.</summary>
public sealed partial class DisconnectedDialog : ZuvoBehaviour
{
    /// <summary>Counted from the beginning of the screen: a server that is only late gets its chance first.</summary>
    private const float LocalGamesAfterSeconds = 4;

    [Inject] private readonly GameLauncher gameLauncher = null!;

    public required SceneObject Content { get; init; }

    public required SceneObject Spinner { get; init; }

    public required SceneObject LocalGamePanel { get; init; }

    public required Button PlayerVsAIButton { get; init; }

    public required Button PlayerVsPlayerButton { get; init; }

    public bool IsShown { get => Content.Active; set => Content.Active = value; }

    protected override void OnCreated()
    {
        PlayerVsAIButton.Clicked += gameLauncher.LaunchPlayerVsAI;
        PlayerVsPlayerButton.Clicked += gameLauncher.LaunchPlayerVsPlayer;
        (IsShown, LocalGamePanel.Active) = (false, false);
    }

    protected override void OnStarted() => RunAfter(LocalGamesAfterSeconds, () => (Spinner.Active, LocalGamePanel.Active) = (false, true));
}
