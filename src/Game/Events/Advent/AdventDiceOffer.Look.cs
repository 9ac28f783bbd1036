using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class AdventDiceOffer
{
    private readonly ScreenObject diceImage = DiceImage.Build();
    private readonly Label words = Notice.Text();
    private readonly GlazedButton offerButton = new() { Text = LocText.BUY_BUTTON, Kind = ButtonKind.Lemon };
    private readonly ScreenObject price = BonusLook.Line(
        36, new Price { Thing = Things.Bolt, Style = Theme.Round(26), Amount = $"{KeyGameEvent.CHARGES_COST_LAST_DAY_DICE}" });

    private ScreenObject panel = null!;

    /// <summary>To be laid over the whole screen.</summary>
    internal ScreenObject Celebration { get; } = DiceEarnedAnimation.Build(rest: new(160, 90), parked: new(0, 30));

    internal ScreenObject Build(DialogSimple calendar)
    {
        (dialog, Celebration.Active) = (calendar, false);
        diceImage.Rect.Place(At.Center, 0, 0, 120, 120);
        panel = Notice.Panel("LastDay", 420, Notice.Room("Dice", 132, diceImage), Notice.Row(words), price, Notice.Buttons(offerButton));
        panel.Active = false;
        return new ScreenObject("DiceOffer") { Fill = new(0), Components = [this], Children = [panel] };
    }
}
