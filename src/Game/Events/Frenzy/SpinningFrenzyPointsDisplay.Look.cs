/*
 * Builds the scene tree of the frenzy's display and wires its parts together. Build makes the
 * labels, fill, fades and prize objects first, because the same instances go both into the tree
 * and into the two components that drive them, SpinningFrenzyPointsDisplay and
 * SpinningFrenzyPointsEarning. The root holds the components, while what can be seen lies under
 * the child "Shown", which starts inactive. Initialize in the display turns that child on through
 * Group, once the event's data is there.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

public sealed partial class SpinningFrenzyPointsDisplay
{
    /// <summary>From the middle of the wheels' screen: the wheel stands to the left of it, and the bar above that.</summary>
    private const float WheelX = -250, BarY = 322, BarWidth = 340, PrizeSize = 68;

    /// <summary>A wheel that turns stands in the middle: won dice park beside it.</summary>
    private const float ParkedX = -440;

    /// <summary>In a tall window the wheel has the whole width: the dice park in front of its rim.</summary>
    private static readonly Vector2 TallParked = new(WheelX - 222, 196);

    /// <summary>Fills the wheels' screen.</summary>
    public static ScreenObject Build()
    {
        var (text, fill) = (Writing.Line("", Theme.Round(18), At.Center), new ZuvoFillableImage { FillAmount = 0 });
        var bar = new ScreenObject("FrenzyBar")
        {
            Place = (At.Center, WheelX, BarY, BarWidth, 48), Rect = { Hub = At.Center }, Components = [new Panel()],
            Children =
            [
                new ScreenObject("Emblem") { Place = (At.Left, 8, 0, 34, 34), Components = [new ThingGraphic { Thing = Things.Star }] },
                new ScreenObject("Points") { Place = (At.Left, 42, 0, 88, 28), Components = [text] },
                new ScreenObject("Bar") { Fill = new(134, 15, 44, 15), Components = [new ProgressBar(), fill] },
            ],
        };
        // The bar is centred on WheelX, so it ends at -250 + 170 = -80. The prize's centre at -84
        // therefore sits on the bar's right end.
        const float prizeX = WheelX + (BarWidth / 2) - 4;
        var coinsText = Writing.Line("", Theme.Round(16), At.Center);
        var coins = new ScreenObject("CoinsPrize")
        {
            Place = (At.Center, prizeX + 8, BarY, 88, PrizeSize), Components = [new Panel { Radius = Theme.WellRadius }],
            Children =
            [
                new ScreenObject("Coin") { Place = (At.Top, 0, -5, 36, 36), Components = [new ThingGraphic()] },
                new ScreenObject("Amount") { Place = (At.Bottom, 0, 3, 82, 24), Components = [coinsText] },
            ],
        };
        // The glow starts at alpha 0 and is faded in by AnimateEarnedDice, once won dice have
        // parked.
        var (glow, earned, fireworks) = (new GroupAlpha { Alpha = 0 }, DiceImage.Build(), FireworksLook.Build());
        var unknown = new ScreenObject("AnyDice")
        {
            Fill = new(-4), Components = [new ThingGraphic { Thing = EventEmblems.Die(5, Theme.Bloom, Theme.Lemon, degrees: 12) }],
        };
        // Both stay off until dice are won. AnimateEarnedDice turns them on, and
        // BringDiceAnimationsBackToDefault turns them off again.
        earned.Active = fireworks.Active = false;
        // Glow, unknown die and won dice share this parent, so moving or scaling its Rect carries
        // them together. The glow's negative inset lets it reach 68 / 2.5 = 27.2 beyond the prize.
        var die = new ScreenObject("DicePrize")
        {
            Place = (At.Center, prizeX, BarY, PrizeSize, PrizeSize), Rect = { Hub = At.Center },
            Children = [new ScreenObject("Glow") { Fill = new(-PrizeSize / 2.5f), Components = [glow, new SunGraphic()] }, unknown, earned],
        };
        var earning = new SpinningFrenzyPointsEarning
        {
            Target = bar.Rect, DiceMovable = die.Rect, DefaultDice = unknown, EarnedDice = earned.GetComponent<DiceImage>()!,
            DiceGlowFade = glow, DiceEarnedFireworks = fireworks, DiceEarnedTargetPos = new(ParkedX, 0),
            CoinsReward = coins.Rect, CoinsRewardText = coinsText,
        };
        // The layer fills the screen, so it must let the pointer through to what lies beneath.
        var group = new GroupAlpha { BlocksPointer = false };
        return new ScreenObject("Frenzy")
        {
            Fill = new(0),
            Components =
            [
                new SpinningFrenzyPointsDisplay { PointsText = text, Fill = fill, Group = group, Earning = earning }, earning,
                new SpinningFrenzyDiceUnlockedShower(),
            ],
            Children =
            [
                new ScreenObject("Shown")
                {
                    // The stretch moves the layer 250 to the right in a tall window, which brings
                    // WheelX to the middle. TallParked is measured within that moved layer: -472
                    // there is 222 left of the middle.
                    Active = false, Fill = new(0),
                    Components = [group, new TallDialog(isTall => earning.DiceEarnedTargetPos = isTall ? TallParked : new(ParkedX, 0))],
                    Children = [fireworks, bar, coins, die],
                }.InTallDialog(static place => place.Stretch(-WheelX, 0, WheelX, 0)),
            ],
        };
    }
}
