using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// The parts of a dialog that tells one thing and asks little: a hero, a title, a sentence, buttons. They stand one below the other,
/// and the panel grows with its words, whatever the language.
/// <code>Notice.Panel("Hello", Notice.Crest(Things.Boat), Notice.Row(Notice.Title("Ahoy")), Notice.Buttons(ok))</code>
/// </summary>
public static class Notice
{
    public const float Width = 560, Side = 36;

    private const float CrestAbove = 56;

    public static ScreenObject Panel(string name, params ScreenObject[] rows) => Panel(name, Width, rows);

    public static ScreenObject Panel(string name, float width, params ScreenObject[] rows) => new(name)
    {
        Place = (At.Center, 0, -12, width, 300),
        Components =
        [
            new Panel { Radius = Theme.DialogRadius },
            new ColumnLayout { Padding = new(Side, 20, Side, 32), Spacing = 12, ExpandWidth = true },
            new SizeFitter { Height = FitMode.Preferred },
        ],
        Children = [.. rows],
    };

    /// <summary>As a first row: a thing in a niche that looks over the panel's upper edge.</summary>
    public static ScreenObject Crest(Thing thing, SKColor? tone = null) => Crest(new ThingGraphic { Thing = thing }, tone);

    /// <inheritdoc cref="Crest(Thing, SKColor?)"/>
    public static ScreenObject Crest(Graphic picture, SKColor? tone = null) => Room("Crest", 84, new ScreenObject("Frame")
    {
        Place = (At.Top, 0, 20 + CrestAbove, 148, 156),
        Components = [new CrestFrame()],
        Children =
        [
            new ScreenObject("Niche")
            {
                Fill = new(10),
                Components = [tone is { } color ? new Niche { Tone = color, Depth = color.Shade(0.4f) } : new Niche()],
            },
            new ScreenObject("Picture") { Place = (At.Center, 0, -6, 88, 88), Components = [picture] },
        ],
    });

    /// <summary>As a first row: a picture from side to side.</summary>
    public static ScreenObject View(Graphic picture, float height) =>
        Room("View", height, new ScreenObject("Picture") { Fill = new(16 - Side, -4, 16 - Side, 4), Components = [picture] });

    public static Label Title(string text = "") => new() { Text = text, Style = Theme.Round(30), Alignment = At.Center, MaxLines = 2 };

    public static Label Text(string text = "") => new() { Text = text, Style = Theme.Plain(18), Alignment = At.Center, MaxLines = 10 };

    /// <summary>As high as its words.</summary>
    public static ScreenObject Row(Label label) => new("Words") { Components = [label] };

    /// <summary>A row of this height, in which the parts place themselves.</summary>
    public static ScreenObject Room(string name, float height, params ScreenObject[] parts) =>
        new(name) { Components = [new LayoutElement { PreferredHeight = height }], Children = [.. parts] };

    /// <summary>Side by side and equally wide. One that is switched off leaves the middle to the other.</summary>
    public static ScreenObject Buttons(params GlazedButton[] buttons) => Buttons(60, buttons);

    public static ScreenObject Buttons(float height, params GlazedButton[] buttons) => new("Buttons")
    {
        Components = [new RowLayout { Padding = new(0, 10, 0, 0), Spacing = 16, Alignment = At.Center }, new ReadingOrder()],
        Children =
        [
            .. buttons.Select(button => new ScreenObject("Button")
            {
                Components = [button, new LayoutElement { MinWidth = 0, PreferredWidth = 300, PreferredHeight = height }],
            }),
        ],
    };

    /// <summary>The small round way out, in the upper corner.</summary>
    public static ScreenObject Close(GlazedButton button) => new("Corner")
    {
        Fill = new(0),
        Components = [new LayoutElement { Ignore = true }, new ReadingOrder()],
        Children =
        [
            new ScreenObject("Close")
            {
                Place = (At.TopRight, -24, -24, 44, 44), Components = [button], Children = [FingerRoom.InTheOpen(44)],
            },
        ],
    };

    /// <summary>A way out that needs no code.</summary>
    public static ScreenObject Close(FadingDialog dialog)
    {
        var button = new GlazedButton { Sign = Signs.Close };
        button.Clicked += dialog.UI_Quit;
        return Close(button);
    }

    private sealed class CrestFrame : Graphic
    {
        protected override object? Likeness => true;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var arch = Shape.Arch(SKRect.Create(size), 22);
            canvas.Fill(arch, Theme.Plaster);
        }
    }
}
