using Engine;
using Externals;
using Zuvo.Localization;
using static Game.BrowsingLook;

namespace Game;

public sealed partial class TrophyCollectionView
{
    private readonly Label counterText = Writing.Line("", Theme.Round(26, Theme.SeaDeep), At.Right);
    private readonly GridLayout grid = new()
    {
        CellSize = new(146, 190), Spacing = new(0, 4), Alignment = At.Top, IsFromRight = Reading.IsFromRight,
    };
    private readonly ScreenObject spinner = new("Loading") { Place = (At.Center, 0, 0, 56, 56), Components = [new Spinner()] };

    /// <summary>Hidden at first.</summary>
    public static ScreenObject Build()
    {
        var (fade, cabinet) =
            (new FadeInOut(), new ScreenObject("Cabinet") { Fill = new(Margin, Top, Margin, Margin), Components = [new Panel()] });
        var view = new TrophyCollectionView { Fade = fade, Blocks = [cabinet.Rect] };
        ScreenObject[] parts =
        [
            new ScreenObject("Title")
            {
                Place = (At.TopLeft, 36, -14, 600, 44), Components = [Writing.Line(LocText.TROPHIES_COLLECTED, Theme.Round(26))],
            },
            new ScreenObject("Count") { Place = (At.TopRight, -36, -14, 200, 44), Components = [view.counterText] },
            new ScreenObject("List")
            {
                Fill = new(ScrollList.Lane + 6, 64, 10, 12), Components = [new ScrollList()],
                Children = [new ScreenObject("Trophies") { Components = [view.grid] }],
            },
            view.spinner,
        ];
        foreach (var part in parts) part.Transform.SetParent(cabinet.Transform, keepWorldPlace: false);
        return new ScreenObject("TrophyCollection")
        {
            Fill = new(0), Components = [new GroupAlpha(), fade, view, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Banner") { Components = [new CollectionBanner { Tone = Theme.Terracotta, Pattern = Patterns.Meander }] }
                    .Across(0, 0, 0, BannerHeight),
                cabinet,
            ],
        };
    }

    private static ScreenObject Cell(string id, bool isWon)
    {
        var cell = new TrophyPreviewButton
        {
            QuantityText = Writing.Line("", Theme.Round(18, Theme.Plaster), At.Right), PreviewButton = new(),
        };
        return new ScreenObject("RING_" + id)
        {
            Components = [cell, cell.PreviewButton],
            Children =
            [
                new ScreenObject("Niche")
                {
                    Place = (At.Top, 0, -4, 128, 136), Components = [new ItemNiche { IsPale = !isWon, IsGilded = isWon }],
                },
                new ScreenObject("Picture")
                {
                    Place = (At.Top, 0, -24, 104, 104), Components = [new TrophyRenderSingleFrameUI { Alpha = isWon ? 1 : 0.6f }],
                },
                new ScreenObject("Quantity") { Place = (At.Top, 0, -110, 108, 26), Components = [cell.QuantityText] },
                new ScreenObject("Lock")
                {
                    Active = !isWon, Place = (At.Top, 0, -118, CardLock.Width, CardLock.Height),
                    Components = [new CardLock { ShowsCards = false }],
                },
                new ScreenObject("Name")
                {
                    Fill = new(2, 150, 2, 0),
                    Components = [Words(TrophyUtil.GetTrophyName(id), Theme.Strong(15, isWon ? null : Theme.InkSoft), At.Top)],
                },
            ],
        };
    }
}
