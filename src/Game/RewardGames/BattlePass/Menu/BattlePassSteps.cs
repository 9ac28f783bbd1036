/*
 * Holds the steps of a menu entry that concern the pass: handing over leftovers, prompting with
 * dialogs, and showing the track after a threshold. Prompt queues the season's introduction if it
 * is due, and at most one offer. OncePerSeason keeps a mark under a key for each, which decides
 * what is still due.
 */
using Externals;

namespace Game;

/// <summary>What the pass shows by itself when the menu opens. Each offer is made once in a season.</summary>
public static class BattlePassSteps
{
    private const string
        MidSeasonKey = "PREFS_KEY_LAST_KNOWN_BP_ID_PURCHASE_MID_SES",
        BeforeEndKey = "PREFS_KEY_LAST_KNOWN_BP_ID_PURCHASE_END_SES",
        BoostKey = "PREFS_KEY_LAST_KNOWN_BP_BOOST_ID_PURCHASE";

    /// <summary>The boost is offered only to those who are this far from the end of the track.</summary>
    private const int LevelsLeftForBoost = 20;

    public static void HandOverLeftovers(MenuEntry entry) => entry.Get<BattlePassEndedHandler>().HandOverWaiting(entry);

    public static void Prompt(MenuEntry entry)
    {
        var (pass, helper) = (entry.Get<BattlePassRepresentation>(), entry.Get<BattlePassHelper>());
        if (!OfferSteps.ShowsOffers(entry) || !entry.FreshLaunch || !helper.CanDisplayEvent()) return;
        // Relies on CanDisplayEvent having passed just above.
        var season = pass.RunningSeason!;
        bool isNew = OncePerSeason.IsDue(BattlePassInfoDialog.PREFS_KEY_LAST_KNOWN_BP_ID_INFO, pass);
        if (isNew) entry.Queue.AddDialog(BattlePassInfoDialog.Path);

        var left = TimeSpan.FromTicks(season.EndTimestampUTC - TimeGetter.UtcNow.Ticks);
        // At the entry that introduces the season no ticket is offered.
        bool sellsTicket = !isNew && !helper.DidBuyPass();
        // In a season of 30 days this turns true once less than 15 are left: 2 * 14 < 30.
        bool isPastMiddle = 2 * left.Ticks < season.EndTimestampUTC - season.StartTimestampUTC;
        (bool IsTime, string Name, string Key, string Path)[] offers =
        [
            (sellsTicket, "sppurchase", BattlePassPurchaseDialog.PREFS_KEY_LAST_KNOWN_BP_ID_PURCHASE, SeasonPassPurchaseDialogName.Get()),
            (sellsTicket && isPastMiddle, "spmidseason", MidSeasonKey, SeasonPassPurchaseDialogName.GetMidSeason()),
            (sellsTicket && left.TotalDays < 2, "spbeforeend", BeforeEndKey, SeasonPassPurchaseDialogName.GetMidSeason()),
            (CanBuyBoost(entry) && left.TotalDays <= 10, "spboost", BoostKey, BattlePassPurchaseBoostDialog.Path),
        ];
        // The first offer that is both timely and due wins, so with one day left and the first
        // offer already made, the mid-season one goes before the last. Ticket and boost offers
        // never compete, as one needs the pass unbought and the other bought.
        foreach (var (_, name, key, path) in offers.Where(offer => offer.IsTime && OncePerSeason.IsDue(offer.Key, pass)).Take(1))
        {
            entry.Limited.AddDialog(() =>
            {
                // Marked only when the dialog is really created, so an offer that never gets its
                // turn stays due.
                OncePerSeason.MarkDone(key, pass);
                return entry.Get<DialogManager>().CreateDialog(path);
            }, ShowRequestInfo.EveryEntry(name));
        }
    }

    public static void ShowTrackAfterThreshold(MenuEntry entry)
    {
        var thresholds = entry.Get<BattlePassDisplayAfterThresholdsHelper>();
        if (!thresholds.ShouldDisplay || !entry.Get<BattlePassHelper>().CanDisplayEvent()) return;
        thresholds.MarkAsShown();
        entry.Limited.AddDialog(BattlePassEventDialog.Path, ShowRequestInfo.EveryEntry("spLv2"));
    }

    private static bool CanBuyBoost(MenuEntry entry)
    {
        var (helper, ticket) = (entry.Get<BattlePassHelper>(), entry.Get<BattlePassPurchaseTimeTracker>());
        // With 50 levels, a player at level 30 still qualifies (50 - 30 = 20) and one at 31
        // doesn't. The ticket must also have been bought at least three days ago, by a tracked
        // time.
        return helper.DidBuyPass() && !helper.DidPurchaseBoost() && helper.Levels.Count - helper.GetCurrentLevel() >= LevelsLeftForBoost
            && ticket.PurchaseTracked && (TimeGetter.UtcNow - ticket.PurchaseTimeUtc).TotalDays >= 3;
    }
}
