using Engine;
using Externals;
using Zuvo.Localization;
using static Game.GiftboxLook;

namespace Game;

/// <summary>What happens behind an item that the player has just made his own: the room darkens, light wheels, petals burst.</summary>
public sealed class UnlockCelebration : Component
{
    private const float FadeSeconds = 0.35f;

    public required GroupAlpha Whole { get; init; }

    public required GroupAlpha Caption { get; init; }

    public static UnlockCelebration Build()
    {
        var fireworks = FireworksLook.Build();
        fireworks.Active = true;
        var celebration = new UnlockCelebration { Whole = new() { Alpha = 0 }, Caption = new() { Alpha = 0 } };
        return new ScreenObject("Celebration")
        {
            Active = false, Fill = new(0), Components = [celebration.Whole],
            Children =
            [
                new ScreenObject("Dusk") { Fill = new(0), Components = [new Wash { Color = Theme.Ink.Alpha(0.72f) }] },
                Rays(0, 0, 860), fireworks,
                Centred("Caption", 0, 308, 520, 64, celebration.Caption, Bright(LocText.ITEM_UNLOCKED_SHOWN_AFTER_IAP, 48)),
            ],
        }.AddComponent(celebration);
    }

    public Tween Show() => Tweens.Sequence()
        .Call(() =>
        {
            SceneObject.Active = true;
            GameSounds.Named("ItemUnlocked").Play();
        })
        .Append(Whole.FadeTo(1, FadeSeconds)).Append(Caption.FadeTo(1, 0.3f));

    public Tween Hide() => SceneObject.Active
        ? Whole.FadeTo(0, FadeSeconds).OnComplete(() => (SceneObject.Active, Caption.Alpha) = (false, 0))
        : Tweens.Sequence();
}
