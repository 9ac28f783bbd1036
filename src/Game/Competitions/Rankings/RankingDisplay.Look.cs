using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public abstract partial class RankingDisplay
{
    public const float Width = 790, Height = 464;

    private readonly GlazedButton retryButton = new() { Text = LocText.RETRY_BUTTON, Kind = ButtonKind.Lemon };
    private readonly FadeInOut loadingPanel = new() { DisableByDefault = false };
    private ScreenObject errorPanel = null!;
    private StickyRow sticky = null!;

    public ScrollList List { get; } = new();

    /// <summary>Hidden, and so without a request, until its tab is chosen.</summary>
    /// <param name="board">Names it.</param>
    /// <param name="top">The own row again, for the list's upper edge.</param>
    /// <param name="bottom">And for its lower.</param>
    protected ScreenObject Build(string board, SceneObject top, SceneObject bottom)
    {
        sticky = new StickyRow { Top = PinAt(top, At.Top), Bottom = PinAt(bottom, At.Bottom) };
        errorPanel = new ScreenObject("Error")
        {
            Place = (At.Center, 0, 0, 400, 290),
            Active = false,
            Children =
            [
                new ScreenObject("Boat") { Place = (At.Top, 0, 0, 130, 130), Components = [new ThingGraphic { Thing = Things.Boat }] },
                new ScreenObject("Words")
                {
                    Place = (At.Top, 0, -146, 400, 56), Components = [Notice.Text(LocText.ERROR_CANT_LOAD_LEADERBOARD)],
                },
                new ScreenObject("Retry") { Place = (At.Bottom, 0, 0, 240, 64), Components = [retryButton] },
            ],
        };
        return new ScreenObject($"{board}{(CountrySpecific ? "Country" : "")}Panel")
        {
            Fill = new(0),
            Active = false,
            Components = [new GroupAlpha(), this, sticky],
            Children =
            [
                new ScreenObject("List") { Fill = new(0), Components = [List] },
                top,
                bottom,
                new ScreenObject("Loading")
                {
                    Place = (At.Center, 0, 0, 64, 64), Components = [new GroupAlpha(), loadingPanel, new Spinner()],
                },
                errorPanel,
            ],
        };
    }

    private static SceneObject PinAt(SceneObject bar, Vector2 edge)
    {
        (bar.Name, bar.Active) = ("userSnappingBar", false);
        bar.Rect.Place(edge, -ScrollList.Lane / 2f, 0, -ScrollList.Lane, Theme.RowHeight);
        (bar.Rect.AnchorMin, bar.Rect.AnchorMax) = (edge with { X = 0 }, edge with { X = 1 });
        return bar;
    }
}
