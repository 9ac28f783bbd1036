/*
 * Supplies the layout shared by the developers' screens, so that they differ only in their
 * content. Scene wraps a title, a behaviour and the given parts into a whole scene; Column places
 * lists side by side in it, and Row gives each control the same height. Button builds on Row, and
 * WayBack adds the corner button that leads to the main menu.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The developers' screens are plain lists of the kit's widgets, and speak English only.</summary>
public static class DeveloperLook
{
    private const float RowHeight = 42;

    /// <summary>Enough of a secret to tell it from another.</summary>
    public static string Masked(string secret) => secret[..Math.Min(4, secret.Length / 4)] + "…";

    /// <summary>A whole scene: a panel on the wall, whose corner leads back to the menu.</summary>
    public static IEnumerable<SceneObject> Scene(string title, Component behaviour, params ScreenObject[] parts) =>
    [
        new SceneObject("Installers") { Components = [new CommonSceneInstaller()] },
        new ScreenObject("Screen")
        {
            Components = [new ScreenCanvas(), new PlasterWall()],
            Children =
            [
                new ScreenObject("Sheet")
                {
                    // The sheet, the margins of "Parts" and Column depend on each other: 672 - 78
                    // - 16 leaves the 578 of a column's height, and the third column ends at 2 *
                    // 400 + 390 = 1190, within the 1194 left of the width.
                    Place = (At.Center, 0, 0, 1232, 672),
                    Components = [new Panel(), behaviour],
                    Children =
                    [
                        new ScreenObject("Title") { Box = (28, 16, 900, 48), Components = [Writing.Line(title, Theme.Round(28))] },
                        WayBack(At.TopRight, -24, -16),
                        new ScreenObject("Parts") { Fill = new(28, 78, 10, 16), Children = [.. parts] },
                    ],
                },
            ],
        },
    ];

    /// <summary>
    /// The same button instance is both shown and passed to BackToMenu, which attaches the click.
    /// </summary>
    public static ScreenObject WayBack(System.Numerics.Vector2 at, float x, float y)
    {
        var button = new GlazedButton { Sign = Signs.Home };
        return new ScreenObject("MainMenuButton") { Place = (at, x, y, 48, 48), Components = [button, new BackToMenu(button)] };
    }

    /// <summary>One of three columns of a <see cref="Scene"/>.</summary>
    public static ScreenObject Column(int place, params ScreenObject[] rows) =>
        new("Column") { Box = (place * 400, 0, 390, 578), Components = [new ScrollList { Spacing = 8 }], Children = [.. rows] };

    public static ScreenObject Heading(string text) => new("Heading") { Components = [Writing.Line(text, Theme.Round(18, Theme.SeaDeep))] };

    public static ScreenObject Row(Component control, string name = "Row") =>
        new(name) { Components = [control, new LayoutElement { MinHeight = RowHeight, PreferredHeight = RowHeight }] };

    /// <summary>
    /// Returns the row around the button and not the button itself, so a caller can't change it
    /// afterwards through the result.
    /// </summary>
    public static ScreenObject Button(string text, Action onClick, ButtonKind kind = default)
    {
        var button = new GlazedButton { Text = text, Kind = kind };
        button.Clicked += onClick;
        return Row(button);
    }

    /// <summary>
    /// A static class can't have services injected, so this small component carries the opener for
    /// the button. The opener is read at the click.
    /// </summary>
    private sealed class BackToMenu(Button button) : Component
    {
        [Inject] private readonly SafeMainMenuSceneOpener opener = null!;

        protected override void OnCreated() => button.Clicked += () => opener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
    }
}
