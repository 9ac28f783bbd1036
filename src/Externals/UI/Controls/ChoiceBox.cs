/*
 * A button that shows the chosen option and opens a list of rows under itself. The constructor
 * builds the caption and the inactive list and hands them, with a template for the rows, to
 * DropDown, whose members the rest relies on. A click first sizes and places the list and then
 * goes on to the base class. The state of the control is translated into a mood for the button's
 * face.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>One of several, chosen from a list that opens below. 48 high.</summary>
public sealed class ChoiceBox : DropDown
{
    private const float RowHeight = 44, Inset = 8, LongestList = 7;

    private readonly ButtonFace face = new();
    private readonly SignGraphic arrow = new() { Sign = Signs.Down, TakesPointer = false };
    private readonly ScreenObject content, list;

    public ChoiceBox()
    {
        FocusMark = FocusRing.Around(below: ButtonFace.Rise);
        Caption = NewCaption();
        content = new ScreenObject("Content")
        {
            Fill = new(0),
            Children =
            [
                new ScreenObject("Text") { Fill = new(18, 0, 35, 0), Components = [Caption] },
                new ScreenObject("Arrow") { Place = (At.Right, -14, 0, 20, 20), Components = [arrow] },
            ],
        };
        Content = content.Rect;
        // OnClicked counts the height as rows times RowHeight, so spacing between them would have
        // to be added there too.
        var rows = new ScrollList { Spacing = 0 };
        list = new ScreenObject("List")
        {
            Active = false,
            Components = [new Panel { Radius = Theme.WellRadius }],
            Children = [new ScreenObject("Rows") { Fill = new(Inset), Components = [rows] }],
        };
        List = list;
        RowHolder = rows.Content.SceneObject;
        Row = new Template<DropDownRow>(BuildRow);
    }

    protected override void OnCreated()
    {
        SceneObject.AddComponent(face);
        this.Hang(content);
        this.Hang(FocusMark!);
        this.Hang(list);
        this.AddClickSound();
        // Covers the caption and arrow only; BuildRow arranges each row itself.
        Reading.Arrange(content);
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        face.Mood = State switch
        {
            ControlState.Disabled => ButtonMood.Disabled,
            ControlState.Pressed => ButtonMood.Pressed,
            ControlState.Hover => ButtonMood.Hover,
            _ => ButtonMood.Normal,
        };
        // The mood changes just the face, so the words and the arrow are dimmed here.
        Caption!.Alpha = arrow.Alpha = State == ControlState.Disabled ? 0.5f : 1;
    }

    protected override void OnClicked()
    {
        // Worked out at each click from the present options: 3 give 3 * 44 + 16 = 148, and 7 or
        // more give 324, beyond which the rows scroll. The list hangs by its top from the button's
        // lower edge, as wide as the button and 8 below it, which clears the face's foot of 4.
        float height = (MathF.Min(Options.Count, LongestList) * RowHeight) + (2 * Inset);
        (list.Rect.AnchorMin, list.Rect.AnchorMax, list.Rect.Pivot) = (At.BottomLeft, At.BottomRight, At.Top);
        (list.Rect.SizeDelta, list.Rect.AnchoredPosition) = (new Vector2(0, height), new Vector2(0, -8));
        base.OnClicked();
    }

    private static Label NewCaption()
    {
        var caption = Writing.Line("", Theme.Body with { Color = Theme.Ink });
        // Otherwise the words would take the pointer from the button or row that they lie on.
        caption.TakesPointer = false;
        return caption;
    }

    private static ScreenObject BuildRow()
    {
        var caption = NewCaption();
        var mark = new ScreenObject("Chosen")
        {
            Place = (At.Right, -12, 0, 20, 20),
            Components = [new SignGraphic { Ink = Theme.SeaDeep, TakesPointer = false }],
        };
        var row = new ScreenObject("Row")
        {
            Components =
            [
                new RowFace(),
                new DropDownRow { Caption = caption, Mark = mark },
                new PlayButtonSoundOnClick(),
                new LayoutElement { PreferredHeight = RowHeight },
            ],
            Children = [new ScreenObject("Text") { Fill = new(14, 0, 40, 0), Components = [caption] }, mark],
        };
        Reading.Arrange(row);
        return row;
    }

    /// <summary>Lit while the pointer or the keyboard is on the row.</summary>
    private sealed class RowFace : Graphic
    {
        private Selectable? row;

        protected override void OnCreated()
        {
            row = GetComponent<Selectable>();
            // Paint reads the state from the row and not from a field of its own, so a change
            // there has to ask for the repaint.
            if (row is not null) row.StateChanged += _ => Repaint();
        }

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            if (row is null or { State: ControlState.Normal }) return;
            using var shape = Shape.Round(SKRect.Create(size), 12);
            canvas.Fill(shape, Theme.Sea.Alpha(0.14f));
        }
    }
}
