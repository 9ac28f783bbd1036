using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// What the looks of the claim dialogs are made of: a stele with a hero in its head, a title, a sentence, what is gained, and a
/// button. It is lower where nothing is gained.
/// </summary>
internal sealed class RewardStele
{
    private const float Width = 540, Side = 32, Head = 196, GainHeight = 124;

    public Label Title { get; } = Writing.Line("", Theme.Round(40), At.Center);

    public Label Sentence { get; } = new() { Style = Theme.Plain(18), Alignment = At.Center, MaxLines = 3, BestFit = true };

    /// <summary>Beside the button.</summary>
    public ImageFadeOutFadeIn LoadingSpinner { get; } = new();

    public static IReadOnlyList<AudioUnit> Fanfare => [GameSounds.Named("Fireworks"), GameSounds.Named("Success")];

    public static ScreenObject Sun() => Hero("Sun", 156, new SunGraphic());

    /// <summary>In the middle of the head.</summary>
    public static ScreenObject Hero(string name, float size, Graphic graphic) =>
        new(name) { Place = (At.Top, 0, (size / 2) - 104, size, size), Rect = { Hub = At.Center }, Components = [graphic] };

    /// <summary>Wider than the others where they crowd: its sums are long.</summary>
    public static CurrencyRewardItem Coins()
    {
        var coins = Gain("GainedCoins", Things.Coin, Theme.Lemon);
        coins.GetComponent<LayoutElement>()!.MinWidth = 128;
        return coins;
    }

    /// <summary>A thing above its amount, in a well.</summary>
    public static CurrencyRewardItem Gain(string name, Thing thing, SKColor tone)
    {
        var item = new CurrencyRewardItem { AmountText = Writing.Line("", Theme.Round(24), At.Center) };
        Well(name, tone,
            new ScreenObject("Thing") { Place = (At.Top, 0, -13, 64, 64), Components = [new ThingGraphic { Thing = thing }] },
            new ScreenObject("Amount") { Fill = new(6, 82, 6, 8), Components = [item.AmountText] }).AddComponent(item);
        return item;
    }

    public static ScreenObject Well(string name, SKColor tone, params SceneObject[] content) => new(name)
    {
        Active = false,
        Components = [new Well { Tone = tone }, new LayoutElement { MinWidth = 72, PreferredWidth = 176, PreferredHeight = GainHeight }],
        Children = content,
    };

    public static GlazedButton Button(string name, string text)
    {
        var button = new GlazedButton { Text = text, Kind = ButtonKind.Lemon };
        return new ScreenObject(name) { Place = (At.Bottom, 0, 0, 300, 68) }.AddComponent(button);
    }

    /// <summary>The whole dialog. Only its own buttons close it.</summary>
    /// <param name="behaviour">Gives it its name.</param>
    /// <param name="head">Placed from the top of the stele.</param>
    /// <param name="gains">Those that are shown stand side by side.</param>
    /// <param name="buttons">All in the same place.</param>
    /// <param name="sky">Fills the screen behind the stele.</param>
    public ScreenObject Build(Component behaviour, SceneObject[] head, SceneObject[] gains, Component[] buttons, SceneObject? sky = null)
    {
        var row = new RowLayout
        {
            Padding = new(0, 18, 0, 0), Spacing = 10, Alignment = At.Center, ControlWidth = true, ControlHeight = true,
        };
        var spinner = new ScreenObject("Spinner")
        {
            Active = false, Place = (At.Bottom, 186, 14, 40, 40), Components = [new GroupAlpha(), LoadingSpinner, new Spinner()],
        };
        var stele = new ScreenObject(behaviour.GetType().Name)
        {
            Place = (At.Center, 0, 0, Width, 0),
            Components =
            [
                new Stele(), behaviour, new SizeFitter { Height = FitMode.Preferred },
                new ColumnLayout { Padding = new(Side, 0, Side, 36), ControlWidth = true, ControlHeight = true, ExpandWidth = true },
            ],
            Children =
            [
                Line("Head", Head, head),
                Line("Title", 56, [], Title),
                new ScreenObject("Sentence") { Components = [Sentence] },
                new ScreenObject("Gains") { Components = [row, new ReadingOrder()], Children = gains },
                Line("Buttons", 92, [.. buttons.Select(static button => button.SceneObject), spinner]),
            ],
        };
        var dialog = DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false }, stele);
        sky?.Transform.SetParent(dialog.Transform, keepWorldPlace: false);
        stele.Transform.SetAsLastSibling();
        return dialog;
    }

    private static ScreenObject Line(string name, float height, SceneObject[] content, params Component[] components) =>
        new(name) { Components = [new LayoutElement { PreferredHeight = height }, .. components], Children = content };
}
