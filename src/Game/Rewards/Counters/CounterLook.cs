/*
 * Builds the coin and charge counters, both for screens that place them and as a spare pair for
 * each scene. Pill makes the part they share, and the private Coins and Charges add the component
 * that keeps the amount and receives flights. A counter made through the public methods is aimed
 * at by the middle of its own picture. A spare one slides, so its flights are given a fixed aim
 * outside the moving part.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The two counters, each a <see cref="Purse"/>. Whoever shows one places it, and says where its plus leads.</summary>
public static class CounterLook
{
    public const float Height = 48, CoinsWidth = 188, ChargesWidth = 144;

    /// <summary>Where the spare pair is shown: as in the menu, from the upper right corner.</summary>
    private const float SpareCoinsX = -350, SpareChargesX = -184, SpareY = -20, OutOfSight = 90;

    public static ScreenObject Coins(bool hasMore = false) => Coins(hasMore, aim: null);

    public static ScreenObject Charges(bool hasMore = false) => Charges(hasMore, aim: null);

    /// <summary>The pair that every scene keeps above its upper edge.</summary>
    internal static ScreenObject Spares() => new("SpareCounters")
    {
        Components = [new ScreenCanvas { Depth = EarningDepths.Counters }, new GroupAlpha { BlocksPointer = false }],
        Children =
        [
            Spare(static aim => Coins(hasMore: false, aim), SpareCoinsX, CoinsWidth),
            Spare(static aim => Charges(hasMore: false, aim), SpareChargesX, ChargesWidth),
        ],
    };

    /// <summary>
    /// The component must be added before the counter is returned, since Spare looks for an
    /// EarningTarget on it. A null aim means the middle of the coin.
    /// </summary>
    private static ScreenObject Coins(bool hasMore, Transform? aim)
    {
        var (counter, purse, middle) = Pill("Coins", Things.Coin, CoinsWidth, hasMore);
        counter.AddComponent(new UserCoinsText
        {
            Purse = purse, AnimationTarget = aim ?? middle, ScaleTarget = counter.Rect, CoinImage = purse.ThingPlace,
        });
        return counter;
    }

    private static ScreenObject Charges(bool hasMore, Transform? aim)
    {
        var (counter, purse, middle) = Pill("Charges", Things.Bolt, ChargesWidth, hasMore);
        counter.AddComponent(new UserChargesText { Purse = purse, AnimationTarget = aim ?? middle, ScaleTarget = counter.Rect });
        return counter;
    }

    private static (ScreenObject Counter, Purse Purse, Transform MiddleOfThing) Pill(string name, Thing thing, float width, bool hasMore)
    {
        var purse = new Purse { Thing = thing, HasMore = hasMore };
        // A point without size in the middle of the picture. As a child of ThingPlace it moves
        // along with the purse, and because its world place isn't kept, its own centred place
        // counts from the new parent.
        var middle = new ScreenObject("Aim") { Place = (At.Center, 0, 0, 0, 0) };
        middle.Transform.SetParent(purse.ThingPlace, keepWorldPlace: false);
        // The hub is in the middle because the counter is also the ScaleTarget: it should swell
        // evenly to all sides.
        var counter = new ScreenObject(name) { Place = (At.Center, 0, 0, width, Height), Rect = { Hub = At.Center }, Components = [purse] };
        return (counter, purse, middle.Transform);
    }

    /// <summary>Flights aim at where it will be, so they needn't wait for it.</summary>
    private static ScreenObject Spare(Func<Transform, ScreenObject> build, float x, float width)
    {
        // Height / 2 = 24 from the left edge, halfway up: the middle of a round picture as high as
        // the counter. It becomes a child of "Place", which doesn't slide, though the counter
        // needs its transform before that parent exists.
        var aim = new ScreenObject("Aim") { Place = (At.Left, Height / 2, 0, 0, 0) };
        var counter = build(aim.Transform);
        var place = new ScreenObject("Place") { Place = (At.TopRight, x, SpareY, width, Height), Children = [aim] };
        // Has the same x and size as "Place" but starts 90 higher, at -20 + 90 = 70 instead of
        // -20. The popup gets both, one as the thing to move and the other as where it belongs.
        var slider = new ScreenObject("Slider")
        {
            Place = (At.TopRight, x, SpareY + OutOfSight, width, Height), Rect = { Hub = At.Center }, Children = [counter],
        };
        return new ScreenObject($"Spare{counter.Name}")
        {
            Active = false, Fill = new(0),
            Components =
            [
                new EarningDefaultTargetPopup
                {
                    Target = counter.GetComponent<EarningTarget>()!, EarningTargetTransform = slider.Rect, TargetPosition = place.Rect,
                },
            ],
            Children = [place, slider],
        };
    }
}
