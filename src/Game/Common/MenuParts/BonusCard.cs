using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>The lowest card of the left column: a thing that ripens in a ring, how long that takes, and what it brings.</summary>
public sealed class BonusCard() : MenuButton(Theme.PanelRadius), ILayoutSource
{
    private const float Beside = 102, Room = 126;

    /// <summary>Where its words begin in a tall menu that has room for low cards only.</summary>
    public const float BesideLowRing = 54;

    /// <summary>In other tall menus: there the button between title and sum is higher.</summary>
    public const float AboveTallButton = 38;

    /// <summary>Highlight it when the bonus is ripe.</summary>
    public Panel Ground { get; } = new();

    public StageRing Ring { get; } = new();

    public ThingGraphic Picture { get; } = new() { Thing = Things.Lemon, HasShadow = false };

    public Label Title { get; } = Writing.Line("", Theme.Caption);

    /// <summary>The time that is left, or a word when there is none.</summary>
    public Label Time { get; } = Writing.Line("", Theme.Round(24));

    public Price Sum { get; } = new();

    public Vector2 PreferredSize => MenuMeasures.Bonus;

    protected override SceneObject[] Build() =>
    [
        new ScreenObject("Ground") { Fill = new(0), Components = [Ground] },
        new ScreenObject("Ring")
        {
            Place = (At.Left, 13, 0, 78, 78), Components = [Ring],
            Children =
            [
                new ScreenObject("Picture") { Fill = new(15), Components = [Picture] }.InLowMenu(static picture => picture.Stretch(9, 9, 9, 9)),
            ],
        }.InLowMenu(static ring => ring.Place(At.Left, 4, 0, 42, 42)),
        new ScreenObject("Title") { Place = (At.Left, Beside, 33, Room, 24), Components = [Title] }
            .InTallMenu(static (title, tall) =>
            {
                if (tall.HasLowCards) title.Place(At.Left, BesideLowRing, 12, 102, 24);
                else title.AnchoredPosition = new(Beside, AboveTallButton);
            }),
        new ScreenObject("Time") { Place = (At.Left, Beside, 1, Room, 34), Components = [Time] }
            .InLowMenu(static time => time.Place(At.Right, -12, 0, 104, 34)),
        new ScreenObject("Sum") { Place = (At.Left, Beside, -33, Room, 24), Components = [Sum] }
            .InTallMenu(static (sum, tall) =>
            {
                if (tall.HasLowCards) sum.Place(At.Left, BesideLowRing, -11, 60, 24);
                else sum.AnchoredPosition = new(Beside, -AboveTallButton);
            }),
    ];
}
