/*
 * Builds the object tree of one collection's view: a banner, the row of set tabs and the root for
 * the set pages, with the CollectionView component wired to them. Row and pages are handed over as
 * Blocks, which the base class slides in and out. Arrange gives both their places, once while
 * building and again whenever the TallDialog callback runs.
 */
using Engine;
using Externals;
using static Game.BrowsingLook;

namespace Game;

public sealed partial class CollectionView
{
    /// <summary>As it fills the collections' dialog; hidden at first.</summary>
    public static ScreenObject Build(CollectableConfigData config)
    {
        float right = Margin + (config.CollectionDialog_DisplayRightSidePanel ? SidePanelWidth + Gap : 0);
        bool hasRow = !config.CollectionDialog_RemoveSetRowAndMakeSetViewBigger;
        var (row, fade) = (SetTabRow.Build(hasArrows: true), new FadeInOut());
        row.AddComponent(new Panel());
        row.Active = hasRow;
        // Without the row the pages begin at Top; with it they move down by the row's height and
        // one gap.
        float top = Top + (hasRow ? SetRowHeight + Gap : 0);
        var pages = new ScreenObject("Sets");
        Arrange(isTall: false);
        return new ScreenObject("Collection")
        {
            Fill = new(0),
            Components =
            [
                new GroupAlpha(), fade, new ReadingOrder(), new TallDialog(isTall =>
                {
                    Arrange(isTall);
                    // The turning follows Arrange, which has just written both places anew from
                    // the same unturned values.
                    Reading.TurnRound(row.Rect);
                    Reading.TurnRound(pages.Rect);
                }),
                new CollectionView
                {
                    Fade = fade, Blocks = [row.Rect, pages.Rect], SetViewTemplate = SetView.Template, PageRoot = pages.Rect,
                    TopSetBtnTemplate = TopSetBtn.WithProgress, TabRow = row.GetComponent<SetTabRow>()!,
                },
            ],
            Children =
            [
                new ScreenObject("Banner")
                {
                    Components = [new CollectionBanner { Tone = config.BackgroundColor, Pattern = config.BackgroundPattern }],
                }.Across(0, 0, 0, BannerHeight),
                row, pages,
            ],
        };

        // Both slide, and rest at the same place whatever their width: it counts from where they begin.
        void Arrange(bool isTall)
        {
            float end = isTall ? Margin : right;
            row.Rect.Across(Margin, Top, end, SetRowHeight);
            // The base class stores each block's position once, at its first slide. With the pivot
            // at the left that position doesn't depend on `end`, so it stays right when the width
            // changes.
            pages.Rect.Pivot = At.Left;
            pages.Rect.Stretch(Margin, top, end, Margin);
        }
    }
}
