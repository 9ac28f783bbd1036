using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The foot of a wide dialog: a heading, and beside it a ticker of <see cref="RecentClaimUserItem"/>s.</summary>
public static class WinnersStrip
{
    /// <summary>Five entries fill the ticker, so that none is cut at rest.</summary>
    private const float HeadingWidth = 170, TickerWidth = 884;

    /// <param name="ticker">Made around the feed that it is given.</param>
    public static ScreenObject Build(Func<AutoScrollableContent, Component> ticker, float x, float y)
    {
        var way = Reading.IsFromRight ? AutoScrollableContent.Direction.RIGHT_TO_LEFT : AutoScrollableContent.Direction.LEFT_TO_RIGHT;
        var strip = AutoScrollableContent.Build(way, spacing: 14, out var feed);
        var heading = new Label
        {
            Text = LocText.RECENT_WINNERS, Style = Theme.Strong(16, Theme.InkSoft), Alignment = At.Left, MaxLines = 2,
        };
        return new ScreenObject("RecentWinners")
        {
            Box = (x, y, HeadingWidth + 8 + TickerWidth, 48), Components = [new ReadingOrder()],
            Children =
            [
                new ScreenObject("Heading") { Box = (0, 0, HeadingWidth, 48), Components = [heading] },
                new ScreenObject("Ticker")
                {
                    Box = (HeadingWidth + 8, 0, TickerWidth, 48), Components = [ticker(feed)], Children = [strip],
                },
            ],
        };
    }
}
