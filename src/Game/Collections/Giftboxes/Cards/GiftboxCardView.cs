using System.Numerics;
using DataMainServer.Giftboxes;
using Engine;
using Externals;

namespace Game;

public enum GiftboxCardRarity { Common = 0, Tier1 = 1, Tier2 = 2, Tier3 = 3 }

/// <summary>One reward as a card, with a back and a face.</summary>
public sealed partial class GiftboxCardView : Component
{
    private const float FlightSeconds = 0.7f, UnlockedScale = 1.5f;

    public required GroupAlpha CardAlphaGroup { get; init; }

    /// <summary>Holds both sides, and gets narrow as the card turns.</summary>
    public required Transform Sheet { get; init; }

    public required SceneObject Back { get; init; }

    public required Face Front { get; init; }

    public required ThingGraphic RewardImage { get; init; }

    public required ItemGraphic ItemImage { get; init; }

    public required Label TitleText { get; init; }

    public required Label RarityText { get; init; }

    public required Label BottomText { get; init; }

    public required UnlockCelebration Celebration { get; init; }

    /// <summary>Rays behind it, switched off.</summary>
    public required GroupAlpha Halo { get; init; }

    public required ParticleEmitter Sparks { get; init; }

    /// <summary>From 0, where its back is seen, to 1.</summary>
    public float Turned
    {
        set
        {
            Sheet.LocalScale = new Vector3(MathF.Max(0.01f, MathF.Abs(MathF.Cos(value * MathF.PI))), 1, 1);
            (Back.Active, Front.SceneObject.Active) = (value < 0.5f, value >= 0.5f);
        }
    }

    public void Set(GiftboxRewardView view, BoxRewardItem reward)
    {
        Front.Rarity = view.GetCardRarity(reward);
        var sprite = view.GetCardSprite(reward);
        (RewardImage.SceneObject.Active, RewardImage.Thing) = (sprite is not null, sprite ?? Things.Mystery);
        ItemImage.Item = view.GetCardItem(reward);
        (TitleText.Text, RarityText.Text) = (view.GetCardTitleString(reward), view.GetCardTierString(reward));
        BottomText.Text = view.GetCardQuantityString(reward);
    }

    /// <summary>It swings out in an arc to where it stands now, and turns face up on the way.</summary>
    public Tween AnimateFlying(Transform from)
    {
        GameSounds.Named("CardFlies").Play();
        Vector3 start = Transform.Parent!.InverseTransformPoint(from.Position), end = Transform.LocalPosition, half = (end - start) / 2;
        var route = new Route([start, start + new Vector3(-half.Y, half.X, 0) + (half / 2), end]);
        (Transform.LocalPosition, Transform.LocalScale, Turned) = (start, Vector3.Zero, 0);
        return Tweens.Sequence().For(this)
            .Append(Tweens.Value(0f, 1f, FlightSeconds, share => (Transform.LocalPosition, Turned) = (route.At(share), share))
                .Ease(Ease.InOutSine))
            .Join(Transform.ScaleTo(1, FlightSeconds).Ease(Ease.OutQuad))
            .Call(Shine);
    }

    public Tween AnimateHiding() => Tweens.Sequence().For(this)
        .Append(CardAlphaGroup.FadeTo(0, 0.2f).Ease(Ease.InSine)).Join(Celebration.Hide());

    /// <summary>To the middle of the screen.</summary>
    public Tween CreateUnlockSequence() => Tweens.Sequence().For(this)
        .Append(Rect.AnchorTo(-((RectTransform)Transform.Parent!).AnchoredPosition, 0.3f).Ease(Ease.InSine))
        .Join(Transform.ScaleTo(UnlockedScale, 0.3f).Ease(Ease.InSine))
        .Append(Celebration.Show());

    /// <summary>Rare cards land in a shower of sparks, and legendary ones bring their own sunrise.</summary>
    private void Shine()
    {
        if (Front.Rarity < GiftboxCardRarity.Tier2) return;
        bool isLegendary = Front.Rarity == GiftboxCardRarity.Tier3;
        Sparks.Emit(isLegendary ? 44 : 18);
        if (!isLegendary) return;
        Halo.SceneObject.Active = true;
        Halo.FadeTo(1, 0.4f);
    }
}
