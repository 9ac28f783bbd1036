/*
 * Builds the screen on which a given piggy bursts and its coins appear. Build creates the
 * component with its required pieces first and then places those same pieces in the tree, so the
 * animation moves the very objects on show. At the start the coins are at alpha 0 and the shards
 * are inactive; the animation turns both round.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class PiggyBankBreakingDialog
{
    private const float Size = 280;

    private static readonly Thing Hoard =
        new(static pen => pen.Pile(32, 48, 22, 8).Pile(15, 54, 22, 5).Pile(49, 54, 22, 6).Pile(32, 60, 22, 3));

    public static ScreenObject Build(Thing piggy, string title = "")
    {
        // The same Thing goes to the whole piggy and to its shards, so the pieces match the
        // picture that bursts.
        var breaking = new PiggyBankBreakingDialog
        {
            PiggyRoot = Middle("Piggy", 20, Size, new ThingGraphic { Thing = piggy }),
            ExplosionEffect = new Shards { Thing = piggy },
            CoinsText = Writing.Line("", Theme.Round(64, SKColors.White), At.Center),
            CoinsGroup = new GroupAlpha { Alpha = 0 },
        };
        // The shards measure 280 × 1.5 = 420, the size the piggy has swollen to when it bursts, so
        // the swap shows no jump.
        var shards = Middle("Shards", 20, Size * SwollenScale, breaking.ExplosionEffect);
        shards.Active = false;
        // The usual ways out are switched off, as the animation calls CloseDialog at its end.
        var dialog = new DialogSimple { AutoEscapeClose = false, ClickOutsideToClose = false };
        var screen = DialogScreen.Around(dialog, new ScreenObject("PiggyBreaking")
        {
            Place = (At.Center, 0, 0, 720, 600),
            Components = [breaking],
            Children =
            [
                new ScreenObject("Title")
                {
                    Place = (At.Top, 0, 0, 720, 56), Components = [Writing.Line(title, Theme.Round(40, SKColors.White), At.Center)],
                },
                new ScreenObject("Coins")
                {
                    Fill = new(0), Components = [breaking.CoinsGroup],
                    Children =
                    [
                        Middle("Sun", 40, 360, new SunGraphic()),
                        Middle("Hoard", 52, 220, new ThingGraphic { Thing = Hoard }),
                        new ScreenObject("Sum") { Place = (At.Center, 0, -196, 720, 84), Components = [breaking.CoinsText] },
                    ],
                },
                breaking.PiggyRoot,
                shards,
            ],
        });
        screen.AddComponent(new ForceRenderDialogAsOverlay());
        return screen;
    }

    private static ScreenObject Middle(string name, float y, float size, Graphic graphic) =>
        new(name) { Place = (At.Center, 0, y, size, size), Rect = { Hub = At.Center }, Components = [graphic] };
}
