using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class DiceGameButton
{
    private readonly GlazedButton button = new();
    private readonly Button offerButton = new();
    private DiceImage offerImage = null!;
    private ScreenObject bubble = null!;

    /// <summary>For the table's right column, in the place of its cup of coffee.</summary>
    public static ScreenObject Build(CollectableGamePanelContainer pickers)
    {
        var dice = new DiceGameButton { Pickers = pickers };
        ScreenObject active = DiceImage.Build().Placed(At.Center, 0, 1, 46, 46), offered = DiceImage.Build().Placed(At.Left, 12, 0, 68, 68);
        active.AddComponent(new ActiveDiceImage());
        dice.offerImage = offered.GetComponent<DiceImage>()!;
        dice.bubble = new ScreenObject("DiceOffer")
        {
            Active = false, Place = (At.TopRight, -110, 12, 240, 84), Rect = { Hub = At.Right },
            Components = [new SpeechBubbleGraphic { Tip = At.Right }, dice.offerButton],
            Children =
            [
                offered,
                new ScreenObject("Words")
                {
                    Fill = new(84, 8, 12, 8),
                    Components = [BrowsingLook.Words(LocText.DICE_GAME_BUTTON_DICE_OFFER_TEXT, Theme.Round(22), At.Center)],
                },
            ],
        };
        return new ScreenObject("Collectables")
        {
            Place = (At.Center, 0, 60, 116, 108), Components = [dice, new TallPlace(At.BottomRight, -342, 94) { Scale = 0.85f, Low = new(At.Bottom, 0, 408) { Scale = 0.85f } }],
            Children =
            [
                DiceChargesCounter.Build(width: 116).Placed(At.Bottom, 0, 0, 116, DiceChargesCounter.Height),
                new ScreenObject("DiceGameButton") { Place = (At.Top, 0, 4, 60, 56), Components = [dice.button], Children = [active] },
                dice.bubble,
            ],
        };
    }
}
