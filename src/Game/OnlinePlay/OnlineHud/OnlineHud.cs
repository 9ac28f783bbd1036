using Engine;

namespace Game;

/// <summary>
/// What an online table shows beside that of a game on the device. It is put over the HUD when the scene starts, and leaves with it
/// when the game is decided.
/// </summary>
public sealed class OnlineHud : Component
{
    [Inject] private readonly GameController gameController = null!;

    public required GroupAlpha Everything { get; init; }

    public required Button OpenChatButton { get; init; }

    public required PredefinedChat Chat { get; init; }

    protected override void OnStarted()
    {
        OpenChatButton.Clicked += Chat.OnOpenPanelClick;
        gameController.OnControllerWon += (_, _) =>
        {
            Everything.BlocksPointer = false;
            Everything.FadeTo(0, HUD.SecondsToLeave).Ease(Ease.InOutSine).OnComplete(() => SceneObject.Active = false);
        };
    }
}
