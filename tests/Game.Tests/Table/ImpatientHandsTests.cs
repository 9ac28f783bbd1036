/*
 * Plays whole games with random gestures from a fixed seed. Act chooses one deed at a time: take
 * back, wait, end the turn or move. The hand's events fill the stack of earlier tables, against
 * which TakeBack checks each undo. After every twentieth deed, and at the end, AssertAllLie lets
 * everything come to rest and compares each drawn checker with the board.
 */
using System.Numerics;
using Board;

namespace Game.Tests;

/// <summary>
/// Two players who can't wait: they catch checkers that still fly, drop them anywhere, take moves back with another one in the hand,
/// and pass the turn on at once.
/// </summary>
public sealed class ImpatientHandsTests : TestTable
{
    /// <summary>The table before each move that can be taken back.</summary>
    private readonly Stack<string> before = new();

    /// <summary>
    /// Set before Open, because the dice of later turns are drawn from it too. Everything random
    /// comes from here, so a seed that fails can be run again.
    /// </summary>
    private Random random = null!;

    private GameHeldCheckerController Hand => Get<GameHeldCheckerController>();
    private ControllerUser Player => (ControllerUser)Game.GetCurrentController();

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    [InlineData(4, true)]
    public void Every_checker_comes_to_lie_where_the_board_has_it_and_the_game_goes_on_to_its_end(int seed, bool autoMoves)
    {
        random = new Random(seed);
        // Prepare runs before the game starts, so its handlers hear the first turn as well.
        Open(PresetGames.Hypergammon, [3, 1], autoMoves: autoMoves, before: Prepare);
        for (int i = 1; Game.GameState == GameController.State.RUNNING; i++)
        {
            Assert.True(i < 5000, "The game never ends.");
            Act();
            if (i % 20 == 0) AssertAllLie();
        }
        AssertAllLie();

        void Prepare()
        {
            ((ControllerUser)Opponent).AutoMoves = autoMoves;
            // Moves can't be taken back across turns, so the stack is emptied at each one. The
            // first turn keeps the dice given to Open; later ones get 1 to 6 each, as the upper
            // bound 7 is exclusive.
            Game.OnControllerTurnBefore += (id, isStart) =>
            {
                before.Clear();
                if (!isStart) Game.GetController(id).SetPreRolledDice([random.Next(1, 7), random.Next(1, 7)]);
            };
            string picked = "";
            // The table is noted at the pick-up but pushed only when the checker has moved, for by
            // then the table has changed. A checker that is merely put back leaves no entry.
            Hand.OnCheckerPicked += _ => picked = Table();
            Hand.OnCheckerMoved += (_, _, _) => before.Push(picked);
            Hand.OnCheckerExitBar += (_, _, _) => before.Push(picked);
            Hand.OnCheckerBearOff += (_, _) => before.Push(picked);
        }
    }

    private void Act()
    {
        int wish = random.Next(12);
        if (wish == 0) TakeBack();
        else if (wish == 1) Frames(random.Next(20), 0.05);
        else if (Player is { CanEndTurn: true, MadeAutoEndTurn: false }) Player.EndTurn();
        else Move();
    }

    private void Move()
    {
        int[] movable = [.. Enumerable.Range(0, GameBoardRules.PointCount).Where(Player.CanPickUp)];
        // With nothing to pick up on the points, NOT_SET stands for the bar; it is negative, and
        // Mine passes it on unchanged.
        int from = movable.Length > 0 ? movable[random.Next(movable.Length)] : BoardMove.NOT_SET;
        // Besides the legal targets there are two that may be illegal, so that some drops are
        // refused.
        int[] targets = [.. (from < 0 ? Player.GetBarExitMoves() : Player.GetPossibleMoves(from)!).Select(move => move.Target), BoardMove.NOT_SET, random.Next(24)];
        Press(Mine(from));
        // Without this movement the press and release on one spot make a tap.
        if (random.Next(2) == 0) MoveTo(Mine(targets[random.Next(targets.Length)]));
        if (random.Next(10) == 0) TakeBack();
        // Now and then the release is lost, and the next press finds the checker still in the hand.
        if (random.Next(10) > 0) Release();

        static int Mine(int point) => point < 0 ? point : Real(point);
    }

    private void TakeBack()
    {
        Game.Undo();
        // An empty stack means that nothing was moved this turn, so there is no table to compare.
        if (before.TryPop(out string? table)) Assert.Equal(table, Table());
    }

    private void AssertAllLie()
    {
        // A checker may still be in the hand after a lost release, and it would never come to
        // rest.
        Release();
        string now;
        // Repeats until 40 frames bring no change. The turn count is part of the text because a
        // turn can pass while the table stays the same.
        do
        {
            now = $"{Game.TurnCount} {Table()}";
            Frames(40, 0.05);
        }
        while (now != $"{Game.TurnCount} {Table()}");

        for (int point = 0; point < GameBoardRules.PointCount; point++)
        {
            var stack = Points.GetCheckerPoint(point);
            for (int i = 0; i < stack.Count; i++) AssertLies(stack[i], Get<IGameBoardPositions>().GetPointPosition(point, i).WorldPos);
        }
        // On bars and in homes only the top checker is compared, at the place for index Count - 1.
        foreach (var stack in (GameCheckerStack[])[Sides.ForwardBar, Sides.ReversedBar, Sides.ForwardHome, Sides.ReversedHome])
        {
            if (stack.Peek() is { } top) AssertLies(top, stack.GetPosForChecker(stack.Count - 1));
        }
        // At rest, a running game must leave the player something to do: end the turn or pick up a
        // checker.
        Assert.True(Game.GameState == GameController.State.DONE || Player.CanEndTurn || Hand.AllowPickUp, "The table is dead.");
    }

    private static void AssertLies(GameChecker checker, Vector3 place)
    {
        var view = (CheckerViewMock)checker.View;
        // The checker stands on both sides of the comparison only so that a failure names it.
        Assert.Equal((checker, place, false, false, CheckerLayer.DEFAULT), (checker, checker.Transform.Position, checker.Dragged, view.HasTrail, view.Layer));
    }
}
