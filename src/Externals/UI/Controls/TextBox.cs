/*
 * Gives a TextField its look: a painted box with the typed text and a hint in the same place. The
 * constructor makes both parts and hands them to the base as Area and Placeholder; OnCreated sets
 * their margins and hangs them over the box. From then on OnStateChanged tells the box whether the
 * field is being edited or disabled.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A field to write in: a well in the plaster, with a hint while it is empty. 48 high for one line.</summary>
public sealed class TextBox : TextField
{
    private readonly Label hint = new()
    {
        Style = Theme.Body with { Color = Theme.InkSoft.Alpha(0.75f) },
        Alignment = At.Left,
        MaxLines = 1,
        TakesPointer = false,
    };
    private readonly BoxGraphic box = new();
    private readonly ScreenObject hintPlace, textPlace;

    public TextBox()
    {
        hintPlace = new ScreenObject("Hint") { Components = [hint] };
        Area = new TypedText
        {
            Style = Theme.Body with { Color = Theme.Ink },
            CaretColor = Theme.SeaDeep,
            SelectionColor = Theme.Sea.Alpha(0.3f),
        };
        textPlace = new ScreenObject("Text") { Components = [Area] };
        Placeholder = hintPlace;
    }

    /// <summary>So much stays free of words where the line ends, for what stands there.</summary>
    public float FreeEnd { get; init; }

    /// <summary>What to write here.</summary>
    public string Hint { get => hint.Text; set => hint.Text = value; }

    protected override void OnCreated()
    {
        // Alignment and margins are worked out once, here, from IsMultiline and FreeEnd.
        hint.Alignment = IsMultiline ? At.TopLeft : At.Left;
        float margin = IsMultiline ? 14 : 4;
        // The free end lies where the line ends, so it changes sides with the direction of
        // reading. A FreeEnd of 40 gives margins of 18 and 58 from the left, and 58 and 18 from
        // the right.
        var (left, right) = Reading.IsFromRight ? (18 + FreeEnd, 18f) : (18f, 18 + FreeEnd);
        hintPlace.Rect.Stretch(left, margin, right, margin);
        // The same margins as the hint's, so that what is typed begins where the hint stood.
        textPlace.Rect.Stretch(left, margin, right, margin);
        SceneObject.AddComponent(box);
        this.Hang(hintPlace);
        this.Hang(textPlace);
        // Replaces only the horizontal part, so a hint of several lines stays at the top.
        if (Reading.IsFromRight) hint.Alignment = hint.Alignment with { X = 1 };
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        box.IsEdited = IsSelected;
        box.Alpha = State == ControlState.Disabled ? 0.6f : 1;
    }

    private sealed class BoxGraphic : Graphic
    {
        private bool isEdited;

        public bool IsEdited { get => isEdited; set => ChangeContent(ref isEdited, value); }

        /// <summary>
        /// Editing changes the line round the box and so the picture; the fading of a disabled
        /// field goes through Alpha and is left out here.
        /// </summary>
        protected override object? Likeness => isEdited;

        protected override float Overhang => 6;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            // Corners of 16 from a height of 32 upwards; in a lower box half the height, which
            // makes its ends round.
            using var box = Shape.Round(SKRect.Create(size), MathF.Min(16, size.Height / 2));
            canvas.Fill(box, SKColors.White.Mix(Theme.Well, 0.35f), SKColors.White);
            canvas.Hollow(box, 2, 2.5f, Theme.Shadow.Alpha(0.26f));
            if (isEdited) canvas.Line(box, 2.5f, Theme.Sea);
            else canvas.Line(box, 1.5f, Theme.Shadow.Alpha(0.30f), Theme.Shadow.Alpha(0.14f));
        }
    }
}
