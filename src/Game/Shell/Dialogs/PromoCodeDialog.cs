using System.Numerics;
using DataMainServer.CoinPromoCodes;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Redeems a gift code. The coins come as all coins do, by the server's own word.</summary>
public sealed partial class PromoCodeDialog : ZuvoBehaviour
{
    public const string Path = "UI/PromoCodeDialog";

    private const float TurnSeconds = 0.3f, ShakeSeconds = 0.3f, ShakeStrength = 20;
    private const int ShakeJolts = 6;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IDialog dialog = null!;

    public required RectTransform Frame { get; init; }

    public required RectTransform ClaimContainer { get; init; }

    public required Label Footer { get; init; }

    public required TextField CodeInput { get; init; }

    public required Button ClaimButton { get; init; }

    public required SceneObject LoadingSpinner { get; init; }

    public required RectTransform RewardContainer { get; init; }

    public required Label RewardText { get; init; }

    public required Button DoneButton { get; init; }

    /// <summary>For a code that has come by itself.</summary>
    public void SetPromoCode(string promoCode) => (CodeInput.Text, Footer.Text) = (promoCode, LocText.PROMO_CODE_ARRIVED);

    protected override void OnCreated()
    {
        ClaimButton.Clicked += Claim;
        CodeInput.Submitted += _ => Claim();
        DoneButton.Clicked += dialog.CloseDialog;
    }

    protected override void OnStarted() => CodeInput.Select();

    private void Claim()
    {
        if (CodeInput.Text.Length == 0) CodeInput.Select();
        if (CodeInput.Text.Length == 0 || !ClaimButton.Interactable) return;
        SetWaiting(true);
        mainServer.CoinPromoCodesService.UsePromoCode(new UsePromoCodeReq { PromoCode = CodeInput.Text }).SetTarget(this)
            .OnComplete(Show)
            .OnFailed(() =>
            {
                LogUtil.LogError("Failed to use promo code.");
                Refuse(LocText.NOTIFICATION_ERROR_COMMON);
            });
    }

    private void Show(UsePromoCodeRes answer)
    {
        if (answer.Result == UsePromoCodeResult.SUCCESS) ShowReward(answer.ClaimedCoins);
        else Refuse(answer.Result switch
        {
            UsePromoCodeResult.INVALID_CODE => LocText.NOTIFICATION_INVALIDCODE,
            UsePromoCodeResult.ALREADY_USED => LocText.NOTIFICATION_PROMOCODE_ALREADYUSED,
            _ => LocText.NOTIFICATION_ERROR_COMMON,
        });
    }

    private void ShowReward(long coins)
    {
        LoadingSpinner.Active = false;
        RewardText.Text = Translator.T(LocKey.PROMOCODE_CLAIMED_REWARD, GameUtil.FormatChips(coins));
        ClaimContainer.ScaleTo(0, TurnSeconds).OnComplete(() =>
        {
            (ClaimContainer.SceneObject.Active, RewardContainer.SceneObject.Active) = (false, true);
            RewardContainer.LocalScale = Vector3.Zero;
            RewardContainer.ScaleTo(1, TurnSeconds).Ease(Ease.OutBack);
            DoneButton.Select();
        });
    }

    private void Refuse(string why)
    {
        InGameNotificationManagerSingleton.DisplayNotification(why);
        SetWaiting(false);
        CodeInput.Text = "";
        CodeInput.Select();
        if (dialog.CurrentState != DialogState.SHOWN) return;
        Tweens.Complete(Frame);
        Frame.ShakePosition(new(ShakeStrength, 0, 0), ShakeSeconds, ShakeJolts);
    }

    private void SetWaiting(bool isWaiting) =>
        (ClaimButton.Interactable, CodeInput.Interactable, LoadingSpinner.Active) = (!isWaiting, !isWaiting, isWaiting);
}
