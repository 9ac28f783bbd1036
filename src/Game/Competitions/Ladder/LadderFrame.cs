/*
 * Builds the screen frame that holds a competition's content, and switches it between waiting and
 * showing. Build lays out one tree in which the view, the spinner and the close and info buttons
 * stand beside the content group, so locking or hiding the content leaves those buttons usable.
 * ShowLoading locks the content and brings up the spinner, and ShowContent reverses that with a
 * fade. Both act on groups that Build puts into the tree, so Build has to come first. SetTrophy
 * fills the prize, and the nested View paints the place behind everything.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The look that arena and tournament share: a wide view of their place, a ledge of plaster below it, and the prize to the right.</summary>
public sealed class LadderFrame
{
    /// <summary>
    /// Both are measures of the frame before any scaling. The scene ends PrizeWidth from the right
    /// edge, while the prize itself takes 236 - 32 = 204 of that.
    /// </summary>
    public const float Ledge = 104, PrizeWidth = 236;

    /// <summary>In a tall menu: the least size of the frame before it is fitted, and a line below the ledge that says what the prize is.</summary>
    private const float TallWidth = 744, TallHeight = 510, TallFoot = 46;

    /// <summary>So large are buttons there that they can be pressed in the smallest window.</summary>
    public const float TallButton = 62;

    /// <summary>
    /// The spinner remains for a moment after the content can be used again, so its group must not
    /// catch presses meant for what lies below.
    /// </summary>
    private readonly GroupAlpha content = new(), loadingPanel = new() { BlocksPointer = false };

    public GlazedButton CloseButton { get; } = new() { Sign = Signs.Close };

    public GlazedButton InfoButton { get; } = new() { Sign = Signs.Info };

    public Label Title { get; } = Writing.Line("", Theme.Round(26));

    public Label Subtitle { get; } = Writing.Line("", Theme.Note);

    public TrophyRenderUI TrophyRenderUI { get; } = new();

    public Label TrophyName { get; } = Writing.Line("", Theme.Heading, At.Center);

    /// <summary>
    /// Build puts this group on a frame round the prize. The object starts inactive, so it has to
    /// be activated before a change of alpha can be seen.
    /// </summary>
    public GroupAlpha TrophyHighlight { get; } = new();

    public GroupAlpha SubtitleHighlight { get; } = new();

    /// <summary>A frame round its parent that a tour can let flash.</summary>
    public static ScreenObject Highlight(GroupAlpha group, float margin = 6)
    {
        // The frame lies over its parent, so it must let presses through. The negative fill below
        // pushes its edges outside the parent by the margin on each side.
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

    /// <summary>
    /// Name and picture have to come from the same id, so change them here together. A null id is
    /// handed on to both.
    /// </summary>
    public void SetTrophy(string? trophyId)
    {
        TrophyName.Text = TrophyUtil.GetTrophyName(trophyId);
        TrophyRenderUI.SetTrophyId(trophyId);
    }

    /// <summary>
    /// With hidesContent false, the old content stays in sight but can't be pressed, which suits a
    /// refresh. With true it vanishes at once, and its alpha of 0 lets ShowContent fade it in from
    /// nothing.
    /// </summary>
    public void ShowLoading(bool hidesContent)
    {
        // A fade begun by ShowContent may still be running. Left alive, it would draw the
        // spinner's alpha back to 0 and then deactivate it in the middle of the new wait.
        Tweens.Kill(loadingPanel);
        (loadingPanel.Alpha, loadingPanel.SceneObject.Active, content.Interactable) = (1, true, false);
        if (hidesContent) (content.Alpha, content.SceneObject.Active) = (0, false);
    }

    /// <summary>
    /// The content takes presses from the first moment of its fade. If it was never hidden, its
    /// alpha is 1 already and the fade changes nothing.
    /// </summary>
    public void ShowContent()
    {
        (content.SceneObject.Active, content.Interactable) = (true, true);
        content.FadeTo(1, 0.4f);
        // Deactivated when the fade is over, not before, or the spinner would vanish with a jump.
        loadingPanel.FadeTo(0, 0.3f).OnComplete(() => loadingPanel.SceneObject.Active = false);
    }

    /// <param name="scene">Stands in the view, left of the prize.</param>
    /// <param name="ledge">Stands on the ledge.</param>
    /// <param name="tip">What the trophy is won for.</param>
    public ScreenObject Build(
        string name, Component behaviour, Panorama place, Component ticker, ScreenObject strip, string tip, SceneObject[] scene,
        SceneObject[] ledge) => new ScreenObject(name)
        {
            Active = false, Fill = new(8, 6, 8, 10), Components = [behaviour, new Panel()],
            Children =
            [
                new ScreenObject("View") { Fill = new(8, 8, 8, Ledge), Components = [new View(place)] }
                    .InNarrowMenu(static view => view.Stretch(8, 8, 8, Ledge + TallFoot)),
                new ScreenObject("Content")
                {
                    Fill = new(0), Components = [content],
                    Children =
                    [
                        new ScreenObject("Plate") { Box = (20, 18, 284, 68), Components = [new Panel { Radius = Theme.WellRadius }] },
                        new ScreenObject("Title") { Box = (38, 23, 252, 34), Components = [Title] },
                        new ScreenObject("Subtitle") { Box = (38, 55, 252, 24), Components = [Subtitle], Children = [Highlight(SubtitleHighlight, 4)] },
                        new ScreenObject("Scene") { Fill = new(8, 8, PrizeWidth, Ledge), Children = scene }
                            .InNarrowMenu(static scene => scene.Stretch(40, 8, 40, Ledge + TallFoot)),
                        new ScreenObject("Ledge") { Place = (At.BottomLeft, 16, 0, 980 - PrizeWidth - 16, Ledge), Children = ledge }
                            .InNarrowMenu(static ledge => ledge.AnchoredPosition = new(8, TallFoot)),
                        new ScreenObject("Entrants") { Place = (At.TopRight, -PrizeWidth - 4, -18, 296, 44), Components = [ticker], Children = [strip] }
                            .InNarrowMenu(static entrants => entrants.Box(20, 96, 296, 44)),
                        Prize(),
                        new ScreenObject("Name") { Place = (At.BottomRight, -16, 64, PrizeWidth - 32, 30), Components = [TrophyName] }
                            .InNarrowMenu(static name => name.Place(At.BottomLeft, 204, 12, 210, 30)),
                        new ScreenObject("Tip")
                        {
                            Place = (At.BottomRight, -16, 14, PrizeWidth - 32, 52),
                            Components = [new Label { Text = tip, Style = Theme.Plain(15) with { LineHeight = 0.9f }, Alignment = At.Top, MaxLines = 3 }],
                        }.InNarrowMenu(static words => words.Place(At.BottomLeft, 424, 4, TallWidth - 440, 40)),
                    ],
                },
                new ScreenObject("Loading") { Place = (At.Center, 0, 40, 64, 64), Components = [loadingPanel, new Spinner()] },
                new ScreenObject("Info") { Place = (At.TopRight, -72, -18, 44, 44), Components = [InfoButton] }
                    .InNarrowMenu(static button => button.Place(At.TopRight, -24 - TallButton, -16, TallButton, TallButton)),
                new ScreenObject("Close") { Place = (At.TopRight, -20, -18, 44, 44), Components = [CloseButton] }
                    .InNarrowMenu(static button => button.Place(At.TopRight, -16, -16, TallButton, TallButton)),
            ],
        }.InTallMenu(static (frame, tall) =>
        {
            // A broad page keeps the fill that Build gave the frame.
            if (tall.IsBroad) return;
            // Down to the band: it covers the cards.
            var room = new Vector2(tall.PageWidth, tall.Size.Y - tall.TopBar - tall.Band - 12);
            // The tighter direction sets the scale. Room of 372 by 765 gives min(0.5, 1.5) = 0.5,
            // so the frame is laid out at 744 by 1530 and shown at half that size: it fills the
            // room exactly, and neither side falls below its least size.
            float scale = MathF.Min(room.X / TallWidth, room.Y / TallHeight);
            frame.Place(At.Top, 0, -2, room.X / scale, room.Y / scale);
            frame.LocalScale = new(scale);
        });

    /// <summary>
    /// The children are listed from back to front: arch, niche, trophy, and the highlight over
    /// them.
    /// </summary>
    private ScreenObject Prize() => new ScreenObject("Prize")
    {
        Place = (At.BottomRight, -16, 12, PrizeWidth - 32, 300),
        Children =
        [
            new ScreenObject("Frame") { Place = (At.Top, 0, 0, 184, 216), Components = [new Painted { Draw = DrawArch, Reach = 16 }] },
            new ScreenObject("Niche") { Place = (At.Top, 0, -10, 164, 196), Components = [new Niche()] },
            new ScreenObject("Trophy") { Place = (At.Top, 0, -40, 152, 152), Components = [TrophyRenderUI] },
            Highlight(TrophyHighlight),
        ],
    }.InNarrowMenu(static prize =>
    {
        // Here name and tip stand in the line below the ledge, so the height shrinks from 300 to
        // the arch's own 216. At a scale of 0.75 the prize covers 153 by 162.
        prize.Place(At.TopLeft, 404, -12, PrizeWidth - 32, 216);
        prize.LocalScale = new(0.75f);
    });

    private static void DrawArch(SKCanvas canvas, SKSize size)
    {
        using var arch = Shape.Arch(SKRect.Create(size), 2);
        canvas.Fill(arch, Theme.Plaster, Theme.Plaster.Mix(Theme.PlasterLow, 0.75f));
    }

    private static void DrawHighlight(SKCanvas canvas, SKSize size)
    {
        using var frame = Shape.Round(SKRect.Create(size), Theme.WellRadius);
        // The wider white line has to come first: the lemon one on top of it leaves a white rim of
        // 2 on either side.
        canvas.Line(frame, 9, SKColors.White);
        canvas.Line(frame, 5, Theme.Lemon);
    }

    private sealed class View(Panorama place) : GrownGraphic
    {
        /// <summary>
        /// Names the picture that the painting depends on. Paint still copes with a missing image.
        /// </summary>
        protected override IReadOnlyList<IPrepared> Materials => [place.Picture];

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var window = Shape.Round(SKRect.Create(size), Theme.WellRadius);
            canvas.ClipPath(window, antialias: true);
            // The plain air goes down first, so the window is filled even while there is no
            // picture.
            canvas.DrawColor(place.Air);
            if (place.Picture.Image is { } picture)
            {
                canvas.Save();
                // Takes the larger of the scales that width and height ask for, and at least 1, so
                // a small window crops the picture instead of shrinking it.
                float scale = MathF.Max(1, MathF.Max((size.Width + 8) / Panorama.Whole.Right, size.Height / (Panorama.Height + Panorama.Headroom)));
                canvas.Scale(scale);
                // In the scaled canvas the window is size.Height / scale high. Taking the
                // panorama's height from that sets its foot on the window's lower edge, and what
                // doesn't fit is lost at the top.
                canvas.DrawImage(picture, Panorama.Whole.Move(-8, (size.Height / scale) - Panorama.Height), new SKSamplingOptions(SKFilterMode.Linear));
                // Ends the scaling before the inner shadow is drawn, which keeps its measures the
                // same at every window size.
                canvas.Restore();
            }
            canvas.Hollow(window, 4, 5, Theme.Shadow.Alpha(0.35f));
        }
    }
}
