using DataMainServer.UserStateSharing;
using Externals;

namespace Game;

/// <summary>Tells the server where the player is, for his friends to see. While he isn't signed in, nothing is told or kept.</summary>
public sealed class UserStateSharing(MainServerConnection mainServer)
{
    public void SetMenuState() => Share(new() { State = UserSceneState.IN_MENUS });

    public void SetSpectatingState() => Share(new() { State = UserSceneState.SPECTATING });

    public void SetInGameState(long betCoins, string? roomId) =>
        Share(new() { State = UserSceneState.IN_GAME, GameState = new() { BetCoins = betCoins, RoomId = roomId } });

    private void Share(UserState state)
    {
        if (!mainServer.IsAuthenticated) return;
        LogUtil.Log($"UserState: {state.State}");
        mainServer.UserStateSharingService.SetUserState(new SetUserStateReq { State = state }).NotSettingTargetOnPurpose()
            .OnFailed(static () => LogUtil.Log("The player's state was not told."));
    }
}
