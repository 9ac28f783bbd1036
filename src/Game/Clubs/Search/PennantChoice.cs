/*
 * Draws toggles as pennants on a cord and offers a group of them as a numbered choice. A Pennant
 * passes its value and pointer state to its inner Flag, which paints the cloth accordingly.
 * PennantChoice makes one pennant per entry, and Build joins them in a ToggleGroup and lays them
 * out through Line. Line also serves pennants without a group, which then switch independently.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A choice that one hoists: on, it flies in full colour; off, it hangs pale under its cord.</summary>
public sealed class Pennant : Toggle
{
    public const float Width = 128, Height = 134;

    /// <summary>
    /// The cloth's area is 62 by 78 + 10 = 88. The text begins at 78 + 14 = 92, just below the tip
    /// of a hoisted pennant, and has 42 left of the height of 134.
    /// </summary>
    private const float Cloth = 62, Tail = 78;

    private readonly Flag flag;
    private readonly Label label;

    /// <param name="text">What it stands for.</param>
    /// <param name="sign">One of the <see cref="Signs"/>, on the cloth.</param>
    /// <param name="cloth">Its colour.</param>
    public Pennant(string text, string sign, SKColor cloth)
    {
        FocusMark = FocusRing.Around(Theme.WellRadius);
        flag = new Flag(sign, cloth);
        label = Writing.Lines(2, text, Theme.Plain(16), At.Top);
    }

    public ScreenObject Build(float x, float y) => new("Pennant") { Box = (x, y, Width, Height), Components = [this] };

    protected override void OnCreated()
    {
        this.Hang(new ScreenObject("Content")
        {
            Fill = new(0),
            Children =
            [
                new ScreenObject("Cloth") { Place = (At.Top, 0, 0, Cloth, Tail + 10), Components = [flag] },
                new ScreenObject("Text") { Fill = new(3, Tail + 14, 3, 0), Components = [label] }, FocusMark!,
            ],
        });
        this.AddClickSound();
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        // Light is kept apart from the value, because Paint uses it only while the pennant is off.
        flag.IsLit = State is ControlState.Hover or ControlState.Pressed;
    }

    protected override void ShowValue()
    {
        base.ShowValue();
        flag.IsOn = IsOn;
        label.Style = label.Style with { Color = IsOn ? Theme.Ink : Theme.InkSoft, Weight = IsOn ? 800 : 600 };
    }

    private sealed class Flag(string sign, SKColor cloth) : Graphic
    {
        private bool isOn, isLit;

        /// <summary>
        /// Setting goes through ChangeContent, so that a change of value reaches the painted
        /// picture.
        /// </summary>
        public bool IsOn { get => isOn; set => ChangeContent(ref isOn, value); }

        public bool IsLit { get => isLit; set => ChangeContent(ref isLit, value); }

        /// <summary>
        /// Holds all that Paint reads besides the size and the theme. A new input to Paint has to
        /// be added here too, or two different pictures would count as alike.
        /// </summary>
        protected override object? Likeness => (sign, cloth, isOn, isLit);

        /// <summary>
        /// Paint leaves its area: when on, the cloth spans the full width, so half of its outline
        /// and the shadow fall outside.
        /// </summary>
        protected override float Overhang => 10;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            // For an area of 62 by 88, a pennant that is on spans 0 to 62, with sides down to 70
            // and the tip at 88. Off, it is drawn at 0.8: from 6.2 to 55.8, with sides down to
            // 52.4 and the tip at 70.4.
            float middle = size.Width / 2, half = isOn ? middle : middle * 0.8f, foot = isOn ? size.Height : size.Height * 0.8f;
            using var shape = Shape.Polygon(
                new(middle - half, 2), new(middle + half, 2), new(middle + half, foot - 18), new(middle, foot), new(middle - half, foot - 18));
            canvas.Drop(shape, 3, 3, Theme.Shadow.Alpha(isOn ? 0.35f : 0.2f));
            canvas.Lit(shape, isOn ? cloth : isLit ? cloth.Tint(0.7f) : Theme.Well.Tint(0.2f), middle);
            canvas.Line(shape, isOn ? 3 : 1.5f, isOn ? SKColors.White : Theme.Shadow.Alpha(0.16f));
            canvas.Sign(sign, middle, (foot - 10) / 2, isOn ? SKColors.White : Theme.InkSoft.Alpha(0.8f), isOn ? 36 : 28);
        }
    }
}

/// <summary>Pennants of which one flies at a time.</summary>
public sealed class PennantChoice(SKColor cloth, params (string Text, string Sign)[] choices)
{
    /// <summary>
    /// In the order of the choices, so that an index here is the choice's Value.
    /// </summary>
    private readonly Pennant[] pennants = [.. choices.Select(choice => new Pennant(choice.Text, choice.Sign, cloth))];

    /// <summary>
    /// Reading gives the first pennant that is on, or 0 when none is. Writing only raises one;
    /// lowering the others is left to the group that Build assigns. A value outside the list
    /// throws.
    /// </summary>
    public int Value
    {
        get => Math.Max(0, Array.FindIndex(pennants, static pennant => pennant.IsOn));
        set => pennants[value].IsOn = true;
    }

    /// <summary>With its caption, on a cord that sags a little.</summary>
    public ScreenObject Build(string name, string caption, float x, float y)
    {
        var group = new ToggleGroup();
        foreach (var pennant in pennants) pennant.Group = group;
        return Line(name, caption, x, y, pennants, group);
    }

    /// <summary>For pennants of which each can fly by itself, too.</summary>
    public static ScreenObject Line(string name, string caption, float x, float y, IReadOnlyList<Pennant> pennants, params Component[] more)
    {
        // Three pennants take 3 × 128 = 384 and two take 256. In the filter dialog, a group of
        // three at 40 thus ends at 424, before its neighbour at 464.
        float width = pennants.Count * Pennant.Width;
        return new ScreenObject(name)
        {
            Box = (x, y, width, Pennant.Height + 32), Components = more,
            Children =
            [
                new ScreenObject("Caption") { Box = (4, 0, width - 8, 24), Components = [Writing.Line(caption, Theme.Caption, At.Center)] },
                new ScreenObject("Cord") { Box = (0, 28, width, 12), Components = [new Painted { Draw = PaintCord, Reach = 4 }] },
                .. pennants.Select(static (pennant, place) => pennant.Build(place * Pennant.Width, 32)),
            ],
        };
    }

    private static void PaintCord(SKCanvas canvas, SKSize size)
    {
        // The curve's control point lies at 10, but the cord itself sinks only to 6 in the middle:
        // a quarter of 2, half of 10 and a quarter of 2.
        using var cord = Shape.Build(path =>
        {
            path.MoveTo(6, 2);
            path.QuadTo(size.Width / 2, 10, size.Width - 6, 2);
        });
        canvas.Line(cord, 3, Paints.Tan);
        // The discs end the cord at both sides. With radius 4 around y = 2 they rise to -2, above
        // the area, which is within the Reach of 4 given in Line.
        foreach (float x in (float[])[6, size.Width - 6]) canvas.Disc(x, 2, 4, Paints.Gold);
    }
}
