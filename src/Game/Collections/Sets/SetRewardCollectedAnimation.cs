using System.Numerics;
using DataMainServer.ClaimableReward;
using Engine;
using Externals;

namespace Game;

/// <summary>The chest of a full set leaves its niche, opens under fireworks, and goes back when the player has seen enough.</summary>
public sealed partial class SetRewardCollectedAnimation : ZuvoBehaviour
{
    public const string Path = "UI/SetRewardCollected";

    private const float Flight = 0.5f, Return = 0.35f, Fade = 0.25f, Opens = 0.75f, Shows = 0.85f, MayLeave = 2.75f;

    [Inject] private readonly DialogSimpleFade dialog = null!;

    /// <summary>It only shows what the server has granted already.</summary>
    /// <param name="home">Where the chest stood.</param>
    public void PlayAnimation(Reward? reward, RectTransform home, Action? onGiftboxReturnedToOriginalPos, Action? onGiftboxReadyToOpen)
    {
        (coins.Amount, charges.Amount) =
            (GameUtil.FormatChips(reward?.CoinReward?.CoinAmount ?? 0), GameUtil.FormatChips(reward?.Charges ?? 0));
        var (place, small) = (chest.Rect, home.Width / ChestSize);
        var (stand, away) = (place.AnchoredPosition, Vector2.Zero);
        place.LocalScale = Vector3.Zero;
        RunNextFrame(() =>
        {
            if (home.Exists()) away = ((RectTransform)place.Parent!).FromScreen(RectTransformUtils.GetRectCenterScreenPosition(home));
            (place.AnchoredPosition, place.LocalScale) = (away, new(small));
        });
        RunAfter(Fade, () =>
        {
            GameSounds.Named("RewardRises").Play();
            place.AnchorTo(stand, Flight).Ease(Ease.OutSine);
            place.ScaleTo(1, Flight).Ease(Ease.OutSine);
            stele.FadeTo(1, Flight);
        });
        RunAfter(Opens, Open);
        RunAfter(Shows, () =>
        {
            onGiftboxReadyToOpen?.Invoke();
            texts.FadeTo(1, Fade);
        });
        RunAfter(MayLeave, () =>
        {
            continueFade.FadeIn(Fade);
            dialog.AutoEscapeClose = true;
        });
        continueButton.Clicked += dialog.UI_Quit;
        dialog.OnFadingOut += () =>
        {
            GameSounds.Named("RewardGlitters").Play();
            place.AnchorTo(away, Return).Ease(Ease.InSine);
            place.ScaleTo(small, Return).Ease(Ease.InSine);
        };
        dialog.OnFadeOutComplete += onGiftboxReturnedToOriginalPos;
    }

    private void Open()
    {
        foreach (var sound in RewardStele.Fanfare) sound.Play();
        (chest.Thing, fireworks.Active) = (Wares.Chest, true);
        chest.Rect.PunchScale(new Vector3(0.18f, 0.18f, 0), Fade, swings: 2);
    }
}
