/*
 * Throws dice on a bare table and saves contact sheets of their flight for someone to look at. The
 * only thing asserted is that no error was logged, so a wrong picture does not fail the test.
 * Materials and board pictures are prepared before the stage is built.
 */
using Board;
using Engine;
using Game;
using Tests.Stage.Gallery;

namespace Tests.Stage;

public sealed class DiceTests
{
    [Fact]
    public async Task Dice_are_thrown()
    {
        await Materials.Prepare();
        await BoardPictures.Of(BoardSkin.Terrace).Prepare();
        // Filled in by the callback that the Stage is given, which needs the world to build the
        // table.
        BareTable table = null!;
        using var stage = new Stage(world =>
        {
            table = new BareTable(world);
            SetUp(table);
            table.Add(DiceLook.BuildHands());
        });
        stage.Run(0.3);
        var dice = stage.World.Find<DiceRollAnimator>()!;
        // The same 6 and 3 are thrown three times, so the sheets can be compared. Clear and the
        // pause empty the table before the next throw.
        for (int i = 0; i < 3; i++)
        {
            dice.PlayRollDice(0, [6, 3], ControllerDirection.FORWARD, instant: false, null);
            stage.Frames(1);
            ContactSheet.Save(stage, $"dice-{i}", 0.07, new(620, 0, 1180, 720));
            stage.Run(0.5);
            dice.Clear(false);
            stage.Run(0.5);
        }
        dice.PlayRollDice(0, [5, 5], ControllerDirection.REVERSED, instant: false, null);
        stage.Frames(1);
        ContactSheet.Save(stage, $"dice-left", 0.09, new(150, 0, 750, 720));
        Assert.Empty(stage.Errors);
    }

    private static void SetUp(BareTable table)
    {
        foreach (var color in new[] { CheckerColor.White, CheckerColor.Black })
        {
            var direction = color == CheckerColor.White ? ControllerDirection.FORWARD : ControllerDirection.REVERSED;
            // The preset lists one side's checkers, counted from that side. ToRealPointIndex turns
            // each point into a board index for the colour's direction, so one list serves both.
            foreach (var (point, count) in BoardPreset.StartingPosition.WhiteBoardCheckers) table.Put(GameBoardRules.ToRealPointIndex(point, direction), count, color);
        }
    }
}
