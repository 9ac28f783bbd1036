using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Below the arches, at either end: a prize, and how far the player has come towards it.</summary>
public sealed class ProgressStrip() : MenuButton(MenuMeasures.Strip.Y / 2), ILayoutSource
{
    private const float Beside = 62, BesideBadge = 24;

    /// <summary>About 56 × 56, looking over the strip's edge: a <see cref="ThingGraphic"/> as a rule.</summary>
    public required Graphic Picture { get; init; }

    /// <summary>Highlight it when the prize can be taken.</summary>
    public Panel Ground { get; } = new();

    public Label Title { get; } = Writing.Line("", Theme.Strong(15));

    /// <summary>At the end of the title's line: "3/5", a level.</summary>
    public Label Count { get; } = Writing.Line("", Theme.Strong(15, Theme.InkSoft), At.Right);

    public ProgressBar Progress { get; } = new();

    public Vector2 PreferredSize => MenuMeasures.Strip;

    /// <summary>For words that change much: the title gets what the count leaves of the line.</summary>
    public void Write(string title, string count = "")
    {
        float taken = count.Length > 0 ? Writing.WidthOf(count, Count.Style) + 4 : 0;
        (Title.Text, Count.Text) = (title, count);
        if (Reading.IsFromRight)
        {
            Title.Rect.Stretch(BesideBadge + taken, 4, Beside, 22);
            Count.Rect.Place(At.TopLeft, BesideBadge, -4, taken, 24);
            return;
        }
        Title.Rect.Stretch(Beside, 4, BesideBadge + taken, 22);
        Count.Rect.Place(At.TopRight, -BesideBadge, -4, taken, 24);
    }

    protected override SceneObject[] Build() =>
    [
        new ScreenObject("Ground") { Fill = new(0), Components = [Ground] },
        new ScreenObject("Picture") { Place = (At.Left, 2, 4, 56, 56), Components = [Picture] },
        new ScreenObject("Title") { Fill = new(Beside, 4, 66, 22), Components = [Title] },
        new ScreenObject("Count") { Place = (At.TopRight, -18, -4, 48, 24), Components = [Count] },
        new ScreenObject("Progress") { Fill = new(Beside, 30, 18, 9), Components = [Progress] },
    ];
}
