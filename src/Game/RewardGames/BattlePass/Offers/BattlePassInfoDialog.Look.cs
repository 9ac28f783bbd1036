/*
 * Lays out the dialog that introduces a season: the hero, a title, two boxes side by side and a
 * row of buttons. The controls are fields of the instance, so Build can place them empty and
 * OnStarted can fill them once the season's data is at hand. Box and Way make the repeated pieces.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class BattlePassInfoDialog
{
    /// <summary>
    /// Two halves and the 16 between them in PassOffer.Row take 820 of the 892, which leaves 72 for
    /// the margins.
    /// </summary>
    private const float Width = 892, Half = 402, Height = 216;

    /// <summary>
    /// Build places all three, and OnStarted then hides the ticket or boost button that doesn't fit
    /// what the player owns.
    /// </summary>
    private readonly GlazedButton
        buyButton = new() { Text = LocText.PREMIUM_TICKET, Kind = ButtonKind.Sea },
        boostButton = new() { Text = LocText.BOOST, Kind = ButtonKind.Sea },
        playButton = new() { Text = LocText.SEASON_PASS_SET_SAIL, Kind = ButtonKind.Lemon };

    private readonly ScreenObject[] diceImages = [DiceImage.Build(), DiceImage.Build()];
    private readonly ItemGraphic boardPreview = new();
    private readonly ThingGraphic stateImage = new();
    private readonly Label stateText = Writing.Line("", Theme.Heading);

    public static ScreenObject Build()
    {
        var (info, dialog) = (new BattlePassInfoDialog(), new DialogSimple());
        var panel = Notice.Panel(
            nameof(BattlePassInfoDialog), Width,
            info.Hero.Row(Width, 220),
            Notice.Row(Notice.Title(LocText.COLLECT_POINTS_TO_WIN_REWARDS)),
            PassOffer.Row(
                Box("Ways", new Well { Tone = Theme.Sea },
                    Way(0, Things.Crown, LocText.EARN_POINTS_FOR_WINS_SEASONPASS),
                    Way(1, Things.Compass, LocText.COMPLETE_CHALLENGES_TO_GET_PTS),
                    Way(2, Things.Die, LocText.EARN_POINTS_BY_BEARING)),
                Box("Highlights", new Well { Tone = Theme.Lemon },
                    new ScreenObject("Ticket") { Box = (14, 6, 56, 56), Components = [info.stateImage] },
                    new ScreenObject("State") { Box = (80, 16, Half - 92, 36), Components = [info.stateText] },
                    new ScreenObject("Board") { Box = (16, 66, 220, 136), Components = [info.boardPreview] },
                    info.diceImages[0].Placed(At.TopLeft, 240, -64, 80, 80),
                    info.diceImages[1].Placed(At.TopLeft, 304, -116, 88, 88))),
            Notice.Buttons(info.buyButton, info.boostButton, info.playButton),
            Notice.Close(dialog));
        panel.Rect.AnchoredPosition = default;
        // It must be the same instance whose controls were placed above, or OnStarted would fill
        // controls that are not on the screen.
        panel.AddComponent(info);
        // The player can buy from here, and what the dialog says about ticket and boost is set
        // only once, at the start.
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        return DialogScreen.Around(dialog, panel);
    }

    /// <summary>
    /// Both boxes ask for the same size, so the row stays even whatever they hold.
    /// </summary>
    private static ScreenObject Box(string name, Well ground, params ScreenObject[] parts) => new(name)
    {
        Components = [ground, new LayoutElement { PreferredWidth = Half, PreferredHeight = Height }, new ReadingOrder()], Children = parts,
    };

    /// <summary>
    /// The rows start at 10, 76 and 142 and are 64 high, so the third ends at 206, within the 216
    /// of the box. A fourth wouldn't fit. The words begin at 66, which leaves 14 beside the picture
    /// of 52.
    /// </summary>
    private static ScreenObject Way(int index, Thing thing, string words) => new("Way")
    {
        Box = (14, 10 + (66 * index), Half - 28, 64),
        Components = [new ReadingOrder()],
        Children =
        [
            new ScreenObject("Picture") { Place = (At.Left, 0, 0, 52, 52), Components = [new ThingGraphic { Thing = thing }] },
            new ScreenObject("Words")
            {
                Fill = new(66, 0, 0, 0),
                Components = [new Label { Text = words, Style = Theme.Plain(17, Theme.Ink), Alignment = At.Left, BestFit = true }],
            },
        ],
    };
}
