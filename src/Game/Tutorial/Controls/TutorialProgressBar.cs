/*
 * Shows how far the player is in a lesson: the step's name over a row of beads. Build makes the
 * label and the bar and gives both to the component. SetStageCount then creates the beads, and
 * only after that can SetStage colour them, since it walks over the list that SetStageCount fills.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The name of a lesson's step, above a bead for each step.</summary>
public sealed class TutorialProgressBar : Component
{
    /// <summary>
    /// In the order of the steps, so a bead's index is the step's id, counted from 0.
    /// </summary>
    private readonly List<Graphic> items = [];

    public required Label StageName { get; init; }

    public required RectTransform Bar { get; init; }

    public static ScreenObject Build()
    {
        // Takes no pointer, like the panel and the beads, so the bar doesn't catch touches meant
        // for the table.
        var name = new Label { Style = Theme.Heading, Alignment = At.Center, TakesPointer = false };
        var bar = new ScreenObject("Bar") { Place = (At.Bottom, 0, 12, 260, 16), Components = [new RowLayout { Spacing = 8, Alignment = At.Center }] };
        return new ScreenObject(nameof(TutorialProgressBar))
        {
            Components = [new ScreenCanvas { Depth = TutorialTableLook.Depth }, new TutorialProgressBar { StageName = name, Bar = bar.Rect }],
            Children =
            [
                new ScreenObject("Progress")
                {
                    Place = (At.Top, 0, -16, 300, 76), Components = [new Panel { TakesPointer = false }],
                    Children = [new ScreenObject("Name") { Place = (At.Top, 0, -8, 260, 34), Components = [name] }, bar],
                },
            ],
        };
    }

    /// <summary>
    /// Appends one bead per step to the list and to the bar; zero adds none.
    /// </summary>
    public void SetStageCount(int stageCount)
    {
        for (int i = 0; i < stageCount; i++)
        {
            // Drawn in white, so that the colour shown is the one set on the item afterwards.
            items.Add(new Painted { Draw = static (canvas, size) => canvas.DrawRoundRect(SkiaSharp.SKRect.Create(size), 6, 6, White), TakesPointer = false });
            var size = new LayoutElement { PreferredWidth = 36, PreferredHeight = 12 };
            Reading.Append(Bar, new ScreenObject("Step") { Components = [items[^1], size] }.Transform);
        }
        foreach (var item in items) item.Color = Theme.Well;
    }

    public void SetStage(int id, string text)
    {
        StageName.Text = text;
        // Steps before the current one are Sea, the current one Lemon, later ones Well. With five
        // beads and id 2, beads 0 and 1 are Sea, 2 is Lemon, 3 and 4 are Well. An id past the end
        // turns all of them Sea.
        for (int i = 0; i < items.Count; i++) items[i].Color = i == id ? Theme.Lemon : i < id ? Theme.Sea : Theme.Well;
    }

    /// <summary>
    /// One paint shared by the beads of all bars, so it must not be changed or disposed by any of
    /// them.
    /// </summary>
    private static SkiaSharp.SKPaint White { get; } = new() { Color = SkiaSharp.SKColors.White, IsAntialias = true };
}
