using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The look that arena and tournament share: a wide view of their place, a ledge of plaster below it, and the prize to the right.</summary>
public sealed class LadderFrame
{
    public const float Ledge = 104, PrizeWidth = 236;

    private readonly GroupAlpha content = new(), loadingPanel = new() { BlocksPointer = false };

    public GlazedButton CloseButton { get; } = new() { Sign = Signs.Close };

    public GlazedButton InfoButton { get; } = new() { Sign = Signs.Info };

    public Label Title { get; } = Writing.Line("", Theme.Round(26));

    public Label Subtitle { get; } = Writing.Line("", Theme.Note);

    public TrophyRenderUI TrophyRenderUI { get; } = new();

    public Label TrophyName { get; } = Writing.Line("", Theme.Heading, At.Center);

    public GroupAlpha TrophyHighlight { get; } = new();

    public GroupAlpha SubtitleHighlight { get; } = new();

    /// <summary>A frame round its parent that a tour can let flash.</summary>
    public static ScreenObject Highlight(GroupAlpha group, float margin = 6)
    {
        group.BlocksPointer = false;
        return new ScreenObject("Highlight") { Active = false, Fill = new(-margin), Components = [group, new Painted { Draw = DrawHighlight, Reach = 8 }] };
    }

    /// <summary>A word above a sum of coins.</summary>
    public static ScreenObject Sum(string title, Price price, float x, params SceneObject[] more) => new(title)
    {
        Place = (At.Left, x, 0, 124, 60),
        Children =
        [
            new ScreenObject("Title") { Place = (At.Top, 0, 0, 124, 24), Components = [Writing.Line(title, Theme.Plain(15), At.Center)] },
            new ScreenObject("Amount") { Place = (At.Bottom, 0, 2, 124, 30), Components = [price] },
            .. more,
        ],
    };

    public void SetTrophy(string? trophyId)
    {
        TrophyName.Text = TrophyUtil.GetTrophyName(trophyId);
        TrophyRenderUI.SetTrophyId(trophyId);
    }

    public void ShowLoading(bool hidesContent)
    {
        Tweens.Kill(loadingPanel);
        (loadingPanel.Alpha, loadingPanel.SceneObject.Active, content.Interactable) = (1, true, false);
        if (hidesContent) (content.Alpha, content.SceneObject.Active) = (0, false);
    }

    public void ShowContent()
    {
        (content.SceneObject.Active, content.Interactable) = (true, true);
        content.FadeTo(1, 0.4f);
        loadingPanel.FadeTo(0, 0.3f).OnComplete(() => loadingPanel.SceneObject.Active = false);
    }

    /// <param name="scene">Stands in the view, left of the prize.</param>
    /// <param name="ledge">Stands on the ledge.</param>
    /// <param name="tip">What the trophy is won for.</param>
    public ScreenObject Build(
        string name, Component behaviour, Panorama place, Component ticker, ScreenObject strip, string tip, SceneObject[] scene, SceneObject[] ledge) => new(name)
    {
        Active = false, Fill = new(8, 6, 8, 10), Components = [behaviour, new Panel()],
        Children =
        [
            new ScreenObject("View") { Fill = new(8, 8, 8, Ledge), Components = [new View(place)] },
            new ScreenObject("Content")
            {
                Fill = new(0), Components = [content],
                Children =
                [
                    new ScreenObject("Plate") { Box = (20, 18, 284, 68), Components = [new Panel { Radius = Theme.WellRadius }] },
                    new ScreenObject("Title") { Box = (38, 23, 252, 34), Components = [Title] },
                    new ScreenObject("Subtitle") { Box = (38, 55, 252, 24), Components = [Subtitle], Children = [Highlight(SubtitleHighlight, 4)] },
                    new ScreenObject("Scene") { Fill = new(8, 8, PrizeWidth, Ledge), Children = scene },
                    new ScreenObject("Ledge") { Place = (At.BottomLeft, 16, 0, 980 - PrizeWidth - 16, Ledge), Children = ledge },
                    new ScreenObject("Entrants") { Place = (At.TopRight, -PrizeWidth - 4, -18, 296, 44), Components = [ticker], Children = [strip] },
                    Prize(tip),
                ],
            },
            new ScreenObject("Loading") { Place = (At.Center, 0, 40, 64, 64), Components = [loadingPanel, new Spinner()] },
            new ScreenObject("Info") { Place = (At.TopRight, -72, -18, 44, 44), Components = [InfoButton] },
            new ScreenObject("Close") { Place = (At.TopRight, -20, -18, 44, 44), Components = [CloseButton] },
        ],
    };

    private ScreenObject Prize(string tip) => new("Prize")
    {
        Place = (At.BottomRight, -16, 12, PrizeWidth - 32, 300),
        Children =
        [
            new ScreenObject("Frame") { Place = (At.Top, 0, 0, 184, 216), Components = [new Painted { Draw = DrawArch, Reach = 16 }] },
            new ScreenObject("Niche") { Place = (At.Top, 0, -10, 164, 196), Components = [new Niche()] },
            new ScreenObject("Trophy") { Place = (At.Top, 0, -40, 152, 152), Components = [TrophyRenderUI] },
            new ScreenObject("Name") { Place = (At.Bottom, 0, 52, PrizeWidth - 32, 30), Components = [TrophyName] },
            new ScreenObject("Tip")
            {
                Place = (At.Bottom, 0, 2, PrizeWidth - 32, 52),
                Components = [new Label { Text = tip, Style = Theme.Plain(15) with { LineHeight = 0.9f }, Alignment = At.Top, MaxLines = 3 }],
            },
            Highlight(TrophyHighlight),
        ],
    };

    private static void DrawArch(SKCanvas canvas, SKSize size)
    {
        using var arch = Shape.Arch(SKRect.Create(size), 2);
        canvas.Fill(arch, Theme.Plaster, Theme.Plaster.Mix(Theme.PlasterLow, 0.75f));
    }

    private static void DrawHighlight(SKCanvas canvas, SKSize size)
    {
        using var frame = Shape.Round(SKRect.Create(size), Theme.WellRadius);
        canvas.Line(frame, 9, SKColors.White);
        canvas.Line(frame, 5, Theme.Lemon);
    }

    private sealed class View(Panorama place) : GrownGraphic
    {
        protected override IReadOnlyList<IPrepared> Materials => [place.Picture];

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var window = Shape.Round(SKRect.Create(size), Theme.WellRadius);
            canvas.ClipPath(window, antialias: true);
            canvas.DrawColor(place.Air);
            if (place.Picture.Image is { } picture)
                canvas.DrawImage(picture, Panorama.Whole.Move(-8, size.Height - Panorama.Height), new SKSamplingOptions(SKFilterMode.Linear));
            canvas.Hollow(window, 4, 5, Theme.Shadow.Alpha(0.35f));
        }
    }
}
