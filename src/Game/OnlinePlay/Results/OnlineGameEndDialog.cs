using DataMainServer;
using DataMainServer.Rematch;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The end of the player's own online game. It is prepared with the table, and told the result when it is shown.</summary>
public abstract class OnlineGameEndDialog : GameEndDialogBase
{
    [Inject] private readonly NetworkGameControllerBase gameController = null!;

    public required Contents View { get; init; }

    [Inject] protected MainServerConnection MainServer { get; private set; } = null!;

    [Inject] protected NetworkGameDataProvider GameDataProvider { get; private set; } = null!;

    /// <summary>How the game ended, in a sentence or two.</summary>
    protected string Reason { get; private set; } = "";

    protected bool IsVoid => gameController.IsVoid;

    protected bool IsOpponentAway => gameController is NetworkGameController { IsOpponentAway: true };

    protected bool HasOpponentLeft => gameController is NetworkGameController { HasOpponentLeft: true };

    protected UserRep Opponent => GameDataProvider.Data.UserAt(GameDataProvider.Data.OpponentUserSeatId);

    public void SetWon() => Show(
        isWon: true, LocText.MATCH_WIN_HEADER, (gameController as NetworkGameController)?.ExplainWin() ?? LocText.MATCH_SINGLEPLAYER_WIN_TEXT);

    public void SetLost()
    {
        Show(isWon: false, LocText.MATCH_LOSE_HEADER, (gameController as NetworkGameController)?.ExplainLoss() ?? LocText.MATCH_LOSE_TEXT);
        int xp = gameController.GameWonEvt?.PerSeatData?.ElementAtOrDefault(GameDataProvider.Data.MySeatId)?.XpEarnings ?? 0;
        View.LoserXp.SceneObject.Active = xp > 0;
        View.LoserXp.Text = Reading.Join($"+{CoinFormats.ComaSeparated(xp)}", " ", LocText.MATCH_GAIN_XP);
    }

    public void SetVoid()
    {
        Show(isWon: false, LocText.MATCH_VOID_HEADER, (gameController as NetworkGameController)?.ExplainVoid() ?? LocText.MATCH_VOID_TEXT);
        View.WinnerFrameOverlay.SceneObject.Active = false;
    }

    /// <summary>Also for who leaves while the line is down. Without a target: the scene goes, and the call must not go with it.</summary>
    protected void DeclareNoRematch(RematchInfo? room)
    {
        var answer = new DeclareIntentReq { OpponentUserId = Opponent.UserId, WantRematch = false, RematchInfo = room };
        MainServer.RunAfterAuthentication(() => MainServer.RematchService.DeclareIntent(answer).NotSettingTargetOnPurpose());
    }

    private void Show(bool isWon, string header, string sentence)
    {
        foreach (var part in isWon ? View.WinContent : View.LoseContent) part.Active = true;
        View.WinReason.Text = Reason = View.WinScreenHeader.Explanation ?? sentence;
        View.WinScreenHeader.Set(isWon, header, replaceTextIfGammon: isWon);
        View.WinnerFrameOverlay.SetWinnerSide(isWon ? WinnerFrameOverlay.WinnerSide.RIGHT : WinnerFrameOverlay.WinnerSide.LEFT);
    }

    /// <summary>What only winners see, and what only losers do, is switched off at first, and so is what a loss has brought.</summary>
    public sealed record Contents(
        IReadOnlyList<SceneObject> WinContent, IReadOnlyList<SceneObject> LoseContent, Label WinReason, Label LoserXp, WinScreenHeader WinScreenHeader,
        WinnerFrameOverlay WinnerFrameOverlay);
}
