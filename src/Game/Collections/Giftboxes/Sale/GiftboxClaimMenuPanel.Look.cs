using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class GiftboxClaimMenuPanel
{
    /// <summary>A tour lifts the panel out of its place, and puts it back.</summary>
    public const string ProgressTag = "WinPointProgressTransform", ParentTag = "MainMenuWinpointButtonTutorialParent";

    private const float Beside = 60, TokenStep = 15.6f;

    public static ScreenObject Build()
    {
        ScreenObject[] tokens = [.. Row("Token", 21, static () => new ThingGraphic { Thing = Things.Lemon, HasShadow = false })];
        var count = Writing.Line("", Theme.Strong(15, Theme.InkSoft), At.Right);
        var claim = new GlazedButton { Kind = ButtonKind.Lemon, Text = LocText.GIFTBOX_OPEN };
        var heading = new ScreenObject("Heading")
        {
            Fill = new(Beside + 2, 3, 16, 23), Components = [new ReadingOrder()],
            Children =
            [
                new ScreenObject("Title")
                {
                    Fill = new(0, 0, 42, 0), Components = [Writing.Line(LocText.WIN_POINTS_TITLE, Theme.Strong(15))],
                },
                new ScreenObject("Count") { Fill = new(0), Components = [count] },
            ],
        };
        var strip = new Strip(
        [
            new ScreenObject("Ground") { Fill = new(0), Components = [new Panel()] },
            new ScreenObject("Picture")
            {
                Place = (At.Left, 4, 5, 54, 54), Components = [new ThingGraphic { Thing = GiftboxArt.Basket.Closed }],
            },
            heading, .. Row("Hollow", 12, static () => new Well { Tone = Theme.Well.Tint(-0.3f) }), .. tokens,
        ]);
        var panel = new ScreenObject("WinPoints")
        {
            Place = (At.Center, 0, 0, MenuMeasures.Strip.X, MenuMeasures.Strip.Y),
            Components =
            [
                new ReadingOrder(),
                new GiftboxClaimMenuPanel
                {
                    WinTokens = [.. tokens.Select(static token => token.Transform)], GiftboxClaimButton = claim, GiftboxPanelButton = strip,
                    Heading = heading, CountText = count,
                },
            ],
            Children =
            [
                new ScreenObject("WinPointStrip") { Fill = new(0), Components = [strip] },
                new ScreenObject("OpenWinPointBox") { Place = (At.TopRight, -12, 14, 156, 38), Components = [claim] }
                    .InTallMenu(static (button, _) => button.Place(At.Right, 0, 0, 168, 50))
                    .Tagged(TutorialTags.GIFTBOX_CLAIM_BUTTON_TAG),
            ],
        }.InTallMenu(static (panel, tall) => panel.Width = tall.StripWidth);
        return new ScreenObject("WinPointsPlace")
        {
            Components = [new LayoutElement { PreferredWidth = MenuMeasures.Strip.X, PreferredHeight = MenuMeasures.Strip.Y }],
            Children = [panel.Tagged(ProgressTag)],
        }.Tagged(ParentTag);
    }

    private static IEnumerable<ScreenObject> Row(string name, float size, Func<Graphic> make) =>
        Enumerable.Range(0, WinPointManager.MaxWinPoints).Select(i => new ScreenObject(name)
        {
            Rect =
            {
                AnchorMin = TokenPlace(i), AnchorMax = TokenPlace(i), SizeDelta = new Vector2(size), AnchoredPosition = new(0, 15),
            },
            Components = [make()],
        });

    private static Vector2 TokenPlace(int index) => new((Beside + 8 + (index * TokenStep)) / MenuMeasures.Strip.X, 0);

    private sealed class Strip(SceneObject[] parts) : MenuButton(MenuMeasures.Strip.Y / 2)
    {
        protected override SceneObject[] Build() => parts;
    }
}
