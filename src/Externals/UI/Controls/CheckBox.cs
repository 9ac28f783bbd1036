/*
 * Draws a toggle as a box with a label to its right. The constructor builds both as one tree,
 * which is hung on the toggle's own object only when that is created. From then on the toggle's
 * state and value are handed to the nested graphic, which picks its colours and marks from them
 * alone.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// One of several things that can be chosen, with its name beside it. In a <see cref="ToggleGroup"/> it is round: only one
/// counts.
/// </summary>
public sealed class CheckBox : Toggle, ILayoutSource
{
    private const float BoxSize = 28, Gap = 12;

    private readonly BoxGraphic box = new();
    private readonly Label label = new()
    {
        Style = Theme.Body with { Color = Theme.Ink },
        Alignment = At.Left,
        MaxLines = 2,
        BestFit = true,
        SmallestSize = Theme.SmallestLetters,
    };
    private readonly ScreenObject content;

    public CheckBox()
    {
        FocusMark = FocusRing.Around(9);
        content = new ScreenObject("Content")
        {
            Fill = new(0),
            Children =
            [
                new ScreenObject("Box") { Place = (At.Left, 0, 0, BoxSize, BoxSize), Components = [box], Children = [FocusMark] },
                new ScreenObject("Text") { Fill = new(BoxSize + Gap, 0, 0, 0), Components = [label] },
            ],
        };
    }

    public string Text { get => label.Text; set => label.Text = value; }

    /// <summary>
    /// The label starts 40 from the left, 28 for the box and 12 for the gap, so one that prefers
    /// 100 makes the whole 140 wide.
    /// </summary>
    public Vector2 PreferredSize => new(BoxSize + Gap + label.PreferredSize.X, 40);

    protected override void OnCreated()
    {
        // Read only here: a group set later doesn't make the box round.
        box.IsRound = Group is not null;
        this.Hang(content);
        this.AddClickSound();
        Reading.Arrange(content);
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        box.Alpha = label.Alpha = State == ControlState.Disabled ? 0.5f : 1;
        // Shows only while the box is off, since Paint looks at isOn first.
        box.IsLit = State is ControlState.Hover or ControlState.Pressed;
    }

    protected override void ShowValue()
    {
        base.ShowValue();
        box.IsOn = IsOn;
    }

    private sealed class BoxGraphic : Graphic
    {
        private bool isOn, isLit, isRound;

        public bool IsOn { get => isOn; set => ChangeContent(ref isOn, value); }

        public bool IsLit { get => isLit; set => ChangeContent(ref isLit, value); }

        public bool IsRound { get => isRound; set => ChangeContent(ref isRound, value); }

        protected override object? Likeness => (isOn, isLit, isRound);

        protected override float Overhang => 2;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            // Half the height makes a circle: 14 for the box of 28.
            using var shape = Shape.Round(SKRect.Create(size), isRound ? size.Height / 2 : 9);
            Surfaces.Groove(canvas, shape, isOn ? Theme.Sea : isLit ? Theme.Well.Tint(0.4f) : Theme.Well);
            if (!isOn) canvas.Line(shape, 1.5f, Theme.Shadow.Alpha(0.28f), Theme.Shadow.Alpha(0.16f));
            else if (!isRound) canvas.Sign(Signs.Done, size.Width / 2, size.Height / 2, SKColors.White, 21, 3.6f);
            // Only a round box that is on gets the knob; a square one has its sign by now.
            if (!isOn || !isRound) return;
            using var dot = Shape.Circle(size.Width / 2, size.Height / 2, 6.5f);
            Surfaces.Knob(canvas, dot);
        }
    }
}
