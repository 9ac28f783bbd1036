using Engine;
using Externals;
using WireRecords;
using Zuvo.Localization;

namespace Game;

/// <summary>The piggy's dialog while its break pays more, for whatever reason.</summary>
public abstract partial class ExtraPiggyDialog : ZuvoBehaviour
{
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly PiggyBankInfoRepresentation piggyBank = null!;

    /// <summary>The share that is paid on top, and until when. Without one the dialog closes.</summary>
    protected abstract (double Extra, DateTime End)? FindOffer();

    protected override void OnStarted()
    {
        if (FindOffer() is not var (extra, end))
        {
            dialog.CloseDialog();
            return;
        }
        TimerToEnd.SetDateTime(end);
        TimerToEnd.OnTimeout += dialog.Withdraw;

        long coins = piggyBank.PiggyBankInfo?.PiggyBankTotalCoins ?? 0;
        BuyButton.SetExtraPiggyMultiplier(extra);
        CoinsWithExtraBonus.Amount = CoinFormats.ComaSeparated(PiggyMath.WithExtra(coins, extra));
        CoinsWithoutExtraBonus.Text = CoinFormats.ComaSeparated(coins);
        WinExtraCoinsText.Text = Translator.T(LocKey.BREAK_NOW_AND_GET_X_MORE, Percentage.Of(MathF.Round((float)extra * 100)));
    }
}
