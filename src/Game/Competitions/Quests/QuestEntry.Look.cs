/*
 * Builds the look of one quest slot as two layers over the same area, one for a running quest and
 * one for the wait until the next. Build creates both and attaches this component; Show then makes
 * exactly one of them active. The callers' extra objects go into the layer they belong to and so
 * appear and vanish with it.
 */
using Engine;
using Externals;

namespace Game;

public sealed partial class QuestEntry
{
    private readonly Label
        descriptionText = Words(Theme.Round(19)), timeToRefillText = Words(Theme.Round(19, Theme.InkSoft)),
        progressText = Writing.Line("", Theme.Round(17), At.Right);

    private readonly ProgressBar progressBar = new();
    private readonly ThingGraphic icon = new();
    private readonly ScreenObject doneBadge = new("Done")
    {
        Place = (At.TopRight, 8, 6, 36, 36), Components = [new ThingGraphic { Thing = StageMark.Tick }],
    };

    /// <summary>
    /// Null until Build has run; Show and OnUpdated use them unchecked, so Build comes first.
    /// </summary>
    private ScreenObject activeSlot = null!, emptySlot = null!;

    /// <summary>It fills its parent: the niche on the whole height, and beside it the words above the bar.</summary>
    /// <param name="nicheWidth">The picture is a little narrower.</param>
    /// <param name="active">What else is seen beside a quest.</param>
    /// <param name="empty">What else is seen while there is none.</param>
    public ScreenObject Build(float nicheWidth, SceneObject[] active, SceneObject[] empty)
    {
        // Where the words begin: a niche of 56 puts them at 72, leaving a gap of 16.
        float start = nicheWidth + 16;
        activeSlot = new ScreenObject("Active")
        {
            Fill = new(0), Components = [new ReadingOrder()],
            Children =
            [
                Recess(new Niche(), icon, doneBadge),
                Line("Description", descriptionText, top: 0, height: 40),
                Line("Bar", progressBar, top: 44, height: 14, end: 70),
                new ScreenObject("Count") { Place = (At.TopRight, 0, -39, 66, 24), Components = [progressText] },
                .. active,
            ],
        };
        // Starts inactive, so OnUpdated does not count down before Show has found the slot empty.
        emptySlot = new ScreenObject("Empty")
        {
            Active = false, Fill = new(0), Components = [new ReadingOrder()],
            Children =
            [
                Recess(new Well { Tone = Theme.InkSoft, IsArched = true }, new ThingGraphic { Thing = Things.Hourglass }),
                Line("Time", timeToRefillText, top: 4, height: 52), .. empty,
            ],
        };
        return new ScreenObject("Entry") { Fill = new(0), Components = [this], Children = [activeSlot, emptySlot] };

        // Anchored to the left edge from bottom to top with no extra height, so it is as tall as
        // the entry, whatever that is. With a niche of 56 the picture measures about 42.6.
        ScreenObject Recess(Graphic ground, ThingGraphic picture, params ScreenObject[] more) => new("Niche")
        {
            Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.TopLeft, Pivot = At.Left, SizeDelta = new(nicheWidth, 0) },
            Components = [ground],
            Children =
            [
                new ScreenObject("Icon") { Place = (At.Center, 0, -5, nicheWidth * 0.76f, nicheWidth * 0.76f), Components = [picture] },
                .. more,
            ],
        };

        // The anchors span the whole width, so the negative size cuts off what lies before start
        // and after end. In an entry 400 wide with a start of 72, the bar's end of 70 leaves it
        // 258 wide and keeps room for the count, which takes 66. The top is given downwards and
        // negated for the rect.
        ScreenObject Line(string name, Graphic graphic, float top, float height, float end = 0) => new(name)
        {
            Rect =
            {
                AnchorMin = At.TopLeft, AnchorMax = At.TopRight, Pivot = At.TopLeft, SizeDelta = new(-start - end, height),
                AnchoredPosition = new(start, -top),
            },
            Components = [graphic],
        };
    }

    /// <summary>
    /// Two lines at most, and long translations shrink down to the smallest letters to fit.
    /// </summary>
    private static Label Words(TextStyle style) => new()
    {
        Style = style with { LineHeight = 0.85f }, Alignment = At.Left, MaxLines = 2, BestFit = true, SmallestSize = Theme.SmallestLetters,
    };

    /// <summary>
    /// Sets both marks each time, because an entry is reused and may go from a complete quest to a
    /// fresh one.
    /// </summary>
    private void Dress(bool isComplete)
    {
        doneBadge.Active = isComplete;
        progressBar.Tone = isComplete ? Theme.Leaf : Theme.Sea;
    }
}
