using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One way to take a reward: what it brings, above its button. The plain way and the advert's stand side by side.</summary>
public sealed class RewardChoice
{
    private static readonly Thing Harvest = new(static pen => pen
        .Turned(-16, static left => left.Put(Things.Lemon, 17, 34, 44)).Turned(12, static right => right.Put(Things.Lemon, 43, 31, 54)));

    private static readonly Thing TwoBolts = new(static pen => pen.Put(Things.Bolt, 11, 36, 42).Put(Things.Bolt, 46, 30, 54));

    private readonly Price coins = BonusLook.Sum(letters: 26), charges = BonusLook.Sum(Things.Bolt, 26);
    private ShowCase? hero;

    private RewardChoice(GlazedButton button) => Button = button;

    public GlazedButton Button { get; }

    public static RewardChoice Plain() => new(new GlazedButton { Text = LocText.DAILY_BONUS_DOUBLE_TEXT_4 });

    public static RewardChoice ForAdvert() =>
        new(new GlazedButton { Text = LocText.SPINTHEWHEEL_WATCH_VIDEO, Sign = Signs.Play, Kind = ButtonKind.Lemon });

    /// <summary>The whole dialog around the choices. Its name is that of the behaviour.</summary>
    public static ScreenObject Offer(DialogSimple dialog, Component behaviour, params RewardChoice[] choices)
    {
        var hero = new ShowCase { Thing = Harvest, Place = IslandPlace.Courtyard };
        foreach (var choice in choices) choice.hero = hero;
        var panel = Notice.Panel(
            behaviour.GetType().Name, 620,
            BonusLook.Hero(hero, 200),
            Notice.Row(Notice.Title(LocText.DAILY_BONUS_DOUBLE_TITLE)),
            Notice.Row(Notice.Text($"{LocText.DAILY_BONUS_DOUBLE_TEXT_1} {LocText.DAILY_BONUS_DOUBLE_TEXT_2}")),
            new ScreenObject("Sums")
            {
                Components = [new RowLayout { Padding = new(0, 6, 0, 0), Spacing = 16, Alignment = At.Center }, new ReadingOrder()],
                Children = [.. choices.Select(static choice => choice.Sums())],
            },
            Notice.Buttons([.. choices.Select(static choice => choice.Button)]),
            Notice.Close(dialog));
        panel.AddComponent(behaviour);
        return DialogScreen.Around(dialog, panel);
    }

    public void Show(long coinAmount, long chargeAmount)
    {
        (coins.SceneObject.Active, coins.Amount) = (coinAmount > 0, CoinFormats.ComaSeparated(coinAmount));
        (charges.SceneObject.Active, charges.Amount) = (chargeAmount > 0, CoinFormats.ComaSeparated(chargeAmount));
        if (hero is not null && coinAmount == 0 && chargeAmount > 0) (hero.Thing, hero.Tone, hero.Wealth) = (TwoBolts, Theme.Lemon, 0);
    }

    private ScreenObject Sums()
    {
        var line = BonusLook.Line(36, coins, charges);
        line.Rect.Place(At.Center, 0, 0, 250, 36);
        return new ScreenObject("Sum")
        {
            Components =
            [
                new Well { Tone = Button.Kind == ButtonKind.Lemon ? Theme.Lemon : Theme.Sea },
                new LayoutElement { MinWidth = 0, PreferredWidth = 300, PreferredHeight = 68 },
            ],
            Children = [line],
        };
    }
}
