/*
 * Builds the search dialog in code: a panel with the title, the sea, two niches, the stake and a
 * footer with buttons. Build makes the shared widgets first, lays them out through its helpers,
 * and hands the same instances to a MatchMakingView, which animates them, and to a
 * MatchMakingDialog, which listens to the buttons. Texts that depend on the search start empty and
 * are filled in by the view. What is hidden here waits for one of those two to switch it on.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class MatchMakingDialog
{
    private const float Width = 780, Height = 556, NicheWidth = 184, NicheHeight = 216, Face = 148, FromMiddle = 220;
    private const int TileCount = 10;

    public static ScreenObject Build()
    {
        var cancel = new GlazedButton { Text = LocText.CANCEL_BUTTON };
        var computer = new GlazedButton { Text = LocText.AI_PLAYER_NAME };
        var ownFace = new PlayerPicture { Ring = SKColors.White };
        // The faces stand 208 apart (148 + 60), which leaves a single one in the window when the
        // strip rests: the window reaches 108 from its middle, and the next face above begins at
        // 208 - 10 - 74 = 124.
        var strip = new AvatarStrip
        {
            Tiles = [.. Enumerable.Range(0, TileCount).Select(static _ => new PlayerPicture { Ring = SKColors.White })],
            Newcomer = new PlayerPicture { Ring = SKColors.White }, Step = Face + 60,
        };
        // The opponent's side gets no face for its UserView, because the strip shows the picture.
        // The ten tiles and the newcomer go into the window together, since the strip only moves
        // and fades pictures that already hang there.
        var (opponent, opponentPlace) = Side("Opponent", -FromMiddle, Theme.Aegean, null, [strip], [.. strip.Tiles, strip.Newcomer]);
        var (player, playerPlace) = Side("Player", FromMiddle, Theme.Sea, ownFace, [], [ownFace]);
        // The sizes go round 20, 26 and 32: the fifth, with i = 4, gets 20 + 6 * 1 = 26.
        ScreenObject[] glints =
        [
            .. new[] { (-86, -34), (-40, -82), (-6, -28), (44, -62), (90, -30), (-344, -60), (346, -44), (-78, -96), (84, -98) }
                .Select(static (at, i) => Glints.One(at.Item1, at.Item2, 20 + (6 * (i % 3)), SKColors.White)),
        ];
        // Shrunk to nothing until the view's Glitter lets one swell to full size and vanish again.
        foreach (var glint in glints) glint.Rect.LocalScale = Vector3.Zero;
        var footer = Writing.Line("", Theme.Body, At.Center);
        var view = new MatchMakingView
        {
            Player = player, Opponent = opponent, Strip = strip, Lightnings = [.. glints.Select(static glint => glint.Transform)],
            Title = Writing.Line("", Theme.Title, At.Center), StakeText = Writing.Line("", Theme.Round(26), At.Center),
            LoadingPanel = Loading(), Footer = footer, WayOut = WayOut(footer, cancel, computer),
        };
        var panel = new ScreenObject("MatchMaking")
        {
            Place = (At.Center, 0, 0, Width, Height), Components = [new Panel { Radius = Theme.DialogRadius }, view],
            Children =
            [
                new ScreenObject("Title") { Place = (At.Top, 0, -22, Width - 80, 52), Components = [view.Title] },
                new ScreenObject("Sea")
                {
                    Place = (At.Top, 0, -88, Width - 48, 252), Children = glints,
                    Components = [new Harbour { Seen = Shape.Box(380, 210, 900, 310), Radius = Theme.PanelRadius }],
                },
                opponentPlace, playerPlace, Stake(view.StakeText), view.WayOut, view.LoadingPanel,
            ],
        };
        // Neither a click outside nor Escape closes the dialog by itself. MatchMakingDialog takes
        // both, so that they obey the same rules as the Cancel button.
        var screen = DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false }, panel);
        // The first Button found in the screen counts as everything outside the panel. Cancel and
        // Computer are Buttons as well, so the outer one has to be met before them.
        screen.AddComponent(new MatchMakingDialog
        {
            View = view, CancelButton = cancel, ClickOutsideButton = screen.GetComponentInChildren<Button>()!,
            MatchmakeWithAiInstead = computer,
        });
        return screen;
    }

    /// <summary>A niche of plaster that stands before the sea, and a name below it.</summary>
    private static (MatchMakingView.Side, ScreenObject) Side(
        string name, float x, SKColor tone, PlayerPicture? face, Component[] inWindow, IEnumerable<PlayerPicture> pictures)
    {
        var user = new UserView
        {
            CanAdd = true,
            AvatarImage = face, UsernameText = Writing.Line("", Theme.Round(24), At.Center),
            FlagImage = new Label { Style = Theme.Plain(34), Alignment = At.Center, Wrap = false },
        };
        var seal = new LevelSeal();
        var effect = Glints.Around(radius: 124, count: 9);
        // The view switches it on when a match is found and off for a new search.
        effect.Active = false;
        var niche = new ScreenObject("Niche")
        {
            Place = (At.Top, 0, 0, NicheWidth, NicheHeight), Rect = { Hub = At.Center },
            Children =
            [
                new ScreenObject("Plaster")
                {
                    Fill = new(-12), Components = [new Painted { Draw = PaintArch, Reach = Surfaces.SlabReach }],
                },
                new ScreenObject("Recess")
                {
                    Fill = new(0), Components = [new Niche { Tone = tone.Tint(0.15f), Depth = tone.Shade(0.45f) }],
                },
                new ScreenObject("Window")
                {
                    Fill = new(0), Components = [new Niche(), new Mask { UsesGraphic = true }],
                    Children =
                    [
                        new ScreenObject("Faces")
                        {
                            // The mask of the window cuts off faces that roll past its edge; level
                            // and flag hang outside the window and stay whole.
                            Place = (At.Center, 0, -10, Face, Face), Components = inWindow,
                            Children = [.. pictures.Select(static one => new ScreenObject("Face") { Fill = new(0), Components = [one] })],
                        },
                    ],
                },
                new ScreenObject("Level") { Place = (At.BottomLeft, 6, 4, 50, 50), Components = [seal] },
                new ScreenObject("Flag") { Place = (At.BottomRight, -4, 2, 54, 54), Components = [user.FlagImage] },
                effect,
            ],
        };
        // The niche alone is handed out as the root that swells, so the name below keeps its size.
        // At 1.14 the width of 184 becomes about 210.
        return (new(niche.Rect, user, seal, effect), new ScreenObject(name)
        {
            Place = (At.Top, x, -136, 272, 290), Components = [user],
            Children = [niche, new ScreenObject("Name") { Place = (At.Bottom, 0, 0, 272, 36), Components = [user.UsernameText] }],
        });
    }

    private static void PaintArch(SKCanvas canvas, SKSize size)
    {
        using var arch = Shape.Arch(SKRect.Create(size), foot: 22);
        Surfaces.Slab(canvas, arch);
    }

    private static ScreenObject Stake(Label amount) => new("Stake")
    {
        Place = (At.Top, 0, -290, 156, 136),
        Children =
        [
            new ScreenObject("Coins") { Place = (At.Top, 0, 0, 84, 76), Components = [new CoinHeap()] },
            new ScreenObject("Word")
            {
                Place = (At.Bottom, 0, 34, 156, 24), Components = [Writing.Line(LocText.BET_LABEL, Theme.Note, At.Center)],
            },
            new ScreenObject("Amount") { Place = (At.Bottom, 0, 0, 156, 36), Components = [amount] },
        ],
    };

    /// <summary>
    /// Computer starts hidden and is shown by BeginSearch in debug use only.
    /// </summary>
    private static ScreenObject WayOut(Label footer, GlazedButton cancel, GlazedButton computer) => new("WayOut")
    {
        Place = (At.Bottom, 0, 26, Width - 64, 96),
        Children =
        [
            new ScreenObject("Footer")
            {
                Place = (At.Top, 0, 0, Width - 64, 28),
                Components = [footer],
            },
            new ScreenObject("Cancel") { Place = (At.Bottom, 0, 4, 220, 54), Components = [cancel] },
            new ScreenObject("Computer") { Active = false, Place = (At.BottomRight, 0, 8, 160, 44), Components = [computer] },
        ],
    };

    /// <summary>
    /// Has the same place and size as WayOut, 716 by 96, so the view keeps just one of the two
    /// active at a time.
    /// </summary>
    private static ScreenObject Loading() => new("Loading")
    {
        Active = false, Place = (At.Bottom, 0, 26, Width - 64, 96),
        Children =
        [
            new ScreenObject("Spinner") { Place = (At.Top, 0, -8, 44, 44), Components = [new Spinner()] },
            new ScreenObject("Text")
            {
                Place = (At.Bottom, 0, 4, Width - 64, 32), Components = [Writing.Line(LocText.MATCH_MAKING_LOADING, Theme.Name, At.Center)],
            },
        ],
    };
}
