using DataMainServer;
using Engine;

namespace Game;

/// <summary>The two of the table side by side, and how many games each has won since the program started.</summary>
public sealed class MatchPlayersDisplay : Component
{
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly UserRepStorage userRepresentation = null!;
    [Inject] private readonly UserWinCountTracker winCountTracker = null!;

    public required (UserView User, Label WinCount) Me { get; init; }

    public required (UserView User, Label WinCount) Opponent { get; init; }

    protected override void OnStarted()
    {
        Show(Me, userRepresentation.UserRepData);
        Show(Opponent, gameDataProvider.Data.OpponentUserRep);
    }

    private void Show((UserView User, Label WinCount) side, UserRep? user)
    {
        side.User.Set(user, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        side.WinCount.Text = winCountTracker.GetWinCount(user?.UserId ?? "").ToString();
    }
}
