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
    public const float Aside = 390;

    /// <summary>In a tall window the card hangs above its box, which stands on one side, and the words, which stand on the other.</summary>
    public const float TallCardY = 170, TallAside = 185, TallWordsY = -142;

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
        ScreenObject cards = Centred("Cards", 0, 0, 0, 0).InTallDialog(static place => place.AnchoredPosition = new(0, TallCardY - CardY)),
            fragments = Centred("Fragments", 0, 0, 0, 0);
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
        float tallWordsX = boxes.Count > 0 ? TallAside : 0;
        foreach (var words in views.RewardViews.Select(static view => view.SceneObject))
        {
            words.AddComponent(new TallDialog(isTall =>
                words.Rect.AnchoredPosition = isTall ? new(tallWordsX, TallWordsY) : new(Aside, CardY)));
        }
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
