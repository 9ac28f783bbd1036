/*
 * Renders the 3D table to picture files and fails if the stage reports errors. Both tests first
 * await the materials and board pictures, then build a scene in the stage's callback, let it run
 * and save it. The first goes through boards, window shapes and ways to lay the checkers; its
 * picture is for people to look at and is compared with nothing. The second also checks that
 * pointing finds the right checker, and that its animation ends where it began.
 */
using System.Numerics;
using Board;
using Engine;
using Externals;
using Game;

namespace Tests.Stage.Gallery;

/// <summary>Saves pictures of the table: every board, every shape of window, and what is hard to draw.</summary>
public sealed class TableGalleryTests
{
    private static readonly string[] Boards = ["BoardA", "BoardB", "BoardC", "BoardF", "BoardH", "BoardHypergammon", "BoardBlitz", "BoardView_102"];

    /// <summary>
    /// Each board is shown once at 1280 by 720. Other shapes, and the other two layouts, are shown
    /// with BoardA alone.
    /// </summary>
    public static IEnumerable<object[]> Pictures =>
    [
        .. Boards.Select(board => new object[] { "position", board, 1280, 720 }),
        ["position", "BoardA", 1920, 1080], ["position", "BoardA", 1024, 768], ["position", "BoardA", 2560, 1080],
        ["position", "BoardA", 3840, 2160], ["stacks", "BoardA", 1280, 720], ["opening", "BoardA", 1280, 720],
    ];

    [Theory, MemberData(nameof(Pictures))]
    public async Task The_table_can_be_seen(string what, string board, int width, int height)
    {
        Wings.Register();
        // A board name without a preset or material fails here, before any stage is made.
        var material = Resources.Load<BoardViewPreset>($"Views/Boards/{board}")!.GetMaterial()!;
        // Awaited before the stage exists, because the code that builds and runs it is synchronous
        // and cannot wait for pictures.
        await Task.WhenAll(Materials.Prepare(), BoardPictures.Of(material).Prepare(), BoardPictures.Of(material, 4).Prepare());
        using var stage = new Stage(world =>
        {
            var table = new BareTable(world, board);
            // Everything but "stacks" and "opening" gets the plain layout, so a mistyped name
            // would not fail.
            Action<BareTable> lay = what switch { "stacks" => TableSheet.LayStacks, "opening" => TableSheet.LayOpening, _ => TableSheet.Lay };
            lay(table);
            // They are drawn for this shape; at others, the table is to be seen alone.
            if ((width, height) == (1280, 720)) TableSheet.Surroundings().Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        }, width, height);
        // Checkers are sharpened a few in each frame, and the stacks are of hundreds.
        stage.Run(what == "stacks" ? 4 : 0.6);
        // The name holds all four arguments, so no case overwrites another's picture. Saving comes
        // before the assertion, which leaves a picture to look at when that fails.
        stage.Save($"gallery/table-{what}-{board}-{width}x{height}");
        Assert.Empty(stage.Errors);
    }

    /// <summary>For a board that is only looked at: points placed by hand, and checkers that come up to whoever points at them.</summary>
    [Fact]
    public async Task A_checker_of_an_exhibited_board_shows_itself()
    {
        await Task.WhenAll(Materials.Prepare(), BoardPictures.Of(BoardSkins.Terrace).Prepare());
        // Holds one entry for each of the 24 points, the top checker of its stack.
        var reach = new GameTileSelectionUtil<GameChecker>(capacity: 24);
        // Assigned in the stage's callback, and needed after it to find the checker and the
        // camera.
        BareTable table = null!;
        using var stage = new Stage(world =>
        {
            table = new BareTable(world);
            // From the middle of the board, in the columns of its points.
            var feet = Enumerable.Range(0, 24).Select(point => new SceneObject("Foot")
            {
                Transform = { LocalPosition = table.Positions.GetPointPosition(point, 0).WorldPos with { Z = point < 12 ? 0.8f : -0.8f } },
            }.Transform);
            // The feet are in the order of the points, so a point's number is its index here. They
            // have no parent, which makes their local positions world positions.
            var positions = new GameBoardPositionsFixed { Points = [.. feet], CheckerHorizontalOffset = 1.05f };
            // Repeats every six points, from a stack of 15 to a single checker. None is 0, so each
            // stack has a top one.
            int[] counts = [15, 11, 7, 4, 2, 1];
            for (int point = 0; point < 24; point++)
            {
                var stack = table.Put(point, counts[point % 6], point % 2 == 0 ? CheckerColor.White : CheckerColor.Black);
                // Moves the checkers from where the table put them to where the hand-placed points
                // want them.
                foreach (var (slot, checker) in stack.Index()) checker.Transform.Position = positions.GetPointPosition(point, slot).WorldPos;
                // Has to follow the move, as it registers the position the checker has now. The
                // squared distance of 0.25 is a reach of 0.5.
                reach.AddPosition(stack[^1].Transform.Position, stack[^1], maxDistanceSq: 0.25f);
            }
        });
        stage.Settle();
        // Point 14 has counts[14 % 6], so 7 checkers, and this is the top one, which was
        // registered. Its place is read before the animation, to compare with afterwards.
        var place = table.Points.GetCheckerPoint(14)[^1].Transform.Position;
        // Aims 0.3 beside the checker, going through the screen and back as a pointer would. The
        // square, 0.09, is within the 0.25 allowed.
        var pointed = table.Camera.ScreenPointToRay(table.Camera.WorldToScreen(place + new Vector3(0.3f, 0, 0)).AsVector2());
        var checker = reach.GetClosestToRay(pointed, out _)!;
        Assert.Equal(14, checker.LastStableBoardPosition!.PointIndex);
        // The target is the checker's own place, so it should come up to the camera and return to
        // where it was.
        new GameTileAnimationWinByPlayer
        {
            DistanceFromCam = 9, DistanceFromCamBehindTile = 9.6f,
            BackgroundFadeTemplate = new(static () => new SceneObject("Shade")
            {
                Components = [new SpacePicture { Size = new(30), Alpha = 0.6f, Draw = static (canvas, _) => canvas.DrawColor(Theme.Shadow) }],
            }),
            CloseToCamParticlesTemplate = TableBursts.Doubles, PlaceToTableParticlesTemplate = TableBursts.Hit,
        }.Animate(checker, place, Quaternion.Identity, animDelay: 0, onDone: null);
        ContactSheet.Save(stage, "gallery/table-exhibited", seconds: 0.17);
        // Expects the animation to be over once the contact sheet is saved: a checker still on its
        // way would be too far off.
        Assert.True(Vector3.Distance(place, checker.Transform.Position) < 0.001f);
        Assert.Empty(stage.Errors);
    }
}
