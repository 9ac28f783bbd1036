/*
 * Sells the break of the piggy bank and holds the rules for when to offer it.
 * ShouldShowPiggyBankDialog weighs level, coins and the last showing before a dialog exists, and
 * ShouldShowDiscountTag serves the menu button as well. A starting dialog records the time and
 * count that the first rule reads, picks one buy button and fills in the sums. It closes at once
 * without a store or info, and later when the piggy's break has been bought.
 */
using DataMainServer;
using DataMainServer.InAppPurchase;
using DataMainServer.PiggyBank;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Shows what the piggy holds, and sells its break.</summary>
public sealed partial class PiggyBankDialog : ZuvoBehaviour
{
    public const string Path = "UI/PiggyBank/PiggyBankDialog", FullPath = "UI/PiggyBank/FullPiggyBankDialog";
    public const string InfoPath = "UI/PiggyBank/PiggyBankInfoDialog";

    private const string LastShowKey = "pbd_lstk";
    private const int DEFAULT_SHOW_TAG_PERCENTAGE_THRESHOLD = 50, FirstLevel = 5;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly PiggyBankInfoRepresentation piggyBank = null!;
    [Inject] private readonly LocalStatsService localStats = null!;

    /// <summary>
    /// A null reading becomes MinValue, so a player with no stored time has waited long enough
    /// under the day rule.
    /// </summary>
    public static DateTime LastShowTime
    {
        get => StoredTime.Read(LastShowKey, DateTime.MinValue) ?? DateTime.MinValue;
        set => StoredTime.Write(LastShowKey, value);
    }

    /// <summary>
    /// To be set before the start, when ShowBuyButton copies it into the buttons; a later change
    /// does not reach them.
    /// </summary>
    public string PiggyBankOrigin { get; set; } = "";

    public required IReadOnlyList<PiggyBankBreakButton> BuyButtonVariants { get; init; }

    public required ShowCase Hero { get; init; }

    public required Price TotalCoins { get; init; }

    public required ProgressBar Fullness { get; init; }

    public required Button InfoButton { get; init; }

    public required GroupAlpha DiscountPercentageTag { get; init; }

    public required Label DiscountPercentageText { get; init; }

    /// <summary>The more the piggy holds against the player's own coins, the more often it speaks up.</summary>
    public static bool ShouldShowPiggyBankDialog(
        UserRep? userRep, PiggyBankInfoRepresentation piggyBank, LocalStatsService localStats, bool freshLaunch, int menuLaunchTimes)
    {
        if (userRep is not { Level: >= FirstLevel } || piggyBank.PiggyBankInfo is not { } info) return false;
        if (info.PiggyBankUserEarnedCoins < info.PiggyBankBaseCoins) return false;
        // As a double, the division does not throw when the player has no coins. A filled piggy
        // then gives infinity, which passes both ratio tests below; 0 / 0 gives NaN, which fails
        // every comparison.
        double ratio = (double)info.PiggyBankTotalCoins / userRep.Coins;
        if (ratio >= 1 && localStats.Stats.PiggyBankDialogShownCount == 0) return true;
        // Here the last showing does not count: each fresh launch qualifies, and otherwise menu
        // launches 5, 10, 15 and so on.
        if (ratio > 100 || piggyBank.IsPiggyFull) return freshLaunch || menuLaunchTimes % 5 == 0;
        // The bounds are exclusive: a ratio of 15 waits 3 days, exactly 10 waits 6, exactly 2
        // waits 9, and 1 or less waits 12.
        int days = ratio switch { > 10 => 3, > 2 => 6, > 1 => 9, _ => 12 };
        return freshLaunch && TimeGetter.UtcNow - LastShowTime > TimeSpan.FromDays(days);
    }

    /// <summary>The discount is how much more the piggy gives for the money than the smallest pack: 1.5 is 150 % more.</summary>
    public static bool ShouldShowDiscountTag(PiggyBankInfo info, IAPStore store, string productId, out float discount)
    {
        discount = 0;
        var packs = store.AllPurchaseInfos.Where(static item => IAPProductIdPrefixes.IsCoinPack(item.ItemId));
        // Sorted downwards, the last pack has the fewest coins. With no pack the pattern fails,
        // and the discount stays 0.
        if (packs.OrderByDescending(static pack => pack.Coins).LastOrDefault() is not { ItemId: { } smallest, Coins: var coins })
            return false;
        discount = Discount.CalculateDiscount(
            store.GetPriceOfProduct(smallest), coins, store.GetPriceOfProduct(productId), info.PiggyBankTotalCoins);
        // The setting is in percent and the discount a fraction, hence the division: the default
        // 50 becomes 0.5. A setting of 0 or less turns the tag off.
        float threshold =
            FirebaseRemote.Float(FirebaseRemoteKeys.PiggyShowDiscountTagMinimalPercentage, DEFAULT_SHOW_TAG_PERCENTAGE_THRESHOLD) / 100;
        return threshold > 0 && discount >= threshold;
    }

    protected override void OnStarted()
    {
        // Recorded first, so a dialog that closes itself below counts as shown too.
        LastShowTime = TimeGetter.UtcNow;
        localStats.Modify(static stats => stats.PiggyBankDialogShownCount++);
        ShowBuyButton();
        InfoButton.Clicked += () => dialogs.CreateDialog(InfoPath);
        store.OnPurchaseSuccess += OnPurchaseSuccess;
        if (store.IsSupported && piggyBank.PiggyBankInfo is { } info) Show(info);
        else dialog.CloseDialog();
    }

    protected override void OnDestroyed() => store.OnPurchaseSuccess -= OnPurchaseSuccess;

    private void ShowBuyButton()
    {
        int buttonVersion = FirebaseRemote.Int(FirebaseRemoteKeys.PiggyBankButtonColor, 1);
        // Versions run from 1 and list indexes from 0, hence the index + 1 below. A number out of
        // range falls back to 1, so exactly one button is active.
        if (buttonVersion < 1 || buttonVersion > BuyButtonVariants.Count)
        {
            LogUtil.LogError("Wrong firebase key for piggy bank button. Defaulting to key = 1.");
            buttonVersion = 1;
        }
        foreach (var (index, variant) in BuyButtonVariants.Index())
            (variant.Origin, variant.SceneObject.Active) = ($"{PiggyBankOrigin}/{Name}", index + 1 == buttonVersion);
        FirebaseInitializer.Instance?.RunAfterInitialized(() =>
            Analytics.Event("p13n_choice", new() { ["p13n_name"] = FirebaseRemoteKeys.PiggyBankButtonColor, ["choice"] = buttonVersion }));
    }

    private void Show(PiggyBankInfo info)
    {
        TotalCoins.Amount = CoinFormats.ComaSeparated(info.PiggyBankTotalCoins);
        // A full piggy is set to 1 outright, which caps a sum above the limit and also avoids
        // dividing by a limit of 0.
        Fullness.FillAmount = piggyBank.IsPiggyFull ? 1 : (float)info.PiggyBankTotalCoins / piggyBank.PiggyCoinLimit;
        // The root makes small sums look richer: a quarter full gives a wealth of 0.5.
        Hero.Wealth = MathF.Sqrt(Fullness.FillAmount);
        if (!ShouldShowDiscountTag(info, store, IAPProductIdList.PiggyBreak1, out float discount)) return;

        DiscountPercentageText.Text = $"+{Percentage.Of(discount * 100)}";
        var tag = DiscountPercentageTag.Rect;
        var place = tag.AnchoredPosition;
        // The tag jumps 400 aside and slides back to the place it was built at. The slide ends at
        // 0.25 + 0.35 = 0.6 and the fade at 0.35 + 0.175 = 0.525, so the tag is fully visible just
        // before it rests.
        tag.AnchoredPosition = place with { X = place.X + 400 };
        tag.AnchorTo(place, 0.35f).Ease(Ease.OutQuad).Delay(0.25f);
        DiscountPercentageTag.FadeTo(1, 0.175f).Ease(Ease.InSine).Delay(0.35f);
    }

    private void OnPurchaseSuccess(string productId, ProcessPurchaseRes res)
    {
        if (productId == IAPProductIdList.PiggyBreak1) dialog.CloseDialog();
    }
}
