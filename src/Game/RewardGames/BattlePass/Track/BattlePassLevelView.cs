/*
 * Fills one row for a level and carries the row over when its level changes. Set hands the claim
 * actions to the cells, then shows island, route, boat and, for the infinite level, the boost and
 * the rewards still waiting. PlayChangeAnimation fades the row out, runs the action it was given
 * while nothing is seen, and fades in again.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>One level of the track: its island with the route that leads there, and a cell on either side.</summary>
public sealed partial class BattlePassLevelView : ZuvoBehaviour
{
    private const float ChangeSeconds = 0.25f;

    [Inject] private readonly BattlePassHelper helper = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    private Action? afterChange;

    /// <summary>The infinite level has none.</summary>
    public BattlePassItemView? FreeItem { get; private init; }

    public BattlePassItemView PaidItem { get; } = new();

    /// <summary>-1 until it is set.</summary>
    public int CachedLevel { get; private set; } = -1;

    public void Set(int levelNumber, Action onFreeClaimClick, Action onPaidClaimClick)
    {
        // The dialog sets its rows in one loop; an exception that got out here would leave the
        // rows after this one unset, so it is logged and the loop goes on.
        try
        {
            CachedLevel = levelNumber;
            FreeItem?.Set(levelNumber, isPremium: false, onFreeClaimClick);
            PaidItem.Set(levelNumber, isPremium: true, onPaidClaimClick);
            ShowLevel(levelNumber, helper.GetFill(levelNumber));

            bool isInfinite = helper.IsInfiniteLevel(levelNumber), hasBoost = helper.DidPurchaseBoost();
            // The boat stands at the current level, but at the infinite one only with the boost.
            currentLevelObj.Active = levelNumber == helper.GetCurrentLevel() && (hasBoost || !isInfinite);
            if (!isInfinite) return;
            (boostButton.SceneObject.Active, boostActiveIndicator.Active) = (!hasBoost, hasBoost);
            SetRemainingInfLevelsToClaimText(helper.GetRemainingInfLevelsToClaim());
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception, "Failed to Set BattlePassLevelView");
        }
    }

    /// <summary>Hides the row, and shows it again with its next level. It takes no tap meanwhile.</summary>
    public void PlayChangeAnimation(Action onHidden)
    {
        // A call during the fade-out just swaps the action: asked for 32 and then 33, the row
        // fades once and is filled with 33.
        bool isUnderWay = afterChange is not null;
        afterChange = onHidden;
        if (isUnderWay) return;
        fade.BlocksPointer = false;
        Tweens.Sequence().For(this).Append(fade.FadeTo(0, ChangeSeconds)).Call(() =>
        {
            afterChange();
            (afterChange, fade.BlocksPointer) = (null, true);
        }).Append(fade.FadeTo(1, ChangeSeconds));
    }

    public void SetRemainingInfLevelsToClaimText(int remainingInfLevelsToClaim) =>
        (remainingInfiniteLevels.SceneObject.Active, remainingInfiniteLevels.Text) =
            (remainingInfLevelsToClaim > 0, Badge.Count(remainingInfLevelsToClaim));

    protected override void OnStarted() => boostButton.Clicked += BoostBtnClick;

    private void BoostBtnClick()
    {
        if (helper.DidBuyPass()) dialogs.CreateDialog(BattlePassPurchaseBoostDialog.Path);
        else dialogs.CreateDialog<BattlePassPurchaseDialog>(SeasonPassPurchaseDialogName.MidSeason)!.HideNonBoostOffer();
    }
}
