using Engine;
using Externals;
using WireRecords;
using Zuvo.Localization;

namespace Game;

/// <summary>The piggy's dialog while its break pays more.</summary>
public sealed partial class PerfectTimingPiggyDialog : ZuvoBehaviour
{
    public const string Path = "UI/PiggyBank/PerfectTimingPiggyDialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly PerfectTimingPiggy perfectTiming = null!;
    [Inject] private readonly PiggyBankInfoRepresentation piggyBank = null!;

    public required DateTimeTimer TimerToEnd { get; init; }

    public required PiggyBankBreakButton BuyButton { get; init; }

    public required Price CoinsWithExtraBonus { get; init; }

    public required Label CoinsWithoutExtraBonus { get; init; }

    public required Label WinExtraCoinsText { get; init; }

    protected override void OnStarted()
    {
        if (!perfectTiming.ShouldShowOffer(out var end))
        {
            LogUtil.LogError("ShouldShowOffer false");
            dialog.CloseDialog();
            return;
        }
        Analytics.Event("PerfectTimingOfferShown");
        TimerToEnd.SetDateTime(end);
        TimerToEnd.OnTimeout += dialog.CloseDialog;

        double extra = PerfectTimingPiggy.ExtraMultiplier;
        long coins = piggyBank.PiggyBankInfo?.PiggyBankTotalCoins ?? 0;
        BuyButton.SetExtraPiggyMultiplier(extra);
        CoinsWithExtraBonus.Amount = CoinFormats.ComaSeparated(PiggyMath.WithExtra(coins, extra));
        CoinsWithoutExtraBonus.Text = CoinFormats.ComaSeparated(coins);
        WinExtraCoinsText.Text = Translator.T(LocKey.BREAK_NOW_AND_GET_X_MORE, $"{(int)MathF.Round((float)extra * 100)}%");
    }
}
