/*
 * Throws dice on a bare table with no game behind it and checks how they move, where they come to
 * rest and when their sound ends. SetUp lays the checkers out while the stage is being built;
 * after that the tests drive the roll animator or one player's dice view directly and let the
 * stage move time on. The landing test works out before a throw where checkers lie or could come
 * to lie, then measures the resting dice against those places. The last test saves a sheet of
 * pictures for a person to judge.
 */
using System.Numerics;
using Board;
using Engine;
using Externals;
using Game;
using Tests.Stage.Gallery;

namespace Tests.Stage;

public sealed class DiceTests
{
    private const float Exact = 0.001f;

    /// <summary>Where each value is on a die that isn't turned.</summary>
    private static readonly Vector3[] Faces = [-Vector3.UnitZ, Vector3.UnitY, -Vector3.UnitX, Vector3.UnitX, -Vector3.UnitY, Vector3.UnitZ];

    [Theory]
    [InlineData(ControllerDirection.FORWARD)]
    [InlineData(ControllerDirection.REVERSED)]
    public void Dice_tumble_without_a_jump_and_rest_on_their_faces_where_no_checker_of_the_turn_can_come(ControllerDirection direction)
    {
        const int throws = 36;
        // The lambda below fills this in while the stage is being built, so it is set before the
        // loop asks it for places.
        BareTable table = null!;
        using var stage = new Stage(world => (table = SetUp(world)).Add(DiceLook.BuildHands()), width: 320, height: 180);
        var dice = stage.World.Find<DiceRollAnimator>()!;
        var view = direction == ControllerDirection.FORWARD ? dice.Player1Dice : dice.Player2Dice;
        for (int i = 0; i < throws; i++)
        {
            // Six pairs come round six times: 1-1, 2-6, 3-5, 4-4, 5-3, 6-2. So both dice show
            // every value, and doubles come up too.
            int[] rolls = [1 + (i % 6), 1 + (i * 5 % 6)];
            // A double allows four moves and another roll two, and they may all end on one point,
            // so that many free slots above the present checkers must stay clear as well.
            var checkers = PlacesOfCheckers(table, moves: rolls[0] == rolls[1] ? 4 : 2);
            bool rests = false;
            dice.PlayRollDice(0, rolls, direction, instant: false, () => rests = true);
            stage.Frames(1);
            // Taken one frame into the throw, so the way from where the dice were before it
            // doesn't count as a jump.
            var before = Places();
            while (!rests)
            {
                stage.Frames(1);
                foreach (var (was, now) in before.Zip(Places())) Assert.InRange(Vector3.Distance(was, now), 0, 0.8f);
                before = Places();
                Assert.All(before, static place => Assert.True(place.Y > DieLook.RestHeight - Exact));
            }
            for (int die = 0; die < 2; die++)
            {
                var lies = view.DieTransforms[die];
                // The side that carries the rolled value, turned as the die is turned, must point
                // straight up. For a 2 that is Faces[1], UnitY, which is on top when the die isn't
                // turned.
                Assert.Equal(1, Vector3.Transform(Faces[rolls[die] - 1], lies.Rotation).Y, Exact);
                Assert.Equal(DieLook.RestHeight, lies.Position.Y, Exact);
                Assert.All(checkers, checker => Assert.True(Gap(lies, checker) > BoardViewLook.Radius));
                Assert.True(lies.Position.X * (direction == ControllerDirection.FORWARD ? 1 : -1) > 0);
            }
            Assert.True(Vector3.Distance(before[0], before[1]) > 1.42f);
            stage.Settle();
            // The places are still those of the last frame before the loop ended, so this shows
            // that the dice don't move once the callback has come.
            Assert.Equal(before, Places());
            dice.Clear(instant: true);
            Assert.False(view.SceneObject.Active);
        }
        Assert.Empty(stage.Errors);

        Vector3[] Places() => [.. view.DieWorldPositions];
    }

    [Fact]
    public void Dice_that_sound_while_they_roll_fade_out_when_they_go_but_not_when_thrown_again()
    {
        using var stage = new Stage(world => SetUp(world).Add(DiceLook.BuildHands()), width: 320, height: 180);
        var view = stage.World.Find<DiceRollAnimator>()!.Player1Dice;
        var sound = new AudioClip("rolling", 48_000, 1, 48_000);
        for (int i = 0; i < 2; i++)
        {
            view.SetDice(0, sound);
            view.Show();
            view.PlayRandom(instant: false, null, null, 0);
            stage.Run(0.2);
            view.Hide(instant: true);
            view.Hide(instant: true);
            stage.Run(0.2);
            Assert.True(SoundManager2D.isLoopingSoundPlaying(view.LoopingSoundId));
        }
        // This throw begins 0.2 s into a fade and runs for 0.7 s, longer than the 0.6 s in which a
        // fade is over further down. A fade left running from the last Hide would have silenced it
        // by then.
        view.Show();
        view.PlayRandom(instant: false, null, null, 0);
        stage.Run(0.7);
        Assert.True(SoundManager2D.isLoopingSoundPlaying(view.LoopingSoundId));
        view.Hide(instant: true);
        stage.Run(0.6);
        Assert.False(SoundManager2D.isLoopingSoundPlaying(view.LoopingSoundId));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task A_throw_can_be_judged_by_eye()
    {
        await Task.WhenAll(Materials.Prepare(), BoardPictures.Of(BoardSkins.Terrace).Prepare());
        using var stage = new Stage(world => SetUp(world).Add(DiceLook.BuildHands()));
        stage.Settle();
        var dice = stage.World.Find<DiceRollAnimator>()!;
        dice.PlayRollDice(0, [6, 6], ControllerDirection.FORWARD, instant: false, null);
        stage.Frames(1);
        ContactSheet.Save(stage, "throw", 0.1, new(620, 0, 1180, 720));
        Assert.Empty(stage.Errors);
    }

    /// <summary>Where they lie, and where so many more would lie on each point.</summary>
    private static Vector3[] PlacesOfCheckers(BareTable table, int moves) =>
    [
        .. from point in Enumerable.Range(0, GameBoardRules.PointCount)
           from slot in Enumerable.Range(0, table.Points.GetCheckerPoint(point).Count + moves)
           select table.Positions.GetPointPosition(point, slot).WorldPos,
    ];

    /// <summary>From the edge of a die that lies flat to the middle of a checker.</summary>
    private static float Gap(Transform die, Vector3 checker)
    {
        var aside = Vector3.Abs(Vector3.Transform(checker - die.Position, Quaternion.Inverse(die.Rotation)));
        // One of the die's own axes stands upright; along it there is no distance.
        var up = Vector3.Abs(Vector3.Transform(Vector3.UnitY, Quaternion.Inverse(die.Rotation)));
        // Distance from a box: what lies within half the die's size counts as zero on that axis.
        // With a half size of 0.5, Y upright and an offset of (2, 0.3, 1), this leaves (1.5, 0,
        // 0.5), a gap of about 1.58.
        return (Vector3.Max(aside - new Vector3(DieLook.Size / 2), Vector3.Zero) * (Vector3.One - up)).Length();
    }

    private static BareTable SetUp(World world)
    {
        var table = new BareTable(world);
        table.PutStart();
        return table;
    }
}
