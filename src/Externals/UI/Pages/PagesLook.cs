using Engine;

namespace Externals;

/// <summary>The two parts of a paged view. Both fill their parent until they are placed.</summary>
public static class PagesLook
{
    private const float ButtonSize = 40;

    /// <summary>The window through which the pages are seen.</summary>
    public static ScreenObject View(ZuvoScrollSnapBase snap, params IEnumerable<SceneObject> pages)
    {
        var content = new ScreenObject("Pages") { Children = pages };
        return new ScreenObject("PagedView")
        {
            Fill = new(0),
            // What draws nothing can still be dragged.
            Components = [new Mask(), new Painted { Live = true }, Row(content), snap],
            Children = [content],
        };
    }

    /// <summary>A dot for each page between two arrows; 40 high, and as wide as it needs.</summary>
    public static ScreenObject Turner(ZuvoScrollSnapBase snap)
    {
        snap.PrevButton = new GlazedButton { Sign = Signs.Left };
        snap.Pagination = new PageDots();
        snap.NextButton = new GlazedButton { Sign = Signs.Right };
        return Turner(snap.PrevButton, snap.Pagination, snap.NextButton);
    }

    /// <summary>The same for other ways of turning pages; between the arrows may stand dots or a label.</summary>
    public static ScreenObject Turner(Button previous, Component between, Button next) => new("PageTurner")
    {
        Fill = new(0),
        Components = [new RowLayout { Spacing = Theme.Grid, Alignment = At.Center }, new ReadingOrder()],
        Children = [Arrow("PreviousPage", previous), new ScreenObject("PageMarks") { Components = [between] }, Arrow("NextPage", next)],
    };

    private static ScrollView Row(ScreenObject content) => new() { Content = content.Rect, Horizontal = true, Vertical = false };

    private static ScreenObject Arrow(string name, Button button) => new(name)
    {
        Components = [button, new LayoutElement { PreferredWidth = ButtonSize, PreferredHeight = ButtonSize }],
        Children = [FingerRoom.InTheOpen(ButtonSize)],
    };
}
