using DataMainServer.Giftboxes;
using Engine;
using Externals;
using static Game.GiftboxLook;

namespace Game;

/// <summary>
/// The stage on which cards are shown: the boxes they come from, what stands beside each kind, and the counters they fill.
/// </summary>
public sealed class GiftboxViews : Component
{
    /// <summary>Where a card comes to rest, above the middle of the screen.</summary>
    public const float CardY = 30, CardWidth = 250;

    /// <summary>From there to the middle of the box, and on the other side to that of the words about the card.</summary>
    public const float Aside = 390, TallAside = 338;

    [Inject] private readonly Container instantiator = null!;

    /// <summary>The first that accepts a reward shows it.</summary>
    public required IReadOnlyList<GiftboxRewardView> RewardViews { get; init; }

    public required IReadOnlyList<GiftboxBoxView> BoxViews { get; init; }

    public required EarningTarget Coins { get; init; }

    public required EarningTarget Charges { get; init; }

    public required UnlockCelebration Celebration { get; init; }

    /// <summary>In the middle of the screen, above all else.</summary>
    public required Transform CardLayer { get; init; }

    public static GiftboxViews Build(IReadOnlyList<GiftboxBoxView> boxes)
    {
        const float margin = Theme.ScreenMargin;
        var charges = DiceChargesCounter.Build().Placed(At.TopRight, -margin, -20, CounterLook.ChargesWidth, CounterLook.Height);
        var coins = CounterLook.Coins()
            .Placed(At.TopRight, -margin - CounterLook.ChargesWidth - 16, -20, CounterLook.CoinsWidth, CounterLook.Height);
        ScreenObject cards = Centred("Cards", 0, 0, 0, 0), fragments = Centred("Fragments", 0, 0, 0, 0);
        EarningTarget coinCounter = coins.GetComponent<EarningTarget>()!, chargeCounter = charges.GetComponent<EarningTarget>()!;
        var views = new GiftboxViews
        {
            RewardViews =
            [
                GiftboxCoinRewardView.Build(coinCounter), GiftboxUnknownDiceRewardView.Build(),
                GiftboxDiceRewardView.Build(chargeCounter, fragments),
            ],
            BoxViews = boxes, Coins = coinCounter, Charges = chargeCounter, Celebration = UnlockCelebration.Build(), CardLayer = cards.Rect,
        };
        return new ScreenObject("Views")
        {
            Fill = new(0), Components = [new GroupAlpha { BlocksPointer = false }],
            Children =
            [
                .. boxes.Select(static box => box.SceneObject), views.Celebration.SceneObject,
                .. views.RewardViews.Select(static view => view.SceneObject), coins, charges, cards, fragments,
            ],
        }.AddComponent(views);
    }

    public GiftboxRewardView? FindViewForReward(BoxRewardItem reward) => RewardViews.FirstOrDefault(view => view.CanShowReward(reward));

    public GiftboxBoxView? FindViewForBox(GiftboxType type) => BoxViews.FirstOrDefault(view => view.GiftboxType == type);

    public GiftboxCardView SpawnCard(Transform? parent = null, float width = CardWidth) =>
        instantiator.Create(new Template<GiftboxCardView>(() => GiftboxCardView.Build(width, Celebration)), parent ?? CardLayer);
}
