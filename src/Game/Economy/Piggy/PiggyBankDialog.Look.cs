/*
 * Builds the piggy bank's selling dialog, plain or full, and a help notice in three steps. The
 * short Build and BuildFull choose picture, tone and words and pass them to the longer Build. That
 * one makes the buttons and the required pieces, creates the component round them and then places
 * the same pieces in the panel. After the start, the component fills in the sums, leaves one buy
 * button active and may bring in the value tag. BuildInfo stands apart and creates no
 * PiggyBankDialog.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class PiggyBankDialog
{
    private static readonly Thing Seal = Thing.Sunlit(static pen => pen.Rays(32, 32, 32, 28.5f, 20, Theme.Bloom));

    public static ScreenObject Build() => Build(Piggies.Plain, Theme.Sea, LocText.PIGGY_BANK_YOU_COLLECTED, LocText.PIGGY_BANK_INFO_1);

    public static ScreenObject BuildFull() => Build(Piggies.Full, Theme.Aegean, LocText.PIGGY_FULL, LocText.PIGGY_BANK_INFO_3);

    public static ScreenObject Build(Thing piggy, SKColor tone, string title, string sentence)
    {
        var (dialog, info) = (new DialogFadeTo(), new GlazedButton { Sign = Signs.Info });
        // Both buttons go into the panel, as the choice between them is made only after the start.
        // ShowBuyButton numbers them from 1 in this order, so a new one belongs at the end, or the
        // remote numbers would point to other buttons.
        PiggyBankBreakButton[] variants =
        [
            new() { Button = new GlazedButton { Kind = ButtonKind.Lemon } },
            new() { Button = new GlazedButton { Kind = ButtonKind.Sea }, Words = LocText.PIGGY_BANK_OPEN_IT_BUTTON },
        ];
        // The component must exist before the panel, because ValueTag takes its pieces from it.
        // The tag starts at alpha 0 and stays unseen unless Show finds a discount worth telling.
        var piggyDialog = new PiggyBankDialog
        {
            BuyButtonVariants = variants,
            Hero = new ShowCase { Thing = piggy, Tone = tone, Place = IslandPlace.Courtyard },
            TotalCoins = BonusLook.Sum(),
            Fullness = new ProgressBar { Tone = Theme.Sea },
            InfoButton = info,
            DiscountPercentageTag = new GroupAlpha { Alpha = 0 },
            DiscountPercentageText = Writing.Line("", Theme.Round(26, SKColors.White), At.Center),
        };
        var panel = Notice.Panel(
            nameof(PiggyBankDialog),
            BonusLook.Hero(piggyDialog.Hero).With(
                new ScreenObject("Info") { Place = (At.TopLeft, -12, -4, 44, 44), Components = [info] },
                OpenSecretPiggyOfferDialogButton.Build(), ValueTag(piggyDialog)),
            Notice.Row(Notice.Title(title)),
            BonusLook.Line(46, piggyDialog.TotalCoins),
            Notice.Room("Fullness", 14, new ScreenObject("Bar") { Fill = new(72, 0, 72, 0), Components = [piggyDialog.Fullness] }),
            Notice.Row(Notice.Text(sentence)),
            Notice.Buttons([.. variants.Select(static variant => variant.Button!)]),
            Notice.Close(dialog));
        // Each variant sits on the object of its own button, so making that object inactive hides
        // the button with it.
        foreach (var variant in variants) variant.Button!.SceneObject.AddComponent(variant);
        panel.AddComponent(piggyDialog);
        return DialogScreen.Around(dialog, panel);
    }

    public static ScreenObject BuildInfo()
    {
        // OK is wired straight to UI_Quit, so this notice needs no component with start code.
        var (dialog, ok) = (new DialogSimple(), new GlazedButton { Text = LocText.OK_BUTTON, Kind = ButtonKind.Lemon });
        ok.Clicked += dialog.UI_Quit;
        return DialogScreen.Around(dialog, Notice.Panel(
            "PiggyBankInfo", 800,
            Notice.Row(Notice.Title(LocText.PRODUCT_PIGGY_BREAK)),
            Notice.Room("Steps", 272,
                Step(-1, Things.Die, Theme.Sea, LocText.PIGGY_BANK_INFO_1),
                Step(0, Piggies.Plain, Theme.Sea, LocText.PIGGY_BANK_INFO_2),
                Step(1, Piggies.Full, Theme.Aegean, LocText.PIGGY_BANK_INFO_3)),
            Notice.Buttons(ok)));
    }

    /// <summary>
    /// Places count from the middle: -1, 0 and 1 give x = -244, 0 and 244. When reading runs from
    /// the right the sign flips, and the first step stands at 244. A step is 224 wide, which leaves
    /// 20 between neighbours.
    /// </summary>
    private static ScreenObject Step(int place, Thing thing, SKColor tone, string text) => new("Step")
    {
        Place = (At.Top, place * (Reading.IsFromRight ? -244 : 244), -8, 224, 272),
        Children =
        [
            new ScreenObject("Niche")
            {
                Place = (At.Top, 0, 0, 164, 180), Components = [new Niche { Tone = tone, Depth = tone.Shade(0.4f) }],
            },
            new ScreenObject("Thing") { Place = (At.Top, 0, -40, 124, 124), Components = [new ThingGraphic { Thing = thing }] },
            new ScreenObject("Words")
            {
                Fill = new(0, 192, 0, 0), Components = [new Label { Text = text, Style = Theme.Body, Alignment = At.Top, BestFit = true }],
            },
        ],
    };

    /// <summary>
    /// The alpha group sits on the root, with the seal and above both texts, so that one fade
    /// brings in the whole tag.
    /// </summary>
    private static ScreenObject ValueTag(PiggyBankDialog piggy) => new("ValueTag")
    {
        Place = (At.BottomRight, 76, -6, 132, 132),
        Components = [piggy.DiscountPercentageTag, new ThingGraphic { Thing = Seal }],
        Children =
        [
            new ScreenObject("Percent") { Place = (At.Center, 0, 12, 100, 34), Components = [piggy.DiscountPercentageText] },
            new ScreenObject("Words")
            {
                Place = (At.Center, 0, -17, 104, 22),
                Components = [Writing.Line(LocText.PIGGY_DISCOUNT_TAG_TEXT, Theme.Strong(15, SKColors.White), At.Center)],
            },
        ],
    };
}
