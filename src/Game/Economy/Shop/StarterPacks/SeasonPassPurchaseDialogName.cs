/*
 * Picks the dialog path for selling the season pass from one remote setting: the value 1, which is
 * also the default, gives the boost dialogs, and any other value gives the same no-boost dialog
 * for both calls.
 */
using Externals;

namespace Game;

/// <summary>Which dialog sells the season's ticket.</summary>
public static class SeasonPassPurchaseDialogName
{
    public const string WithBoost = "UI/SeasonPassPurchaseDialog";
    public const string MidSeason = "UI/SeasonPassPurchaseMidSeasonDialog";
    public const string NoBoost = "UI/SeasonPassPurchaseNoBoostDialog";

    private static bool OffersBoost => FirebaseRemote.Int(FirebaseRemoteKeys.SeasonPassPurchaseDialogVariant, 1) == 1;

    public static string Get() => OffersBoost ? WithBoost : NoBoost;

    public static string GetMidSeason() => OffersBoost ? MidSeason : NoBoost;
}
