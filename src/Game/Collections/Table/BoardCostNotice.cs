using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.ISelectableManager;

namespace Game;

/// <summary>
/// A board that the player takes into use comes along to the next table only if he switches it on while he waits for an opponent. He
/// hears so in the moment of his choice, with the price.
/// </summary>
public sealed class BoardCostNotice : IInitializable, IDisposable
{
    [Inject(CollectablesServiceConstants.BoardsCollectablesId)] private readonly ISelectableManager boards = null!;
    [Inject] private readonly InitialBoardSwitcher_EnablerSetting setting = null!;
    [Inject] private readonly SettingsService settings = null!;

    public void Initialize() => boards.OnActiveSelectableChange += OnChosen;

    public void Dispose() => boards.OnActiveSelectableChange -= OnChosen;

    private void OnChosen(int boardId, ChangeReason reason)
    {
        if (reason is not (ChangeReason.ClientRequestedChangeToSameItemHeHadBefore or ChangeReason.ClientRequestedChangeToDifferentItemThanWhatHeHasBefore)
            || boards.IsActiveSelectableDefault || setting.EnableInitalBoardSwitch || !settings.AllowSwitchingBoards) return;
        InGameNotificationManagerSingleton.DisplayNotification(
            Translator.T(LocKey.BOARD_COMES_ALONG, BoardSwitchChargesCost.InitialRollCost));
    }
}
