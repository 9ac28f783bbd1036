using Engine;
using Zuvo.Localization;
using static Game.DialogResources;

namespace Game;

/// <summary>The dialogs, sounds and music of the games of luck and of the season's pass, by path.</summary>
public static class RewardGamesResources
{
    private static bool isRegistered;

    /// <summary>Those of the menu's offers that belong to this wing.</summary>
    public static IEnumerable<SpecialOfferBase> Offers() =>
    [
        .. SpinEventLook.All.Select(
            static look => new SpecialOffer(look.Event, new(() => SpinTheWheelDeluxeButton.Build(look)), look.DialogPath)),
        .. CardsAndBoxes.Offers(),
    ];

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Dialog(SpinTheWheelContainerDialog.Path, SpinTheWheelContainerDialog.Build);
        Dialog(SpinTheWheelConfirmCloseDialog.Path, SpinTheWheelConfirmCloseDialog.Build);
        foreach (var look in SpinEventLook.All) Dialog(look.DialogPath, () => SpinomaniaDialog.Build(look));
        WheelSounds.Register();
        Dialog(ScratchCardContainerDialog.Path, ScratchCardContainerDialog.Build);
        Dialog(ScratchPopupDialog.Path, ScratchPopupDialog.Build);
        Dialog(LuckyBoxDialog.Path, LuckyBoxDialog.Build);
        CardAndBoxSounds.Register();

        Resources.Register(BattlePassSeasonList.Path, static () => new BattlePassSeasonList());
        Dialog(BattlePassEventDialog.Path, BattlePassEventDialog.Build);
        Dialog(BattlePassInfoDialog.Path, BattlePassInfoDialog.Build);
        Dialog(SeasonPassPurchaseDialogName.WithBoost, static () => BattlePassPurchaseDialog.Build(LocText.GET_PREMIUM_TICKET, true));
        Dialog(SeasonPassPurchaseDialogName.NoBoost, static () => BattlePassPurchaseDialog.Build(LocText.GET_PREMIUM_TICKET, false));
        Dialog(SeasonPassPurchaseDialogName.MidSeason, static () =>
            BattlePassPurchaseDialog.Build(LocText.COMPLETE_BATTLE_PASS_DIALOG, true));
        Dialog(BattlePassPurchaseBoostDialog.Path, BattlePassPurchaseBoostDialog.Build);
        Dialog(BattlePassUncollectedRewardsDialog.Path, BattlePassUncollectedRewardsDialog.Build);
    }
}
