using DataMainServer;
using DataMainServer.User;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>Where the player's coins came from and went, the latest first.</summary>
public sealed partial class CoinLogDialog : Component
{
    public const string Path = "UI/CoinLogsDialog";

    private const int LogCount = 100;
    private const float SpinnerSeconds = 0.4f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly Container container = null!;

    public required FadeInOut LoadingSpinner { get; init; }

    public required Template<CoinLogItemUI> RowTemplate { get; init; }

    public required Transform LogsParent { get; init; }

    /// <summary>The rows take them in turn.</summary>
    public required IReadOnlyList<SKColor> BarColors { get; init; }

    protected override void OnStarted() => mainServer.UserService.GetCoinLog(new GetCoinLogReq { LogCount = LogCount }).SetTarget(this)
        .OnComplete(answer =>
        {
            LoadingSpinner.FadeOut(SpinnerSeconds);
            foreach (var (row, log) in (answer.Logs ?? []).Index())
                container.Create(RowTemplate, LogsParent).SetLogData(log, BarColors[row % BarColors.Count]);
        })
        .OnFailed(() =>
        {
            LogUtil.LogError("Failed to download coin logs.");
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
            dialog.CloseDialog();
        });
}

/// <summary>One change of the balance.</summary>
public sealed class CoinLogItemUI : Component
{
    public required Label DateText { get; init; }

    public required Label CoinsBefore { get; init; }

    public required Label CoinsDiff { get; init; }

    public required Label CoinsAfter { get; init; }

    public required Label ReasonText { get; init; }

    /// <summary>White, to be coloured.</summary>
    public required Graphic BgImage { get; init; }

    public required (TextStyle Gain, TextStyle Loss) DiffStyles { get; init; }

    public void SetLogData(CoinLogItem log, SKColor background)
    {
        CoinsDiff.Text = (log.CoinsDiff > 0 ? "+" : "") + GameUtil.FormatChips(log.CoinsDiff);
        CoinsDiff.Style = log.CoinsDiff > 0 ? DiffStyles.Gain : DiffStyles.Loss;
        CoinsBefore.Text = GameUtil.FormatChips(log.CoinsAfter - log.CoinsDiff);
        CoinsAfter.Text = GameUtil.FormatChips(log.CoinsAfter);
        ReasonText.Text = TextOf(log.Reason);
        DateText.Text = GameUtil.ToLocalTime(log.Timestamp, DateTimeKind.Utc);
        BgImage.Color = background;
    }

    private static string TextOf(CoinChangeReason reason) => reason switch
    {
        CoinChangeReason.ACCOUNT_CREATION => LocText.COIN_LOG_ACCOUNT_CREATED,
        CoinChangeReason.TUTORIAL_REWARD => LocText.COIN_LOG_TUTORIAL,
        CoinChangeReason.ADMIN_MODIFICATION => LocText.COIN_LOG_ADMIN_MODIFICATION,
        CoinChangeReason.IN_APP_PURCHASE => LocText.COIN_LOG_IAP,
        CoinChangeReason.BET_GAME_START => LocText.COIN_LOG_BET_START,
        CoinChangeReason.BET_GAME_WIN => LocText.COIN_LOG_WIN,
        CoinChangeReason.BET_GAME_LOSE => LocText.COIN_LOG_LOSE,
        CoinChangeReason.BET_GAME_DOUBLE_BET => LocText.COIN_LOG_DOUBLE_BET,
        CoinChangeReason.TOURNAMENT_RANK_START => LocText.COIN_LOG_RANK_START,
        CoinChangeReason.TOURNAMENT_RANK_COMPLETE_REWARD => LocText.COIN_LOG_RANK_COMPLETE_REWARD,
        CoinChangeReason.ARENA_START => LocText.COIN_LOG_ARENA_START,
        CoinChangeReason.ARENA_COMPLETE_REWARD => LocText.COIN_LOG_ARENA_COMPLETE_REWARD,
        CoinChangeReason.HOURLY_BONUS_REWARD => LocText.COIN_LOG_HOURLY_BONUS_REWARD,
        CoinChangeReason.COIN_PROMO_CODE => LocText.COIN_LOG_COIN_PROMO_CODE,
        CoinChangeReason.QUEST_REWARD => LocText.COIN_LOG_QUEST_REWARD,
        CoinChangeReason.FACEBOOK_LOGIN_BONUS => LocText.COIN_LOG_FACEBOOK_LOGIN_BONUS,
        _ => LocText.COIN_LOG_OTHER,
    };
}
