/*
 * Tries the hand with presses, drags and releases on a small position, then reads the table as
 * text or looks at the checker itself. Points are given as the player sees them, and Real turns
 * them into the board's own. Settle lets flights end before a resting place is compared.
 */
namespace Game.Tests;

/// <summary>The hand that holds a checker.</summary>
public sealed class HandTests : TestTable
{
    private GameHeldCheckerController Hand => Get<GameHeldCheckerController>();

    [Fact]
    public void A_checker_dropped_where_it_may_not_stand_goes_back()
    {
        // Their points are counted from their side: 13 is 23 - 13 = 10 here. Two checkers there
        // block the die 2, while the die 1 leaves 11 open.
        Open(Position([(12, 2)], [(13, 2)]), [2, 1]);
        var before = Table();
        Drag(12, 10);
        Settle();
        Assert.Equal("10:2b 12:2w | bar 0 0 | home 0 0", before);
        Assert.Equal(before, Table());
        Drag(12, 11);
        Settle();
        Assert.Equal("10:2b 11:1w 12:1w | bar 0 0 | home 0 0", Table());
    }

    /// <summary>Nothing may hang in the air, whatever happens while the player holds a checker.</summary>
    [Theory]
    [InlineData("the game ends")]
    [InlineData("a move is taken back")]
    [InlineData("the program is paused")]
    [InlineData("another press")]
    public void A_held_checker_is_put_back_when(string happening)
    {
        Open(Position([(12, 3)], [(0, 2)]), [2, 1]);
        // Makes one move first, so that there is something to take back. Two checkers remain on
        // 12, and one of them is picked up next.
        Tap(12);
        Settle();
        Press(12);
        MoveTo(6);
        Assert.True(Hand.IsCheckerBeingHeld);
        switch (happening)
        {
            case "the game ends": Game.Win(Opponent); break;
            case "a move is taken back": Game.Undo(); break;
            case "the program is paused": World.Pause(true); break;
            // The press comes without a release before it, as when the release was lost.
            default: Press(12); break;
        }
        Assert.False(Hand.IsCheckerBeingHeld);
        Settle();
        var place = Points.GetCheckerOnTop(Real(12))!;
        // The drawn position must match the place the game has on record, so a checker left
        // hanging fails even if the table's text is right.
        Assert.Equal(place.LastStableBoardPosition!.WorldPos, place.Transform.Position);
        Assert.False(place.Dragged);
    }

    [Fact]
    public void A_long_press_changes_nothing()
    {
        Open(Position([(12, 3)], [(0, 2)]), [2, 1]);
        Press(12);
        // Held for half a second, the press no longer counts as a tap, which would have moved the
        // checker.
        Frames(5, 0.1);
        ZuvoInput.TEST_SimulateMouseButtonUp();
        Frames(1);
        Settle();
        Assert.StartsWith("12:3w", Table());
    }

    [Fact]
    public void A_checker_caught_in_the_air_settles_in_the_hand()
    {
        Open(Position([(12, 3)], [(0, 2)]), [2, 1]);
        Press(12);
        // Point 0 is twelve away and out of reach for 2 and 1, so the release sends the checker
        // flying back.
        MoveTo(0);
        Release();
        var checker = Points.GetCheckerOnTop(Real(12))!;
        Assert.True(LeansBy(checker) > 5, "It flies back as it was held.");
        // Catches it in mid-flight, still leaning. The lean it has must fade in the hand and not
        // add up until the checker tips over.
        Press(12);
        for (int i = 0; i < 60; i++)
        {
            Frames(1, 0.02);
            Assert.True(LeansBy(checker) < 70, "It turns over.");
        }
    }

    [Fact]
    public void Wild_clicking_is_refused_until_the_hand_calms_down()
    {
        Open(Position([(12, 5)], [(0, 2)]), [1, 1]);
        int picked = 0;
        Hand.OnCheckerPicked += _ => picked++;
        // No frame passes between the presses, so all twenty fall into one moment and only about
        // six are accepted.
        for (int i = 0; i < 20; i++)
        {
            Press(12);
            Hand.RevertHeldChecker();
        }
        Assert.InRange(picked, 5, 7);
        // Time alone lifts the refusal; no other call resets it.
        Frames(10, 0.6);
        Press(12);
        Assert.True(Hand.IsCheckerBeingHeld);
    }
}
