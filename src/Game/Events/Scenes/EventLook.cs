using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What the dialogs of all events are made of.</summary>
public static class EventLook
{
    private const float FooterHeight = 64, ButtonWidth = 250;

    /// <summary>The scene with a clock, the event's name and one sentence; below them its own rows.</summary>
    /// <param name="theme">Whose dialog it is.</param>
    /// <param name="size">The panel's width, and the height of the scene.</param>
    /// <param name="clock">In the scene's corner.</param>
    /// <param name="sentence">Made by <see cref="Notice.Text"/>.</param>
    /// <param name="behaviour">Stands on the panel.</param>
    /// <param name="rows">As for <see cref="Notice.Panel(string, ScreenObject[])"/>.</param>
    public static ScreenObject Dialog(
        EventTheme theme, (float Width, float Scene) size, Countdown clock, Label sentence, Component behaviour, params ScreenObject[] rows) =>
        Dialog(theme, size.Width, Notice.View(theme.Scene(Theme.PanelRadius), size.Scene), clock, sentence, behaviour, rows);

    /// <param name="theme">Whose dialog it is.</param>
    /// <param name="width">Of the panel.</param>
    /// <param name="view">A scene of its own, as the first row.</param>
    /// <param name="clock">In the scene's corner.</param>
    /// <param name="sentence">Made by <see cref="Notice.Text"/>.</param>
    /// <param name="behaviour">Stands on the panel.</param>
    /// <param name="rows">As for <see cref="Notice.Panel(string, ScreenObject[])"/>.</param>
    public static ScreenObject Dialog(
        EventTheme theme, float width, ScreenObject view, Countdown clock, Label sentence, Component behaviour, params ScreenObject[] rows)
    {
        var dialog = new DialogFadeTo { ScaleUpFactor = 0.08f };
        sentence.MaxLines = 2;
        var panel = Notice.Panel(
            behaviour.GetType().Name, width,
            [
                view.With(BonusLook.Clock(clock)),
                Notice.Row(Notice.Title(theme.Name)), Notice.Row(sentence), .. rows, Notice.Close(dialog),
            ]);
        panel.GetComponent<ColumnLayout>()!.Spacing = Theme.Grid;
        panel.Rect.AnchoredPosition = default;
        panel.AddComponent(behaviour);
        return DialogScreen.Around(dialog, panel);
    }

    /// <summary>A last row: a few facts side by side, and at its end the buttons, of which one is shown at a time.</summary>
    public static ScreenObject Footer(ScreenObject[] facts, params ScreenObject[] buttons)
    {
        foreach (var button in buttons) button.Rect.Place(At.Right, 0, 0, ButtonWidth, FooterHeight - 4);
        var row = new RowLayout { Spacing = 12, ControlWidth = true, ControlHeight = true, ExpandHeight = true, Alignment = At.Left };
        var line = new ScreenObject("Facts")
        {
            Fill = new(0, 0, ButtonWidth + 20, 0), Components = [row, new ReadingOrder()], Children = facts,
        };
        return Notice.Room("Footer", FooterHeight).With([line, .. buttons]);
    }

    /// <summary>
    /// For a wide dialog: in a tall window it is as narrow as that, so that all is shown large, and the buttons stand below the facts.
    /// </summary>
    /// <param name="behaviour">On the panel.</param>
    /// <param name="footer">Made by <see cref="Footer"/>, of nothing but a <see cref="Fact"/> each.</param>
    public static void StackWhenTall(Component behaviour, ScreenObject footer)
    {
        const float factHeight = 84;
        var (panel, height) = (behaviour.Rect, footer.GetComponent<LayoutElement>()!);
        float width = panel.SizeDelta.X;
        var (facts, buttons) = (PartsOf(footer)[0], PartsOf(footer)[1..]);
        var row = facts.GetComponent<RowLayout>()!;
        footer.AddComponent(new TallDialog(isTall =>
        {
            panel.SizeDelta = panel.SizeDelta with { X = isTall ? TallSheet.Width : width };
            height.PreferredHeight = isTall ? factHeight + FooterHeight + Theme.Grid : FooterHeight;
            row.ExpandWidth = isTall;
        }));
        facts.InTallDialog(static place => place.Stretch(0, 0, 0, FooterHeight + Theme.Grid));
        foreach (var button in buttons) button.InTallDialog(static place => place.Place(At.Bottom, 0, 0, 320, FooterHeight - 4));
        foreach (var fact in PartsOf(facts))
        {
            if (PartsOf(fact) is not [var thing, var what, var number]) continue;
            var words = what.GetComponent<Label>()!;
            what.AddComponent(new TallDialog(isTall => words.MaxLines = isTall ? 2 : 1));
            thing.InTallDialog(static place => place.Place(At.Left, 8, 0, 38, 38));
            what.InTallDialog(static place => place.Stretch(54, 6, 4, 38));
            number.InTallDialog(static place => place.Stretch(54, 48, 4, 6));
        }

        static ScreenObject[] PartsOf(ScreenObject whole) => [.. whole.Children.Cast<ScreenObject>()];
    }

    /// <summary>A thing, and beside it a word above a number.</summary>
    public static ScreenObject Fact(Thing thing, string what, Label number, SKColor tone) => new("Fact")
    {
        Components =
        [
            new Well { Tone = tone.Tint(0.35f) }, new LayoutElement { MinWidth = 0, PreferredWidth = 240 }, new ReadingOrder(),
        ],
        Children =
        [
            new ScreenObject("Thing") { Place = (At.Left, 10, 0, 44, 44), Components = [new ThingGraphic { Thing = thing }] },
            new ScreenObject("What") { Fill = new(62, 8, 6, 34), Components = [Writing.Line(what, Theme.Plain(15))] },
            new ScreenObject("Number") { Fill = new(62, 28, 6, 6), Components = [number] },
        ],
    };

    public static Label Number(string text = "") => Writing.Line(text, Theme.Number);

    /// <summary>As a last row: covers the panel, and takes its clicks, while the server is asked.</summary>
    public static ScreenObject Veil(FadeInOut fade) => new("Loading")
    {
        Active = false, Fill = new(0),
        Components = [new LayoutElement { Ignore = true }, new GroupAlpha(), fade, new Painted { Draw = PaintVeil, Live = true }],
        Children = [new ScreenObject("Spinner") { Place = (At.Center, 0, -60, 64, 64), Components = [new Spinner()] }],
    };

    /// <summary>The bare shape of a thing that is still to be won.</summary>
    public static Painted Outline(Thing thing, SKColor color) =>
        new() { Draw = (canvas, size) => thing.PaintShape(canvas, size.Width / 2, size.Height / 2, size.Width, color) };

    /// <summary>A white tick on a green seal; as large as its rectangle.</summary>
    public static Painted Tick() => new() { Draw = PaintTick, Reach = 6, TakesPointer = false };

    private static void PaintVeil(SKCanvas canvas, SKSize size)
    {
        using var veil = Shape.Round(SKRect.Create(size), Theme.DialogRadius);
        canvas.Fill(veil, Theme.Plaster.Alpha(0.7f));
    }

    private static void PaintTick(SKCanvas canvas, SKSize size)
    {
        float radius = size.Height / 2;
        using var seal = Shape.Circle(size.Width / 2, radius, radius);
        canvas.Drop(seal, 1.5f, 1.5f, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(seal, Theme.Leaf, Theme.LeafDeep);
        canvas.Sign(Signs.Done, size.Width / 2, radius, SKColors.White, radius * 1.35f, weight: 3.4f);
    }
}
