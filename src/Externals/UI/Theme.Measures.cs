namespace Externals;

public static partial class Theme
{
    /// <summary>Distances are multiples of this.</summary>
    public const float Grid = 8;

    public const float ScreenMargin = 24, BetweenPanels = 16;

    /// <summary>Of corners. A button's is half its height, but no more than <see cref="ButtonRadius"/>.</summary>
    public const float DialogRadius = 36, PanelRadius = 26, WellRadius = 20, ButtonRadius = 24;

    /// <summary>Rows of lists.</summary>
    public const float RowHeight = 56;

    /// <summary>Seconds. Where a feature has a time of its own, that one holds.</summary>
    public const float Press = 0.06f, Release = 0.14f, DialogIn = 0.28f, DialogOut = 0.16f, Page = 0.38f, Count = 0.8f;
}
