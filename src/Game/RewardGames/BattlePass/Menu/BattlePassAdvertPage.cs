/*
 * Decides whether the menu's advert panel has a page for the running season, and words that page.
 * Pages gives the panel one high-priority entry per island, whose condition resolves the helper
 * and the logic from the menu. GetState boils ticket, boost and dates down to one state, and both
 * that condition and the headline go by it.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the advert panel has to say of the pass.</summary>
public sealed class BattlePassAdvertPageLogic(BattlePassHelper helper)
{
    public enum State { AdvertFirstWeekNormalTicket, AdvertLastTwoWeeksNormalTicket, AdvertBoostAnytime, ShouldntShow }

    /// <summary>
    /// The order of the cases matters. A boost owner is out first, a ticket holder gets the boost
    /// advert at any time, and only the rest are sorted by date. Without a ticket, nothing shows
    /// between the first week and the last two.
    /// </summary>
    public State GetState() => !helper.CanDisplayEvent() || helper.DidPurchaseBoost() ? State.ShouldntShow
        : helper.DidBuyPass() ? State.AdvertBoostAnytime
        : helper.IsFirstWeek() ? State.AdvertFirstWeekNormalTicket
        : helper.WillEndWithinNext2Weeks() ? State.AdvertLastTwoWeeksNormalTicket
        : State.ShouldntShow;
}

public sealed class BattlePassAdvertPage(AdvertCard card) : ZuvoBehaviour
{
    [Inject] private readonly BattlePassAdvertPageLogic logic = null!;
    [Inject] private readonly BattlePassHelper helper = null!;
    [Inject] private readonly DialogManager dialogs = null!;

    /// <summary>One for each island, of which at most the running season's is shown.</summary>
    public static IEnumerable<AdvertPanel.PriorityPage> Pages =>
        BattlePassSeasonList.Islands.Select(static island => new AdvertPanel.PriorityPage(
        AdvertPanel.Prioryty.HIGH,
        menu => menu.Resolve<BattlePassHelper>().GetCurrentSeasonData().Look == island.Look
            && menu.Resolve<BattlePassAdvertPageLogic>().GetState() != BattlePassAdvertPageLogic.State.ShouldntShow,
        island.MainMenuAdvertPage));

    protected override void OnStarted()
    {
        card.Headline.Text = logic.GetState() switch
        {
            BattlePassAdvertPageLogic.State.AdvertBoostAnytime => LocText.BOOST_YOUR_TICKET,
            BattlePassAdvertPageLogic.State.AdvertLastTwoWeeksNormalTicket => LocText.GET_YOUR_TICKET_SEASON_PASS,
            BattlePassAdvertPageLogic.State.AdvertFirstWeekNormalTicket => LocText.NEW_SEASON_STARTED,
            _ => "",
        };
        card.Clicked += () =>
        {
            // Ownership is read anew at the click, as a purchase may have come after the headline
            // was set.
            if (!helper.DidPurchaseBoost())
                dialogs.CreateDialog(helper.DidBuyPass() ? BattlePassPurchaseBoostDialog.Path : SeasonPassPurchaseDialogName.Get());
        };
    }
}
