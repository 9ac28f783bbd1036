/*
 * Builds the screen that rewards a completed set: a stele with a sun, a title and two sums, a
 * chest in front of it, fireworks, and a button to continue. The moving parts are fields of the
 * component, made along with it, and Build places those same instances in the tree, so a change
 * made through a field shows on screen. Stele and texts start transparent and the button inactive,
 * which leaves the chest to be seen first.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class SetRewardCollectedAnimation
{
    /// <summary>
    /// Smaller than the sun behind it, which is 240 across, so a rim of 32 shows around the chest.
    /// Their centres meet: the stele's top is at 280, the sun hangs 36 below it, and 280 - 36 - 120
    /// = 124 is also the chest's height in Build.
    /// </summary>
    private const float ChestSize = 176;

    private readonly ThingGraphic chest = new() { Thing = Things.Chest };
    private readonly Price coins = Sum(Things.Coin), charges = Sum(Things.Bolt);
    /// <summary>
    /// The texts lie inside the stele, so they are seen only when both alphas are raised. Having
    /// their own group, they can appear later than the stone.
    /// </summary>
    private readonly GroupAlpha stele = new() { Alpha = 0 }, texts = new() { Alpha = 0 };
    private readonly GlazedButton continueButton = new() { Text = LocText.CONTINUE_BUTTON, Kind = ButtonKind.Lemon };
    private readonly FadeInOut continueFade = new();
    /// <summary>
    /// Placed before the stele in Build, and so drawn behind it.
    /// </summary>
    private readonly ScreenObject fireworks = FireworksLook.Build();

    public static ScreenObject Build()
    {
        var (show, all) = (new SetRewardCollectedAnimation(), new GroupAlpha());
        // Fades by the group on the root, so that background, stele and chest vanish together.
        // Escape doesn't close it.
        var dialog = new DialogSimpleFade { RootCanvasGroup = all, AutoEscapeClose = false, FadeOutTime = Return, OutEase = Ease.InSine };
        return new ScreenObject("SetRewardCollected")
        {
            Components = [new ScreenCanvas(), all, dialog, show],
            Children =
            [
                new ScreenObject("Background") { Fill = new(0), Components = [new Backdrop()] },
                show.fireworks,
                new ScreenObject("Stele")
                {
                    Place = (At.Center, 0, 0, 500, 560), Components = [show.stele, new Stele()],
                    Children =
                    [
                        new ScreenObject("Sun") { Place = (At.Top, 0, -36, 240, 240), Components = [new SunGraphic()] },
                        new ScreenObject("Texts")
                        {
                            Fill = new(0), Components = [show.texts],
                            Children =
                            [
                                new ScreenObject("Title")
                                {
                                    // Measured down from the stele's top: the sun ends at 276, the
                                    // title runs from 300 to 356, the sums from 370 to 442, and
                                    // the button starts at 560 - 34 - 60 = 466. A change to one of
                                    // these has to leave room for its neighbours.
                                    Place = (At.Top, 0, -300, 440, 56),
                                    Components = [Writing.Line(LocText.SET_COMPLETE_TITLE, Theme.Round(40), At.Center)],
                                },
                                Gain("Coins", -110, show.coins, new Well()),
                                Gain("Charges", 110, show.charges, new Well { Tone = Theme.Sea }),
                            ],
                        },
                        new ScreenObject("Continue")
                        {
                            Active = false, Place = (At.Bottom, 0, 34, 280, 60),
                            Components = [new GroupAlpha(), show.continueFade, show.continueButton],
                        },
                    ],
                },
                new ScreenObject("Middle")
                {
                    Place = (At.Center, 0, 0, 0, 0),
                    Children = [new ScreenObject("Chest") { Place = (At.Center, 0, 124, ChestSize, ChestSize), Components = [show.chest] }],
                },
            ],
        };
    }

    private static Price Sum(Thing thing) => new() { Thing = thing, Style = Theme.Round(30), IsCentred = true };

    /// <summary>
    /// The x is the middle of the well. At -110 and 110, with a width of 204, the two wells end at
    /// -8 and 8, which leaves a gap of 16 between them.
    /// </summary>
    private static ScreenObject Gain(string name, float x, Price sum, Well well) => new(name)
    {
        Place = (At.Top, x, -370, 204, 72), Components = [well],
        Children = [new ScreenObject("Sum") { Fill = new(10, 0), Components = [sum] }],
    };
}
