/*
 * Checks the rules and the course of a game on a real table: how a win counts, the order of
 * events, the queue of automatic moves, and how checkers fly and are hit. Each test opens a
 * position, acts through the game, the queue or the mover, and runs frames until the flights end.
 * Handlers that must hear the start are added in the callback that Open runs beforehand.
 */
using System.Numerics;

namespace Game.Tests;

public sealed class TableTests : TestTable
{
    /// <summary>I have borne off all; theirs are as given, numbered as they see them.</summary>
    [Theory]
    [InlineData(WinType.NORMAL, 14, 0, 0, 1)]
    [InlineData(WinType.GAMMON, 5, 15, 0, 0)]
    [InlineData(WinType.GAMMON, 17, 15, 0, 0)]
    [InlineData(WinType.BACKGAMMON, 18, 15, 0, 0)]
    [InlineData(WinType.BACKGAMMON, 5, 14, 1, 0)]
    public void A_win_counts_more_the_farther_the_loser_is_behind(WinType expected, int point, int count, int bar, int home)
    {
        // Fills up to the loser's 15 checkers: the first case has 14 on the point and 1 at home,
        // the last 14 and 1 on the bar. One at home makes the win NORMAL. With none there it is a
        // GAMMON, or a BACKGAMMON once a checker is on the bar or on 18 or beyond, as 17 and 18
        // show.
        Open(Position([], [(point, Math.Max(count, 14))], myHome: 15, theirBar: bar, theirHome: home), [2, 1], opponentStarts: true);
        WinType? told = null;
        Game.OnControllerWon += (_, type) => told = type;
        Game.Win(Me);
        // The event must carry the same type that the game keeps.
        Assert.Equal((expected, expected), (Game.WinType, told));
    }

    [Fact]
    public void A_game_tells_its_steps_in_order()
    {
        var told = new List<string>();
        Open(Position([(12, 2)], [(12, 2)]), [2, 1], before: () =>
        {
            Game.OnGamePreStarted += () => told.Add("pre-started");
            Game.OnControllerTurnBefore += (id, isStart) => told.Add($"before {id} {isStart} {Game.TurnCount}");
            Game.OnControllerTurnAfter += (id, isStart) => told.Add($"after {id} {isStart}");
            Game.OnControllerTurnDone += id => told.Add($"done {id}");
            Game.OnGameStarted += (id, isStart) => told.Add($"started {id} {isStart}");
            Me.OnTurnActive += _ => told.Add("active");
            Me.OnDiceRollStateSet += _ => told.Add("dice");
        });
        // The turn count is already raised when "before" is told: 1 for the opening turn, 2 for
        // the next. "started" comes last, after the first turn is fully set up.
        Assert.Equal(["pre-started", "before 10 True 1", "active", "dice", "after 10 True", "started 10 True"], told);
        told.Clear();
        Me.EndTurn();
        // The old turn is done before the new one begins. The opponent's own events aren't
        // listened to, so "active" and "dice" don't appear here.
        Assert.Equal(["done 10", "before 20 False 2", "after 20 False"], told);
    }

    [Fact]
    public void Queued_moves_never_overlap_and_a_flight_cut_short_holds_nothing_up()
    {
        Open(Position([(12, 3), (5, 1)]), [2, 1]);
        var queue = Get<AutoMoveQueue>();
        var landed = new List<string>();
        queue.AppendPlaceCheckerTo(Real(12), Real(10), _ => landed.Add("first"));
        queue.AppendPlaceCheckerTo(Real(12), Real(9), _ => landed.Add("second"));
        Frames(2, 0.01);
        // The first move is on the table while its checker still flies; the second waits, so 12
        // still has two.
        Assert.Equal("5:1w 10:1w 12:2w | bar 0 0 | home 0 0", Table());
        // The killed flight will never report its end, yet the queue must go on to the second
        // move.
        Tweens.Kill(Points.GetCheckerOnTop(Real(10))!.Transform);
        Settle();
        Assert.Equal(["first", "second"], landed);

        // Twelve delays and a move make 13 entries, more than the limit of 10, so all are finished
        // at once. One frame is then enough to find the checker on 4.
        for (int i = 0; i < 12; i++) queue.AppendDelay(5);
        queue.AppendPlaceCheckerTo(Real(5), Real(4), null);
        queue.FinishInstantlyIfQueueTooLong(10);
        Frames(1, 0.01);
        Assert.Equal("4:1w 9:1w 10:1w 12:1w | bar 0 0 | home 0 0", Table());
    }

    [Fact]
    public void A_checker_leans_towards_where_it_flies_and_lands_flat()
    {
        Open(Position([(12, 3)]), [6, 1]);
        Tap(12);
        var checker = Points.GetCheckerOnTop(Real(6))!;
        var from = checker.Transform.Position;
        Frames(3, 0.05);
        Assert.InRange(LeansBy(checker), 3, 15);
        // The top of the checker must point the way it has travelled; a lean backwards would give
        // a negative product.
        Assert.True(Vector3.Dot(UpOf(checker), checker.Transform.Position - from) > 0);
        Settle();
        Assert.Equal(Quaternion.Identity, checker.Transform.Rotation);
    }

    [Fact]
    public void Whoever_hears_of_a_hit_finds_the_checker_on_its_bar()
    {
        // Both ways are tried because an instant move has no flight during which the hit checker
        // could reach the bar.
        foreach (var animation in (CheckerMover.PlaceCheckerAnimation[])[CheckerMover.PlaceCheckerAnimation.CHECKER_MOVE_AND_HIT, CheckerMover.PlaceCheckerAnimation.INSTANT])
        {
            Open(Position([(12, 1)], [(13, 1)]), [2, 1]);
            string told = "";
            // The table is written down inside the callback, so the hit checker must be on the bar
            // by then and not only after Settle.
            Get<CheckerMover>().HitAndPlaceCheckerTo(Points.GetCheckerOnTop(Real(12))!, Real(10), animation, animation, onDone: () => told = Table());
            Settle();
            Assert.Equal("10:1w | bar 0 1 | home 0 0", told);
        }
    }
}
