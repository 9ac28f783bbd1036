using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClaimChallengeTip
{
    private ScreenObject BuildCloud() => new("ClaimTip")
    {
        Active = false,
        Rect =
        {
            AnchorMin = At.Top, AnchorMax = At.Top, Pivot = At.Bottom, Hub = At.Bottom, SizeDelta = new(400, 46),
            AnchoredPosition = new(0, 14), LocalScale = new(HiddenScale),
        },
        Components = [canvasGroup, hideButton, new Painted { Draw = DrawCloud, Reach = Surfaces.SlabReach }],
        Children =
        [
            new ScreenObject("Words")
            {
                Fill = new(16, 2),
                Components =
                [
                    new Label
                    {
                        Text = LocText.CLAIM_QUEST_TIP, Style = Theme.Plain(17, Theme.Ink) with { LineHeight = 0.9f },
                        Alignment = At.Center,
                        MaxLines = 2, BestFit = true, SmallestSize = Theme.SmallestLetters,
                    },
                ],
            },
        ],
    };

    private static void DrawCloud(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2, foot = size.Height;
        using var slab = Shape.Round(SKRect.Create(size), foot / 2);
        using var tip = Shape.Polygon(new(middle - 14, foot - 4), new(middle, foot + 10), new(middle + 14, foot - 4));
        using var cloud = slab.Op(tip, SKPathOp.Union);
        Surfaces.Slab(canvas, cloud);
    }
}
