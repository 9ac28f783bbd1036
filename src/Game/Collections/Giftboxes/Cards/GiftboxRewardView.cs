using DataMainServer.Giftboxes;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Knows what the card of one kind of reward shows, and plays beside it what the reward does. Completing one of its motions does at
/// once all that was left.
/// </summary>
public abstract class GiftboxRewardView : Component
{
    protected const float PanelWidth = 330;

    private readonly GroupAlpha group = new() { Alpha = 0 };

    public abstract bool CanShowReward(BoxRewardItem reward);

    public virtual GiftboxCardRarity GetCardRarity(BoxRewardItem reward) => GiftboxCardRarity.Common;

    /// <summary>A card shows this or an item.</summary>
    public virtual Thing? GetCardSprite(BoxRewardItem reward) => null;

    public virtual Collectable? GetCardItem(BoxRewardItem reward) => null;

    public abstract string GetCardTitleString(BoxRewardItem reward);

    public virtual string GetCardTierString(BoxRewardItem reward) => "";

    public virtual string GetCardQuantityString(BoxRewardItem reward) => $"×{reward.Count}";

    /// <summary>For a reward that its counter shows already: sets that back, so that it can count up.</summary>
    public virtual void PauseReward(BoxRewardItem reward) { }

    public Tween ShowReward(BoxRewardItem reward, GiftboxCardView card)
    {
        SceneObject.Active = true;
        var showing = Tweens.Sequence().For(this).Append(group.FadeTo(1, 0.3f).Ease(Ease.InSine));
        Play(showing, reward, card);
        return showing;
    }

    public Tween HideReward() => FadeOut().OnComplete(() => SceneObject.Active = false);

    /// <summary>Puts a view on its panel, beside the card.</summary>
    protected static T OnPanel<T>(T view, float height, params SceneObject[] content) where T : GiftboxRewardView
    {
        var panel = new ScreenObject(typeof(T).Name)
        {
            Active = false, Place = (At.Center, GiftboxViews.Aside, GiftboxViews.CardY, PanelWidth, height),
            Components = [view.group, new Panel()], Children = content,
        };
        return panel.AddComponent(view);
    }

    protected Tween FadeOut() => group.FadeTo(0, 0.2f).Ease(Ease.InSine);

    /// <summary>Adds what follows the fading in.</summary>
    protected virtual void Play(Sequence showing, BoxRewardItem reward, GiftboxCardView card) { }
}

/// <summary>Coins fly from their card into the counter.</summary>
public sealed class GiftboxCoinRewardView(EarningTarget counter, Label amount) : GiftboxRewardView
{
    [Inject] private readonly EarningAnimatorManager earnings = null!;
    [Inject] private readonly EarningAnimations animations = null!;

    public static GiftboxCoinRewardView Build(EarningTarget counter)
    {
        var amount = Writing.Line("", Theme.Round(44), At.Center);
        return OnPanel(new GiftboxCoinRewardView(counter, amount), 128,
            GiftboxLook.Centred("Amount", 0, 16, PanelWidth - 40, 56, amount),
            GiftboxLook.Centred("Coins", 0, -30, PanelWidth - 40, 28, Writing.Line(LocText.MATCH_GAIN_COINS, Theme.Plain(20), At.Center)));
    }

    public override bool CanShowReward(BoxRewardItem reward) => reward.Type == GiftboxRewardType.COINS;

    public override Thing GetCardSprite(BoxRewardItem reward) => Wares.Cup;

    public override string GetCardTitleString(BoxRewardItem reward) => LocText.COINS_TEXT;

    public override string GetCardQuantityString(BoxRewardItem reward) => $"+{GameUtil.FormatWithCommas(reward.Count)}";

    protected override void Play(Sequence showing, BoxRewardItem reward, GiftboxCardView card)
    {
        amount.Text = GetCardQuantityString(reward);
        earnings.PlayEarning(
            counter.EarningKind, reward.Count, RectTransformUtils.GetRectCenterScreenPosition(card.RewardImage.Rect),
            animationToUse: animations.DefaultCoinsAnimation, unpauseAfterAnim: false, forceTarget: counter);
    }
}

/// <summary>For an item that only a newer game knows.</summary>
public sealed class GiftboxUnknownDiceRewardView : GiftboxRewardView
{
    [Inject] private readonly CollectableProvider collectables = null!;

    public static GiftboxUnknownDiceRewardView Build() => OnPanel(new GiftboxUnknownDiceRewardView(), 128,
        GiftboxLook.Centred("Words", 0, 0, PanelWidth - 48, 100, Notice.Text(LocText.GIFTBOX_UNKNOWN_DICE_PROMPT)));

    public override bool CanShowReward(BoxRewardItem reward) =>
        reward.Type == GiftboxRewardType.COLLECTABLE && !collectables.Get(reward.ItemId, reward.CollectionId).IsKnownToClient;

    public override Thing GetCardSprite(BoxRewardItem reward) => Things.Mystery;

    public override string GetCardTitleString(BoxRewardItem reward) => collectables.Get(reward.ItemId, reward.CollectionId).LocalizedName;
}
