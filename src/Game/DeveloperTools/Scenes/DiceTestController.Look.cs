/*
 * Builds the scene for trying out dice throws: light, floor, camera, hands, and a screen with
 * switches and two lists. Build makes a new controller and has it lay out its own widgets, with
 * itself as a component of that screen. The dice and board lists start empty here and get only
 * their frames.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

public sealed partial class DiceTestController
{
    /// <summary>
    /// Separate check boxes, not a group: nothing here turns one off when another is turned on.
    /// Only "Right" starts on.
    /// </summary>
    private readonly CheckBox
        rollFromLeftToggle = new() { Text = "Left" },
        rollFromRightToggle = new() { Text = "Right", IsOn = true },
        throwSingleDiceToggle = new() { Text = "One die" },
        alwaysDoubleToggle = new() { Text = "Doubles" };

    /// <summary>
    /// The limit is on characters, not on the value, so whoever reads the text must still check
    /// that it is a number.
    /// </summary>
    private readonly TextBox forceRollInput = new() { Hint = "Roll", CharacterLimit = 2 };
    private readonly ScrollList diceListRoot = new() { Spacing = 4 }, boardsListRoot = new() { Spacing = 4 };
    private readonly Label pipCount = Writing.Line("167", Theme.Number, At.Center);
    private readonly FadeInOut boardLoadingFade = new();

    public static IEnumerable<SceneObject> Build()
    {
        // Kept in a variable because the installer needs the transform of the very light that
        // stands in the scene.
        var light = GameViewLook.Light();
        return
        [
            new SceneObject("Installers") { Components = [new CommonSceneInstaller(), new DiceTestInstaller(light.Transform)] },
            GameViewLook.Floor(),
            GameViewLook.Camera(),
            light,
            OpeningCameraLook.Build(),
            DiceLook.BuildHands(),
            new DiceTestController().Controls(),
        ];
    }

    /// <summary>
    /// The side serves as the anchor, so At.Left and At.Right put the same frame on opposite edges.
    /// </summary>
    private static ScreenObject List(string name, Vector2 side, ScrollList list) => new(name)
    {
        Place = (side, 0, 0, 236, 704),
        Components = [new Panel { Radius = Theme.WellRadius }],
        Children = [new ScreenObject("List") { Fill = new(8, 8, 2, 8), Components = [list] }],
    };

    /// <summary>
    /// The four switches start at 16, 140, 264 and 388, so the last ends at 508, just before the
    /// roll box at 520. A fifth would overlap it unless the bar is laid out anew.
    /// </summary>
    private ScreenObject Controls() => new("DiceTest")
    {
        Components = [new ScreenCanvas(), this],
        Children =
        [
            new ScreenObject("Loading")
            {
                Place = (At.Center, 0, 0, 64, 64), Components = [new Spinner(), new GroupAlpha(), boardLoadingFade],
            },
            new ScreenObject("Pips") { Place = (At.Bottom, 0, 74, 60, 30), Components = [pipCount] },
            List("Dice", At.Left, diceListRoot),
            List("Boards", At.Right, boardsListRoot),
            new ScreenObject("Switches")
            {
                Place = (At.Top, 0, -2, 680, 60),
                Components = [new Panel { Radius = Theme.WellRadius }],
                Children =
                [
                    .. new[] { rollFromLeftToggle, rollFromRightToggle, throwSingleDiceToggle, alwaysDoubleToggle }.Select(static (toggle, place) =>
                        new ScreenObject("Switch") { Box = (16 + (place * 124), 10, 120, 40), Components = [toggle] }),
                    new ScreenObject("ForcedRoll") { Box = (520, 9, 90, 42), Components = [forceRollInput] },
                    DeveloperLook.WayBack(At.Right, -10, 2),
                ],
            },
        ],
    };
}
