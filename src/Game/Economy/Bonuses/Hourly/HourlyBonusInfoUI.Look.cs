using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class HourlyBonusInfoUI
{
    public static ScreenObject Build()
    {
        var panel = new HourlyBonusInfoUI
        {
            Card = new BonusCard(),
            ClaimRewardButton = new GlazedButton { Text = LocText.COLLECT_BONUS_BUTTON, Kind = ButtonKind.Sea },
            Charges = new Price { Thing = Things.Bolt },
        };
        var beside = new ScreenObject("Beside")
        {
            Fill = new(0),
            Components = [new ReadingOrder()],
            Children =
            [
                new ScreenObject("CollectBonus") { Place = (At.Left, 100, 2, 124, 36), Components = [panel.ClaimRewardButton] }
                    .InTallMenu(static (button, tall) =>
                    {
                        if (tall.HasLowCards) button.Place(At.Right, 0, 0, 118, 50);
                        else button.Place(At.Left, 100, 2, tall.Column - 112, 50);
                    }).Tagged(TutorialTags.COLLECT_BONUS_BUTTON_TAG),
                new ScreenObject("Charges") { Place = (At.Left, 178, -33, 54, 24), Components = [panel.Charges] }
                    .InTallMenu(static (charges, tall) =>
                    {
                        if (tall.HasLowCards) charges.Place(At.Left, BonusCard.BesideLowRing + 62, -11, 48, 24);
                        else charges.AnchoredPosition = new(178, -BonusCard.AboveTallButton);
                    }),
            ],
        };
        return new ScreenObject("HourlyBonus") { Components = [panel.Card, panel], Children = [beside] };
    }
}
