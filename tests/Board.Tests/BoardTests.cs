/*
 * Checks single facts of the board and its rules on small positions: counting, blocking, winning,
 * point numbering, hitting, set-ups and the choice among moves. Each test builds its own board or
 * moves. Boards from Positions.Of have Black moving REVERSED, with its point numbers the real
 * indices, while White moves FORWARD and sees them turned round.
 */
using static Board.CheckerColor;
using static Board.ControllerDirection;

namespace Board.Tests;

public sealed class BoardTests
{
    [Fact]
    public void Both_sides_see_the_starting_position_alike()
    {
        var board = new VirtualGameBoard(BoardPreset.StartingPosition, forwardColor: Black);
        Assert.Equal((2, Black), (board.GetCheckerPoint(0).Count, board.GetCheckerOnTop(0)?.Color));
        Assert.Equal((5, White), (board.GetCheckerPoint(12).Count, board.GetCheckerOnTop(12)?.Color));
        foreach (var (color, direction) in new[] { (Black, FORWARD), (White, REVERSED) })
        {
            // Two checkers are 24 pips from home, five 13, three 8 and five 6: 48 + 65 + 24 + 30 =
            // 167.
            Assert.Equal(167, GameBoardRules.GetPipCount(board, board, color, direction));
            Assert.False(GameBoardRules.IsBearingOffPhase(board, color, direction));
            Assert.True(GameBoardRules.HasCheckersOnHomeBoard(board, color, direction));
            Assert.False(GameBoardRules.AreAllBarExitPointsBlocked(board, color, direction));
            Assert.False(GameBoardRules.HasWon(board, board, color, direction));
        }
    }

    [Fact]
    public void A_checker_on_the_bar_counts_for_pips_and_for_winning_but_not_for_bearing_off()
    {
        var board = Positions.Of(own: [], other: [18, 18, 19, 19, 20, 20, 21, 21, 22, 22, 23, 23], bar: 1);
        Assert.True(GameBoardRules.AreAllBarExitPointsBlocked(board, Black, REVERSED));
        // The bar is left out of this question, so the phase holds even with a checker still
        // waiting there.
        Assert.True(GameBoardRules.IsBearingOffPhase(board, Black, REVERSED));
        Assert.False(GameBoardRules.HasWon(board, board, Black, REVERSED));
        Assert.Equal(25, GameBoardRules.GetPipCount(board, board, Black, REVERSED));

        // A single one of the other side opens the point.
        board = Positions.Of(own: [], other: [18, 18, 19, 20, 20, 21, 21, 22, 22, 23, 23]);
        Assert.False(GameBoardRules.AreAllBarExitPointsBlocked(board, Black, REVERSED));
        // Positions.Of set no checker of Black's at home either: a side has won once none is left
        // on the points or the bar.
        Assert.True(GameBoardRules.HasWon(board, board, Black, REVERSED));
    }

    [Fact]
    public void Points_off_the_board_hold_nothing_and_take_nothing()
    {
        // Checkers stand on both end points, so an index that was clamped or wrapped round would
        // find one.
        var board = Positions.Of([0, 23], []);
        Assert.All([-1, 24], point =>
        {
            Assert.False(GameBoardRules.HasCheckerOfColor(board, Black, point));
            Assert.False(GameBoardRules.CanPlaceCheckerOfColor(board, Black, point));
        });
    }

    [Fact]
    public void Indices_turn_with_the_side()
    {
        // FORWARD turns an index round, 23 - 3 = 20; REVERSED leaves it as it is.
        Assert.Equal((20, 3), (GameBoardRules.ToRealPointIndex(3, FORWARD), GameBoardRules.ToRealPointIndex(3, REVERSED)));
        Assert.Equal(3, GameBoardRules.ToTranslatedPointIndex(3, FORWARD, FORWARD));
        Assert.Equal(20, GameBoardRules.ToTranslatedPointIndex(3, REVERSED, FORWARD));
        Assert.Equal((-5, 5), (GameBoardRules.ToPerspectiveRoll(5, FORWARD), GameBoardRules.ToPerspectiveRoll(5, REVERSED)));
    }

    [Fact]
    public void Who_is_hit_waits_on_the_bar_and_who_is_home_stays_there()
    {
        var board = Positions.Of([10, 0], [8]);
        // Make returns true here because the move hits: White's single checker goes from 8 to its
        // bar. The entry and the bearing off below hit nobody and return false.
        Assert.True(board.Make(BoardMove.BoardToBoard(2, 10, 8), REVERSED));
        Assert.Equal((1, 1, Black), (board.GetBarCount(FORWARD), board.GetCheckerPoint(8).Count, board.GetCheckerOnTop(8)?.Color));

        Assert.False(board.Make(BoardMove.ExitBar(3, 2), FORWARD));
        Assert.False(board.Make(BoardMove.BearOff(1, 0), REVERSED));
        Assert.Equal((0, White), (board.GetBarCount(FORWARD), board.GetCheckerOnTop(2)?.Color));
        Assert.Equal((1, null), (board.GetHomeCount(REVERSED), board.GetCheckerOnTop(0)));
    }

    [Fact]
    public void Set_ups_hold_as_many_checkers_as_their_game_and_share_no_point()
    {
        (BoardPreset Preset, int Checkers)[] games =
        [
            (BoardPreset.StartingPosition, 15), (PresetGames.BearOffBoth, 15), (PresetGames.BearOffPlayer, 15),
            (PresetGames.BearOffOpponent, 15), (PresetGames.Hypergammon, 3),
        ];
        Assert.All(games, game =>
        {
            var (white, black) = (game.Preset.WhiteBoardCheckers, game.Preset.BlackBoardCheckers);
            Assert.Equal(game.Checkers, white.Sum(element => element.Count) + game.Preset.WhiteHomeCheckers);
            Assert.Equal(game.Checkers, black.Sum(element => element.Count) + game.Preset.BlackHomeCheckers);
            // Each side numbers the points from its own end, so Black's are turned round before
            // comparing: its 5 is White's 18.
            Assert.Empty(white.Select(element => element.Point).Intersect(black.Select(element => 23 - element.Point)));
        });
    }

    [Fact]
    public void Checkers_are_told_apart_by_colour_and_number()
    {
        var (first, second) = (new Checker(White), new Checker(White));
        Assert.NotEqual(first, second);
        Assert.Equal(first, new Checker(White, first.Uid));
        Assert.NotEqual(first, new Checker(Black, first.Uid));
        Assert.True(first.SameTileAsWithUID(new Checker(Black, first.Uid)));
        Assert.Equal("Tile(7): Black", new Checker(Black, 7).ToString());
    }

    [Fact]
    public void A_move_with_one_die_is_picked_from_several()
    {
        BoardMove[] moves = [BoardMove.BoardToBoard([2, 3], 9, 4), BoardMove.BoardToBoard(4, 9, 5), BoardMove.BoardToBoard(2, 9, 7)];
        List<BoardMove> list = [moves[2], moves[0], moves[1]];
        // The move with two dice goes farthest, 5 pips, but does not count, so the 4 is picked.
        // The call also reorders the caller's list, from 2, 5, 4 pips to 5, 4, 2.
        Assert.True(BoardMove.GetLargestSingleRollMove(list, out var largest));
        Assert.Same(moves[1], largest);
        Assert.Equal(moves, list);

        // Two moves here use a single die, so neither is the only one.
        Assert.False(BoardMove.GetOnlySingleRollMove(list, out var only));
        Assert.Null(only);
        Assert.True(BoardMove.GetOnlySingleRollMove([moves[0], moves[2]], out only));
        Assert.Same(moves[2], only);
        // A null list, or one without a single-die move, gives false and does not throw.
        Assert.False(BoardMove.GetOnlySingleRollMove<BoardMove>(null, out _) || BoardMove.GetLargestSingleRollMove([moves[0]], out _));
    }
}
