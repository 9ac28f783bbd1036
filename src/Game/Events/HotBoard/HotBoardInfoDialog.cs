using DataMainServer.HotBoard;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The ladder of the hot board: what each win in a row pays, how far the player and all others have come.</summary>
public sealed partial class HotBoardInfoDialog : ZuvoBehaviour
{
    public const string Path = "UI/HotBoardInfoDialog";

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly HotBoardRepStorage storage = null!;
    [Inject] private readonly HotBoardRewardClaimer claimer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly RoomPanel roomPanel = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    private RoomInfoBet room = new();

    /// <summary>From the longest run down to one win.</summary>
    public required IReadOnlyList<HotBoardInfoDialogItem> Items { get; init; }

    public required FadeInOut Loading { get; init; }

    public required Label BetAmountText { get; init; }

    public required Label CurrentWinsText { get; init; }

    public required GlazedButton PlayButton { get; init; }

    /// <summary>Percentages that add up to 100, for one win first. Longer runs count for the last.</summary>
    /// <param name="playersByBestRun">How many have each best run.</param>
    /// <param name="rungs">Of the ladder.</param>
    public static int[] SharesOf(Dictionary<int, int>? playersByBestRun, int rungs)
    {
        long[] players = new long[rungs];
        foreach (var (run, count) in playersByBestRun ?? [])
        {
            if (run >= 1) players[Math.Min(run, rungs) - 1] += Math.Max(0, count);
        }
        double all = Math.Max(1, players.Sum());
        int[] shares = Array.ConvertAll(players, count => (int)((count * 100 / all) + 0.5));
        int rest = 100 - shares[1..].Sum();
        shares[0] = Math.Max(0, rest);
        // Where the others were rounded up too far, the largest gives that back.
        if (rest < 0) shares[Array.IndexOf(shares, shares.Max())] += rest;
        return shares;
    }

    public void Set(RoomInfoBet hotRoom) => room = hotRoom;

    public void RefreshHistogramTexts(Dictionary<int, int>? playersByBestRun)
    {
        int[] shares = SharesOf(playersByBestRun, Items.Count);
        foreach (var item in Items) item.PercentageOfPlayersText.Text = Translator.T(LocKey.X_PERC_PLAYERS, Percentage.Of(shares[item.Wins - 1]));
    }

    protected override void OnStarted()
    {
        PlayButton.Clicked += () => roomPanel.FindRoom(room.GroupId, room.BetId)?.ClickFromCode();
        // The board is the dearest room that he can pay. Only a stake that he can also lose is proposed.
        PlayButton.Kind = roomInfos.IsModest(room.BetCoins) ? ButtonKind.Lemon : ButtonKind.Plaster;
        BetAmountText.Text = GameUtil.FormatChips(room.BetCoins);
        claimer.MarkResultSeen();
        foreach (var item in Items) item.RecentClaims.OnLiveItem += RefreshHistogramTexts;
        Loading.FadeIn();
        mainServer.HotBoardService.GetStats(new()).SetTarget(this).DelayUntilAuthenticated().RetryUponFailure(TimeSpan.FromSeconds(1))
            .OnComplete(answer => Show(answer))
            .OnFailed(() =>
            {
                LogUtil.LogError("HotBoardInfoDialog fail");
                dialog.CloseDialog();
            });
    }

    private void Show(GetStatsRes answer)
    {
        storage.Set(answer);
        var state = answer.HotBoardState ?? new();
        Loading.FadeOut();
        RefreshHistogramTexts(state.AllPlayerWinsByTopWinAmount);
        CurrentWinsText.Text = $"{state.SelfCurrentWins}";
        foreach (var item in Items)
        {
            double multiplier = state.CoinMultiplierByCurrentWinAmount?.GetValueOrDefault(item.Wins) ?? 0;
            item.CoinsText.Amount = GameUtil.FormatChips((long)(multiplier * room.BetCoins));
            item.YourProfile.Set(
                userRepStorage.UserRepData, delayAvatarRenderingOneFrame: false, ignoreIfWouldChangeToSavePictureUrl: false);
            item.Climb(Math.Min(state.SelfCurrentWins, Items.Count), Math.Min(state.SelfTopWins, Items.Count));
        }
    }
}
