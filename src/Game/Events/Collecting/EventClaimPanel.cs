using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>One tier of a collecting event in its niche: pale while it is far, glowing when it waits, ticked when it is claimed.</summary>
public sealed class EventClaimPanel : ClaimableView
{
    /// <summary>Its stage.</summary>
    public required int RewardId { get; init; }

    public required UniversalEventTier EventTier { get; init; }

    public static ScreenObject Build(UniversalEventTier tier, int stage, SKColor tone)
    {
        var locked = new ScreenObject("Locked")
        {
            Fill = new(0),
            Components =
            [
                new Well { Tone = tone.Tint(0.2f), IsArched = true, Radius = 14 }, new DisplayTooltipUponTouch { Text = NameOf(tier) },
            ],
            Children = Prize(tier, Theme.Ink),
        };
        var claimable = new ScreenObject("Claimable")
        {
            Active = false, Fill = new(0), Rect = { Hub = At.Bottom },
            Components = [new Niche { Tone = tone, Depth = tone.Shade(0.45f) }, new PulseScale { Amplitude = 1.08f }],
            Children = [.. Prize(tier, SKColors.White), Glints.Around(radius: 50, count: 6)],
        };
        var claimed = new ScreenObject("Claimed")
        {
            Active = false, Fill = new(0), Components = [new Well { Tone = Theme.Well.Tint(-0.2f), IsArched = true, Radius = 14 }],
            Children =
            [
                new ScreenObject("Gone")
                {
                    Fill = new(0), Components = [new GroupAlpha { Alpha = 0.45f }], Children = Prize(tier, Theme.InkSoft),
                },
                new ScreenObject("Tick") { Place = (At.TopRight, 2, 0, 30, 30), Components = [EventLook.Tick()] },
            ],
        };
        var panel = new EventClaimPanel
        {
            RewardId = stage, EventTier = tier, Button = new() { TakesFocus = false },
            LockedSceneObject = locked, ClaimableSceneObject = claimable, ClaimedSceneObject = claimed,
        };
        return new ScreenObject($"Reward{stage}") { Components = [panel, panel.Button], Children = [locked, claimable, claimed] };
    }

    private static SceneObject[] Prize(UniversalEventTier tier, SKColor ink) => tier.ContainsCoins
        ?
        [
            new ScreenObject("Thing") { Fill = new(12, 18, 12, 34), Components = [PictureOf(tier)] },
            new ScreenObject("Amount")
            {
                Fill = new(4, 72, 4, 6),
                Components = [Writing.Line(GameUtil.FormatChips(tier.CoinsEarned), Theme.Round(18, ink), At.Center)],
            },
        ]
        : [new ScreenObject("Thing") { Fill = new(8, 20, 8, 12), Components = [PictureOf(tier)] }];

    private static Component PictureOf(UniversalEventTier tier) => tier.ContainsTrophy
        ? new TurningTrophy(tier.TrophyId)
        : new ThingGraphic
        {
            TakesPointer = false,
            Thing = tier switch
            {
                { HasWheelSpin: true } => Things.Wheel,
                { HasFreeScratchCard: true } => Things.ScratchCard,
                { HasWildCard: true } => Things.WildCard,
                { ContainsGiftboxes: true } => GiftboxArt.Basket.Closed,
                _ => Things.Coin,
            },
        };

    private static string NameOf(UniversalEventTier tier) => tier switch
    {
        { ContainsTrophy: true } => TrophyUtil.GetTrophyName(tier.TrophyId),
        { HasWheelSpin: true } => LocText.SPINTHEWHEEL_NORMAL_SPIN,
        { HasFreeScratchCard: true } => LocText.SCRATCH_N_WIN,
        { HasWildCard: true } => LocText.WILD_CARD_TITLE,
        { ContainsGiftboxes: true } => LocText.TOOLTIP_GIFTBOX,
        _ => LocText.PLAYWITHFRIENDS_COINS,
    };

    private sealed class TurningTrophy(string trophyId) : Component
    {
        [Inject] private readonly Container container = null!;

        protected override void OnStarted()
        {
            var view = container.AddComponent<TrophyRenderUI>(SceneObject);
            view.TakesPointer = false;
            view.SetTrophyId(trophyId);
        }
    }
}
